/*
 * Shows its children in a box that the shopper can close. Whether it is open is local state, so an
 * ordinary notice is back after a remount. Dismissing the browser warning also leaves a lasting
 * mark in `legacyStorage`, which is written here but not read: `isOpen` starts as true whatever is
 * stored.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState } from 'react';
import { useServices } from '../../shell/services';
import { Button } from '../kit/Button';
import '../kit/Alert.css';
import { texts } from './texts';

/**
 * Earlier dismissals are stored under this name, so a renamed key would no longer find them.
 */
const BROWSER_WARNING_KEY = 'ieBrowserWarningSeen';

/** Notice over the page with a close button. The warning about an old browser is shown only once per browser. */
export const NoticeModal = observer(function NoticeModal({
  children,
  browserWarning,
}: {
  children: ReactNode;
  browserWarning?: boolean;
}) {
  const { legacyStorage } = useServices();
  const [isOpen, setOpen] = useState(true);
  if (!isOpen) return null;

  // Used for the browser warning only; the plain close button hides the notice without storing
  // anything.
  function dismissWarning() {
    legacyStorage.setItem(BROWSER_WARNING_KEY, true);
    setOpen(false);
  }

  return (
    <div className="notice-modal message info" role="status">
      <div>{children}</div>
      {browserWarning ? (
        <Button size="small" onClick={dismissWarning}>
          {texts.dismiss}
        </Button>
      ) : (
        <Button
          variant="plain"
          round
          iconBefore="icon-close"
          aria-label={texts.aria.modalClose}
          onClick={() => setOpen(false)}
        />
      )}
    </div>
  );
});

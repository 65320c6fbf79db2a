/*
 * Shows an inline notice whose closing can be remembered. `Alert` decides whether it is visible
 * and keeps the ids of closed notices in the storage; `AlertBox` draws it from the other props. A
 * notice without an id shows at once and never touches the storage.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { type Services, useServices } from '../../shell/services';
import { FontIcon, type IconClass } from './Icon';
import './Alert.css';
import { texts } from './texts';

const ICONS = {
  info: 'icon-info',
  'info-positive': 'icon-info-i',
  success: 'icon-checkmark',
  warning: 'icon-warning',
  'warn-light': 'icon-warning',
  error: 'icon-error',
} as const;

interface AlertProps {
  type?: keyof typeof ICONS;
  children: ReactNode;
  icon?: IconClass;
  closeable?: boolean;
  onClose?: () => void;
  /** Remembers in the storage that the notice with this id was closed. */
  rememberCloseStatusById?: string;
  disableBorder?: boolean;
  smallText?: boolean;
  noticeClass?: string;
  /** Announced immediately, for the result of a user action. */
  live?: boolean;
}

/**
 * One entry for all notices: a JSON array of ids, the last closed first.
 */
const CLOSED_ALERTS_KEY = 'alert_closes';

/** Inline notice. */
export const Alert = observer(function Alert({ rememberCloseStatusById: id, onClose, ...box }: AlertProps) {
  const { storage } = useServices();
  // Hidden until the storage is read, to avoid flashing a closed notice.
  const [isVisible, setVisible] = useState(!id);
  // Lets the effect call the current `onClose` without reading the storage again whenever the
  // caller passes a new function.
  const notifyClosed = useEffectEvent(() => onClose?.());

  useEffect(() => {
    if (!id) return;
    readClosed(storage).then((closed) => {
      setVisible(!closed.includes(id));
      // The caller is also told of a notice that was closed earlier, not just of a click.
      if (closed.includes(id)) notifyClosed();
    });
  }, [id, storage]);

  async function close() {
    setVisible(false);
    onClose?.();
    if (!id) return;
    // Read again right before writing, to keep ids that other notices have added since this one
    // was mounted.
    const closed = await readClosed(storage);
    // Moves the id to the front without duplicates: closing `b` turns `["a","b"]` into
    // `["b","a"]`.
    await storage.setItem(CLOSED_ALERTS_KEY, JSON.stringify([id, ...closed.filter((other) => other !== id)]));
  }

  return isVisible && <AlertBox {...box} onClose={close} />;
});

const AlertBox = observer(function AlertBox(props: Omit<AlertProps, 'rememberCloseStatusById'>) {
  const { type = 'info', children, icon, closeable, onClose, disableBorder, smallText, noticeClass, live } = props;
  const classes = [
    'message',
    type,
    noticeClass,
    disableBorder && 'no-border',
    smallText && 'small-text',
    closeable && 'is-closeable',
  ];
  return (
    <div
      className={classes.filter(Boolean).join(' ')}
      // `role="status"` isn't announced if it is rendered together with its text.
      role={live ? 'alert' : undefined}
    >
      <FontIcon className={`message-icon ${icon ?? ICONS[type]}`} />
      <div>{children}</div>
      {closeable && (
        <button type="button" className="close message-close" aria-label={texts.aria.closeNotice} onClick={onClose}>
          <FontIcon className="icon-close" />
        </button>
      )}
    </div>
  );
});

/**
 * Falls back to an empty list. A stored null becomes the text "null", which parses but is no
 * array; `undefined` or broken JSON throws and ends in the `catch`.
 */
async function readClosed(storage: Services['storage']): Promise<string[]> {
  try {
    const closed = JSON.parse(String(await storage.getItem(CLOSED_ALERTS_KEY)));
    return Array.isArray(closed) ? closed : [];
  } catch {
    return [];
  }
}

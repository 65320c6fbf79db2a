import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Milliseconds after which the phone app has said that the page shows its own shopper the checkout. */
const CHECK_INTERVAL = 1000;

/** Tells who shops in a session that isn't his own whose account he is using. */
export const LoggedInAsBanner = observer(function LoggedInAsBanner() {
  const { auth, lang, sessionToken } = useServices();
  const [isInAppBrowser, setInAppBrowser] = useState(true);
  const { isForeignSession } = sessionToken;
  const { user } = auth;
  useEffect(() => {
    if (!isForeignSession) return;
    const timer = setInterval(() => setInAppBrowser(Boolean(window.inAppBrowser)), CHECK_INTERVAL);
    return () => clearInterval(timer);
  }, [isForeignSession]);
  if (!isForeignSession || isInAppBrowser || !user) return null;
  const customerName = user.first_name || user.email || '';
  return (
    <p role="status" className="page-note">
      {lang.templateAsString(texts.privateModeMessage, { customerName })}
    </p>
  );
});

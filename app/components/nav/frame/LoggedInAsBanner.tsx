import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** In milliseconds. The phone app sets `window.inAppBrowser` some time after the page was loaded. */
const CHECK_INTERVAL = 1000;

/** Names the account if the session was started for another shopper. Not in the checkout that the phone app opens. */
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

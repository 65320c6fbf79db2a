import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Tells an agent whose account he is using. */
export const LoggedInAsBanner = observer(function LoggedInAsBanner() {
  const { auth, lang, sessionToken } = useServices();
  if (!sessionToken.isPrivateMode() || !auth.user) return null;
  const customerName = auth.user.first_name ?? '';
  return <p className="nav-private-mode">{lang.templateAsString(texts.privateModeMessage, { customerName })}</p>;
});

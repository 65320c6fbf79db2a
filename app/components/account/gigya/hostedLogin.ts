import { AuthApi } from '../../../platform/session/authApi';
import { getErrorText } from '../../../shared/forms/errorText';
import type { Services } from '../../../shell/services';
import { recoverLostLogin, sendPendingGuestChanges } from '../login/logIn';
import { texts } from './texts';

/** Signed account data of the identity service, for the storefront's server. */
export interface AccountInfo {
  uid: string;
  uid_signature: string;
  signature_timestamp: string;
}

type Action = 'login' | 'registration';

export const sendHostedLogin = ({ get }: Services, info: AccountInfo, action: Action) =>
  get(AuthApi).loginExternal({ identifier_polytype: 'gigya', identifier_data: { ...info, action } });

/** Logs the shopper in to the storefront after a login at the identity service. Shows an error before it rejects. */
export async function logInWithHostedAccount(services: Services, info: AccountInfo, action: Action) {
  const { auth, errorModalService, modals, redirectService, rootScope, router } = services;
  const previousUser = auth.user;
  async function logIn() {
    await sendPendingGuestChanges(services);
    await sendHostedLogin(services, info, action).catch((failure) => recoverLostLogin(services, failure));
    await auth.handlePostLogin({ previousUser });
  }
  try {
    await rootScope.withLoadingBar(logIn()).finally(() => modals.dismissAll());
  } catch (failure) {
    await errorModalService.open(getErrorText(failure), texts.backHome).catch(() => {});
    await router.stateService.go('main.home');
    throw failure;
  }
  if (router.globals.current.name === 'main.home') await redirectService.loadRedirectUrl();
  return auth.user;
}

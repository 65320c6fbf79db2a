import { readApiError } from '../../../platform/http/apiFailure';
import type { Services } from '../../../shell/services';
import { sendPendingGuestChanges } from '../login/logIn';
import { texts } from './texts';

/** Who has signed in at the hosted service, as the storefront's server wants to know it. */
export interface AccountInfo {
  uid: string;
  uid_signature: string;
  signature_timestamp: string;
}

type Action = 'login' | 'registration';

export const sendHostedLogin = ({ authModule }: Services, info: AccountInfo, action: Action) =>
  authModule.loginExternal({ identifier_polytype: 'gigya', identifier_data: { ...info, action } });

/** Signs the shopper in here too, who has asked for it there. A failure is told before this rejects. */
export async function logInWithHostedAccount(services: Services, info: AccountInfo, action: Action) {
  const { auth, errorModalService, legacyModalService, redirectService, rootScope, router } = services;
  const previousUser = auth.user;
  async function signIn() {
    await sendPendingGuestChanges(services);
    await sendHostedLogin(services, info, action);
    await auth.handlePostLogin({ previousUser });
  }
  try {
    await rootScope.withLoadingBar(signIn());
    legacyModalService.closeOpenModals();
  } catch (failure) {
    legacyModalService.closeOpenModals();
    const text = readApiError(failure).message || texts.defaultErrorMessage;
    await errorModalService.open(text, texts.backHome).catch(() => {});
    await router.stateService.go('main.home');
    throw failure;
  }
  if (router.globals.current.name === 'main.home') await redirectService.loadRedirectUrl();
  return auth.user;
}

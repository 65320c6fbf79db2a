import type { RawParams } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { SOCIAL_SIGN_ON_CALLBACK_PARAMS } from './providers';
import { SocialSignOnService } from './socialSignOnService';
import { texts } from './texts';

/** Goes on with what an identity provider says of the shopper: a sign-in, or the reason why there is none. */
export async function processCallback(services: Services, { provider, address, ...given }: RawParams) {
  const { auth, config, errorModalService, importTlAccountService, redirectService, router, rxUpSellService } =
    services;
  const socialSignOnService = services.get(SocialSignOnService);
  if (config.tlImportAccount && provider === 'trellisco_link')
    return importTlAccountService.handleSocialSignOnSuccess(given.code, address);

  const required = SOCIAL_SIGN_ON_CALLBACK_PARAMS[provider.toUpperCase()];
  if (required?.every((names) => [names].flat().some((name) => given[name]))) {
    rxUpSellService.fromRxSSO(Boolean(given.rx_session_id && given.rx_prescription_batch_id));
    const request = { identifier_polytype: provider, identifier_data: { redirect_response: address } };
    // It has told the shopper of a failure.
    return socialSignOnService.handleSocialSignOnSuccess(request).catch(() => {});
  }

  const authService = auth.getAuthService();
  if (authService?.handleError)
    return authService.handleError({ errorCode: given.error, errorDescription: given.error_description });
  const { backToHome, defaultErrorMessage, loginOrRegister, ok, ssoErrors } = texts;
  const text = Object.entries(ssoErrors).find(([code]) => code === given.error)?.[1];
  const goHome = () => router.stateService.go('main.home');
  if (text) {
    await redirectService.returnToPreviousPage().catch(goHome);
    return errorModalService.open(text, ok, undefined, loginOrRegister).catch(() => {});
  }
  await errorModalService.open(defaultErrorMessage, backToHome).catch(() => {});
  return goHome();
}

import type { RawParams } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { SOCIAL_SIGN_ON_CALLBACK_PARAMS } from './providers';
import { SocialSignOnService } from './socialSignOnService';
import { texts } from './texts';

/** Completes the login with the callback parameters of an identity provider, or shows the provider's error. */
export async function processCallback(services: Services, { provider, address, ...params }: RawParams) {
  const { auth, config, errorModalService, importTlAccountService, redirectService, router, rxUpSellService } =
    services;
  const socialSignOnService = services.get(SocialSignOnService);
  if (config.tlImportAccount && provider === 'trellisco_link')
    return importTlAccountService.handleSocialSignOnSuccess(params.code, address);

  const required = SOCIAL_SIGN_ON_CALLBACK_PARAMS[provider.toUpperCase()];
  if (required?.every((names) => [names].flat().some((name) => params[name]))) {
    rxUpSellService.fromRxSSO(Boolean(params.rx_session_id && params.rx_prescription_batch_id));
    const request = { identifier_polytype: provider, identifier_data: { redirect_response: address } };
    // `handleSocialSignOnSuccess` has already shown the error.
    return socialSignOnService.handleSocialSignOnSuccess(request).catch(() => {});
  }

  const authService = auth.getAuthService();
  if (authService?.handleError)
    return authService.handleError({ errorCode: params.error, errorDescription: params.error_description });
  const { backToHome, defaultErrorMessage, loginOrRegister, ok, ssoErrors } = texts;
  const text = Object.entries(ssoErrors).find(([code]) => code === params.error)?.[1];
  const goHome = () => router.stateService.go('main.home');
  if (text) {
    await redirectService.returnToPreviousPage().catch(goHome);
    return errorModalService.open(text, ok, undefined, loginOrRegister).catch(() => {});
  }
  await errorModalService.open(defaultErrorMessage, backToHome).catch(() => {});
  return goHome();
}

import type { RawParams } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { SOCIAL_SIGN_ON_CALLBACK_PARAMS } from './providers';
import { SocialSignOnService } from './socialSignOnService';
import { texts } from './texts';

/** Completes the login with the callback parameters of an identity provider, or shows the provider's error. */
export async function processCallback(services: Services, { provider, address, ...params }: RawParams) {
  const { auth, config, errorModalService, importTlAccountService, router, rxUpSellService } = services;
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
  const { backToHome, defaultErrorMessage, ssoErrors } = texts;
  const text = Object.entries(ssoErrors).find(([code]) => code === params.error)?.[1];
  await errorModalService.open(text ?? defaultErrorMessage, backToHome).catch(() => {});
  return router.stateService.go('main.home');
}

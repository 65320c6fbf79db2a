/*
 * Opens the login and logout pages of the configured OAuth 2 provider. A failed login is shown and
 * also passed on to the caller.
 */
import { buildQueryString } from '../../../platform/http/path';
import type { Services } from '../../../shell/services';
import { openAuthPage } from './openAuthPage';
import { openExternalAuth } from './openExternalAuth';
import { SOCIAL_SIGN_ON_PROVIDERS } from './providers';

export const openLogInPage = (services: Services) =>
  openExternalAuth(services, SOCIAL_SIGN_ON_PROVIDERS.EXTERNAL_OAUTH2_IDP).catch((failure) => {
    services.errorInspector.showError(failure);
    throw failure;
  });

export function openLogOutPage(services: Services) {
  const { clientId, logoutRequestParams, logoutUrl } = services.config.externalOAuth2.serviceParams;
  const { postLogoutRedirectUriKey: key, postLogoutRedirectUriValue: value } = logoutRequestParams;
  // With the key `back` and the value `/?a`, client `shop` gets `?client_id=shop&back=%2F%3Fa`.
  // The value must be encoded, because it can contain `?` or `&`.
  const query = value && `?${buildQueryString({ client_id: clientId, [key]: value })}`;
  return openAuthPage(services, logoutUrl + query, { closeOnHome: true, shouldResolve: true });
}

import { buildQueryString } from '../../../platform/http/path';
import type { ExternalAuthService } from '../../../platform/session/auth';
import type { Services } from '../../../shell/services';
import { SOCIAL_SIGN_ON_PROVIDERS } from './providers';

declare module '../../../shell/services' {
  interface Services {
    externalOAuth2IdpService: ExternalOAuth2IdpService;
  }
}

/** Any identity provider that speaks OAuth 2. */
export class ExternalOAuth2IdpService implements ExternalAuthService {
  constructor(private readonly services: Services) {}

  async init(action: string): Promise<unknown> {
    if (action === 'login') return this.initLogin();
    if (action === 'logout') return this.initLogout();
    return undefined;
  }

  async initLogin() {
    const { openExternalAuth } = await import('./openExternalAuth');
    return openExternalAuth(this.services, SOCIAL_SIGN_ON_PROVIDERS.EXTERNAL_OAUTH2_IDP);
  }

  async initLogout() {
    const { openAuthPage } = await import('./openAuthPage');
    const { clientId, logoutRequestParams, logoutUrl } = this.services.config.externalOAuth2.serviceParams;
    const { postLogoutRedirectUriKey: key, postLogoutRedirectUriValue: value } = logoutRequestParams;
    const query = value && `?${buildQueryString({ client_id: clientId, [key]: value })}`;
    return openAuthPage(this.services, logoutUrl + query, { closeOnHome: true, shouldResolve: true });
  }
}

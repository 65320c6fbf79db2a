import type { ExternalAuthService } from '../../../platform/session/auth';
import { actions } from '../../../shell/later';
import type { Services } from '../../../shell/services';

/** Any identity provider that speaks OAuth 2. */
export class ExternalOAuth2IdpService implements ExternalAuthService {
  constructor(private readonly services: Services) {}

  async init(action: string): Promise<unknown> {
    if (action === 'login') return this.initLogin();
    if (action === 'logout') return this.initLogout();
    return undefined;
  }

  async initLogin() {
    return (await this.fetchPages()).openLogInPage(this.services);
  }

  async initLogout() {
    return (await this.fetchPages()).openLogOutPage(this.services);
  }

  private fetchPages() {
    return actions(this.services);
  }
}

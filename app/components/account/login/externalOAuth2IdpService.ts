/*
 * Maps the actions `login` and `logout` to the page functions of the lazily loaded actions, so
 * that their code is fetched when one of them is first needed.
 */
import type { ExternalAuthService } from '../../../platform/session/auth';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';

/** Login and logout at any OAuth 2 identity provider. */
export class ExternalOAuth2IdpService implements ExternalAuthService {
  constructor(private readonly services: Services) {}

  async init(action: string): Promise<unknown> {
    if (action === 'login') return this.initLogin();
    if (action === 'logout') return this.initLogout();
    // Another action resolves without doing anything, so callers get no error for it.
    return undefined;
  }

  private async initLogin() {
    return (await loadActions(this.services)).openLogInPage(this.services);
  }

  private async initLogout() {
    return (await loadActions(this.services)).openLogOutPage(this.services);
  }
}

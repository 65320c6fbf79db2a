/*
 * Maps the actions 'login' and 'logout' to two functions that are obtained through `actions` only
 * when needed.
 */
import type { ExternalAuthService } from '../../../platform/session/auth';
import { actions } from '../../../shell/later';
import type { Services } from '../../../shell/services';

/** Any identity provider that speaks OAuth 2. */
export class ExternalOAuth2IdpService implements ExternalAuthService {
  constructor(private readonly services: Services) {}

  async init(action: string): Promise<unknown> {
    if (action === 'login') return this.initLogin();
    if (action === 'logout') return this.initLogout();
    // Other actions, 'register' for instance, resolve with undefined and open nothing.
    return undefined;
  }

  async initLogin() {
    return (await actions(this.services)).openLogInPage(this.services);
  }

  async initLogout() {
    return (await actions(this.services)).openLogOutPage(this.services);
  }
}

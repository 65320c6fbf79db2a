import type { ExternalAuthService } from '../../../platform/session/auth';
import { loadForAction, loadOnce } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';

const loadScreens = loadOnce(() => import('./hostedScreens'));

/** Hosted identity service, which stores the accounts of some retailers and has its own forms. */
export class GigyaService implements ExternalAuthService {
  constructor(private readonly services: Services) {}

  /** Logs the shopper in if he has a session at the identity service. */
  async syncLogin(): Promise<void> {
    await (await this.getScreens()).syncLogin();
  }

  /** Opens the service's screen for the action. "logout" ends the service's session. */
  async gigyaInit(action: string, token?: string): Promise<unknown> {
    const { config, mobileService } = this.services;
    if (action !== 'logout') {
      await loadForAction(this.services, loadScreens);
      return (await this.getScreens()).gigyaInit(action, token);
    }
    const { syncLogin, syncLogout } = config.gigya;
    // With `syncLogin` an active session of the service would log the user in again.
    if (!syncLogout && !syncLogin && !mobileService.isMobileApp()) return undefined;
    // The storefront's logout doesn't depend on this one.
    return this.getScreens()
      .then((screens) => screens.logoutWithTimeout())
      .catch(() => {});
  }

  init(action: string, token?: string) {
    return this.gigyaInit(action, token);
  }

  /** Failures are already shown. */
  gigyaChangePassword() {
    return this.gigyaInit('change').catch(() => {});
  }

  /** Opens the screen for the delivery address. */
  gigyaCheckoutAddress() {
    return this.gigyaInit('address').catch(() => {});
  }

  private async getScreens() {
    const { HostedScreens } = await loadScreens();
    return this.services.get(HostedScreens);
  }
}

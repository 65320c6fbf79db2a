import type { ExternalAuthService } from '../../../platform/session/auth';
import { loadOnce } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';

const loadScreens = loadOnce(() => import('./hostedScreens'));

/** The outside service that keeps the accounts of some retailers' shoppers, and has forms of its own for them. */
export class GigyaService implements ExternalAuthService {
  constructor(private readonly services: Services) {}

  /** Signs in here who is signed in there. */
  async syncLogin(): Promise<void> {
    await (await this.getScreens()).syncLogin();
  }

  /** Shows the service's screen for that action, or signs out there. */
  async gigyaInit(action: string, token?: string): Promise<unknown> {
    const { config, mobileService } = this.services;
    if (action !== 'logout')
      return (await this.getScreens(() => this.gigyaInit(action, token))).gigyaInit(action, token);
    const { syncLogin, syncLogout } = config.gigya;
    // With `syncLogin` a session that is left there would begin here again.
    if (!syncLogout && !syncLogin && !mobileService.isMobileApp()) return undefined;
    // The shopper has signed out here, whatever becomes of it there.
    return this.getScreens()
      .then((screens) => screens.logoutWithTimeout())
      .catch(() => {});
  }

  init(action: string, token?: string) {
    return this.gigyaInit(action, token);
  }

  /** Who asks has been told when it fails. */
  gigyaChangePassword() {
    return this.gigyaInit('change').catch(() => {});
  }

  /** Where the order goes. */
  gigyaCheckoutAddress() {
    return this.gigyaInit('address').catch(() => {});
  }

  /** With `retry` the shopper has asked for a screen, and is told when it can't be had. */
  private async getScreens(retry?: () => Promise<unknown>) {
    const { errorInspector, get } = this.services;
    const { HostedScreens } = await loadScreens().catch((failure) => {
      if (retry) void errorInspector.showConnectionError(retry);
      throw failure;
    });
    return get(HostedScreens);
  }
}

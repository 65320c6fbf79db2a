import type { Services } from '../../shell/services';
import type { InAppBrowserOptions } from './inAppBrowserService';
import { loadPhoneApp } from './native';

/** Loads `InAppBrowserService` on first use. */
export class MobileNativeHrefService {
  constructor(private readonly services: Services) {}

  async openAuthUrl(address: string, options?: InAppBrowserOptions) {
    await (await this.browser()).openAuthUrl(address, options);
  }

  async waitForBrowserClose(interval?: number, polls?: number) {
    await (await this.browser()).waitForBrowserClose(interval, polls);
  }

  /** Opens the web shop's checkout. */
  async openCheckoutInInappBrowser(path: string) {
    await (await this.browser()).openCheckout(path);
  }

  /** Opens the phone's browser. */
  async openExternal(address: string) {
    await (await this.browser()).openExternalUrl(address, '_system');
  }

  private async browser() {
    return this.services.get((await loadPhoneApp()).InAppBrowserService);
  }
}

/*
 * Opens sign-in pages, the checkout and external links by forwarding to the phone app's
 * `InAppBrowserService`. That service's chunk is requested only when a method is called.
 */
import type { Services } from '../../shell/services';
import type { InAppBrowserOptions } from './inAppBrowserService';
import { loadPhoneApp } from './native';

/** Loads `InAppBrowserService` on first use. */
export class MobileNativeHrefService {
  constructor(private readonly services: Services) {}

  async openAuthUrl(url: string, options?: InAppBrowserOptions) {
    await (await this.browser()).openAuthUrl(url, options);
  }

  /** Opens the web shop's checkout. */
  async openCheckoutInInappBrowser(path: string) {
    await (await this.browser()).openCheckout(path);
  }

  /** Opens the phone's browser. */
  async openExternal(url: string) {
    await (await this.browser()).openExternalUrl(url, '_system');
  }

  /**
   * If the chunk fails to load, this rejects, and so does the public method that called it.
   */
  private async browser() {
    return this.services.get((await loadPhoneApp()).InAppBrowserService);
  }
}

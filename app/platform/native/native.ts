import type { ReactNode } from 'react';
import { once } from '../../shell/later';
import { isMobileApp } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { pageStorage } from '../storage/legacyStorage';
import type { InAppBrowserOptions } from './inAppBrowserService';

/** What only the phone app needs. A browser never fetches it. */
const phoneApp = once(() => import('./phoneApp'));

export function startPhoneApp(services: Services) {
  if (isMobileApp()) phoneApp().then((code) => code.startPhoneApp(services), console.error);
}

/** Opens the shop, unless the phone's system is too old for the app: then a page says so in its place. */
export function openUpToDate({ configConstants }: Services, show: (page: ReactNode) => void, openShop: () => void) {
  const { iOS } = configConstants.forceMobileAppOSUpdateOverlay;
  // Testers may ask for that page in a browser.
  if (!iOS || !(isMobileApp() || pageStorage()?.getItem('DEBUG'))) return openShop();
  import('./osUpdate')
    .then((code) => code.updatePage(configConstants), console.error)
    .then((page) => {
      if (page) show(page);
      else openShop();
    });
}

/** Pages that open over the phone app. */
export class MobileNativeHrefService {
  constructor(private readonly services: Services) {}

  async openAuthUrl(address: string, options?: InAppBrowserOptions) {
    await (await this.browser()).openAuthUrl(address, options);
  }

  async waitForBrowserClose(interval?: number, polls?: number) {
    await (await this.browser()).waitForBrowserClose(interval, polls);
  }

  /** The web shop's checkout. */
  async openCheckoutInInappBrowser(path: string) {
    await (await this.browser()).openCheckout(path);
  }

  /** In the phone's own browser. */
  async openExternal(address: string) {
    await (await this.browser()).openExternalUrl(address, '_system');
  }

  private async browser() {
    return this.services.get((await phoneApp()).InAppBrowserService);
  }
}

/** Asks shoppers of the phone app for a rating, and then not for some days. */
export class RateApp {
  constructor(private readonly services: Services) {}

  async promptAppReview() {
    if (isMobileApp()) this.services.get((await phoneApp()).RatingPrompt).promptAppReview();
  }
}

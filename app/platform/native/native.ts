import type { ClientConfig } from '../../shell/config/config';

export interface InAppBrowserOptions {
  closeOnHome?: boolean;
  shouldResolve?: boolean;
  customBrowserFeatures?: string;
}

/** Links that leave the phone app. In a browser they open as every link does. */
export class MobileNativeHrefService {
  async openAuthUrl(address: string, _options?: InAppBrowserOptions) {
    window.location.assign(address);
  }
  /** The cart is fetched again when the checkout closes. */
  openCheckoutInInappBrowser(path: string) {
    window.location.assign(path);
  }
  openExternal(address: string) {
    window.open(address, '_blank', 'noopener');
  }
}

/** Asks shoppers of the phone app for a rating; a browser has none to ask for. */
export class RateApp {
  async promptAppReview() {}
}

/** Looks for a newer version of the phone app's code. */
export function syncCodePush(_config: ClientConfig) {}

import Bowser from 'bowser';
import { makeAutoObservable } from 'mobx';
import { isMobileApp } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';

declare module '../../shell/services' {
  interface Services {
    mobileService: MobileService;
  }
}

/** Where the storefront runs: on a desktop computer, in a phone's browser, or in the phone app. */
export class MobileService {
  /** Lays pages out for a phone. */
  isMobile = false;
  // Known in the app alone, once its shell is ready.
  appVersion?: string = undefined;
  buildNumber?: string = undefined;
  appName?: string = undefined;
  UrbanAirshipChannelId?: string = undefined;
  codePushBundleLabel?: string = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    this.evaluate();
  }

  isMobileApp() {
    return isMobileApp();
  }

  getMobileOs(): 'ios' | 'android' | undefined {
    const name = Bowser.getParser(navigator.userAgent || 'none').getOSName(true);
    return name === 'ios' || name === 'android' ? name : undefined;
  }

  isIOS() {
    return this.getMobileOs() === 'ios';
  }

  iosWebViewCheck() {
    return false;
  }

  private evaluate() {
    const device = Bowser.getParser(navigator.userAgent || 'none').getPlatformType(true);
    const { mobileWeb } = this.services.config;
    this.isMobile =
      isMobileApp() || (device === 'mobile' && mobileWeb.phone) || (device === 'tablet' && mobileWeb.tablet);
  }
}

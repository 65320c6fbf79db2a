import { makeAutoObservable } from 'mobx';
import { isMobileApp, isMobileWeb, readUserAgent } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { deviceReady, shell } from './shell';

declare global {
  interface Window {
    isMobile: boolean;
    webkit?: { messageHandlers?: object };
  }
  interface Navigator {
    splashscreen?: { hide(): void };
  }
}

/** What the server calls the phone's system. */
const MOBILE_OS = { IOS: 'ios', ANDROID: 'android', UNKNOWN: 'unknown' } as const;

/** Where the storefront runs: on a desktop computer, in a phone's browser, or in the phone app. */
export class MobileService {
  /** Pages are laid out for a phone. */
  isMobile = false;
  // Known in the app alone, some time after its start.
  appVersion?: string = undefined;
  buildNumber?: string = undefined;
  appName?: string = undefined;
  UrbanAirshipChannelId?: string = undefined;
  codePushBundleLabel?: string = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    this.evaluate();
    window.addEventListener('resize', () => this.evaluate());
    deviceReady().then(() => this.greetShell());
  }

  isMobileApp() {
    return isMobileApp();
  }

  getMobileOs() {
    return readUserAgent().os;
  }

  isIOS() {
    return this.getMobileOs() === MOBILE_OS.IOS;
  }

  iosWebViewCheck() {
    return Boolean(window.webkit?.messageHandlers) && this.isMobileApp() && this.isIOS();
  }

  isNativeBridgeAvailable() {
    return Boolean(shell.Capacitor?.isPluginAvailable('NativeBridgePlugin'));
  }

  /** The app's own pages lie at addresses that mean nothing elsewhere. */
  isLocalAppUrl({ protocol, hostname }: URL) {
    if (protocol === 'file:' || protocol === 'capacitor:') return true;
    return protocol === 'https:' && hostname.startsWith('localhost') && this.isMobileApp();
  }

  /** Where the web shop has a page of the app; other addresses stay as they are. */
  toPublicWebUrl(address: string) {
    if (!URL.canParse(address) || !this.isLocalAppUrl(new URL(address))) return address;
    return this.services.config.env.webUrl + address.split('#').slice(1).join('#');
  }

  private evaluate() {
    const { config } = this.services;
    this.isMobile = this.isMobileApp() || isMobileWeb(config);
    window.isMobile = this.isMobile;
    const { classList } = document.body;
    classList.toggle('mobile', this.isMobile);
    classList.toggle('desktop', !this.isMobile);
    classList.toggle('native', this.isMobileApp());
    classList.toggle('not-native', !this.isMobileApp());
    // A tablet without the phone layout shows the page as wide as a desktop computer does.
    if (!this.isMobile && readUserAgent().device === 'tablet' && !config.mobileWeb.tablet)
      document.getElementById('viewport-meta')?.setAttribute('content', '');
  }

  private async greetShell() {
    navigator.splashscreen?.hide();
    if (!this.isMobileApp()) return;
    const { askShell } = await import('./askShell');
    askShell(this.services);
  }
}

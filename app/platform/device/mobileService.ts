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

/** Detects whether the storefront runs on a desktop computer, in a phone's browser or in the phone app. */
export class MobileService {
  /** Pages use the phone layout. */
  isMobile = false;
  // In the phone app only, set after `deviceready`.
  appVersion?: string = undefined;
  buildNumber?: string = undefined;
  appName?: string = undefined;
  UrbanAirshipChannelId?: string = undefined;
  codePushBundleLabel?: string = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    this.updateLayout();
    window.addEventListener('resize', () => this.updateLayout());
    deviceReady().then(() => this.onShellReady());
  }

  isMobileApp() {
    return isMobileApp();
  }

  getMobileOs() {
    return readUserAgent().os;
  }

  isIOS() {
    return this.getMobileOs() === 'ios';
  }

  isIosWebView() {
    return Boolean(window.webkit?.messageHandlers) && this.isMobileApp() && this.isIOS();
  }

  isNativeBridgeAvailable() {
    return Boolean(shell.Capacitor?.isPluginAvailable('NativeBridgePlugin'));
  }

  /** True for URLs of files within the phone app, which don't work outside it. */
  isLocalAppUrl({ protocol, hostname }: URL) {
    if (protocol === 'file:' || protocol === 'capacitor:') return true;
    return protocol === 'https:' && hostname.startsWith('localhost') && this.isMobileApp();
  }

  /** Maps a URL within the phone app to the same page of the web shop; returns other URLs unchanged. */
  toPublicWebUrl(url: string) {
    if (!URL.canParse(url) || !this.isLocalAppUrl(new URL(url))) return url;
    return this.services.config.env.webUrl + url.split('#').slice(1).join('#');
  }

  private updateLayout() {
    const { config } = this.services;
    this.isMobile = this.isMobileApp() || isMobileWeb(config);
    window.isMobile = this.isMobile;
    const { classList } = document.body;
    classList.toggle('mobile', this.isMobile);
    classList.toggle('desktop', !this.isMobile);
    classList.toggle('native', this.isMobileApp());
    classList.toggle('not-native', !this.isMobileApp());
    // Tablets with the desktop layout render the page at desktop width, too.
    if (!this.isMobile && readUserAgent().device === 'tablet' && !config.mobileWeb.tablet)
      document.getElementById('viewport-meta')?.setAttribute('content', '');
  }

  private async onShellReady() {
    navigator.splashscreen?.hide();
    if (!this.isMobileApp()) return;
    const { readShellInfo } = await import('./readShellInfo');
    readShellInfo(this.services);
  }
}

import { wait } from '../../shared/util/wait';
import type { Services } from '../../shell/services';
import { isSafeLinkUrl, isSafeUrl } from '../../shell/urls';
import { EventType } from '../comm/eventType';
import type { KovraCommListener } from '../comm/kovraComm';
import { deviceReady } from '../device/shell';
import { addParamsToUrl } from '../http/path';
import { toShopRoute } from '../links/toShopRoute';
import { AppWindows } from './appWindows';
import { checkoutExitScript } from './checkoutExitScript';
import { hasLocationUrlChanged, isShopUrl, isSystemBrowserUrl, isWhitelistedUrl, parseUrl } from './inAppUrls';
import {
  BARE_FEATURES,
  BASE_FEATURES,
  LOGIN_FEATURES,
  openWindowOrShowError,
  pageOpen,
  SYSTEM_BROWSER,
} from './openWindow';
import { SiteSession } from './siteSession';

export interface InAppBrowserOptions {
  /** Closes the window when it reaches the home page of any site. */
  closeOnHome?: boolean;
  /** Resolves when the window closes. Otherwise the promise only rejects, if the shopper closes the window. */
  shouldResolve?: boolean;
  customBrowserFeatures?: string;
}

interface PlatformOptions {
  closeOnReload?: boolean;
  /** Script to run after each page load. */
  code?: string;
  onClose?: () => void;
}

/** In milliseconds. */
const ANIMATION_TIME = 1000;
const SCRIPT_DELAY = 100;

/** Opens pages outside of the storefront in windows on top of the phone app, which itself has only one web view. */
export class InAppBrowserService {
  private readonly windows = new AppWindows();
  private currentStateName: string | undefined;
  private readonly session: SiteSession;

  constructor(private readonly services: Services) {
    this.session = services.get(SiteSession);
  }

  /** Opens a login or logout page. Rejects when the shopper closes it, see `shouldResolve`. */
  async openAuthUrl(url: string, options: InAppBrowserOptions = {}): Promise<void> {
    const { closeOnHome, customBrowserFeatures, shouldResolve } = options;
    const os = this.services.mobileService.getMobileOs();
    const features = customBrowserFeatures
      ? `${BARE_FEATURES},${customBrowserFeatures}`
      : os
        ? LOGIN_FEATURES[os]
        : BASE_FEATURES;
    const page = await this.openCms(url, 'cms', features);
    if (!page) {
      if (shouldResolve) return;
      throw new Error('The in-app window could not be opened');
    }
    let hasReturned = false;
    page.addEventListener('loadstart', (event) => {
      const place = parseUrl(event?.url);
      if (!place) return;
      if (place.search.includes('open_sidecart=true')) this.send(EventType.OPENSIDECART);
      if (isShopUrl(this.services, place)) {
        hasReturned = true;
        this.returnTo(place);
      } else if (closeOnHome && place.pathname === '/' && !place.search.includes('return_to')) page.close();
    });
    return new Promise((resolve, reject) => {
      this.windows.onExit(page, (wasCurrent) => {
        if (shouldResolve) return resolve();
        const isCancelled = wasCurrent && !hasReturned;
        if (isCancelled && !this.currentStateName) this.navigate('/');
        if (isCancelled) reject(new Error('The shopper has closed the login page'));
      });
    });
  }

  /** Opens a page of the web shop with the app's session. */
  async openPlatformPath(path: string, { closeOnReload, code, onClose }: PlatformOptions = {}) {
    const { config, sessionToken } = this.services;
    const { webUrl } = config.env;
    const url = URL.canParse(path, webUrl) && new URL(path.replace(/^#/, ''), `${webUrl}/`);
    // The URL contains the session token: never open another host.
    if (!url || !isShopUrl(this.services, url)) return;
    const token = await sessionToken.getToken();
    const page = await this.openCms(
      addParamsToUrl(url.href, { 'session-token': token, private: true }),
      'cms',
      BARE_FEATURES,
    );
    if (!page) return;
    let isLoaded = false;
    page.addEventListener('loadstop', () => {
      setTimeout(() => {
        if (code) page.executeScript?.({ code });
        isLoaded = true;
      }, SCRIPT_DELAY);
    });
    page.addEventListener('loadstart', (event) => {
      const place = parseUrl(event?.url);
      if (!closeOnReload || !isLoaded || !place) return;
      if (isShopUrl(this.services, place)) this.navigate(place.pathname);
      this.windows.closeCms();
    });
    this.windows.onExit(page, () => onClose?.());
  }

  /** Opens the web shop's checkout and closes it when the shopper leaves the checkout. */
  openCheckout(path: string) {
    const { cartService, reservationService, router } = this.services;
    const onClose = () => {
      for (const store of [cartService, reservationService]) store.fetch().catch(() => {});
    };
    return this.openPlatformPath(path, { closeOnReload: true, code: checkoutExitScript(router), onClose });
  }

  /** Opens a page of the retailer's own web site. */
  async openCmsUrl(url: string) {
    if (!isSafeUrl(url)) return;
    const urlWithParams = addParamsToUrl(url, { wait_for_ready_key: true, in_app_browser: true });
    const page = await this.openCms(urlWithParams, 'cms', BARE_FEATURES, () => this.announceWindow(url));
    if (!page) return;
    page.addEventListener('loadstart', (event) => {
      const place = parseUrl(event?.url);
      if (!place) return;
      if (isShopUrl(this.services, place)) this.returnTo(place);
      else if (!isWhitelistedUrl(this.services, place.href)) {
        void this.openExternalUrl(place.href);
        this.send(EventType.RELOADUSER);
      }
    });
    page.addEventListener('loadstop', () => this.session.readSession(page));
    this.windows.onExit(page, (wasCurrent) => {
      if (wasCurrent) this.send(EventType.RELOADUSER);
    });
  }

  /** Opens a page of another site, in the app or in the system browser. */
  async openExternalUrl(url: string, target = 'other', features = BASE_FEATURES) {
    if (!parseUrl(url) || !isSafeLinkUrl(url)) return;
    await this.session.pendingSync;
    this.announceWindow(url);
    if (this.services.config.mobileOpenExternalWithSystem || target === SYSTEM_BROWSER) {
      openWindowOrShowError(this.services, url, SYSTEM_BROWSER);
      return this.windows.closeAll();
    }
    const page = openWindowOrShowError(this.services, url, target, features);
    if (!page) return;
    this.windows.setOther(page);
    page.show?.();
    this.windows.onExit(page);
    await this.waitForAnimation();
    if (this.windows.has(page)) this.windows.isOpen = true;
  }

  /** Intercepts links and `window.open`, so that they don't navigate the app's only web view. */
  async listen() {
    await deviceReady();
    window.open = (url, target, features) => {
      const href = String(url ?? '');
      if (isWhitelistedUrl(this.services, href)) void this.openCmsUrl(href);
      else if (isSystemBrowserUrl(this.services, href)) void this.openExternalUrl(href, SYSTEM_BROWSER);
      else void this.openExternalUrl(href, target, features);
      return null;
    };
    for (const [eventType, listener] of this.listeners) this.services.kovraCommService.listen(eventType, listener);
    document.addEventListener('click', this.handleEvent, true);
    await this.session.syncCmsSession();
  }

  removeListeners() {
    window.open = pageOpen;
    const { comm } = this.services.kovraCommService;
    for (const [eventType, listener] of this.listeners) comm.removeListener(eventType, listener);
    document.removeEventListener('click', this.handleEvent, true);
  }

  /** Runs in the capture phase, before other click handlers. */
  readonly handleEvent = (event: MouseEvent) => {
    // `composedPath` also finds links in the shadow DOM of the retailer's header.
    const [target] = event.composedPath();
    const href = target instanceof Element && target.closest('a')?.getAttribute('href');
    const { enableMobileSidenavClickPropagation, env } = this.services.config;
    if (!href || !URL.canParse(href, env.webUrl)) return;
    const url = new URL(href, env.webUrl);
    const isPdf = href.endsWith('.pdf');
    if (!isPdf && !/^(http|\/\/)/.test(href)) return;
    event.preventDefault();
    if (isPdf) return void this.openExternalUrl(url.href, SYSTEM_BROWSER);
    if (isShopUrl(this.services, url)) {
      if (!enableMobileSidenavClickPropagation) event.stopPropagation();
      return this.navigate(toShopRoute(url));
    }
    const isWhitelisted = isWhitelistedUrl(this.services, url.href);
    const opensInSystemBrowser = isSystemBrowserUrl(this.services, url.href);
    if (isWhitelisted || opensInSystemBrowser) event.stopPropagation();
    if (isWhitelisted) void this.openCmsUrl(url.href);
    else void this.openExternalUrl(url.href, opensInSystemBrowser ? SYSTEM_BROWSER : undefined);
  };

  private readonly listeners: [EventType, KovraCommListener][] = [
    [EventType.LOCATIONCHANGE, ({ data }) => this.handleLocationChange(data.payload ?? {})],
    [EventType.LOGGEDOUT, () => void this.session.clearCmsSession()],
    [EventType.LOGGEDIN, () => void this.session.syncCmsSession()],
  ];

  private handleLocationChange(change: { current_state_name?: string; old_url?: string; new_url?: string }) {
    this.currentStateName = change.current_state_name || this.currentStateName;
    // The redirect to the offline page must not close an open checkout.
    const hasNavigated =
      !this.services.offline.isOfflinePageShown && hasLocationUrlChanged(change.old_url, change.new_url);
    if (this.windows.isOpen && hasNavigated) this.windows.closeAll();
    void this.session.syncCmsSession();
  }

  private async openCms(url: string, target: string, features: string, before?: () => void) {
    this.windows.closeCms();
    if (!parseUrl(url)) return undefined;
    await this.session.pendingSync;
    before?.();
    // Another call may have opened a window while the sync was pending.
    this.windows.closeCms();
    const page = openWindowOrShowError(this.services, url, target, features);
    if (!page) return undefined;
    this.windows.setCms(page);
    return page;
  }

  /** Closes the window and shows its page in the storefront. The user may have changed. */
  private returnTo(place: URL) {
    this.navigate(toShopRoute(place));
    this.send(EventType.RELOADUSER);
    this.windows.closeCms();
  }

  private navigate(url: string) {
    this.send(EventType.NAVIGATETOURL, { url });
  }

  private announceWindow(url: string) {
    this.send(EventType.BROWSEROPENED, { browser_type: 'in-app', url });
  }

  private send(eventType: EventType, payload?: object) {
    this.services.kovraCommService.send({ eventType, payload });
  }

  private waitForAnimation() {
    return this.services.mobileService.getMobileOs() ? wait(ANIMATION_TIME) : Promise.resolve();
  }
}

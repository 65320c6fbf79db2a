import { mayLink, mayOpen } from '../../shell/addresses';
import type { Services } from '../../shell/services';
import { EventType } from '../comm/eventType';
import type { KovraCommListener } from '../comm/kovraComm';
import { deviceReady } from '../device/shell';
import { addParamsToUrl } from '../http/path';
import { shopRoute } from '../links/shopRoute';
import { AppWindows } from './appWindows';
import { hasLocationUrlChanged, isShopUrl, isSystemBrowserUrl, isWhitelistedUrl, readAddress } from './inAppAddresses';
import { BARE, BASE, LOG_IN, openForShopper, pageOpen, SYSTEM } from './openWindow';
import { SiteSession } from './siteSession';
import { watchCheckout } from './watchCheckout';

export interface InAppBrowserOptions {
  /** The shop's own front page, or another one, ends the visit. */
  closeOnHome?: boolean;
  /** The promise settles when the window closes. Otherwise the page that it comes to moves the shop on. */
  shouldResolve?: boolean;
  customBrowserFeatures?: string;
  onAfterClose?: () => void;
}

interface PlatformOptions {
  closeOnReload?: boolean;
  /** Runs in each page that the window shows. */
  code?: string;
  onClose?: () => void;
}

/** Windows take a moment to come and go on a phone. */
const MOTION = 1000;
const SETTLED = 100;

/** Opens pages of others over the phone app: there is only one page in it, which is the shop. */
export class InAppBrowserService {
  private readonly windows = new AppWindows();
  private currentStateName: string | undefined;
  private readonly session: SiteSession;

  constructor(private readonly services: Services) {
    this.session = services.get(SiteSession);
  }

  /** Opens a page for signing in or out. The promise rejects when the shopper closes it, as who asked may be waiting. */
  async openAuthUrl(address: string, options: InAppBrowserOptions = {}): Promise<void> {
    const { closeOnHome, customBrowserFeatures, onAfterClose, shouldResolve } = options;
    const os = this.services.mobileService.getMobileOs();
    const features = customBrowserFeatures ? `${BARE},${customBrowserFeatures}` : os ? LOG_IN[os] : BASE;
    const page = await this.openCms(address, 'cms', features);
    if (!page) {
      if (shouldResolve) return;
      throw new Error('No window has opened');
    }
    let isBack = false;
    page.addEventListener('loadstart', (event) => {
      const place = readAddress(event?.url);
      if (!place) return;
      if (place.search.includes('open_sidecart=true')) this.send(EventType.OPENSIDECART);
      if (isShopUrl(this.services, place)) {
        isBack = true;
        this.returnTo(place);
      } else if (closeOnHome && place.pathname === '/' && !place.search.includes('return_to')) page.close();
    });
    return new Promise((resolve, reject) => {
      this.windows.onExit(page, (byItself) => {
        if (shouldResolve) return resolve();
        const isLeft = byItself && !isBack;
        if (isLeft && !this.currentStateName) this.navigate('/');
        onAfterClose?.();
        if (isLeft) reject(new Error('The sign-in page was left'));
      });
    });
  }

  /** Opens a page of the web shop, with the session of this one. */
  async openPlatformPath(path: string, { closeOnReload, code, onClose }: PlatformOptions = {}) {
    const { config, sessionToken } = this.services;
    const { webUrl } = config.env;
    const address = URL.canParse(path, webUrl) && new URL(path.replace(/^#/, ''), `${webUrl}/`);
    // The session goes nowhere else.
    if (!address || !isShopUrl(this.services, address)) return;
    const token = await sessionToken.getToken();
    const page = await this.openCms(
      addParamsToUrl(address.href, { 'session-token': token, private: true }),
      'cms',
      BARE,
    );
    if (!page) return;
    let isLoaded = false;
    page.addEventListener('loadstop', () => {
      setTimeout(() => {
        if (code) page.executeScript?.({ code });
        isLoaded = true;
      }, SETTLED);
    });
    page.addEventListener('loadstart', (event) => {
      const place = readAddress(event?.url);
      if (!closeOnReload || !isLoaded || !place) return;
      if (isShopUrl(this.services, place)) this.navigate(place.pathname);
      this.windows.closeCms();
    });
    this.windows.onExit(page, () => onClose?.());
  }

  /** The web shop's checkout, which closes as soon as the shopper leaves it. */
  openCheckout(path: string) {
    const { cartService, reservationService, router } = this.services;
    const onClose = () => {
      for (const store of [cartService, reservationService]) store.fetch().catch(() => {});
    };
    return this.openPlatformPath(path, { closeOnReload: true, code: watchCheckout(router), onClose });
  }

  /** Opens a page of the retailer's own web site. */
  async openCmsUrl(address: string, target = 'cms', features = BARE) {
    if (!mayOpen(address)) return;
    const url = addParamsToUrl(address, { wait_for_ready_key: true, in_app_browser: true });
    const page = await this.openCms(url, target, features, () => this.tellOpened(address));
    if (!page) return;
    page.addEventListener('loadstart', (event) => {
      const place = readAddress(event?.url);
      if (!place) return;
      if (isShopUrl(this.services, place)) this.returnTo(place);
      else if (!isWhitelistedUrl(this.services, place.href)) {
        void this.openExternalUrl(place.href);
        this.send(EventType.RELOADUSER);
      }
    });
    page.addEventListener('loadstop', () => this.session.readFrom(page));
    this.windows.onExit(page, (byItself) => {
      if (byItself) this.send(EventType.RELOADUSER);
    });
  }

  /** Opens any other page. */
  async openExternalUrl(address: string, target = 'other', features = BASE) {
    if (!readAddress(address) || !mayLink(address)) return;
    await this.session.gate;
    this.tellOpened(address);
    if (this.services.config.mobileOpenExternalWithSystem || target === SYSTEM) {
      openForShopper(this.services, address, SYSTEM);
      return this.windows.closeAll();
    }
    const page = openForShopper(this.services, address, target, features);
    if (!page) return;
    this.windows.keepOther(page);
    page.show?.();
    this.windows.onExit(page);
    await this.motion();
    if (this.windows.has(page)) this.windows.isOpen = true;
  }

  /** Settles once no window lies over the app, or after that many looks. */
  async waitForBrowserClose(interval = 100, polls = 10) {
    for (let poll = 1; poll <= polls; poll++) {
      await pause(interval);
      if (!this.windows.isOpen) return this.motion();
    }
  }

  /** Links and windows of the app's page open where they should. */
  async listen() {
    await deviceReady();
    window.open = (address, target, features) => {
      const url = String(address ?? '');
      if (isWhitelistedUrl(this.services, url)) void this.openCmsUrl(url);
      else if (isSystemBrowserUrl(this.services, url)) void this.openExternalUrl(url, SYSTEM);
      else void this.openExternalUrl(url, target, features);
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

  /** Before anything else hears of the click: the app's page must not be left. */
  readonly handleEvent = (event: MouseEvent) => {
    // Also a link within the retailer's header, which has a root of its own.
    const [target] = event.composedPath();
    const href = target instanceof Element && target.closest('a')?.getAttribute('href');
    const { enableMobileSidenavClickPropagation, env } = this.services.config;
    if (!href || !URL.canParse(href, env.webUrl)) return;
    const address = new URL(href, env.webUrl);
    const isPdf = href.endsWith('.pdf');
    if (!isPdf && !/^(http|\/\/)/.test(href)) return;
    event.preventDefault();
    if (isPdf) return void this.openExternalUrl(address.href, SYSTEM);
    if (isShopUrl(this.services, address)) {
      if (!enableMobileSidenavClickPropagation) event.stopPropagation();
      return this.navigate(shopRoute(address));
    }
    const isSites = isWhitelistedUrl(this.services, address.href);
    const isSystems = isSystemBrowserUrl(this.services, address.href);
    if (isSites || isSystems) event.stopPropagation();
    if (isSites) void this.openCmsUrl(address.href);
    else void this.openExternalUrl(address.href, isSystems ? SYSTEM : undefined);
  };

  private readonly listeners: [EventType, KovraCommListener][] = [
    [EventType.LOCATIONCHANGE, ({ data }) => this.followShop(data.payload ?? {})],
    [EventType.LOGGEDOUT, () => void this.session.clearCmsSession()],
    [EventType.LOGGEDIN, () => void this.session.syncCmsSession()],
  ];

  private followShop(change: { current_state_name?: string; old_url?: string; new_url?: string }) {
    this.currentStateName = change.current_state_name || this.currentStateName;
    // A connection that is lost for a moment takes nobody out of the checkout.
    const isLeft = !this.services.offline.isOfflinePageShown && hasLocationUrlChanged(change.old_url, change.new_url);
    if (this.windows.isOpen && isLeft) this.windows.closeAll();
    void this.session.syncCmsSession();
  }

  private async openCms(address: string, target: string, features: string, before?: () => void) {
    this.windows.closeCms();
    if (!readAddress(address)) return undefined;
    await this.session.gate;
    before?.();
    // Somebody else may have opened one meanwhile.
    this.windows.closeCms();
    const page = openForShopper(this.services, address, target, features);
    if (!page) return undefined;
    this.windows.keepCms(page);
    return page;
  }

  /** The page has come back to the shop, perhaps with another shopper. */
  private returnTo(place: URL) {
    this.navigate(shopRoute(place));
    this.send(EventType.RELOADUSER);
    this.windows.closeCms();
  }

  private navigate(url: string) {
    this.send(EventType.NAVIGATETOURL, { url });
  }

  private tellOpened(url: string) {
    this.send(EventType.BROWSEROPENED, { browser_type: 'in-app', url });
  }

  private send(eventType: EventType, payload?: object) {
    this.services.kovraCommService.send({ eventType, payload });
  }

  private motion() {
    return this.services.mobileService.getMobileOs() ? pause(MOTION) : Promise.resolve();
  }
}

const pause = (time: number) => new Promise<void>((resolve) => setTimeout(resolve, time));

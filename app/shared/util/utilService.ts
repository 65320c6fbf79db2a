import type { RawParams, TransitionOptions } from '@uirouter/react';
import { isSafeUrl } from '../../shell/urls';
import { HistoryEntries } from '../../shell/historyEntries';
import type { Services } from '../../shell/services';
import { platformImage, retailerImage } from '../images/assets';
import { COUNTRY_PHONE_PREFIXES } from '../records/addressValues';
import { focusWithin, getFocusableElements, trapFocusOn } from './focusTrap';
import { loadScript } from './loadScript';
import * as page from './pageTools';
import * as text from './text';
import * as values from './values';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    scrollPositionChanged: [];
  }
}

interface ExpiringStoreValue {
  value: unknown;
  /** Milliseconds; null keeps the value for ever. */
  maxAge: number | null;
  time: number;
}

const nextTick = (run: () => void) => setTimeout(run);

/** What no single feature owns: scrolling, focus, links, the way back, scripts of others, small text functions. */
export class UtilService {
  readonly loadScript = loadScript;
  readonly naturalSortFunc = text.naturalSortFunc;
  readonly semVerDifference = text.semVerDifference;
  readonly stringDiff = text.stringDiff;
  readonly getObjects = text.getObjects;
  readonly parseQueryParams = text.parseQueryParams;
  readonly generateUrlQuery = text.generateUrlQuery;
  readonly escapeImageUrl = text.escapeImageUrl;
  readonly trapFocusOn = trapFocusOn;
  readonly getFocusableElements = getFocusableElements;
  readonly focusWithin = focusWithin;
  readonly loadStaticImage = platformImage;
  readonly scrollElementToTop = page.scrollElementToTop;
  readonly repaint = page.repaint;
  readonly focusSelector = page.focusSelector;
  readonly focusNodeWhenInDOM = page.focusNodeWhenInDOM;
  readonly getBase64Image = page.getBase64Image;
  readonly isIE = page.isIE;
  readonly hasIntersectionObserver = page.hasIntersectionObserver;
  readonly filterParams = values.filterParams;
  readonly withoutPage = values.withoutPage;
  readonly cleanShopParams = values.cleanShopParams;
  readonly getArrayOfSpecificLength = values.getArrayOfSpecificLength;
  readonly generateAddIdToSrefLinkWithPrefix = values.generateAddIdToSrefLinkWithPrefix;
  readonly addDays = values.addDays;
  readonly isZero = values.isZero;
  readonly isNonZero = values.isNonZero;

  private readonly mode: string;

  constructor(private readonly services: Services) {
    this.mode = services.config.env.mode;
  }

  isProd() {
    return ['prod', 'prd'].includes(this.mode);
  }

  isUat() {
    return this.mode === 'uat';
  }

  isDev() {
    return this.mode === 'dev';
  }

  scrollToPosition(y: number) {
    page.scrollPageTo(y);
    nextTick(() => this.services.rootScope.broadcast('scrollPositionChanged'));
  }

  scrollToTop() {
    this.scrollToPosition(0);
  }

  scrollIntoView(element?: HTMLElement | null, containerSelector?: string) {
    if (!element || (containerSelector && !document.querySelector(containerSelector))) return;
    element.scrollIntoView();
    if (containerSelector) return;
    // What it holds, or what stands above it, may still be on its way.
    page.onGrowth(element.parentElement, () => {
      element.scrollIntoView();
      return !element.isConnected;
    });
    nextTick(() => this.services.rootScope.broadcast('scrollPositionChanged'));
  }

  /** The retailer's own image, else the one that every shop has. */
  loadAssetImage(path: string) {
    return retailerImage(path) ?? platformImage(path.replace(/^images\//, ''));
  }

  loadInternalExternalAssets(path: string) {
    return /^(\/\/|http)/.test(path) ? path : this.loadAssetImage(path);
  }

  getLogoFromBannerSlug(slug: string) {
    const { banners } = this.services.config.multipleBanners;
    const logo = banners.find(({ bannerSlug }) => bannerSlug === slug)?.logoImageUrl;
    return logo ? this.loadAssetImage(logo) : null;
  }

  isMobileApp() {
    return this.services.mobileService.isMobileApp();
  }

  getPrependHashIfNeeded(url: string) {
    const isPath = this.services.router.urlService.config.html5Mode();
    return url.startsWith('/') && !isPath ? `#${url}` : url;
  }

  isLinkInternal(url?: string) {
    const host = url && text.parseUrl(url)?.host;
    return !host || host === window.location.host || (this.isMobileApp() && host === this.webHost);
  }

  isLinkCurrentPageByUrl({ location }: Pick<Window, 'location'>, url: string) {
    return location.href === url || (this.isLinkInternal(url) && location.pathname === url);
  }

  /** Films play inside the shop, everything else opens beside it. */
  openExtLink(url: string) {
    const { videoModalService } = this.services;
    if (videoModalService.isVideoURL(url)) videoModalService.open(url);
    else if (isSafeUrl(url)) window.open(url, '_blank', 'noopener');
  }

  openInternalUrl(url: string) {
    const { pathname, search } = new URL(url, window.location.origin);
    this.services.getHistory().push(pathname + search);
  }

  log(...values: unknown[]) {
    console.log(...values);
  }

  /** On an iPhone the keyboard goes only when another field had the focus for a moment. */
  blurAndHideKeyboard(force = false) {
    if (!force || !this.services.mobileService.isIOS()) {
      if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
      return;
    }
    const field = Object.assign(document.createElement('input'), {
      type: 'text',
      className: 'ios-focusable-input-fix',
      onfocus: () => field.blur(),
      onblur: () => field.remove(),
    });
    document.body.append(field);
    field.focus();
  }

  /** Parameters without a value are left aside. */
  stateIs(name: string, params: RawParams = {}, current = this.currentName, currentParams = this.currentParams) {
    return current === name && Object.entries(params).every(([key, value]) => !value || currentParams[key] === value);
  }

  /** What the shopper's own Back would do, but it never leaves the shop. */
  goBack() {
    if (!this.services.get(HistoryEntries).goBack()) void this.services.router.stateService.go('main.home');
  }

  /** Shows a page anew. Who has come from there is back at it: his Back doesn't lead here again. */
  async navigateBackTo(state: string, params: RawParams, options: TransitionOptions = { reload: state }) {
    const { get, router } = this.services;
    const address = router.stateService.href(state, params) ?? '';
    await get(HistoryEntries).goBackTo(address.replace(/^#/, ''));
    await router.stateService.go(state, params, options);
  }

  /** The page that was left last. */
  getLastState() {
    const { previousState: name, previousStateParams: params } = this.services.rootScope;
    return name ? { name, params } : null;
  }

  /** The page that a path leads to, with its parameters. */
  getStateFromPath(path: string): [name: string, params: RawParams] | undefined {
    for (const state of this.services.router.stateRegistry.get()) {
      const params = !state.abstract && state.$$state?.().url?.exec(path);
      if (params) return [state.name ?? '', params];
    }
    return undefined;
  }

  getStateFromUrl(url: string) {
    const parsed = text.parseUrl(url);
    return parsed?.host && parsed.host === this.webHost && !parsed.search
      ? this.getStateFromPath(parsed.pathname)
      : undefined;
  }

  /** Goes to the page with the parameters out of the address, also out of the address that is left. */
  removeSearchParametersGoToState(name: string, params: RawParams, keys: string[], options: TransitionOptions = {}) {
    const without = Object.fromEntries(keys.map((key) => [key, null]));
    return this.services.router.stateService.go(name, { ...params, ...without }, { location: 'replace', ...options });
  }

  openPromoCodeModal(onClose?: () => void, newVersion = false, disableOfferModal?: boolean, onSuccess = () => {}) {
    const { cartService, promoCodeService, router } = this.services;
    void promoCodeService.open({
      newVersion,
      disableOfferModal,
      onSuccess,
      onClose() {
        void router.stateService.go('.', { enterPromoCode: null }, { custom: { keepDialogs: true } });
        // Who has something to do with the new cart brings it to the server himself.
        if (onClose) onClose();
        else void cartService.sync();
      },
    });
  }

  getExpiringValueFromStore<Value>(key: string): Value | undefined {
    try {
      const stored = this.services.legacyStorage.getItem<ExpiringStoreValue>(key);
      const isFresh = stored && (stored.maxAge === null || Date.now() - stored.time <= stored.maxAge);
      return isFresh ? (stored.value as Value) : undefined;
    } catch (reason) {
      console.warn(reason, { storeKey: key });
      return undefined;
    }
  }

  /** Null takes the value out of the store. */
  setExpiringValueToStore(key: string, value: unknown, maxAge: number | null = 600_000) {
    const { legacyStorage } = this.services;
    try {
      if (value === null) legacyStorage.removeItem(key);
      else legacyStorage.setItem(key, { value, maxAge, time: Date.now() } satisfies ExpiringStoreValue);
    } catch (reason) {
      console.warn(reason);
    }
  }

  /** The address of the header that the retailer's web site gives, if it gives one. */
  isMobileDotComHeaderPresent(): string | false {
    const { enable, enableHeaderFooterSync, headerSyncUrl } = this.services.config.dotComModule;
    const { isMobile } = this.services.mobileService;
    if (!enable || !enableHeaderFooterSync) return false;
    if (!isMobile) return headerSyncUrl.desktop || false;
    return (this.isMobileApp() && headerSyncUrl.mobileApp) || headerSyncUrl.mobileWeb || false;
  }

  /** The page fills the whole window instead of scrolling inside the frame. Who asks in an `observer` follows the page. */
  isFixedLayout() {
    const { getHistory, router } = this.services;
    void getHistory().location;
    return Object.values(router.globals.$current.views ?? {}).some(
      ({ $uiViewName, $uiViewContextAnchor }) => $uiViewName === 'fixed-content' && !$uiViewContextAnchor,
    );
  }

  getInternationalPhoneNumber(number: string | null | undefined, country: keyof typeof COUNTRY_PHONE_PREFIXES = 'USA') {
    return number ? `${COUNTRY_PHONE_PREFIXES[country]}${number}` : '';
  }

  private get webHost() {
    return text.parseUrl(this.services.config.env.webUrl)?.host;
  }

  private get currentName() {
    return this.services.router.globals.current.name;
  }

  private get currentParams(): RawParams {
    return this.services.router.globals.params;
  }
}

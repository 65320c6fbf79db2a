import type { RawParams, TransitionOptions } from '@uirouter/react';
import { HistoryEntries } from '../../shell/historyEntries';
import type { Services } from '../../shell/services';
import { isSafeUrl } from '../../shell/urls';
import { getImageUrl } from '../images/assets';
import { loadScript } from './loadScript';
import * as page from './pageTools';
import { parseUrl } from './text';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    scrollPositionChanged: [];
  }
}

interface ExpiringStoreValue {
  value: unknown;
  /** In milliseconds; `null`: no expiry. */
  maxAge: number | null;
  time: number;
}

const nextTick = (run: () => void) => setTimeout(run);

/** Helpers for scrolling, links, navigation and storage that need other services. */
export class UtilService {
  readonly loadScript = loadScript;

  constructor(private readonly services: Services) {}

  isProd() {
    return ['prod', 'prd'].includes(this.services.config.env.mode);
  }

  scrollToPosition(y: number) {
    page.scrollPageTo(y);
    nextTick(() => this.services.rootScope.broadcast('scrollPositionChanged'));
  }

  scrollToTop() {
    this.scrollToPosition(0);
  }

  scrollIntoView(element?: HTMLElement | null) {
    if (!element) return;
    element.scrollIntoView();
    // Content in or above the element may still be loading.
    page.onGrowth(element.parentElement, () => {
      element.scrollIntoView();
      return !element.isConnected;
    });
    nextTick(() => this.services.rootScope.broadcast('scrollPositionChanged'));
  }

  getLogoFromBannerSlug(slug: string) {
    const { banners } = this.services.config.multipleBanners;
    const logo = banners.find(({ bannerSlug }) => bannerSlug === slug)?.logoImageUrl;
    return logo ? getImageUrl(logo) : null;
  }

  getPrependHashIfNeeded(url: string) {
    const isPath = this.services.router.urlService.config.html5Mode();
    return url.startsWith('/') && !isPath ? `#${url}` : url;
  }

  isLinkInternal(url?: string) {
    const host = url && parseUrl(url)?.host;
    const { config, mobileService } = this.services;
    if (!host || host === window.location.host) return true;
    return mobileService.isMobileApp() && host === parseUrl(config.env.webUrl)?.host;
  }

  isLinkCurrentPageByUrl(url: string) {
    const { location } = window;
    return location.href === url || (this.isLinkInternal(url) && location.pathname === url);
  }

  /** Opens videos in a dialog and other URLs in a new tab. */
  openExtLink(url: string) {
    const { videoModalService } = this.services;
    if (videoModalService.isVideoURL(url)) videoModalService.open(url);
    else if (isSafeUrl(url)) window.open(url, '_blank', 'noopener');
  }

  openInternalUrl(url: string) {
    const { pathname, search } = new URL(url, window.location.origin);
    this.services.getHistory().push(pathname + search);
  }

  /** With `force` on iOS another input is focused briefly, because the keyboard doesn't close otherwise. */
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

  /** True if the state is the current one. Ignores parameters without a value. */
  stateIs(name: string, params: RawParams = {}) {
    const { current, params: currentParams } = this.services.router.globals;
    return (
      current.name === name && Object.entries(params).every(([key, value]) => !value || currentParams[key] === value)
    );
  }

  /** Goes back, or to the home page if the previous page isn't part of the shop. */
  goBack() {
    if (!this.services.get(HistoryEntries).goBack()) void this.services.router.stateService.go('main.home');
  }

  /** Opens and reloads a state. If it is the previous page, goes back in the history instead of adding an entry. */
  async navigateBackTo(state: string, params: RawParams, options: TransitionOptions = { reload: state }) {
    const { get, router } = this.services;
    const url = router.stateService.href(state, params) ?? '';
    await get(HistoryEntries).goBackTo(url.replace(/^#/, ''));
    await router.stateService.go(state, params, options);
  }

  /** Returns name and parameters of the state at a path. */
  getStateFromPath(path: string): [name: string, params: RawParams] | undefined {
    for (const state of this.services.router.stateRegistry.get()) {
      const params = !state.abstract && state.$$state?.().url?.exec(path);
      if (params) return [state.name ?? '', params];
    }
    return undefined;
  }

  /** Opens the promo code dialog. Closing it removes `enterPromoCode` from the URL. */
  openPromoCodeModal() {
    const { cartService, promoCodeService, router } = this.services;
    void promoCodeService.open({
      onClose() {
        void router.stateService.go('.', { enterPromoCode: null }, { custom: { keepDialogs: true } });
        void cartService.sync();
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

  /** `null` removes the value. `maxAge` is in milliseconds; `null`: no expiry. */
  setExpiringValueToStore(key: string, value: unknown, maxAge: number | null = 600_000) {
    const { legacyStorage } = this.services;
    try {
      if (value === null) legacyStorage.removeItem(key);
      else legacyStorage.setItem(key, { value, maxAge, time: Date.now() } satisfies ExpiringStoreValue);
    } catch (reason) {
      console.warn(reason);
    }
  }

  /** True if the page fills the window instead of scrolling in the frame. Observable. */
  isFixedLayout() {
    const { getHistory, router } = this.services;
    void getHistory().location;
    return Object.values(router.globals.$current.views ?? {}).some(
      ({ $uiViewName, $uiViewContextAnchor }) => $uiViewName === 'fixed-content' && !$uiViewContextAnchor,
    );
  }
}

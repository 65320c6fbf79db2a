import { makeAutoObservable, reaction } from 'mobx';
import { getScrollTop } from '../../../shared/util/pageTools';
import type { Services } from '../../../shell/services';
import { isSiteHeaderShown } from '../frame/isSiteHeaderShown';
import { getCurrentState } from '../frame/pages';
import { texts } from './texts';

/** Scroll position in pixels. */
const HIDE_SEARCH_AFTER = 60;
/** In milliseconds. */
const SCROLL_INTERVAL = 100;

/** State of the mobile bar. Depends on the page, the search and the scroll position. */
export class MobileBarState {
  searching = false;
  /** The search bar is moved behind the top bar. */
  hideSearch = false;
  /** The search bar was opened on a page that doesn't show it by default. */
  private showSearchFromClick = false;
  focusSearchBar = false;
  hideLoyaltyCard = false;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
    this.hideSearch = this.inCheckoutOrList;
  }

  /** Returns a cleanup function. */
  start() {
    const { config, mobileNavService, rootScope, router } = this.services;
    const onScroll = throttle(SCROLL_INTERVAL, () => this.handleScroll());
    const cleanups = [
      router.transitionService.onStart({}, (transition) => {
        if (!transition.dynamic()) this.endSearch(false);
      }),
      router.transitionService.onSuccess({}, (transition) => {
        if (!transition.dynamic()) this.endSearch();
      }),
      reaction(
        () => mobileNavService.slideOutMenuIsVisible,
        (isVisible) => isVisible && this.searching && this.endSearch(),
      ),
    ];
    if (config.autoHideMobileSearchBarOnScroll) {
      // Captured, since scroll events of elements don't bubble: some pages scroll in an element.
      document.addEventListener('scroll', onScroll, { capture: true, passive: true });
      cleanups.push(() => document.removeEventListener('scroll', onScroll, { capture: true }));
      cleanups.push(rootScope.on('scrollPositionChanged', onScroll));
    }
    return () => {
      for (const cleanup of cleanups) cleanup();
    };
  }

  private get inInstoreListPage() {
    return this.state === 'main.inStoreList.review';
  }

  private get inCheckoutCartPage() {
    return ['main.checkout.cart', 'main.checkout.cartV2'].includes(this.state);
  }

  get inCheckoutConfirmationPage() {
    return this.state === 'main.checkout.confirmation';
  }

  get inListOrCartPage() {
    return this.inInstoreListPage || this.inCheckoutCartPage;
  }

  /** True for checkout and list pages, whose bar has a title and a back button. */
  get showAltNavBar() {
    return this.inInstoreListPage || this.inCheckoutSection;
  }

  get inCheckoutOrList() {
    return this.showAltNavBar && !this.inCheckoutConfirmationPage;
  }

  get title() {
    const { config } = this.services;
    const { shortTitle, title } = config.shoppingSelector.instore;
    if (this.inInstoreListPage) return shortTitle || title;
    return this.inCheckoutCartPage ? texts.cart : texts.checkout;
  }

  /** False if the header of the retailer's web site has its own search bar. */
  get showSearchBar() {
    const { config, mobileService } = this.services;
    const isForced = mobileService.isMobileApp()
      ? config.forceDefaultMobileSearchOnMobileApp
      : config.forceDefaultMobileSearchOnMobileWeb;
    const hasOther = config.dotComModule.useCustomMobileSearchBar && isSiteHeaderShown(this.services);
    return (!this.inCheckoutOrList || this.showSearchFromClick) && (isForced || !hasOther);
  }

  setSearchingTo(isSearching: boolean) {
    this.searching = isSearching;
    if (!isSearching) this.focusSearchBar = false;
  }

  /** Toggles the search. */
  focusSearch() {
    if (this.searching) {
      this.endSearch();
      return;
    }
    this.focusSearchBar = true;
    this.searching = true;
    this.hideSearch = false;
    if (this.inListOrCartPage) this.showSearchFromClick = true;
  }

  /** Closes the substitution notes if they are open. Otherwise returns to the previous page. */
  goBack() {
    const { cartService, rootScope, router, utilService } = this.services;
    if (cartService.isSubstitutionNotesOpen) {
      cartService.isSubstitutionNotesOpen = false;
      rootScope.broadcast('mobileDiscardSubsNotes');
    } else if (router.globals.current.url === '/v2/cart') void router.stateService.go('main.home');
    else utilService.goBack();
  }

  private endSearch(hideSearch = this.inCheckoutOrList) {
    this.searching = false;
    this.focusSearchBar = false;
    this.showSearchFromClick = false;
    this.hideSearch = hideSearch;
  }

  private handleScroll() {
    const isScrolled = getScrollTop() >= HIDE_SEARCH_AFTER && !this.searching;
    this.hideSearch = isScrolled;
    this.hideLoyaltyCard = (isScrolled || this.searching) && !this.inListOrCartPage;
  }

  private get inCheckoutSection() {
    return this.state.includes('main.checkout');
  }

  private get state() {
    return getCurrentState(this.services);
  }
}

/** Leading and trailing throttle. `pause` is in milliseconds. */
function throttle(pause: number, run: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let wasCalled = false;
  return function call() {
    wasCalled = true;
    if (timer) return;
    wasCalled = false;
    run();
    timer = setTimeout(() => {
      timer = undefined;
      if (wasCalled) call();
    }, pause);
  };
}

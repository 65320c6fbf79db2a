import type { Transition } from '@uirouter/react';
import { makeAutoObservable, when } from 'mobx';
import { HistoryEntries } from '../../shell/historyEntries';
import type { Services } from '../../shell/services';
import { deviceReady } from '../device/shell';
import type { ApiFailure } from '../http/apiFailure';
import { UnsavedWork } from './unsavedWork';

declare global {
  interface Window {
    offlineService?: Offline;
  }
}

/** They do the same however often they arrive. Of a lost POST nobody knows whether it did. */
const REPEATABLE = ['GET', 'PUT', 'DELETE'];

/** Pages for a lost connection leave nothing in the browser's history. */
export const IN_PLACE = { location: 'replace' } as const;

/** A page's code can't be fetched either. */
const BEFORE_CODE = { priority: 50 };

const isOfflinePage = (name = '') => name.startsWith('offline');

const pageInPlaceOf = (name?: string) => (name === 'main.inStoreList.review' ? 'offlineList' : 'offline');

const wait = (milliseconds?: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/** Follows the connection of phones: a drop of a moment is bridged, after a longer one the page says that it is gone. */
export class Offline {
  /** The shop has gone over to its pages for that. */
  isOffline = false;
  isOfflineTriggered = false;
  /** The page was opened without a connection, and so without a session. */
  hasBegunOffline = false;
  /** The page that shows stays, for what the shopper has begun on it. */
  isPageKept = false;
  readonly offlineBuffer: number;
  readonly offlineRetryDelay: number;
  currentTimeout: ReturnType<typeof setTimeout> | undefined = undefined;

  constructor(private readonly services: Services) {
    const { offlineBuffer, offlineRetryDelay } = services.configConstants;
    this.offlineBuffer = offlineBuffer;
    this.offlineRetryDelay = offlineRetryDelay;
    makeAutoObservable(this, {}, { deep: false });
  }

  start() {
    const { http, mobileService } = this.services;
    publish(this);
    if (!mobileService.isMobile) return;
    http.hook('offlineRetry', { retry: (failure) => this.isRepeated(failure) });
    window.addEventListener('online', () => this.goOnline());
    window.addEventListener('offline', () => this.goOffline());
    const begin = () => navigator.onLine || this.isOfflineTriggered || this.goOffline();
    begin();
    // The phone app may know better once its shell is there.
    if (mobileService.isMobileApp()) void deviceReady().then(begin);
    this.keepAway();
  }

  /** Back leads to pages that can't be fetched now. */
  private keepAway() {
    const { stateService, transitionService } = this.services.router;
    transitionService.onBefore(
      { to: (state) => !isOfflinePage(state?.name) },
      (transition) => {
        if (!this.isOffline) return true;
        this.rememberPage(transition);
        // It isn't the one that was scrolled.
        this.services.get(HistoryEntries).keepPlace();
        return stateService.target(pageInPlaceOf(transition.to().name), {}, IN_PLACE);
      },
      BEFORE_CODE,
    );
  }

  /** The page on the screen says that there is no connection: no window needs to. */
  get isShown() {
    const { current, transition } = this.services.router.globals;
    const { name } = transition?.to() ?? current;
    return name ? isOfflinePage(name) : this.isOffline;
  }

  goOffline() {
    clearTimeout(this.currentTimeout);
    this.isOfflineTriggered = true;
    this.currentTimeout = setTimeout(() => void this.leave().catch(console.error), this.offlineBuffer);
  }

  goOnline() {
    this.isOfflineTriggered = false;
    this.isOffline = false;
    this.isPageKept = false;
    if (this.currentTimeout) {
      clearTimeout(this.currentTimeout);
      this.currentTimeout = undefined;
    } else this.services.shoppingListCache.putCacheToCart();
  }

  /** Waits while a drop is bridged. True when the connection is back from one. */
  async isBack() {
    if (!(await this.isDropped())) return false;
    await when(() => !this.isOfflineTriggered || this.isOffline);
    return !this.isOffline;
  }

  private async leave() {
    const { cartStoreService, get, router, shoppingListCache, userListStoreService } = this.services;
    const { name = '' } = router.globals.current;
    this.currentTimeout = undefined;
    this.isOffline = true;
    for (const store of [cartStoreService, userListStoreService]) store.cutOff();
    if (isOfflinePage(name)) return;
    this.isPageKept = get(UnsavedWork).isThere();
    if (this.isPageKept) return;
    this.rememberPage();
    get(HistoryEntries).keepPlace();
    this.hasBegunOffline = !name;
    if (!name) await shoppingListCache.recall();
    await router.stateService.go(pageInPlaceOf(name), {}, IN_PLACE);
  }

  /** Where the shopper is, or was on his way to. */
  private rememberPage(transition: Transition | null = this.services.router.globals.transition) {
    const { redirectService, router, utilService } = this.services;
    const { current } = router.globals;
    const [state, params] =
      (transition && [transition.to().name, { ...transition.params() }]) ||
      (!current.name && utilService.getStateFromPath(router.urlService.path())) ||
      [];
    // A page that was closed while there was no connection has left where it came from.
    if (isOfflinePage(state)) return;
    redirectService.wanted = state ? { state, params } : undefined;
    redirectService.saveRedirectUrl();
  }

  /** The browser may say only after a request has failed why it did, and by then the connection may be back. */
  private async isDropped() {
    const wasDropped = this.isOfflineTriggered;
    await wait();
    return wasDropped || this.isOfflineTriggered;
  }

  private async isRepeated({ method, status }: ApiFailure) {
    const isDropped = status ? this.isOfflineTriggered : await this.isDropped();
    if (!REPEATABLE.includes(method) || !isDropped || this.isOffline) return false;
    await wait(this.offlineRetryDelay);
    return !this.isOffline;
  }
}

/** The phone app's shell looks for it. The page of another site that the shop stands in can't be written to. */
function publish(offline: Offline) {
  try {
    (window.top ?? window).offlineService = offline;
  } catch {
    window.offlineService = offline;
  }
}

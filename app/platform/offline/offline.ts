import type { Transition } from '@uirouter/react';
import { makeAutoObservable, when } from 'mobx';
import { wait } from '../../shared/util/wait';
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

const IDEMPOTENT_METHODS = ['GET', 'PUT', 'DELETE'];

/** Offline pages add no history entry. */
export const REPLACE_HISTORY = { location: 'replace' } as const;

/** Runs before the router loads a page's chunk, which would fail offline. */
const BEFORE_LAZY_LOAD = { priority: 50 };

const isOfflinePage = (name = '') => name.startsWith('offline');

const offlinePageFor = (name?: string) => (name === 'main.inStoreList.review' ? 'offlineList' : 'offline');

/**
 * Offline mode of phones. Requests that fail within `offlineBuffer` milliseconds after the connection is lost are
 * retried; after that the offline page replaces the current one.
 */
export class Offline {
  /** Offline mode: the connection was lost for longer than `offlineBuffer`. */
  isOffline = false;
  isOfflineTriggered = false;
  /** The storefront was opened offline and has no session. */
  private startedOffline = false;
  /** The current page stays in offline mode, because it has unsaved work or the offline page could not be loaded. */
  keepsPage = false;
  readonly offlineBuffer: number;
  readonly offlineRetryDelay: number;
  private currentTimeout: ReturnType<typeof setTimeout> | undefined = undefined;

  constructor(private readonly services: Services) {
    const { offlineBuffer, offlineRetryDelay } = services.configConstants;
    this.offlineBuffer = offlineBuffer;
    this.offlineRetryDelay = offlineRetryDelay;
    makeAutoObservable(this, {}, { deep: false });
  }

  start() {
    const { http, mobileService } = this.services;
    exposeToShell(this);
    if (!mobileService.isMobile) return;
    http.hook('offlineRetry', { retry: (failure) => this.shouldRetry(failure) });
    window.addEventListener('online', () => this.goOnline());
    window.addEventListener('offline', () => this.goOffline());
    const checkConnection = () => navigator.onLine || this.isOfflineTriggered || this.goOffline();
    checkConnection();
    // In the phone app `navigator.onLine` is only reliable after `deviceready`.
    if (mobileService.isMobileApp()) void deviceReady().then(checkConnection);
  }

  /** Redirects every navigation to the offline page, for example by the Back button. */
  redirectWhileOffline() {
    const { mobileService, router } = this.services;
    if (!mobileService.isMobile) return;
    const { stateService, transitionService } = router;
    transitionService.onBefore(
      { to: (state) => !isOfflinePage(state?.name) },
      (transition) => {
        if (!this.isOffline) return true;
        this.saveRedirect(transition);
        // The offline page must not take over the scroll position of the current one.
        this.services.get(HistoryEntries).storeScrollPosition();
        return stateService.target(offlinePageFor(transition.to().name), {}, REPLACE_HISTORY);
      },
      BEFORE_LAZY_LOAD,
    );
  }

  /** The offline page is the current or pending one: no error message is needed. */
  get isOfflinePageShown() {
    const { current, transition } = this.services.router.globals;
    const { name } = transition?.to() ?? current;
    return name ? isOfflinePage(name) : this.isOffline && !this.keepsPage;
  }

  goOffline() {
    clearTimeout(this.currentTimeout);
    this.isOfflineTriggered = true;
    this.currentTimeout = setTimeout(() => void this.enterOfflineMode().catch(console.error), this.offlineBuffer);
  }

  goOnline() {
    this.isOfflineTriggered = false;
    this.isOffline = false;
    this.keepsPage = false;
    if (this.currentTimeout) {
      clearTimeout(this.currentTimeout);
      this.currentTimeout = undefined;
      return;
    }
    this.services.cartService.resync();
    if (this.startedOffline && !this.services.router.globals.current.name) this.openFirstPage();
  }

  /** After a start during which neither the first page nor the offline page could be loaded. */
  private openFirstPage() {
    const { redirectService, router } = this.services;
    this.forgetOfflineUser();
    redirectService.clear();
    router.urlService.sync();
  }

  /** A storefront that was opened offline has no session yet. The next page starts one. */
  forgetOfflineUser() {
    if (this.startedOffline) this.services.auth.replaceUser(undefined);
    this.startedOffline = false;
  }

  /** Resolves to whether a lost connection came back before offline mode started; `false` if it wasn't lost. */
  async waitForReconnect() {
    if (!(await this.isConnectionLost())) return false;
    await when(() => !this.isOfflineTriggered || this.isOffline);
    return !this.isOffline;
  }

  private async enterOfflineMode() {
    const { cartStoreService, get, router, shoppingListCache, userListStoreService } = this.services;
    const { name = '' } = router.globals.current;
    this.currentTimeout = undefined;
    this.isOffline = true;
    for (const store of [cartStoreService, userListStoreService]) store.markOffline();
    if (isOfflinePage(name)) return;
    this.keepsPage = get(UnsavedWork).hasUnsavedWork();
    if (this.keepsPage) return;
    this.saveRedirect();
    get(HistoryEntries).storeScrollPosition();
    this.startedOffline = !name;
    if (!name) await shoppingListCache.restore();
    await router.stateService.go(offlinePageFor(name), {}, REPLACE_HISTORY);
  }

  /** Stores the current or pending page, to return to it from the offline page. */
  private saveRedirect(transition: Transition | null = this.services.router.globals.transition) {
    const { redirectService, router, utilService } = this.services;
    const { current } = router.globals;
    const [state, params] =
      (transition && [transition.to().name, { ...transition.params() }]) ||
      (!current.name && utilService.getStateFromPath(router.urlService.path())) ||
      [];
    // Reopened on the offline page: the stored redirect is still right.
    if (isOfflinePage(state)) return;
    redirectService.requested = state ? { state, params } : undefined;
    redirectService.saveRedirectUrl();
  }

  /** Checks now and in the next task: the `offline` event may come after the failed request, `online` soon after it. */
  private async isConnectionLost() {
    const wasLost = this.isOfflineTriggered;
    await wait(0);
    return wasLost || this.isOfflineTriggered;
  }

  private async shouldRetry({ method, status }: ApiFailure) {
    const isLost = status ? this.isOfflineTriggered : await this.isConnectionLost();
    if (!IDEMPOTENT_METHODS.includes(method) || !isLost || this.isOffline) return false;
    await wait(this.offlineRetryDelay);
    return !this.isOffline;
  }
}

/** Sets the global that the native shell reads. Throws inside a frame of another origin, hence the fallback. */
function exposeToShell(offline: Offline) {
  try {
    (window.top ?? window).offlineService = offline;
  } catch {
    window.offlineService = offline;
  }
}

import { compareShallow, makeObservable, observableRef } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import { isConnectionLost, readApiError } from '../../../platform/http/apiFailure';
import type { ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { Decimal } from '../../../shared/records/money';
import { loadOnce } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { ConfigurationInput } from '../../product/options/configuration';
import type { ItemOrProduct } from './cartItems';
import { ListSelectors } from './listSelectors';
import { isRetriedSilently, RejectedChanges } from './rejectedChanges';
import type { ShoppingListStore } from './shoppingListStore';
import { SyncFailures } from './syncFailures';
import { logCartMergeAnalytics, rememberTrialCart, showSelectorIfTrialCartIntentChanged } from './trialCart';

/** Storage key, rewritten after each cart update so that other tabs get a `storage` event. */
export const CART_CHANGED_KEY = 'cartChanged';

const loadCartCheck = loadOnce(() => import('../flows/checkCart'));

/** In milliseconds, for the exponential backoff after a failed request. */
const [FIRST_RETRY_DELAY, MAX_RETRY_DELAY] = [2000, 60_000];

interface SyncOptions {
  /** Calls `validateCart` afterwards. */
  validate?: boolean;
  /** A background sync: shows no error. */
  quiet?: boolean;
  /** The UI doesn't wait for the response: a rejected update is retried before an error is shown. */
  isNonBlocking?: boolean;
  /** Action for the retry button of the error message, instead of another sync. */
  retry?: () => Promise<unknown>;
}

interface FetchContext {
  userId?: Id;
  storeId?: Id;
  intent?: string | null;
  mode?: string | null;
}

/** Synchronizes the current list (cart or in-store list) with the server. */
export class CartSync extends ListSelectors {
  /** The cart's or the in-store list's store, depending on the intent; `undefined` before the session has started. */
  currentListStore: ShoppingListStore | undefined = undefined;
  isFetching = false;
  cartFetchPromise: Promise<ShoppingList> | undefined = undefined;
  /** The pending validation. */
  isValidatingCart: Promise<boolean> | undefined = undefined;
  /** From the last validation. */
  cartFinalTotal: Decimal | undefined = undefined;
  private finalTaxTotal: Decimal | undefined = undefined;
  private pendingSyncs = 0;
  /** Context of the last fetch: prices and stock depend on it. */
  private fetchContext: FetchContext = {};
  protected readonly failures: SyncFailures;
  private retryDelay = FIRST_RETRY_DELAY;
  private retryTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(services: Services) {
    super(services);
    this.failures = new SyncFailures(services, () => this.sync());
    makeObservable<this, 'finalTaxTotal' | 'pendingSyncs'>(this, {
      currentListStore: observableRef,
      isFetching: observableRef,
      cartFetchPromise: observableRef,
      isValidatingCart: observableRef,
      cartFinalTotal: observableRef,
      finalTaxTotal: observableRef,
      pendingSyncs: observableRef,
    });
  }

  protected get store(): ShoppingListStore {
    return this.currentListStore ?? this.services.cartStoreService;
  }

  /** `undefined` before the first fetch. */
  get cart(): ShoppingList | undefined {
    return this.currentListStore?.shoppingList ?? undefined;
  }

  get items() {
    return this.store.items;
  }

  get fields() {
    return this.store.fields;
  }

  getItem(item: ItemOrProduct, options?: ConfigurationInput | null) {
    return this.store.getItem(item, options);
  }

  getCartFinalTotal() {
    return this.cartFinalTotal ?? this.getCartTotalForCurrentType();
  }

  getFinalTaxTotal() {
    return this.finalTaxTotal;
  }

  setCartFinalTotal(total?: Decimal) {
    this.cartFinalTotal = total;
  }

  setFinalTaxTotal(total?: Decimal) {
    this.finalTaxTotal = total;
  }

  get syncing() {
    return this.pendingSyncs > 0;
  }

  /** Sends pending changes. Never rejects: after a failure it resolves to `undefined` and the changes stay pending. */
  async sync({
    validate = false,
    quiet = false,
    isNonBlocking = false,
    retry,
  }: SyncOptions = {}): Promise<ShoppingList | undefined> {
    const { store } = this;
    this.pendingSyncs += 1;
    const retryOnce = (failure: unknown) => {
      if (quiet || !isConnectionLost(failure)) throw failure;
      return store.updateShoppingList();
    };
    const sending = store.updateShoppingList().catch(retryOnce);
    const list = await sending.catch((failure) => {
      this.onRequestFailure(failure, quiet);
      const showsError = !quiet || failure instanceof RejectedChanges || isRetriedSilently(failure);
      if (showsError) this.failures.show(failure, retry, !quiet && !isNonBlocking);
      return undefined;
    });
    this.pendingSyncs -= 1;
    if (list && store === this.store) this.handleUpdate(list);
    if (list && validate) this.validateCart().catch(() => {});
    return list;
  }

  private handleUpdate(list: ShoppingList) {
    this.failures.showReducedQuantities(this.store.reducedItems);
    this.store.reducedItems = [];
    rememberTrialCart(this.services, list);
    this.services.legacyStorage.setItem(CART_CHANGED_KEY, Date.now());
    this.cacheList().catch(() => {});
    this.onRequestSuccess();
  }

  /**
   * Resolves if the cart can be ordered. Calls share one pending validation. If the cart is invalid, it rejects with
   * `false` or `TIMESLOT_UNAVAILABLE_ERROR` after the shopper has seen the reason. A failed request rejects at once.
   */
  async validateCart(payload: object = {}): Promise<boolean> {
    const check = async () => {
      const { checkCart } = await loadCartCheck();
      await checkCart(this.services, payload);
      return true;
    };
    this.isValidatingCart ??= check().finally(() => {
      this.isValidatingCart = undefined;
    });
    return this.isValidatingCart;
  }

  /** Calls share one pending request, unless the context has changed. */
  fetch(quiet = false): Promise<ShoppingList> {
    const fetchContext = this.getFetchContext();
    if (this.cartFetchPromise && this.isFetching && compareShallow(this.fetchContext, fetchContext))
      return this.cartFetchPromise;
    this.isFetching = true;
    this.fetchContext = fetchContext;
    const fetching = this.load(this.store, quiet).finally(() => {
      if (this.cartFetchPromise === fetching) this.isFetching = false;
    });
    this.cartFetchPromise = fetching;
    fetching.then(
      () => this.onRequestSuccess(),
      (failure) => this.onRequestFailure(failure, quiet),
    );
    return fetching;
  }

  private async load(store: ShoppingListStore, quiet: boolean) {
    const list = await store.getShoppingList(quiet);
    this.failures.showDroppedItems(store.takeDroppedItems(list));
    if (store !== this.store) return list;
    rememberTrialCart(this.services, list);
    showSelectorIfTrialCartIntentChanged(this.services, list);
    logCartMergeAnalytics(this.services, list);
    this.publishList();
    return list;
  }

  /** True if these context values haven't changed since the last fetch. */
  isFetchedFor(...keys: (keyof FetchContext)[]) {
    const now = this.getFetchContext();
    return Boolean(this.cart) && keys.every((key) => this.fetchContext[key] === now[key]);
  }

  private getFetchContext(): FetchContext {
    const { id, context, store } = this.services.auth.user ?? {};
    return { userId: id, storeId: store?.id, intent: context?.intent, mode: context?.shopping_mode };
  }

  // Lost requests and other tabs

  /** Re-fetches the list if it is outdated; otherwise sends pending changes. */
  resync() {
    const { store } = this;
    if (!this.currentListStore || this.isFetching) return;
    if (!store.fields || store.isOutdated) this.fetch(true).catch(() => {});
    else if (store.hasUnsentChanges && !this.syncing) void this.sync({ quiet: true });
  }

  /** Re-fetches the list after a change that affects it indirectly, such as a coupon. */
  refresh() {
    this.store.isOutdated = true;
    this.resync();
  }

  private onRequestSuccess() {
    this.retryDelay = FIRST_RETRY_DELAY;
    // A fetch can succeed while updates still fail.
    if (!this.store.hasUnsentChanges) this.failures.clear();
    this.resync();
  }

  /** Schedules a retry after a lost request, a 5xx, or the first rejection of an update. */
  private onRequestFailure(failure: unknown, isBackground: boolean) {
    const { status } = readApiError(failure);
    const isFinal = status && !isRetriedSilently(failure);
    if (isFinal || failure instanceof RejectedChanges) return;
    // Backoff for background requests only: after an action of the shopper the first retry comes soon.
    this.retryDelay = isBackground ? Math.min(this.retryDelay * 2, MAX_RETRY_DELAY) : FIRST_RETRY_DELAY;
    clearTimeout(this.retryTimer);
    this.retryTimer = setTimeout(() => this.resync(), this.retryDelay);
  }

  // After a response

  /** Notifies host pages of the list and stores the offline copy. */
  publishList() {
    this.sendKovraCommCartMessage();
    this.cacheList().catch(() => {});
  }

  sendKovraCommCartMessage() {
    this.services.kovraCommService.send({ eventType: EventType.CART, payload: this.kovraCommCartPayload() });
  }

  /** Stores a copy for offline mode. */
  private async cacheList() {
    const cart = this.store.serverState;
    if (!cart) return;
    const categorizedProductsAndCategories = await this.getCategorizedProductsAndCategories();
    await this.services.shoppingListCache.setCache({ cart, categorizedProductsAndCategories });
  }
}

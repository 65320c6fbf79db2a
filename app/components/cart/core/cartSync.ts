import { compareShallow, makeObservable, observableRef } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import { readApiError } from '../../../platform/http/apiFailure';
import type { ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { Decimal } from '../../../shared/records/money';
import { once } from '../../../shell/later';
import type { Services } from '../../../shell/services';
import type { Chosen } from '../../product/options/configuration';
import type { ItemOrProduct } from './cartItems';
import { ListFacts } from './listFacts';
import { goesAgain, RefusedChanges } from './refusedChanges';
import type { ShoppingListStore } from './shoppingListStore';
import { SyncFailures } from './syncFailures';
import { logCartMergeAnalytics, rememberTrialCart, showSelectorIfTrialCartIntentChanged } from './trialCart';

/** Written when a tab has changed the cart: the others hear of it. */
export const CHANGED_KEY = 'cartChanged';

const fetchCheck = once(() => import('../flows/checkCart'));

/** Milliseconds until the server is asked again after a lost request; each time it is twice as long. */
const [FIRST_PAUSE, LONGEST_PAUSE] = [2000, 60_000];

interface SyncOptions {
  /** Asks the server afterwards whether the cart can be ordered. */
  validate?: boolean;
  validatePayload?: object;
  /** The shopper hasn't asked for it now, and isn't told when it fails. */
  quiet?: boolean;
  /** A press while shopping, after which nothing waits for the server. */
  isPress?: boolean;
  /** For who waits for it: when it is lost, he can go on from there. */
  tryAgain?: () => Promise<unknown>;
}

interface Surroundings {
  userId?: Id;
  storeId?: Id;
  intent?: string | null;
  mode?: string | null;
}

/** The list that the shopper fills, in step with the server. */
export class CartSync extends ListFacts {
  /** Holds the list that fits the shopper's intent; nothing before the session has started. */
  currentEnterpriseService: ShoppingListStore | undefined = undefined;
  /** Milliseconds; changes with every change of the list. */
  lastUpdated = 0;
  isFetching = false;
  /** The last fetch. */
  cartFetchPromise: Promise<ShoppingList> | undefined = undefined;
  itemsAtLastSync = 0;
  itemsAtLastSyncForCartType = 0;
  /** The check by the server that is on its way. */
  isValidatingCart: Promise<boolean> | undefined = undefined;
  /** As last checked by the server. */
  cartFinalTotal: Decimal | undefined = undefined;
  finalTaxTotal: Decimal | undefined = undefined;
  private syncs = 0;
  /** Prices and stock are those of a store and a way of shopping. */
  private fetchedFor: Surroundings = {};
  protected readonly failures: SyncFailures;
  private pause = FIRST_PAUSE;
  private nextTry: ReturnType<typeof setTimeout> | undefined;

  constructor(services: Services) {
    super(services);
    this.failures = new SyncFailures(services, () => this.sync());
    makeObservable<this, 'syncs'>(this, {
      currentEnterpriseService: observableRef,
      lastUpdated: observableRef,
      isFetching: observableRef,
      cartFetchPromise: observableRef,
      itemsAtLastSync: observableRef,
      itemsAtLastSyncForCartType: observableRef,
      isValidatingCart: observableRef,
      cartFinalTotal: observableRef,
      finalTaxTotal: observableRef,
      syncs: observableRef,
    });
  }

  protected get store(): ShoppingListStore {
    return this.currentEnterpriseService ?? this.services.cartStoreService;
  }

  /** Nothing before the first fetch. */
  get cart(): ShoppingList | undefined {
    return this.currentEnterpriseService?.shoppingList ?? undefined;
  }

  get items() {
    return this.store.items;
  }

  get fields() {
    return this.store.fields;
  }

  getItem(item: ItemOrProduct, options?: Chosen | null) {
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
    return this.syncs > 0;
  }

  /** Sends what has changed. Never rejects: nothing comes back when that fails, and the changes wait for the next. */
  async sync({
    validate = false,
    validatePayload,
    quiet = false,
    isPress = false,
    tryAgain,
  }: SyncOptions = {}): Promise<ShoppingList | undefined> {
    const { store } = this;
    this.syncs += 1;
    this.updateTimestamp();
    const list = await store.updateShoppingList().catch((failure) => {
      this.requestFails(failure, quiet);
      const isTold = !quiet || failure instanceof RefusedChanges || goesAgain(failure);
      if (isTold) this.failures.tell(failure, tryAgain, !quiet && !isPress);
      return undefined;
    });
    this.syncs -= 1;
    if (list && store === this.store) this.listSent(list);
    this.itemsAtLastSync = this.store.countItems();
    this.itemsAtLastSyncForCartType = this.countItems();
    if (list && validate) this.validateCart(validatePayload).catch(() => {});
    return list;
  }

  private listSent(list: ShoppingList) {
    this.failures.tellReduced(this.store.reduced);
    this.store.reduced = [];
    this.updateTimestamp();
    rememberTrialCart(this.services, list);
    this.services.legacyStorage.setItem(CHANGED_KEY, Date.now());
    this.cacheList().catch(() => {});
    this.requestSucceeds();
  }

  /**
   * Asks the server whether the cart can be ordered. One check at a time: whoever asks meanwhile gets its outcome. Rejects
   * once the shopper has been told why it can't: with false, or with `TIMESLOT_UNAVAILABLE_ERROR`. A check without an answer
   * rejects at once, with what was in its way.
   */
  async validateCart(payload: object = {}): Promise<boolean> {
    const check = async () => {
      const { checkCart } = await fetchCheck();
      await checkCart(this.services, payload);
      return true;
    };
    this.isValidatingCart ??= check().finally(() => {
      this.isValidatingCart = undefined;
    });
    return this.isValidatingCart;
  }

  /** Whoever asks while the list is on its way gets that one. */
  fetch(quiet = false): Promise<ShoppingList> {
    const surroundings = this.surroundings();
    if (this.cartFetchPromise && this.isFetching && compareShallow(this.fetchedFor, surroundings))
      return this.cartFetchPromise;
    this.isFetching = true;
    this.fetchedFor = surroundings;
    const fetching = this.load(this.store, quiet).finally(() => {
      if (this.cartFetchPromise === fetching) this.isFetching = false;
    });
    this.cartFetchPromise = fetching;
    fetching.then(
      () => this.requestSucceeds(),
      (failure) => this.requestFails(failure, quiet),
    );
    return fetching;
  }

  private async load(store: ShoppingListStore, quiet: boolean) {
    const list = await store.getShoppingList(quiet);
    if (store !== this.store) return list;
    rememberTrialCart(this.services, list);
    showSelectorIfTrialCartIntentChanged(this.services, list);
    logCartMergeAnalytics(this.services, list);
    this.listStored();
    return list;
  }

  /** Whether the list was fetched since these have changed. */
  isFetchedFor(...facts: (keyof Surroundings)[]) {
    const now = this.surroundings();
    return Boolean(this.cart) && facts.every((fact) => this.fetchedFor[fact] === now[fact]);
  }

  private surroundings(): Surroundings {
    const { id, context, store } = this.services.auth.user ?? {};
    return { userId: id, storeId: store?.id, intent: context?.intent, mode: context?.shopping_mode };
  }

  // Lost requests, and other pages

  /** Fetches what may have changed elsewhere, and then sends what waits. */
  catchUp() {
    const { store } = this;
    if (!this.currentEnterpriseService || this.isFetching) return;
    if (!store.fields || store.isOutdated) this.fetch(true).catch(() => {});
    else if (store.hasUnsentChanges && !this.syncing) void this.sync({ quiet: true });
  }

  /** For what changes the list without being a change of it, such as a coupon. */
  refresh() {
    this.store.isOutdated = true;
    this.catchUp();
  }

  private requestSucceeds() {
    this.pause = FIRST_PAUSE;
    this.failures.end();
    this.catchUp();
  }

  /**
   * What is lost on the way, or by a server in trouble, is made up for later. What was refused goes a second time, which
   * shows whether one of the lines is to blame.
   */
  private requestFails(failure: unknown, isOwnTry: boolean) {
    const { status } = readApiError(failure);
    const isOver = status && status < 500 && !goesAgain(failure);
    if (isOver || failure instanceof RefusedChanges) return;
    // Who has just asked for it doesn't wait long.
    this.pause = isOwnTry ? Math.min(this.pause * 2, LONGEST_PAUSE) : FIRST_PAUSE;
    clearTimeout(this.nextTry);
    this.nextTry = setTimeout(() => this.catchUp(), this.pause);
  }

  // A stored list

  /** Tells of a list that the server has answered. */
  listStored() {
    this.updateTimestamp();
    this.sendKovraCommCartMessage();
    this.cacheList().catch(() => {});
  }

  updateTimestamp() {
    this.lastUpdated = Date.now();
  }

  sendKovraCommCartMessage() {
    this.services.kovraCommService.send({ eventType: EventType.CART, payload: this.kovraCommCartPayload() });
  }

  /** The copy for the way without a connection. */
  private async cacheList() {
    const cart = this.store.saved;
    if (!cart) return;
    const categorizedProductsAndCategories = await this.getCategorizedProductsAndCategories();
    await this.services.shoppingListCache.setCache({ cart, categorizedProductsAndCategories });
  }
}

import { compareShallow, makeObservable, observableRef } from 'mobx';
import type { ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { CartValidationService } from '../flows/cartValidationService';
import { CartFacts } from './cartFacts';
import { RefusedChanges } from './refusedChanges';
import { isTrelliscoOrder, type ShoppingListStore } from './shoppingListStore';
import { texts } from './texts';
import { logCartMergeAnalytics, rememberTrialCart, showSelectorIfTrialCartIntentChanged } from './trialCart';

/** Written when a tab has changed the cart: the others hear of it. */
const CHANGED_KEY = 'cartChanged';

interface SyncOptions {
  /** Asks the server afterwards whether the cart can be ordered. */
  validate?: boolean;
  validatePayload?: object;
}

interface Surroundings {
  userId?: Id;
  storeId?: Id;
  intent?: string | null;
  mode?: string | null;
}

/** Keeps the cart, or the list for the store, in step with the server and the shopper's other tabs. */
export class CartSync extends CartFacts {
  /** Milliseconds; changes with every change of the list. */
  lastUpdated = 0;
  isFetching = false;
  /** The last fetch. */
  cartFetchPromise: Promise<ShoppingList> | undefined = undefined;
  itemsAtLastSync = 0;
  itemsAtLastSyncForCartType = 0;
  private syncs = 0;
  /** Prices and stock are those of a store and a way of shopping. */
  protected fetchedFor: Surroundings = {};
  private shownFailure: unknown = undefined;
  /** Another tab has changed the list since it was fetched. */
  private isOutdated = false;

  constructor(services: Services) {
    super(services);
    makeObservable<this, 'syncs'>(this, {
      lastUpdated: observableRef,
      isFetching: observableRef,
      cartFetchPromise: observableRef,
      itemsAtLastSync: observableRef,
      itemsAtLastSyncForCartType: observableRef,
      syncs: observableRef,
    });
  }

  get syncing() {
    return this.syncs > 0;
  }

  protected followPage() {
    const { cartStoreService, userListStoreService } = this.services;
    window.addEventListener('pagehide', () => {
      for (const store of [cartStoreService, userListStoreService]) store.keepUnsentChanges();
    });
    window.addEventListener('storage', ({ key }) => {
      if (key !== `ls.${CHANGED_KEY}`) return;
      this.isOutdated = true;
      this.catchUp();
    });
  }

  /** Sends what has changed. Never rejects: nothing comes back when the server refuses, and the changes wait for the next. */
  async sync({ validate = false, validatePayload }: SyncOptions = {}): Promise<ShoppingList | undefined> {
    const { store } = this;
    this.syncs += 1;
    this.updateTimestamp();
    const list = await store.updateShoppingList().catch((failure) => {
      if (failure instanceof RefusedChanges && store === this.store) this.listSent(failure.list);
      return this.showFailure(failure);
    });
    if (list && store === this.store) this.listSent(list);
    this.syncs -= 1;
    this.itemsAtLastSync = this.store.countItems();
    this.itemsAtLastSyncForCartType = this.countItems();
    if (list && validate)
      this.services
        .get(CartValidationService)
        .validateCart(validatePayload)
        .catch(() => {});
    return list;
  }

  private listSent(list: ShoppingList) {
    this.updateTimestamp();
    this.readOrder(list);
    rememberTrialCart(this.services, list);
    this.services.legacyStorage.setItem(CHANGED_KEY, Date.now());
    this.cacheList().catch(() => {});
    this.catchUp();
  }

  /** Changes that were sent together fail together: the shopper is told once. */
  protected showFailure(failure: unknown): undefined {
    const { errorInspector, errorModalService } = this.services;
    if (errorInspector.hasShown(failure) || this.shownFailure === failure) return;
    this.shownFailure = failure;
    const { defaultErrorMessage, ok, tryAgainPolite } = texts;
    const message =
      failure instanceof RefusedChanges ? this.nameRefused(failure) : defaultErrorMessage + tryAgainPolite;
    errorModalService.open(message, ok).catch(() => {});
  }

  private nameRefused({ parts }: RefusedChanges) {
    const { lang } = this.services;
    const { cart, refusedChanges } = texts;
    const names = parts.map(({ item }) => item?.store_product?.name ?? item?.pseudo_product?.name ?? cart);
    return lang.template(refusedChanges, { names: [...new Set(names)].join(', ') });
  }

  /** Whoever asks while the list is on its way gets that one. */
  fetch(): Promise<ShoppingList> {
    const surroundings = this.surroundings();
    if (this.cartFetchPromise && this.isFetching && compareShallow(this.fetchedFor, surroundings))
      return this.cartFetchPromise;
    this.isFetching = true;
    this.fetchedFor = surroundings;
    const fetching = this.load(this.store).finally(() => this.fetchEnds(fetching));
    this.cartFetchPromise = fetching;
    return fetching;
  }

  private fetchEnds(fetching: Promise<ShoppingList>) {
    if (this.cartFetchPromise !== fetching) return;
    this.isFetching = false;
    this.catchUp();
  }

  /** Fetches what another tab has changed. When that fails, the next update that succeeds tries again. */
  private catchUp() {
    if (!this.isOutdated || this.isFetching || !this.currentEnterpriseService) return;
    this.isOutdated = false;
    this.fetch().catch(() => {
      this.isOutdated = true;
    });
  }

  private async load(store: ShoppingListStore) {
    const isFirst = !store.shoppingList;
    const list = await store.getShoppingList();
    // Left from before a reload of the page.
    if (isFirst && store.hasUnsentChanges && !this.syncing) void this.sync();
    if (store !== this.store) return list;
    showSelectorIfTrialCartIntentChanged(this.services);
    logCartMergeAnalytics(this.services, list);
    this.listStored();
    this.readOrder(list);
    return list;
  }

  /** Takes a list that another request has answered. */
  applyShoppingList(list: ShoppingList) {
    this.store.take(list);
    this.listStored();
  }

  protected listStored() {
    this.updateTimestamp();
    this.sendKovraCommCartMessage();
    this.cacheList().catch(() => {});
  }

  /** The copy for the way without a connection. */
  private async cacheList() {
    const { cart } = this;
    if (!cart) return;
    const categorizedProductsAndCategories = await this.getCategorizedProductsAndCategories();
    await this.services.shoppingListCache.setCache({ cart, categorizedProductsAndCategories });
  }

  private readOrder(list: ShoppingList) {
    const { rootScope } = this.services;
    rootScope.modifyingOrder = Boolean(list.order);
    rootScope.modifyingTrelliscoOrder = isTrelliscoOrder(list);
  }

  updateTimestamp() {
    this.lastUpdated = Date.now();
  }

  protected surroundings(): Surroundings {
    const { id, context, store } = this.services.auth.user ?? {};
    return { userId: id, storeId: store?.id, intent: context?.intent, mode: context?.shopping_mode };
  }
}

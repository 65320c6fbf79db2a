import { compareShallow, makeObservable, observableRef } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { Decimal } from '../../../shared/records/money';
import type { Order } from '../../../shared/records/order';
import type { StoreProduct } from '../../../shared/records/product';
import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { Chosen } from '../../product/options/configuration';
import { CartFacts, type ItemOrProduct, productOf } from './cartFacts';
import { getRxItemsList, givenOptions, type ListProduct } from './cartItems';
import { type LoadedItem, loadListToCart } from './loadListToCart';
import { isTrelliscoOrder, type ShoppingListStore } from './shoppingListStore';

declare module '../../../shell/services' {
  interface Services {
    cartService: CartService;
  }
}

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** Told once the server has been asked to take the change, whatever it said. */
    cartService:
      | [event: 'add', item: CartItem | undefined, quantity: number]
      | [event: 'remove', item: CartItem, none?: undefined]
      | [event: 'triggerClearModal' | 'clearConfirm' | 'clearCancel', none?: undefined];
    /** The product that was just added on a page. */
    productAdded: [product: StoreProduct];
    /** Asks for the cart to be fetched again; called back whether that worked or not. */
    cartRefresh: [done?: () => void];
  }
}

/** Written when a tab has changed the cart: the others hear of it. */
const CHANGED_KEY = 'cartChanged';

export interface SyncOptions {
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

/** What the shopper fills: the cart, or the list for the store. Changes show at once and are sent behind them. */
export class CartService extends CartFacts {
  /** Milliseconds; changes with every change of the list. */
  lastUpdated = 0;
  isFetching = false;
  /** The last fetch. */
  cartFetchPromise: Promise<ShoppingList> | undefined = undefined;
  itemsAtLastSync = 0;
  itemsAtLastSyncForCartType = 0;
  /** A notice that one page leaves for another. */
  updateMessage: string | undefined = undefined;
  /** The shopper writes notes and chooses substitutions. */
  isSubstitutionNotesOpen = false;
  /** "MMDDYYYY", for alcohol. */
  dateOfBirth: string | undefined = undefined;
  private syncs = 0;
  /** Prices and stock are those of a store and a way of shopping. */
  private fetchedFor: Surroundings = {};
  private shownFailure: unknown = undefined;
  /** Another tab has changed the list since it was fetched. */
  private isOutdated = false;

  constructor(services: Services) {
    super(services);
    makeObservable<this, 'syncs'>(this, {
      currentEnterpriseService: observableRef,
      lastUpdated: observableRef,
      isFetching: observableRef,
      cartFetchPromise: observableRef,
      itemsAtLastSync: observableRef,
      itemsAtLastSyncForCartType: observableRef,
      updateMessage: observableRef,
      isSubstitutionNotesOpen: observableRef,
      dateOfBirth: observableRef,
      syncs: observableRef,
    });
  }

  start() {
    const { cartStoreService, kovraCommService, rootScope, router, userListStoreService } = this.services;
    rootScope.on('auth', (...[event, user]) => {
      if (event === 'userUpdated') this.chooseList(user as User);
      else if (event === 'userLoggedIn') void this.followLogIn();
      else if (event === 'contextUpdated') void this.followContext();
    });
    rootScope.on('cartRefresh', (done = () => {}) => void this.fetch().then(done, done));
    kovraCommService.listen(EventType.GETCART, () => this.sendKovraCommCartMessage());
    router.transitionService.onSuccess({}, () => void this.addFromAddress());
    window.addEventListener('pagehide', () => {
      for (const store of [cartStoreService, userListStoreService]) store.keepUnsentChanges();
    });
    window.addEventListener('storage', ({ key }) => {
      if (key !== `ls.${CHANGED_KEY}`) return;
      this.isOutdated = true;
      this.catchUp();
    });
  }

  get syncing() {
    return this.syncs > 0;
  }

  // Changes of items

  /** Sets how many there are, whatever there was. */
  async addItem(product: ListProduct, quantity = 1, options?: Chosen | null) {
    this.services.cartOverlayService.shouldDisplayOverlay(product, quantity, options, this.getItems());
    this.store.updateItemQuantity(product, quantity, givenOptions(options));
    const item = this.getItem(product, givenOptions(options));
    this.updateTimestamp();
    await this.sync();
    this.sendKovraCommCartMessage();
    this.services.rootScope.broadcast('cartService', 'add', item, quantity);
  }

  async removeItem(itemOrProduct: ItemOrProduct, options?: Chosen | null, isSyncedLater = false) {
    const product = productOf(itemOrProduct);
    const known = this.getItem(product, givenOptions(options));
    if (!known) return;
    this.store.updateItemQuantity(product, 0, givenOptions(options));
    if (!isSyncedLater) {
      this.updateTimestamp();
      await this.sync();
    }
    this.sendKovraCommCartMessage();
    this.services.rootScope.broadcast('cartService', 'remove', { ...known, quantity: 0 });
  }

  async removeItems(items: readonly CartItem[]) {
    for (const item of items) void this.removeItem(item, item.product_config?.options, true);
    const synced = this.sync();
    this.updateTimestamp();
    return synced;
  }

  removeRxItems() {
    return this.removeItems(getRxItemsList(this.getItems()));
  }

  removeSubscriptions() {
    return this.removeItems(this.getItems().filter((item) => item.store_product?.product_type === 'subscription'));
  }

  incrementItem(product: ListProduct, step = 1, configuration?: CartItem['product_config']) {
    return this.changeQuantity(product, step || 1, configuration);
  }

  decrementItem(product: ListProduct, step = 1, configuration?: CartItem['product_config']) {
    return this.changeQuantity(product, -(step || 1), configuration);
  }

  private changeQuantity(product: ListProduct, step: number, configuration?: CartItem['product_config']) {
    const options = configuration?.options;
    const quantity = (this.getItem(product, options)?.quantity ?? 0) + step;
    // Weights go in tenths, which binary numbers can't add exactly.
    return this.updateItemQuantity(product, Number(quantity.toFixed(4)), options);
  }

  /** Less than the product's minimum takes it out. */
  updateItemQuantity(product: ListProduct, quantity: number, options?: Chosen | null) {
    const min = typeof product === 'string' ? 1 : product.ordering_parameters.min;
    return quantity < min ? this.removeItem(product, options) : this.addItem(product, quantity, options);
  }

  /** For the page or window on which a product is configured: it closes. */
  async addItemConfigurable(product: StoreProduct, quantity?: number, options?: Chosen | null) {
    const { modals, rootScope, router } = this.services;
    const added = this.addItem(product, quantity, options);
    if (modals.windows.length) modals.dismissAll();
    else if (rootScope.previousState)
      void router.stateService.go(rootScope.previousState, rootScope.previousStateParams);
    await added;
  }

  clear() {
    const { lang } = this.services;
    return this.confirm(lang.values.removeAllItemsConfirmation, lang.values.acknowledge, () =>
      this.clearItems().catch((failure) => this.showFailure(failure)),
    );
  }

  async clearItems() {
    await this.store.removeShoppingList();
    this.listStored();
    await this.sync();
    this.sendKovraCommCartMessage();
  }

  deleteCheckedItems() {
    const { lang } = this.services;
    const checked = () => this.getItems().filter((item) => item.checked);
    return this.confirm(lang.values.removeCheckedItemsConfirmation, lang.values.ok, () => this.removeItems(checked()));
  }

  private async confirm(question: string, okText: string, change: () => Promise<unknown>) {
    const { errorModalService, lang, rootScope } = this.services;
    const { cancel, confirm } = lang.values;
    rootScope.broadcast('cartService', 'triggerClearModal');
    const isConfirmed = await errorModalService.open(question, okText, cancel, confirm).then(
      () => true,
      () => false,
    );
    rootScope.broadcast('cartService', isConfirmed ? 'clearConfirm' : 'clearCancel');
    if (isConfirmed) await change();
  }

  uncheckAllItems() {
    this.store.uncheckAllItems();
    this.listStored();
    return this.sync();
  }

  // Changes of the list itself

  /** Its note, its tip, its promo codes. They show at once; the next sync sends them. */
  updateFields(fields: Partial<Omit<ShoppingList, 'items'>>) {
    this.store.updateFields(fields);
  }

  updateOrderDeliveryInstruction(comment: string | null, leaveUnattended?: boolean) {
    this.updateFields({ comment, leave_unattended: leaveUnattended === true && !this.getHasAlcohol() });
    return this.sync();
  }

  /** Nothing and 0 leave the tip as it was. It reaches the server with the next sync. */
  async setTip({ percentage, absolute }: { percentage?: number | string; absolute?: number | string }) {
    if (!this.isTippingEnabled()) throw new Error('This store takes no tips');
    const counts = (value?: number | string) => Boolean(Number(value)) && Number.isFinite(Number(value));
    this.updateFields({
      ...(counts(percentage) && { tip_percent: percentage as Decimal }),
      ...(counts(absolute) && { tip_total: String(absolute) }),
    });
  }

  // Server

  /** Sends what has changed. Never rejects: nothing comes back when the server refuses, and the changes wait for the next. */
  async sync({ validate = false, validatePayload }: SyncOptions = {}): Promise<ShoppingList | undefined> {
    const { store } = this;
    this.syncs += 1;
    this.updateTimestamp();
    const list = await store.updateShoppingList().catch((failure) => this.showFailure(failure));
    if (list && store === this.store) this.listSent(list);
    this.syncs -= 1;
    this.itemsAtLastSync = this.store.countItems();
    this.itemsAtLastSyncForCartType = this.countItems();
    if (list && validate) this.validateCart(validatePayload).catch(() => {});
    return list;
  }

  private listSent(list: ShoppingList) {
    this.updateTimestamp();
    this.readOrder(list);
    this.rememberTrialCart(list);
    this.services.legacyStorage.setItem(CHANGED_KEY, Date.now());
    this.cacheList().catch(() => {});
    this.catchUp();
  }

  /** Changes that were sent together fail together: the shopper is told once. */
  private showFailure(failure: unknown): undefined {
    const { errorInspector, errorModalService, lang } = this.services;
    if (errorInspector.hasShown(failure) || this.shownFailure === failure) return;
    this.shownFailure = failure;
    const { defaultErrorMessage, ok, tryAgainPolite } = lang.values;
    errorModalService.open(defaultErrorMessage + tryAgainPolite, ok).catch(() => {});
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
    this.showSelectorIfTrialCartIntentChanged();
    this.logCartMergeAnalytics(list);
    this.listStored();
    this.readOrder(list);
    return list;
  }

  /** Takes a list that another request has answered. */
  applyShoppingList(list: ShoppingList) {
    this.store.take(list);
    this.listStored();
  }

  private listStored() {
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

  // Session

  private surroundings(): Surroundings {
    const { id, context, store } = this.services.auth.user ?? {};
    return { userId: id, storeId: store?.id, intent: context?.intent, mode: context?.shopping_mode };
  }

  private chooseList({ context, store }: User) {
    const { auth, cartStoreService, userListStoreService } = this.services;
    if (auth.isLoggingInDuringCheckout) return;
    const before = this.currentEnterpriseService;
    this.currentEnterpriseService = context?.intent === 'instore' ? userListStoreService : cartStoreService;
    if (before === this.currentEnterpriseService && this.cart && this.fetchedFor.storeId === store?.id) return;
    this.fetch().then(
      () => this.refreshTimeslotPreview(),
      () => {},
    );
  }

  private async followContext() {
    if (this.cart && !compareShallow(this.fetchedFor, this.surroundings())) await this.fetch().catch(() => {});
    this.refreshTimeslotPreview();
  }

  private async followLogIn() {
    await this.fetch().catch(() => {});
    this.refreshTimeslotPreview();
    if (this.cartHasRxItem()) this.services.rxUpSellService.open().catch(() => {});
  }

  private refreshTimeslotPreview() {
    const cartId = this.getCartId(this.getCurrentCartType());
    this.services.reservationService.updateTimeslotPreview(cartId, false).catch(() => {});
  }

  private get isTrialUser() {
    return this.services.auth.user?.status === 'trial';
  }

  private rememberTrialCart({ cart_instance_id }: ShoppingList) {
    const { auth, legacyStorage } = this.services;
    if (!this.isTrialUser) return;
    legacyStorage.setItem('trialCartInstance', cart_instance_id);
    legacyStorage.setItem('trialCartIntent', auth.getContext().intent);
  }

  private showSelectorIfTrialCartIntentChanged() {
    const { auth, legacyStorage, shoppingSelectorService } = this.services;
    const intent = legacyStorage.getItem('trialCartIntent');
    if (this.isTrialUser || !intent) return;
    if (intent !== auth.getContext().intent) void shoppingSelectorService.open('shoppingContext');
    legacyStorage.removeItem('trialCartIntent');
  }

  /** What a guest had in his cart has come into the one of his account. */
  private logCartMergeAnalytics(list: ShoppingList) {
    const { analytics, analyticsHelper, legacyStorage } = this.services;
    const source = legacyStorage.getItem('trialCartInstance');
    if (this.isTrialUser || !source) return;
    analytics.logSegmentEvent('cart.merge', {
      source_cart_id: source,
      target_cart_id: list.cart_instance_id,
      result_cart_items: analyticsHelper.cartItemDetails(list.items),
      success: true,
    });
    legacyStorage.removeItem('trialCartInstance');
  }

  /** Any link may ask for a product to be in the cart. */
  private async addFromAddress() {
    const id = new URL(this.services.getHistory().location.address, window.location.origin).searchParams.get(
      'addToCart',
    );
    if (!id) return;
    const product = await this.services.rest<StoreProduct>('GET', ['store_products', id]).catch(() => undefined);
    if (product) await this.addItem(product);
  }

  // Placed orders

  loadListToCart(items: readonly LoadedItem[]) {
    return loadListToCart(this.services, items);
  }

  get isCancellingOrderModification() {
    return this.services.orderModificationService.isCancellingOrderModification;
  }

  modifyOrder(order: Order) {
    return this.services.orderModificationService.modifyOrder(order);
  }

  enterModifyState(order: Order, goToCart?: boolean, temporaryState?: string | null) {
    return this.services.orderModificationService.enterModifyState(order, goToCart, temporaryState);
  }

  cancelOrderModification(returnState?: string) {
    return this.services.orderModificationService.cancelOrderModification(returnState);
  }

  resetToPreModCart() {
    return this.services.orderModificationService.resetToPreModCart();
  }

  resetToPreModContext() {
    return this.services.orderModificationService.resetToPreModContext();
  }

  get TIMESLOT_UNAVAILABLE_ERROR() {
    return this.services.cartValidationService.TIMESLOT_UNAVAILABLE_ERROR;
  }

  get isValidatingCart() {
    return this.services.cartValidationService.isValidatingCart;
  }

  validateCart(payload?: object) {
    return this.services.cartValidationService.validateCart(payload);
  }
}

import { compareShallow, makeObservable, observableRef } from 'mobx';
import { EventType } from '../../../platform/comm/eventType';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { Decimal } from '../../../shared/records/money';
import type { Order } from '../../../shared/records/order';
import type { StoreProduct } from '../../../shared/records/product';
import type { User } from '../../../shared/records/user';
import { actions } from '../../../shell/later';
import type { Services } from '../../../shell/services';
import type { Chosen } from '../../product/options/configuration';
import { CartValidationService } from '../flows/cartValidationService';
import { OrderModificationService } from '../flows/orderModificationService';
import { type ItemOrProduct, productOf } from './cartFacts';
import { getRxItemsList, givenOptions, type ListProduct } from './cartItems';
import { CartSync } from './cartSync';
import type { LoadedItem } from './loadListToCart';
import { texts } from './texts';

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

/** What the shopper fills: the cart, or the list for the store. Changes show at once and are sent behind them. */
export class CartService extends CartSync {
  /** A notice that one page leaves for another. */
  updateMessage: string | undefined = undefined;
  /** The shopper writes notes and chooses substitutions. */
  isSubstitutionNotesOpen = false;
  /** "MMDDYYYY", for alcohol. */
  dateOfBirth: string | undefined = undefined;
  /** The check by the server that is on its way. */
  isValidatingCart: Promise<boolean> | undefined = undefined;
  isCancellingOrderModification = false;
  readonly TIMESLOT_UNAVAILABLE_ERROR = new Error('The selected timeslot is no longer available');

  constructor(services: Services) {
    super(services);
    makeObservable(this, {
      updateMessage: observableRef,
      isSubstitutionNotesOpen: observableRef,
      dateOfBirth: observableRef,
      isValidatingCart: observableRef,
      isCancellingOrderModification: observableRef,
    });
  }

  start() {
    const { kovraCommService, rootScope, router } = this.services;
    rootScope.on('auth', (...[event, user]) => {
      if (event === 'userUpdated') this.chooseList(user as User);
      else if (event === 'userLoggedIn') void this.followLogIn();
      else if (event === 'contextUpdated') void this.followContext();
    });
    rootScope.on('cartRefresh', (done = () => {}) => void this.fetch().then(done, done));
    kovraCommService.listen(EventType.GETCART, () => this.sendKovraCommCartMessage());
    router.transitionService.onSuccess({}, () => void this.addFromAddress());
    this.followPage();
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
    return this.confirm(texts.removeAllItemsConfirmation, texts.acknowledge, () =>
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
    const checked = () => this.getItems().filter((item) => item.checked);
    return this.confirm(texts.removeCheckedItemsConfirmation, texts.ok, () => this.removeItems(checked()));
  }

  private async confirm(question: string, okText: string, change: () => Promise<unknown>) {
    const { errorModalService, rootScope } = this.services;
    const { cancel, confirm } = texts;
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

  // Session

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

  /** The page is covered until all are in the cart. */
  async loadListToCart(items: readonly LoadedItem[]) {
    const { rootScope } = this.services;
    rootScope.isAppLoading = true;
    try {
      const { loadListToCart } = await actions(this.services).catch((failure) => {
        this.showFailure(failure);
        throw failure;
      });
      await loadListToCart(this.services, items);
    } finally {
      rootScope.isAppLoading = false;
    }
  }

  modifyOrder(order: Order) {
    return this.services.get(OrderModificationService).modifyOrder(order);
  }

  enterModifyState(order: Order, goToCart?: boolean, temporaryState?: string | null) {
    return this.services.get(OrderModificationService).enterModifyState(order, goToCart, temporaryState);
  }

  cancelOrderModification(returnState?: string) {
    return this.services.get(OrderModificationService).cancelOrderModification(returnState);
  }

  resetToPreModCart() {
    return this.services.get(OrderModificationService).resetToPreModCart();
  }

  resetToPreModContext() {
    return this.services.get(OrderModificationService).resetToPreModContext();
  }

  validateCart(payload?: object) {
    return this.services.get(CartValidationService).validateCart(payload);
  }
}

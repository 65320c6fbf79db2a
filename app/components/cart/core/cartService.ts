import { makeObservable, observableRef } from 'mobx';
import { UnsavedWork } from '../../../platform/offline/unsavedWork';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { StoreProduct } from '../../../shared/records/product';
import { deepEqual } from '../../../shared/util/functions';
import { succeeds } from '../../../shared/util/succeeds';
import { actions } from '../../../shell/later';
import type { Services } from '../../../shell/services';
import type { Chosen } from '../../product/options/configuration';
import { isSubscription } from '../../product/record/products';
import { OwnCart } from '../flows/ownCart';
import {
  getRxItemsList,
  givenOptions,
  type ItemOrProduct,
  type ListProduct,
  productOf,
  quantityAfter,
} from './cartItems';
import { CartSync } from './cartSync';
import { followCart } from './followCart';
import type { LoadedItem } from './loadListToCart';
import { orderOf } from './optimisticList';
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
  isCancellingOrderModification = false;
  /** Settles when the shopper was asked for all choices that goods of a loaded list still need. */
  choices: Promise<void> | undefined = undefined;
  private loadedList: { items: readonly LoadedItem[]; done: Promise<void> } | undefined = undefined;
  readonly TIMESLOT_UNAVAILABLE_ERROR = new Error('The selected timeslot is no longer available');

  constructor(services: Services) {
    super(services);
    makeObservable(this, {
      updateMessage: observableRef,
      isSubstitutionNotesOpen: observableRef,
      dateOfBirth: observableRef,
      isCancellingOrderModification: observableRef,
    });
  }

  start() {
    followCart(this.services);
  }

  // Changes of lines

  /** Sets how many there are, whatever there was. */
  async addItem(product: ListProduct, quantity = 1, options?: Chosen | null, step?: number) {
    this.services.cartOverlayService.shouldDisplayOverlay(product, quantity, options, this.items);
    const known = this.getItem(product, givenOptions(options));
    // What is put on the list again is wanted again.
    if (known?.checked && quantity >= known.quantity) this.store.updateItemChecked(known, false);
    this.store.updateItemQuantity(product, quantity, givenOptions(options), step);
    const item = this.getItem(product, givenOptions(options));
    await this.sync({ isPress: true });
    this.sendKovraCommCartMessage();
    this.services.rootScope.broadcast('cartService', 'add', item, quantity);
  }

  async removeItem(itemOrProduct: ItemOrProduct, options?: Chosen | null, isSyncedLater = false, step?: number) {
    const product = productOf(itemOrProduct);
    const known = this.getItem(product, givenOptions(options));
    if (!known) return;
    this.store.updateItemQuantity(product, 0, givenOptions(options), step);
    if (!isSyncedLater) await this.sync({ isPress: true });
    this.sendKovraCommCartMessage();
    this.services.rootScope.broadcast('cartService', 'remove', { ...known, quantity: 0 });
  }

  removeItems(items: readonly CartItem[]) {
    for (const item of items) void this.removeItem(item, item.product_config?.options, true);
    return this.sync();
  }

  removeRxItems() {
    return this.removeItems(getRxItemsList(this.items));
  }

  removeSubscriptions() {
    return this.removeItems(this.items.filter((item) => isSubscription(item.store_product)));
  }

  /** So many more than there are, also of what another device has put there meanwhile. */
  incrementItem(product: ListProduct, step = 1, configuration?: Chosen | null) {
    return this.changeQuantity(product, step || 1, configuration);
  }

  decrementItem(product: ListProduct, step = 1, configuration?: Chosen | null) {
    return this.changeQuantity(product, -(step || 1), configuration);
  }

  private changeQuantity(product: ListProduct, step: number, configuration?: Chosen | null) {
    const options = configuration && 'options' in configuration ? configuration.options : configuration;
    const quantity = quantityAfter(step, this.getItem(product, options)?.quantity ?? 0, product);
    return quantity ? this.addItem(product, quantity, options, step) : this.removeItem(product, options, false, step);
  }

  /** Less than the product's minimum takes it out. */
  updateItemQuantity(product: ListProduct, quantity: number, options?: Chosen | null) {
    const min = typeof product === 'string' ? 1 : product.ordering_parameters.min;
    return quantity < min ? this.removeItem(product, options) : this.addItem(product, quantity, options);
  }

  /** For the page or window on which a product is configured: it closes. */
  async addItemConfigurable(product: StoreProduct, quantity?: number, options?: Chosen | null) {
    const { modals, rootScope, router } = this.services;
    const added = this.incrementItem(product, quantity, options);
    if (modals.windows.length) modals.dismissAll();
    else if (rootScope.previousState)
      void router.stateService.go(rootScope.previousState, rootScope.previousStateParams);
    await added;
  }

  clear() {
    const shown = orderOf(this.store.fields);
    return this.confirm(texts.removeAllItemsConfirmation, texts.acknowledge, () => this.clearItems(shown));
  }

  /** Another device may have put a placed order in the cart's place since, or taken out the one that is `meant`. */
  async clearItems(meant = orderOf(this.store.fields)): Promise<void> {
    const { store } = this;
    const isThere = () => orderOf(store.fields) === meant;
    if (isThere()) await this.empty(meant);
    if (!isThere()) void this.services.errorModalService.tell(texts.cartReplaced);
  }

  private async empty(order: Id | null) {
    const { services, shownItems, store } = this;
    // The server empties whole carts, and gives another one for that: an order needs its own. Without a connection each
    // line waits by itself.
    if (order || services.offline.isOffline || shownItems.length < this.items.length) {
      // What was meant for another cart goes no further.
      store.getShoppingList(true).catch(() => {});
      return void (await this.removeItems(shownItems));
    }
    try {
      const emptied = await store.removeShoppingList();
      // Another device may have put more into it since.
      if (!emptied) void services.errorModalService.tell(texts.cartReplaced);
      else if (store === services.cartStoreService) services.get(OwnCart).endsHere(emptied);
    } catch (failure) {
      // What was chosen since waits no longer.
      if (store.hasUnsentChanges) void this.sync();
      return this.failures.tell(failure, () => this.clearItems(order));
    } finally {
      this.listStored();
    }
    await this.sync();
  }

  deleteCheckedItems() {
    const checked = () => this.items.filter((item) => item.checked);
    return this.confirm(texts.removeCheckedItemsConfirmation, texts.ok, () => this.removeItems(checked()));
  }

  private async confirm(question: string, okText: string, change: () => Promise<unknown>) {
    const { services, store } = this;
    const { errorModalService, rootScope } = services;
    const { cancel, cartReplaced, confirm } = texts;
    rootScope.broadcast('cartService', 'triggerClearModal');
    const isConfirmed = await succeeds(errorModalService.open(question, okText, cancel, confirm));
    rootScope.broadcast('cartService', isConfirmed ? 'clearConfirm' : 'clearCancel');
    if (!isConfirmed) return;
    // Another tab may have gone over to the list for the store meanwhile, or back.
    if (this.store === store) await change();
    else void errorModalService.tell(cartReplaced);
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

  isTippingEnabled() {
    const { auth } = this.services;
    const store = auth.user?.store as Record<string, unknown> | undefined;
    return store?.[`tipping_${auth.getCurrentShoppingMode()}`] === true;
  }

  // Words for it

  getPlaceOrderButtonText() {
    const { rootScope, shoppingListUtils } = this.services;
    return rootScope.modifyingOrder ? texts.updateOrder : shoppingListUtils.getPlaceOrderButtonText();
  }

  getCartSummaryTitleText() {
    const { delivery, pickupInstore, pickupInStoreCatering } = texts;
    const mode = this.services.auth.getCurrentShoppingMode();
    if (this.getCurrentCartType() === 'catering' || mode === 'catering') return pickupInStoreCatering;
    return mode === 'pickup' ? pickupInstore : delivery;
  }

  /** The reduced shop for catering needs one more way of shopping beside it. */
  canOrderOnline() {
    const { eComLight, shoppingSelector } = this.services.config;
    const ways = [shoppingSelector.delivery, shoppingSelector.pickup].filter((way) => way?.exists).length;
    return ways >= (eComLight.enabled ? 2 : 1);
  }

  // Placed orders

  /** Pressed again before all are in the cart, it adds them once. */
  loadListToCart(items: readonly LoadedItem[]) {
    const { loadedList } = this;
    if (loadedList && deepEqual(loadedList.items, items)) return loadedList.done;
    const { get, rootScope } = this.services;
    // Who comes back to his page from the one for a lost connection would add everything once more.
    const release = get(UnsavedWork).register(() => true);
    const done = rootScope.loadDuring(this.loadList(items)).finally(() => {
      release();
      if (this.loadedList?.done === done) this.loadedList = undefined;
    });
    this.loadedList = { items, done };
    return done;
  }

  private async loadList(items: readonly LoadedItem[]) {
    const { loadListToCart } = await actions(this.services);
    await loadListToCart(this.services, items);
  }

  /** Turns the cart into a placed order and back. */
  private async orderChange() {
    const { OrderChange } = await actions(this.services);
    return this.services.get(OrderChange);
  }

  async modifyOrder(order: Order) {
    await (await this.orderChange()).modifyOrder(order);
  }

  async enterModifyState(order: Order, goToCart?: boolean, temporaryState?: string | null) {
    await (await this.orderChange()).enterModifyState(order, goToCart, temporaryState);
  }

  async cancelOrderModification(returnState?: string | null) {
    await (await this.orderChange()).cancelOrderModification(returnState);
  }

  async resetToPreModCart() {
    await (await this.orderChange()).resetToPreModCart();
  }

  async resetToPreModContext() {
    await (await this.orderChange()).resetToPreModContext();
  }
}

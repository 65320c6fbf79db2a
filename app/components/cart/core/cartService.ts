import { dequal } from 'dequal';
import { makeObservable, observableRef } from 'mobx';
import { UnsavedWork } from '../../../platform/offline/unsavedWork';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { ProductConfiguration, StoreProduct } from '../../../shared/records/product';
import { succeeds } from '../../../shared/util/succeeds';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { ConfigurationInput } from '../../product/options/configuration';
import { isSubscription } from '../../product/record/products';
import { RegularCart } from '../flows/regularCart';
import {
  applyStep,
  getProduct,
  getRxItemsList,
  type ItemOrProduct,
  type ListProduct,
  normalizeOptions,
} from './cartItems';
import { registerCartListeners } from './cartListeners';
import { CartSync } from './cartSync';
import type { LoadedItem } from './loadListToCart';
import { getEditedOrderId } from './optimisticList';
import { texts } from './texts';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** Sent after the update request, even if it failed. */
    cartService:
      | [event: 'add', item: CartItem | undefined, quantity: number]
      | [event: 'remove', item: CartItem, none?: undefined]
      | [event: 'triggerClearModal' | 'clearConfirm' | 'clearCancel', none?: undefined];
    productAdded: [product: StoreProduct];
    /** Re-fetches the cart; calls `done` even after a failure. */
    cartRefresh: [done?: () => void];
  }
}

/** The current list: the cart, or the in-store list. Changes are optimistic. */
export class CartService extends CartSync {
  isSubstitutionNotesOpen = false;
  /** Format "MMDDYYYY"; needed for alcohol. */
  dateOfBirth: string | undefined = undefined;
  isCancellingOrderModification = false;
  /** Resolves when all dialogs for products of a loaded list that lack their configuration are closed. */
  pendingConfigurations: Promise<void> | undefined = undefined;
  private loadedList: { items: readonly LoadedItem[]; done: Promise<void> } | undefined = undefined;
  readonly TIMESLOT_UNAVAILABLE_ERROR = new Error('The selected timeslot is no longer available');

  constructor(services: Services) {
    super(services);
    makeObservable(this, {
      isSubstitutionNotesOpen: observableRef,
      dateOfBirth: observableRef,
      isCancellingOrderModification: observableRef,
    });
  }

  start() {
    registerCartListeners(this.services);
  }

  // Changes of lines

  /** Sets the quantity; doesn't add to the current one. */
  async addItem(product: ListProduct, quantity = 1, options?: ConfigurationInput | null, step?: number) {
    const existing = this.getItem(product, normalizeOptions(options));
    this.services.cartOverlayService.showAddedItem(product, quantity - (existing?.quantity ?? 0));
    // Adding a checked item again unchecks it.
    if (existing?.checked && quantity >= existing.quantity) this.store.updateItemChecked(existing, false);
    this.store.updateItemQuantity(product, quantity, normalizeOptions(options), step);
    const item = this.getItem(product, normalizeOptions(options));
    await this.sync({ isNonBlocking: true });
    this.sendKovraCommCartMessage();
    this.services.rootScope.broadcast('cartService', 'add', item, quantity);
  }

  async removeItem(
    itemOrProduct: ItemOrProduct,
    options?: ConfigurationInput | null,
    isSyncedLater = false,
    step?: number,
  ) {
    const product = getProduct(itemOrProduct);
    const existing = this.getItem(product, normalizeOptions(options));
    if (!existing) return;
    this.store.updateItemQuantity(product, 0, normalizeOptions(options), step);
    if (!isSyncedLater) await this.sync({ isNonBlocking: true });
    this.sendKovraCommCartMessage();
    this.services.rootScope.broadcast('cartService', 'remove', { ...existing, quantity: 0 });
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

  /** Relative change: also correct if another device has changed the quantity. */
  incrementItem(product: ListProduct, step = 1, configuration?: ConfigurationInput | null) {
    return this.changeQuantity(product, step || 1, configuration);
  }

  decrementItem(product: ListProduct, step = 1, configuration?: ConfigurationInput | null) {
    return this.changeQuantity(product, -(step || 1), configuration);
  }

  private changeQuantity(product: ListProduct, step: number, configuration?: ConfigurationInput | null) {
    const options = configuration && 'options' in configuration ? configuration.options : configuration;
    const quantity = applyStep(step, this.getItem(product, options)?.quantity ?? 0, product);
    return quantity ? this.addItem(product, quantity, options, step) : this.removeItem(product, options, false, step);
  }

  /** Removes the item if the quantity is below the product's minimum. */
  updateItemQuantity(product: ListProduct, quantity: number, options?: ConfigurationInput | null) {
    const min = typeof product === 'string' ? 1 : product.ordering_parameters.min;
    return quantity < min ? this.removeItem(product, options) : this.addItem(product, quantity, options);
  }

  /** Closes the page or dialog on which the product was configured. */
  async addItemConfigurable(product: StoreProduct, quantity?: number, options?: ConfigurationInput | null) {
    const { modals, rootScope, router } = this.services;
    const added = this.incrementItem(product, quantity, options);
    if (modals.dialogs.length) modals.dismissAll();
    else if (rootScope.previousState)
      void router.stateService.go(rootScope.previousState, rootScope.previousStateParams);
    await added;
  }

  /** Keeps quantity, note and substitution setting of the line. Merges it with a line that has the same options. */
  async changeOptions(item: CartItem, options: ProductConfiguration) {
    const { store } = this;
    const { store_product: product, product_config: config } = item;
    const { allow_substitutions, comment, quantity } = this.getItem(item, config?.options) ?? item;
    if (!product) return;
    // Before the removal, because pages react to an empty cart.
    store.updateItemQuantity(product, quantity, options, quantity);
    const changed = this.getItem(product, options);
    if (changed && comment && comment !== changed.comment)
      store.updateItemComment(changed, [changed.comment, comment].filter(Boolean).join(', '));
    if (changed && allow_substitutions !== undefined && changed.allow_substitutions === undefined)
      store.updateItemAllowSubstitutions(changed, allow_substitutions);
    await this.removeItem(item, config?.options);
  }

  clear() {
    const shown = getEditedOrderId(this.store.fields);
    return this.confirm(texts.removeAllItemsConfirmation, texts.acknowledge, () => this.clearItems(shown));
  }

  /** Empties the cart only if it still holds the expected order (or none): another device may have replaced it. */
  async clearItems(expectedOrder = getEditedOrderId(this.store.fields)): Promise<void> {
    const { store } = this;
    const isExpected = () => getEditedOrderId(store.fields) === expectedOrder;
    if (isExpected()) await this.empty(expectedOrder);
    if (!isExpected()) void this.services.errorModalService.showMessage(texts.cartReplaced);
  }

  private async empty(order: Id | null) {
    const { services, shownItems, store } = this;
    // DELETE removes all cart types and creates a new cart. Remove single lines in order edit mode, which needs the
    // same cart, for one of several cart types, and offline, where each line is queued.
    if (order || services.offline.isOffline || shownItems.length < this.items.length) {
      // This request is queued before the removal. Its response sets aside pending changes of a replaced cart.
      store.getShoppingList(true).catch(() => {});
      return void (await this.removeItems(shownItems));
    }
    try {
      const emptied = await store.removeShoppingList();
      // `null`: another device has added items, so the cart was kept.
      if (!emptied) void services.errorModalService.showMessage(texts.cartReplaced);
      else if (store === services.cartStoreService) services.get(RegularCart).markEndedHere(emptied);
    } catch (failure) {
      // Sends changes that were made during the failed request.
      if (store.hasUnsentChanges) void this.sync();
      return this.failures.show(failure, () => this.clearItems(order));
    } finally {
      this.publishList();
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
    // Another tab may have switched between cart and in-store list while the dialog was open.
    if (this.store === store) await change();
    else void errorModalService.showMessage(cartReplaced);
  }

  uncheckAllItems() {
    this.store.uncheckAllItems();
    this.publishList();
    return this.sync();
  }

  // Changes of the list itself

  /** Changes comment, tip or promo codes locally; the next `sync` sends them. */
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

  // Labels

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

  /** With `eComLight`, one of the modes belongs to the separate catering shop. */
  canOrderOnline() {
    const { eComLight, shoppingSelector } = this.services.config;
    const modeCount = [shoppingSelector.delivery, shoppingSelector.pickup].filter((mode) => mode?.exists).length;
    return modeCount >= (eComLight.enabled ? 2 : 1);
  }

  // Placed orders

  /** Ignores a second click on the same list while the first is pending. */
  loadListToCart(items: readonly LoadedItem[]) {
    const { loadedList } = this;
    if (loadedList && dequal(loadedList.items, items)) return loadedList.done;
    const { get, rootScope } = this.services;
    // Prevents a redirect to the offline page: after returning, the shopper would add the list a second time.
    const release = get(UnsavedWork).register(() => true);
    const done = rootScope.withLoadingBar(this.loadList(items)).finally(() => {
      release();
      if (this.loadedList?.done === done) this.loadedList = undefined;
    });
    this.loadedList = { items, done };
    return done;
  }

  private async loadList(items: readonly LoadedItem[]) {
    const { loadListToCart } = await loadActions(this.services);
    await loadListToCart(this.services, items);
  }

  /** Loads the code of order edit mode. */
  private async loadOrderEditMode() {
    const { OrderEditMode } = await loadActions(this.services);
    return this.services.get(OrderEditMode);
  }

  async modifyOrder(order: Order) {
    await (await this.loadOrderEditMode()).modifyOrder(order);
  }

  async enterModifyState(order: Order, goToCart?: boolean, temporaryState?: string | null) {
    await (await this.loadOrderEditMode()).enterModifyState(order, goToCart, temporaryState);
  }

  async cancelOrderModification(returnState?: string | null) {
    await (await this.loadOrderEditMode()).cancelOrderModification(returnState);
  }
}

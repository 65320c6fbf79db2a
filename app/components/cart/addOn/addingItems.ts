import { makeAutoObservable, when } from 'mobx';
import { sameId } from '../../../shared/records/common';
import type { Order, OrderItem } from '../../../shared/records/order';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { confirmDiscard } from '../../account/orders/edit/confirmDiscard';
import { Orders } from '../../account/orders/orders';
import { AlcoholValidation } from '../../checkout/alcohol/alcoholValidation';
import { isItemMatching } from '../core/cartItems';
import { refreshCart } from '../core/refreshCart';
import { OrderEditTab } from '../flows/orderEditTab';
import { PRODUCTS_PER_PAGE } from './OrderSearch';

export const EDIT_STATE = 'main.account.orderHistory.order.edit';
export const APPEND_STATE = `${EDIT_STATE}.append`;

/**
 * State of the page that adds items to an order. While it is open, the cart holds the order with the added items only.
 */
export class AddingItems {
  upsellResults: readonly StoreProduct[] = [];
  /** True once the order's own lines are removed from the cart. */
  isReady = false;
  isBusy = true;

  constructor(
    private readonly services: Services,
    readonly order: Order,
  ) {
    makeAutoObservable(this, { order: false }, { deep: false });
  }

  get isLoading() {
    return this.isBusy || this.services.cartService.syncing;
  }

  /** True while the cart holds the items added here; false if another device has restarted the edit. */
  private get isActive() {
    const { cartStoreService, get } = this.services;
    return Boolean(cartStoreService.fields?.order) && get(OrderEditTab).isActive;
  }

  /** True if another device or page has ended the edit: new items would end up in another cart. */
  get hasEnded() {
    const { cartService, cartStoreService } = this.services;
    const isSettled = cartStoreService.fields && !cartService.isCancellingOrderModification;
    return this.isReady && Boolean(isSettled) && !this.isActive;
  }

  /** True if leaving without saving would discard items. */
  get hasAddedItems() {
    return !this.isBusy && this.isActive && this.services.cartService.items.length > 0;
  }

  /**
   * Continues an edit that was started on another device or before a reload, and keeps its items. Resolves to false if
   * there is none.
   */
  private async tryResume() {
    const { auth, cartStoreService: cart, get } = this.services;
    await cart.getShoppingList(true);
    if (!sameId(cart.fields?.order?.id, this.order.id)) return false;
    await auth.fetch();
    const isStarted = auth.getContext().isTemporaryModify === APPEND_STATE;
    // If the cart has all ordered lines unchanged, they still have to be removed. A different quantity means that the
    // product was added again.
    const isUnchanged = (line: OrderItem) =>
      cart.items.some((item) => isItemMatching(item, line) && item.quantity === line.quantity);
    if (!isStarted || this.order.order_items.every(isUnchanged)) return false;
    get(OrderEditTab).begin(APPEND_STATE);
    return true;
  }

  async open() {
    const { cartService, productsService, router } = this.services;
    const isResumed = await this.tryResume().catch(() => false);
    if (!isResumed) await cartService.enterModifyState(this.order, false, APPEND_STATE);
    // The edit was rejected with an error message, or the shopper has left the page.
    if (!this.isActive || router.globals.current.name !== APPEND_STATE) return this.exit();
    // Requested before the order's lines are removed: the suggestions depend on the cart.
    productsService.getSuggested(PRODUCTS_PER_PAGE).then(
      (products) => {
        this.upsellResults = products;
      },
      () => {},
    );
    if (!isResumed && cartService.items.length && !(await cartService.removeItems(cartService.items)))
      return this.exit();
    this.isReady = true;
    this.isBusy = false;
  }

  /** Returns to the editor with the added items. */
  async saveAndExit(): Promise<void> {
    // The page has shown that the edit ended, or only the navigation has failed before.
    if (!this.isActive) return this.exit();
    const { cartService, cartStoreService: cart, errorInspector, get } = this.services;
    const [orders, validation] = [get(Orders), get(AlcoholValidation)];
    this.isBusy = true;
    try {
      await when(() => !cartService.syncing);
      await refreshCart(this.services);
      if (this.isActive && validation.shouldShowModal()) await validation.open();
    } catch (failure) {
      // After a failed request or without a date of birth, the page stays open with the added items.
      this.isBusy = false;
      return errorInspector.showError(failure, () => this.saveAndExit());
    }
    // The edit has ended during the requests; the page shows a message.
    if (!this.isActive) {
      this.isBusy = false;
      return;
    }
    const { orderEditItemStash: stash } = orders;
    if (stash)
      orders.orderEditItemStash = { ...stash, appendedItems: cart.items.filter(({ quantity }) => quantity > 0) };
    await this.exit();
    // If `exit` failed, the items are still in the cart and can still be discarded.
    if (stash && this.isActive) orders.orderEditItemStash = stash;
  }

  /** Asks before discarding added items: the shopper may think that they are already part of the order. */
  async confirmExit() {
    if (!this.hasAddedItems || (await confirmDiscard(this.services))) await this.exit();
  }

  /** Returns to the editor and restores the shopper's regular cart. */
  async exit() {
    const { cartService, utilService } = this.services;
    this.isBusy = true;
    if (this.isActive) {
      await cartService.cancelOrderModification(EDIT_STATE).catch(() => {});
      // The navigation can fail after the cart has been restored.
      this.isReady = this.isActive;
    } else await utilService.navigateBackTo(EDIT_STATE, { id: this.order.id }).catch(() => {});
    this.isBusy = false;
  }
}

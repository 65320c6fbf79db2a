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

/** While the shopper looks for goods to add to an order, the order has the cart's place, without its own goods. */
export class AddingItems {
  upsellResults: readonly StoreProduct[] = [];
  /** The cart is ready for what is added. */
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

  /** The cart holds what is added here. Another device may have begun anew with the order. */
  private get isActive() {
    const { cartStoreService, get } = this.services;
    return Boolean(cartStoreService.fields?.order) && get(OrderEditTab).isActive;
  }

  /** By another device or page: what is pressed here from now on would come into another cart. */
  get hasEnded() {
    const { cartService, cartStoreService } = this.services;
    const isKnown = cartStoreService.fields && !cartService.isCancellingOrderModification;
    return this.isReady && Boolean(isKnown) && !this.isActive;
  }

  /** Goods that are lost with a way back that doesn't take them along. */
  get hasAddedItems() {
    return !this.isBusy && this.isActive && this.services.cartService.items.length > 0;
  }

  /** On another device, or before this page was loaded anew: what was added there stays. */
  private async tryResume() {
    const { auth, cartStoreService: cart, get } = this.services;
    await Promise.all([cart.getShoppingList(true), auth.fetch()]);
    const isThere = sameId(cart.fields?.order?.id, this.order.id) && auth.getContext().isTemporaryModify === APPEND_STATE;
    // The order's own goods are still to leave it. Some of them may have been added once more.
    const isAsOrdered = (line: OrderItem) =>
      cart.items.some((item) => isItemMatching(item, line) && item.quantity === line.quantity);
    if (!isThere || this.order.order_items.every(isAsOrdered)) return false;
    get(OrderEditTab).begin(APPEND_STATE);
    return true;
  }

  async open() {
    const { cartService, productsService, router } = this.services;
    const isResumed = await this.tryResume().catch(() => false);
    if (!isResumed) await cartService.enterModifyState(this.order, false, APPEND_STATE);
    // The shopper has been told why it can't be changed, or has gone back meanwhile.
    if (!this.isActive || router.globals.current.name !== APPEND_STATE) return this.exit();
    // What goes with the order's goods, from its store.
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

  /** Takes what was added along to the editor. */
  async saveAndExit(): Promise<void> {
    // The page has said so, or only the way back was lost.
    if (!this.isActive) return this.exit();
    const { cartService, cartStoreService: cart, errorInspector, get } = this.services;
    const [orders, validation] = [get(Orders), get(AlcoholValidation)];
    this.isBusy = true;
    try {
      await when(() => !cartService.syncing);
      await refreshCart(this.services);
      if (this.isActive && validation.shouldShowModal()) await validation.open();
    } catch (failure) {
      // Without an answer, or a date of birth, the shopper stays with what he has added.
      this.isBusy = false;
      return errorInspector.showError(failure, () => this.saveAndExit());
    }
    // The goods are those of another cart by now, and the page says so.
    if (!this.isActive) {
      this.isBusy = false;
      return;
    }
    const { orderEditItemStash: stash } = orders;
    if (stash)
      orders.orderEditItemStash = { ...stash, appendedItems: cart.items.filter(({ quantity }) => quantity > 0) };
    await this.exit();
    // Without a way back they are still in the cart, and may be given up there.
    if (stash && this.isActive) orders.orderEditItemStash = stash;
  }

  /** Who goes back may take what was added for part of the order by now. */
  async confirmExit() {
    if (!this.hasAddedItems || (await confirmDiscard(this.services))) await this.exit();
  }

  /** Back to the editor, with the shopper's own cart. */
  async exit() {
    const { cartService, utilService } = this.services;
    this.isBusy = true;
    if (this.isActive) {
      await cartService.cancelOrderModification(EDIT_STATE).catch(() => {});
      // The way back may be lost after that.
      this.isReady = this.isActive;
    } else await utilService.navigateBackTo(EDIT_STATE, { id: this.order.id }).catch(() => {});
    this.isBusy = false;
  }
}

import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { texts as orders } from '../../account/orders/texts';
import { TrelliscoService } from '../../membership/trelliscoService';
import { ChangingTab } from './changingTab';
import { EarlierCart } from './earlierCart';
import { changePages } from './followOrderChange';
import { texts } from './texts';

const ORDER_PAGE = 'main.account.orderHistory.order';

/** The server has understood, and won't. Anything else may have worked, with only the answer lost. */
function isRefused(failure: unknown) {
  const { status } = readApiError(failure);
  return status >= 400 && status < 500;
}

/** A placed order takes the cart's place to be changed, and gives it back however that ends. */
export class OrderChange {
  private readonly earlier: EarlierCart;
  private readonly tab = new ChangingTab();
  private isTellingTooLate = false;

  constructor(private readonly services: Services) {
    this.earlier = services.get(EarlierCart);
  }

  async modifyOrder(order: Order) {
    const { acknowledge, cancel, confirm, modifyCartAlert } = texts;
    const { errorModalService } = this.services;
    const isConfirmed = await errorModalService.open(modifyCartAlert, acknowledge, cancel, confirm).then(
      () => true,
      () => false,
    );
    if (isConfirmed) await this.enterModifyState(order);
  }

  /** The shopper has been told when it can't be done: then the cart is still his own. */
  async enterModifyState(order: Order, goToCart = true, temporaryState: string | null = null) {
    const { rootScope, router } = this.services;
    rootScope.isAppLoading = true;
    try {
      await oneAfterTheOther(() => this.enter(order, temporaryState));
      // On its way to the hosted checkout the page stays what it was.
      if (goToCart) await router.stateService.go('main.checkout.cart').catch(() => {});
    } catch (failure) {
      this.tell(failure);
    } finally {
      rootScope.isAppLoading = false;
    }
  }

  private async enter(order: Order, temporaryState: string | null) {
    const { cartApi, cartStoreService: cart, reservationService } = this.services;
    const { earlier } = this;
    await this.bringBackLeft();
    try {
      await cart.exchange(async () => {
        const isOwn = !cart.fields?.order;
        if (isOwn) earlier.keep();
        const changed = await cartApi.modifyOrder(order);
        // What was pressed meanwhile is the earlier cart's.
        if (isOwn) earlier.keep();
        return changed;
      });
    } catch (failure) {
      if (!isRefused(failure)) await cart.getShoppingList(true);
      if (!cart.fields?.order) this.forgetEarlier();
      if (!sameId(cart.fields?.order?.id, order.id)) throw failure;
    }
    this.followCart();
    if (temporaryState) this.tab.begin();
    try {
      await this.shopFor(order, temporaryState);
    } catch (failure) {
      await this.end().catch(() => {});
      throw failure;
    }
    await reservationService.fetch().catch(() => {});
  }

  private tell(failure: unknown) {
    const { errorInspector, registrationService, router } = this.services;
    const { name, params } = { name: router.globals.current.name, params: router.globals.params };
    if (readApiError(failure).error === API_ERROR_CODES.PII_UNAUTHORIZED)
      registrationService.promptLogin({ state: name, params, error: texts.loginToContinue }).catch(() => {});
    else errorInspector.tell(failure);
  }

  // The way back

  /** Ends the change; the order stays as it was placed. */
  async cancelOrderModification(returnState = ORDER_PAGE) {
    const { cartService, cartStoreService: cart, rootScope, router } = this.services;
    if (cartService.isCancellingOrderModification) return;
    const id = cart.fields?.order?.id;
    if (!id) return this.forgetPages();
    cartService.isCancellingOrderModification = true;
    rootScope.isAppLoading = true;
    try {
      await oneAfterTheOther(() => this.end());
      await router.stateService.go(returnState, { id }, { reload: returnState });
    } catch (failure) {
      this.tell(failure);
      throw failure;
    } finally {
      cartService.isCancellingOrderModification = false;
      rootScope.isAppLoading = false;
    }
  }

  private async end() {
    const { cartApi, cartService, cartStoreService: cart, reservationService } = this.services;
    await this.resetToPreModContext();
    await cart.exchange(() => (cart.fields?.order ? cartApi.endOrderModification() : cartApi.get(true)));
    await this.resetToPreModCart();
    this.forgetPages();
    this.followCart();
    await cartService.sync();
    await reservationService.fetch().catch(() => {});
  }

  /** The order has left the cart without this page: at the hosted checkout, or in another tab. */
  async bringBack() {
    if (this.earlier.isKept) await oneAfterTheOther(() => this.bringBackLeft());
  }

  private async bringBackLeft() {
    const { cartService, cartStoreService: cart } = this.services;
    const { earlier } = this;
    if (!earlier.isKept) return;
    await cart.getShoppingList(true);
    if (cart.fields?.order) return;
    // A line that the server doesn't know yet is one that the shopper has just added.
    const isInUse = cart.items.some(({ cart_type }) => cart_type);
    await this.resetToPreModContext();
    if (isInUse) earlier.forgetGoods();
    earlier.putBack();
    this.forgetPages();
    await cartService.sync();
  }

  async resetToPreModCart() {
    const { cartStoreService: cart } = this.services;
    if (!this.earlier.items) return;
    for (const { product_config, store_product } of cart.items)
      if (store_product) cart.updateItemQuantity(store_product, 0, product_config?.options);
    this.earlier.putBack();
  }

  async resetToPreModContext() {
    const { context } = this.earlier;
    const { order } = this.services.cartStoreService.fields ?? {};
    if (context) {
      await this.shopAs(context).catch((failure) => {
        // The store may have closed for good: his goods come back all the same.
        if (!isRefused(failure)) throw failure;
      });
      this.earlier.forgetContext();
    } else if (order?.fulfillment_type && order.delivery_address && order.store_id) await this.shopFor(order, null);
  }

  /** The change belongs to no pages any more. */
  private forgetPages() {
    this.services.legacyStorage.removeItem('isTemporaryModify');
    this.tab.end();
  }

  private forgetEarlier() {
    this.earlier.forgetContext();
    this.earlier.forgetGoods();
  }

  // Store and way of shopping

  private async shopFor(
    { delivery_address, fulfillment_type, store_id }: Pick<Order, 'delivery_address' | 'fulfillment_type' | 'store_id'>,
    temporaryState: string | null,
  ) {
    const { auth, legacyStorage } = this.services;
    const isDelivery = fulfillment_type === 'delivery';
    legacyStorage.setItem('isTemporaryModify', temporaryState);
    await this.shopAs({
      ...(isDelivery && delivery_address && auth.getContextFromAddress(delivery_address)),
      intent: isDelivery ? 'delivery' : 'pickup',
      storeNumber: Number(store_id),
    });
  }

  private async shopAs({ shopping_mode, ...context }: UserContext) {
    const { auth } = this.services;
    const { storeNumber } = context;
    if (storeNumber && storeNumber !== auth.getStore()) await auth.update({ store_id: storeNumber });
    await auth.setContext({ ...context, intent: shopping_mode ?? context.intent });
  }

  private followCart() {
    const { cartOverlayService, cartService, cartStoreService, rootScope } = this.services;
    // They name what was added to the other one.
    cartOverlayService.setOverlayItems([]);
    rootScope.modifyingOrder = Boolean(cartStoreService.fields?.order);
    rootScope.modifyingTrelliscoOrder = cartService.isTrelliscoOrder(cartStoreService.fields);
  }

  // What ends it by itself

  /** The store may have begun with the order meanwhile, or the shopper has left the pages that the change belongs to. */
  async check() {
    const { cartService, cartStoreService, rootScope, router } = this.services;
    const { isTemporaryModifyExpired: isExpired } = rootScope;
    rootScope.isTemporaryModifyExpired = false;
    if (isExpired && (await this.tab.hasLeft(changePages(this.services) ?? ''))) {
      const { name = '' } = router.globals.current;
      // Who is at his order stays there.
      return this.cancelOrderModification(name.startsWith(ORDER_PAGE) ? name : ORDER_PAGE);
    }
    await cartService.fetch(true).catch(() => {});
    if (rootScope.modifyingOrder && !cartStoreService.fields?.order?.can_modify) await this.tellTooLate();
  }

  private async tellTooLate() {
    if (this.isTellingTooLate) return;
    this.isTellingTooLate = true;
    const { cartStoreService: cart, errorModalService, get, rootScope } = this.services;
    const { ok, orderModifyUnavailable } = texts;
    const progress = rootScope.modifyingTrelliscoOrder ? orders.trellisco.viewOrderProgress : undefined;
    const address = cart.fields?.order?.ext_data?.pickup_status_url;
    await errorModalService.open(orderModifyUnavailable, ok, progress).catch(() => {
      if (address) get(TrelliscoService).goToTrelliscoLink(address);
    });
    this.isTellingTooLate = false;
    await this.cancelOrderModification();
  }
}

/** Several tabs may be at it. */
const oneAfterTheOther = (job: () => Promise<void>): Promise<void> =>
  navigator.locks ? navigator.locks.request('kovra-order-change', job) : job();

import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { saysNo } from '../../../platform/session/whatHolds';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { texts as orders } from '../../account/orders/texts';
import { TrelliscoService } from '../../membership/trelliscoService';
import { isItemMatching } from '../core/cartItems';
import { CHANGED_KEY } from '../core/cartSync';
import { sendApart } from '../core/sendApart';
import { Turns } from '../core/turns';
import { ChangingTab } from './changingTab';
import { EarlierCart } from './earlierCart';
import { changePages } from './followOrderChange';
import { LeftBehind } from './leftBehind';
import { texts } from './texts';

const ORDER_PAGE = 'main.account.orderHistory.order';

/** A placed order takes the cart's place to be changed, and gives it back however that ends. */
export class OrderChange {
  private readonly earlier: EarlierCart;
  private readonly tab = new ChangingTab();
  private readonly turns = new Turns();
  private isTellingTooLate = false;

  constructor(private readonly services: Services) {
    this.earlier = services.get(EarlierCart);
  }

  /** Other tabs may be at it as well. */
  private inTurn(job: () => Promise<void>) {
    return this.turns.take(() => navigator.locks?.request('kovra-order-change', job) ?? job());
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
      await this.inTurn(() => this.enter(order, temporaryState));
      // On its way to the hosted checkout the page stays what it was.
      if (goToCart) await router.stateService.go('main.checkout.cart').catch(() => {});
    } catch (failure) {
      this.tell(failure);
    } finally {
      rootScope.isAppLoading = false;
    }
  }

  private async enter(order: Order, temporaryState: string | null) {
    const { auth, cartApi, cartStoreService: cart, reservationService } = this.services;
    const { earlier } = this;
    await this.bringBackLeft();
    // Another tab may have chosen another store.
    await auth.fetch();
    try {
      await cart.exchange(async () => {
        cart.take(await cartApi.get(true));
        const isOwn = !cart.fields?.order;
        if (isOwn) earlier.keep(false);
        const changed = await cartApi.modifyOrder(order);
        // What was pressed meanwhile is the earlier cart's.
        if (isOwn) earlier.keep(true);
        return changed;
      });
    } catch (failure) {
      const isRefused = saysNo(failure);
      if (!isRefused) await cart.getShoppingList(true);
      await this.bringLeftBehind();
      if (cart.fields?.order) earlier.goesAway();
      // Otherwise the order may still come.
      else if (isRefused) this.forgetEarlier();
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
    const { errorInspector, registrationService } = this.services;
    if (readApiError(failure).error === API_ERROR_CODES.PII_UNAUTHORIZED)
      registrationService.promptLoginHere().catch(() => {});
    else errorInspector.tell(failure);
  }

  // The way back

  /** Ends the change; the order stays as it was placed. */
  async cancelOrderModification(returnState = ORDER_PAGE) {
    const { auth, cartService, cartStoreService: cart, rootScope, utilService } = this.services;
    if (cartService.isCancellingOrderModification) return;
    const id = cart.fields?.order?.id;
    if (!id) {
      this.forgetPages();
      const { isTemporaryModify, ...context } = auth.getContext();
      if (isTemporaryModify) await auth.setContext(context);
      return;
    }
    cartService.isCancellingOrderModification = true;
    rootScope.isAppLoading = true;
    try {
      await this.inTurn(() => this.end());
      await utilService.returnTo(returnState, { id });
    } catch (failure) {
      this.tell(failure);
      throw failure;
    } finally {
      cartService.isCancellingOrderModification = false;
      rootScope.isAppLoading = false;
    }
  }

  private async end() {
    const { auth, cartApi, cartService, cartStoreService: cart, reservationService } = this.services;
    await cart.getShoppingList(true);
    await this.bringLeftBehind();
    if (cart.fields?.order) {
      this.earlier.goesAway();
      await this.bringContextBack();
      await cart.exchange(async () => {
        const own = await cartApi.endOrderModification().catch((failure) => {
          if (saysNo(failure)) throw failure;
          return cartApi.get(true);
        });
        // Until here the order might have stayed, with a store of its own.
        if (!own.order) this.earlier.forgetContext();
        return this.putBack(own, true);
      });
      this.forgetPages();
    } else {
      // Another tab was faster.
      await this.bringBackLeft();
      await auth.fetch();
    }
    this.followCart();
    await cartService.fetch(true);
    await reservationService.fetch().catch(() => {});
  }

  /** Catches up with what has begun or ended without this page: at the hosted checkout, or in another tab. */
  follow() {
    return this.inTurn(async () => {
      await this.bringBackLeft();
      await this.services.auth.fetch();
    });
  }

  /** What was meant for the shopper's own cart comes into it, with the others or after them. */
  private async bringLeftBehind() {
    const { cartStoreService: cart } = this.services;
    const left = this.services.get(LeftBehind);
    if (this.earlier.items) return this.earlier.add(left.take());
    if (cart.fields?.order || !left.items.length) return;
    const items = left.take();
    await cart.put(items).catch((failure) => {
      if (!saysNo(failure)) left.add(items);
      throw failure;
    });
  }

  private async bringBackLeft() {
    const { cartApi, cartService, cartStoreService: cart } = this.services;
    const { earlier } = this;
    await cart.getShoppingList(true);
    await this.bringLeftBehind();
    if (!earlier.isKept) return;
    if (cart.fields?.order) return earlier.goesAway();
    if (!earlier.isAway) return earlier.isOutdated ? this.forgetEarlier() : undefined;
    await this.resetToPreModContext();
    await cart.exchange(async () => this.putBack(await cartApi.get(true)));
    this.forgetPages();
    await cartService.fetch(true);
  }

  /** Exactly what was there. */
  async resetToPreModCart() {
    const { cartApi, cartStoreService: cart } = this.services;
    if (this.earlier.items) await cart.exchange(async () => this.putBack(await cartApi.get(true), true));
  }

  /** The goods come back with notes and choices. What the shopper has put into the cart since then may stay. */
  private async putBack(own: ShoppingList, isAlone = false) {
    const { cartApi, cartStoreService: cart } = this.services;
    const { fields, items } = this.earlier;
    cart.take(own);
    if (cart.fields?.order) throw new Error('The order has not left the cart');
    if (!items) return own;
    const isThere = (item: CartItem) => cart.items.some((line) => line.quantity > 0 && isItemMatching(line, item));
    const others = isAlone ? cart.items.filter((line) => !items.some((item) => isItemMatching(line, item))) : [];
    const lines = [
      ...others.map((item) => ({ ...item, quantity: 0 })),
      ...items.filter((item) => isAlone || !isThere(item)),
    ];
    const parts = [{ fields, changes: [] }, ...lines.map((item) => ({ item, changes: [] }))];
    const isBrought = await sendApart(parts, cartApi).catch(async (failure) => {
      // Only the answer may have been lost. What the shopper takes out from now on must not come back.
      cart.take(await cartApi.get(true));
      if (!items.every(isThere)) throw failure;
      return true;
    });
    if (!isBrought) throw new Error('The earlier cart can not be brought back');
    this.earlier.forgetGoods();
    return cartApi.get(true);
  }

  async resetToPreModContext() {
    await this.bringContextBack();
    this.earlier.forgetContext();
  }

  private async bringContextBack() {
    const { context } = this.earlier;
    const { auth, cartStoreService } = this.services;
    const { order } = cartStoreService.fields ?? {};
    // This page may not know which store holds: answers were lost, or another tab has changed it.
    if (context || order) await auth.fetch();
    if (context)
      await this.shopAs(context).catch((failure) => {
        // The store may have closed for good: his goods come back all the same.
        if (!saysNo(failure)) throw failure;
      });
    else if (order?.fulfillment_type && order.delivery_address && order.store_id) await this.shopFor(order, null);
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
    const { cartOverlayService, cartService, cartStoreService, legacyStorage, rootScope } = this.services;
    legacyStorage.setItem(CHANGED_KEY, Date.now());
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

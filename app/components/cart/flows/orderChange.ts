import { API_ERROR_CODES, isRejected, readApiError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import { withPageOverlay } from '../../../shared/modals/pageOverlay';
import type { EditedOrder } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import { SerialQueue } from '../../../shared/util/serialQueue';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { askToDiscard } from '../../account/orders/edit/askToDiscard';
import { Orders } from '../../account/orders/orders';
import { texts as orders } from '../../account/orders/texts';
import { OrderChoices } from '../../checkout/core/orderChoices';
import { getChangedFields, createOrderSnapshot } from '../../checkout/core/orderSnapshot';
import { TrelliscoService } from '../../membership/trelliscoService';
import { isPaidWith } from '../../payment/core/isPaidWith';
import { CART_CHANGED_KEY } from '../core/cartSync';
import { getCartInstanceId } from '../core/optimisticList';
import { refreshCart } from '../core/refreshCart';
import { OrderEditTab, hasOrderedLines, ORDER_STATE } from './orderEditTab';
import { CartBackup } from './cartBackup';
import { OrderContext } from './orderContext';
import { keepOrderedLines } from './orderedLines';
import { LastSeenCart } from './lastSeenCart';
import { StrayedGoods } from './strayedGoods';
import { texts } from './texts';
import { whyTooLate } from './tooLate';

/** A placed order takes the cart's place to be changed, and gives it back however that ends. */
export class OrderChange {
  private readonly context: OrderContext;
  private readonly earlier: CartBackup;
  private readonly strayed: StrayedGoods;
  private readonly tab: OrderEditTab;
  private readonly turns = new SerialQueue();
  private isTellingTooLate = false;

  constructor(private readonly services: Services) {
    this.context = services.get(OrderContext);
    this.earlier = services.get(CartBackup);
    this.strayed = services.get(StrayedGoods);
    this.tab = services.get(OrderEditTab);
  }

  /** Other tabs may be at it as well. */
  private inTurn(job: () => Promise<void>) {
    return this.turns.run(() => navigator.locks?.request('kovra-order-change', job) ?? job());
  }

  async modifyOrder(order: Order) {
    const { acknowledge, cancel, confirm, modifyCartAlert } = texts;
    const { errorModalService } = this.services;
    const isConfirmed = await succeeds(errorModalService.open(modifyCartAlert, acknowledge, cancel, confirm));
    if (isConfirmed) await withPageOverlay(this.services, orders.openingOrder, this.enterModifyState(order));
  }

  /** The shopper has been told when it can't be done: then the cart is still his own. */
  async enterModifyState(order: Order, goToCart = true, temporaryState: string | null = null) {
    const { rootScope, router } = this.services;
    try {
      await rootScope.withLoadingBar(this.inTurn(() => this.enter(order, temporaryState)));
      // On its way to the hosted checkout the page stays what it was.
      if (goToCart) await router.stateService.go('main.checkout.cart').catch(() => {});
    } catch (failure) {
      this.tell(failure);
    }
  }

  private async enter(order: Order, temporaryState: string | null) {
    const { cartApi, cartStoreService: cart, get, reservationService } = this.services;
    const { earlier } = this;
    await this.bringBackEarlier();
    const latest = await get(Orders)
      .fetchLatest()
      .catch(() => undefined);
    const orders = { order: order.id, placed: latest && [order, ...latest].map(({ id }) => id) };
    try {
      await cart.replaceCart(async () => {
        cart.applyServerState(await cartApi.get(true));
        const isOwn = !cart.fields?.order;
        // Another order may have left this very moment.
        if (isOwn && earlier.isReplaced) cart.applyServerState(await earlier.restore(await cartApi.get(true)));
        const keep = () => (isOwn ? earlier.store(orders, cart.items) : earlier.storeIfMissing());
        keep();
        const changed = await cartApi.modifyOrder(order);
        // What was pressed meanwhile is the earlier cart's.
        keep();
        return changed;
      });
      earlier.markReplaced();
    } catch (failure) {
      const isRefused = isRejected(failure);
      if (!isRefused) await cart.getShoppingList(true);
      if (cart.fields?.order) earlier.markReplaced();
      // Otherwise the order may still come.
      else if (isRefused) earlier.remove();
      await this.strayed.bringLeftBehind();
      if (!sameId(cart.fields?.order?.id, order.id)) throw failure;
    }
    get(OrderChoices).startOrderEdit(order.id);
    await keepOrderedLines(this.services, order);
    this.tellOfCart();
    this.tab.begin(temporaryState);
    try {
      await this.context.shopFor(order, temporaryState);
    } catch (failure) {
      await this.end().catch(() => {});
      throw failure;
    }
    await reservationService.fetch().catch(() => {});
    get(OrderChoices).update({ placed: createOrderSnapshot(this.services) });
  }

  private tell(failure: unknown) {
    const { errorInspector, registrationService } = this.services;
    if (readApiError(failure).error === API_ERROR_CODES.PII_UNAUTHORIZED)
      registrationService.promptLoginHere().catch(() => {});
    else errorInspector.showError(failure);
  }

  // The way back

  /** Ends the change; the order stays as it was placed. Without a state the shopper stays where he is. */
  async cancelOrderModification(returnState: string | null = ORDER_STATE) {
    const { auth, cartService, cartStoreService: cart, rootScope, utilService } = this.services;
    if (cartService.isCancellingOrderModification) return;
    const id = cart.fields?.order?.id;
    if (!id) {
      this.tab.end();
      if (auth.getContext().isTemporaryModify) await auth.setContext({ isTemporaryModify: null });
      return;
    }
    const seen = getCartInstanceId(cart.fields);
    cartService.isCancellingOrderModification = true;
    try {
      await rootScope.withLoadingBar(this.inTurn(() => this.end(seen)));
      if (returnState) await utilService.navigateBackTo(returnState, { id });
    } catch (failure) {
      this.tell(failure);
      throw failure;
    } finally {
      cartService.isCancellingOrderModification = false;
    }
  }

  /** Something that the shopper has chosen for the order would be lost. */
  get isUnsaved() {
    const { cartService, get } = this.services;
    const { payment, placed } = get(OrderChoices).current;
    const order = cartService.getCartOrder();
    if (!order || !placed) return false;
    const { auth_capture, external_auth, gift_cards, payment_type } = payment;
    const card = (auth_capture ?? external_auth)?.payment_instrument;
    const isPaidAnew = (payment_type && payment_type !== order.payment_type) || (card && !isPaidWith(order, card));
    // The note that stands with an address comes by itself.
    const isOther = getChangedFields(placed, createOrderSnapshot(this.services)).some((fact) => fact !== 'note');
    return Boolean(gift_cards || isPaidAnew || isOther);
  }

  async askToCancel() {
    if (await askToDiscard(this.services)) await this.cancelOrderModification();
  }

  /**
   * For who orders what he sees: an order that waits elsewhere for more goods would be placed without its own. False when
   * it stays; the shopper has been told.
   */
  async giveCartBack(): Promise<boolean> {
    const { auth, cartStoreService: cart, get, rootScope } = this.services;
    await Promise.all([refreshCart(this.services), fetchOptional(() => auth.fetch())]);
    if (!cart.fields?.order) return true;
    this.earlier.markReplaced();
    try {
      if (!hasOrderedLines(auth.getContext().isTemporaryModify))
        await rootScope.withLoadingBar(this.inTurn(() => this.end()));
      // Where no goods are missing, nobody would see that store and way are.
      else if (!get(LastSeenCart).snapshot?.items.length) this.earlier.storeIfMissing();
      return true;
    } catch (failure) {
      this.tell(failure);
      return false;
    }
  }

  /** Another device may have begun anew with an order since the shopper has `seen` this one: that goes on. */
  private async end(seen?: string | null) {
    const { cartApi, cartService, cartStoreService: cart, reservationService } = this.services;
    await cart.getShoppingList(true);
    if (cart.fields?.order) this.earlier.storeIfMissing();
    await this.earlier.removeOrderedItems();
    if (cart.fields?.order && (!seen || getCartInstanceId(cart.fields) === seen)) {
      this.earlier.markReplaced();
      await this.context.shopAsBefore();
      await cart.replaceCart(async () => {
        const own = await recoverLostResponse(cartApi.endOrderModification(), () => cartApi.get(true));
        // Until here the order might have stayed, with a store of its own.
        if (!own.order) this.earlier.removeContext();
        return this.earlier.restore(own, true);
      });
      this.tab.end();
      await this.strayed.bringLeftBehind();
    } else {
      // Another page was faster.
      await this.bringBackEarlier();
    }
    this.tellOfCart();
    await cartService.fetch(true);
    await reservationService.fetch().catch(() => {});
  }

  /** Catches up with what has begun or ended without this page: at the hosted checkout, or in another tab. */
  follow() {
    return this.inTurn(() => this.bringBackEarlier());
  }

  /** Goods have reached another cart than the one they were pressed on. */
  takeOut(...strayed: Parameters<StrayedGoods['takeOut']>) {
    return this.inTurn(() => this.strayed.takeOut(...strayed));
  }

  /** An order may have left without anybody who brought the earlier cart back: answers are lost, and pages closed. */
  private async bringBackEarlier() {
    const { auth, cartService, cartStoreService: cart, get } = this.services;
    const { earlier } = this;
    await cart.getShoppingList(true);
    await auth.fetch();
    if (cart.fields?.order) return earlier.markReplaced();
    await earlier.detectLostCart();
    if (earlier.isReplaced) {
      if (await this.context.isChosenAnew()) earlier.removeContext();
      else await this.resetToPreModContext();
      await this.resetToPreModCart(false);
      await cartService.fetch(true);
    } else if (earlier.isObsolete) earlier.remove();
    const vanished = get(LastSeenCart).takeReplacedCart();
    get(LastSeenCart).update(true);
    await this.strayed.bringLeftBehind();
    if (vanished) await this.strayed.tellOrdered(vanished);
  }

  /** Alone it is exactly what was there; otherwise what the shopper has put into the cart since then stays. */
  async resetToPreModCart(isAlone = true) {
    const { cartApi, cartStoreService: cart } = this.services;
    await this.earlier.removeOrderedItems();
    if (!this.earlier.items) return;
    await cart.replaceCart(async () => this.earlier.restore(await cartApi.get(true), isAlone));
    this.tab.end();
  }

  async resetToPreModContext() {
    await this.context.shopAsBefore();
    this.earlier.removeContext();
  }

  /** All who show the cart see that it is another one. */
  private tellOfCart() {
    const { cartOverlayService, legacyStorage } = this.services;
    legacyStorage.setItem(CART_CHANGED_KEY, Date.now());
    // They name what was added to the other one.
    cartOverlayService.setOverlayItems([]);
  }

  // What ends it by itself

  /** The store may have begun with the order meanwhile, or the shopper has left the pages that the change belongs to. */
  async check() {
    const { cartService, cartStoreService, rootScope, router } = this.services;
    const { isTemporaryModifyExpired: isExpired } = rootScope;
    rootScope.isTemporaryModifyExpired = false;
    if (isExpired && (await this.tab.isEditAbandoned())) {
      // It was begun on another device or page: he has nothing to do with it here.
      if (!this.tab.isActive) return this.cancelOrderModification(null);
      const { name = '' } = router.globals.current;
      // Who is at his order stays there.
      return this.cancelOrderModification(name.startsWith(ORDER_STATE) ? null : ORDER_STATE);
    }
    await cartService.fetch(true).catch(() => {});
    const { order } = cartStoreService.fields ?? {};
    if (order && !order.can_modify) await this.tellTooLate(order);
  }

  private async tellTooLate({ ext_data, id }: EditedOrder) {
    if (this.isTellingTooLate) return;
    this.isTellingTooLate = true;
    const { errorModalService, get, rootScope } = this.services;
    const progress = rootScope.modifyingTrelliscoOrder ? orders.trellisco.viewOrderProgress : undefined;
    const address = ext_data?.pickup_status_url;
    await errorModalService.open(await whyTooLate(this.services, id), texts.ok, progress).catch(() => {
      if (address) get(TrelliscoService).goToTrelliscoLink(address);
    });
    this.isTellingTooLate = false;
    await this.cancelOrderModification();
  }
}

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
import { confirmDiscard } from '../../account/orders/edit/confirmDiscard';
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
import { storeOrderedLines } from './orderedLines';
import { LastSeenCart } from './lastSeenCart';
import { MisdirectedItems } from './misdirectedItems';
import { texts } from './texts';
import { getUnmodifiableText } from './unmodifiableText';

/** A placed order takes the cart's place to be changed, and gives it back however that ends. */
export class OrderEditMode {
  private readonly context: OrderContext;
  private readonly backup: CartBackup;
  private readonly misdirected: MisdirectedItems;
  private readonly tab: OrderEditTab;
  private readonly queue = new SerialQueue();
  private isEndingUnmodifiableEdit = false;

  constructor(private readonly services: Services) {
    this.context = services.get(OrderContext);
    this.backup = services.get(CartBackup);
    this.misdirected = services.get(MisdirectedItems);
    this.tab = services.get(OrderEditTab);
  }

  /** Other tabs may be at it as well. */
  private runExclusive(job: () => Promise<void>) {
    return this.queue.run(() => navigator.locks?.request('kovra-order-change', job) ?? job());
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
      await rootScope.withLoadingBar(this.runExclusive(() => this.enter(order, temporaryState)));
      // On its way to the hosted checkout the page stays what it was.
      if (goToCart) await router.stateService.go('main.checkout.cart').catch(() => {});
    } catch (failure) {
      this.showError(failure);
    }
  }

  private async enter(order: Order, temporaryState: string | null) {
    const { cartApi, cartStoreService: cart, get, reservationService } = this.services;
    const { backup } = this;
    await this.restoreCart();
    const latest = await get(Orders)
      .fetchLatest()
      .catch(() => undefined);
    const orders = { order: order.id, placed: latest && [order, ...latest].map(({ id }) => id) };
    try {
      await cart.replaceCart(async () => {
        cart.applyServerState(await cartApi.get(true));
        const isOwn = !cart.fields?.order;
        // Another order may have left this very moment.
        if (isOwn && backup.isReplaced) cart.applyServerState(await backup.restore(await cartApi.get(true)));
        const keep = () => (isOwn ? backup.store(orders, cart.items) : backup.storeIfMissing());
        keep();
        const changed = await cartApi.modifyOrder(order);
        // What was pressed meanwhile is the earlier cart's.
        keep();
        return changed;
      });
      backup.markReplaced();
    } catch (failure) {
      const isRefused = isRejected(failure);
      if (!isRefused) await cart.getShoppingList(true);
      if (cart.fields?.order) backup.markReplaced();
      // Otherwise the order may still come.
      else if (isRefused) backup.remove();
      await this.misdirected.applySetAsideItems();
      if (!sameId(cart.fields?.order?.id, order.id)) throw failure;
    }
    get(OrderChoices).startOrderEdit(order.id);
    await storeOrderedLines(this.services, order);
    this.notifyCartReplaced();
    this.tab.begin(temporaryState);
    try {
      await this.context.switchToOrder(order, temporaryState);
    } catch (failure) {
      await this.end().catch(() => {});
      throw failure;
    }
    await reservationService.fetch().catch(() => {});
    get(OrderChoices).update({ placed: createOrderSnapshot(this.services) });
  }

  private showError(failure: unknown) {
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
      await rootScope.withLoadingBar(this.runExclusive(() => this.end(seen)));
      if (returnState) await utilService.navigateBackTo(returnState, { id });
    } catch (failure) {
      this.showError(failure);
      throw failure;
    } finally {
      cartService.isCancellingOrderModification = false;
    }
  }

  /** Something that the shopper has chosen for the order would be lost. */
  get hasUnsavedChanges() {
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

  async confirmCancel() {
    if (await confirmDiscard(this.services)) await this.cancelOrderModification();
  }

  /**
   * For who orders what he sees: an order that waits elsewhere for more goods would be placed without its own. False when
   * it stays; the shopper has been told.
   */
  async prepareCheckout(): Promise<boolean> {
    const { auth, cartStoreService: cart, get, rootScope } = this.services;
    await Promise.all([refreshCart(this.services), fetchOptional(() => auth.fetch())]);
    if (!cart.fields?.order) return true;
    this.backup.markReplaced();
    try {
      if (!hasOrderedLines(auth.getContext().isTemporaryModify))
        await rootScope.withLoadingBar(this.runExclusive(() => this.end()));
      // Where no goods are missing, nobody would see that store and way are.
      else if (!get(LastSeenCart).snapshot?.items.length) this.backup.storeIfMissing();
      return true;
    } catch (failure) {
      this.showError(failure);
      return false;
    }
  }

  /** Another device may have begun anew with an order since the shopper has `seen` this one: that goes on. */
  private async end(seen?: string | null) {
    const { cartApi, cartService, cartStoreService: cart, reservationService } = this.services;
    await cart.getShoppingList(true);
    if (cart.fields?.order) this.backup.storeIfMissing();
    await this.backup.removeOrderedItems();
    if (cart.fields?.order && (!seen || getCartInstanceId(cart.fields) === seen)) {
      this.backup.markReplaced();
      await this.context.restore();
      await cart.replaceCart(async () => {
        const own = await recoverLostResponse(cartApi.endOrderModification(), () => cartApi.get(true));
        // Until here the order might have stayed, with a store of its own.
        if (!own.order) this.backup.removeContext();
        return this.backup.restore(own, true);
      });
      this.tab.end();
      await this.misdirected.applySetAsideItems();
    } else {
      // Another page was faster.
      await this.restoreCart();
    }
    this.notifyCartReplaced();
    await cartService.fetch(true);
    await reservationService.fetch().catch(() => {});
  }

  /** Catches up with what has begun or ended without this page: at the hosted checkout, or in another tab. */
  sync() {
    return this.runExclusive(() => this.restoreCart());
  }

  /** Goods have reached another cart than the one they were pressed on. */
  removeMisdirectedItems(...strayed: Parameters<MisdirectedItems['removeFromCart']>) {
    return this.runExclusive(() => this.misdirected.removeFromCart(...strayed));
  }

  /** An order may have left without anybody who brought the earlier cart back: answers are lost, and pages closed. */
  private async restoreCart() {
    const { auth, cartService, cartStoreService: cart, get } = this.services;
    const { backup } = this;
    await cart.getShoppingList(true);
    await auth.fetch();
    if (cart.fields?.order) return backup.markReplaced();
    await backup.detectLostCart();
    if (backup.isReplaced) {
      if (await this.context.isSuperseded()) backup.removeContext();
      else await this.resetToPreModContext();
      await this.resetToPreModCart(false);
      await cartService.fetch(true);
    } else if (backup.isObsolete) backup.remove();
    const vanished = get(LastSeenCart).takeReplacedCart();
    get(LastSeenCart).update(true);
    await this.misdirected.applySetAsideItems();
    if (vanished) await this.misdirected.showIfOrdered(vanished);
  }

  /** Alone it is exactly what was there; otherwise what the shopper has put into the cart since then stays. */
  async resetToPreModCart(isAlone = true) {
    const { cartApi, cartStoreService: cart } = this.services;
    await this.backup.removeOrderedItems();
    if (!this.backup.items) return;
    await cart.replaceCart(async () => this.backup.restore(await cartApi.get(true), isAlone));
    this.tab.end();
  }

  async resetToPreModContext() {
    await this.context.restore();
    this.backup.removeContext();
  }

  /** All who show the cart see that it is another one. */
  private notifyCartReplaced() {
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
    if (order && !order.can_modify) await this.endUnmodifiableEdit(order);
  }

  private async endUnmodifiableEdit({ ext_data, id }: EditedOrder) {
    if (this.isEndingUnmodifiableEdit) return;
    this.isEndingUnmodifiableEdit = true;
    const { errorModalService, get, rootScope } = this.services;
    const progress = rootScope.modifyingTrelliscoOrder ? orders.trellisco.viewOrderProgress : undefined;
    const address = ext_data?.pickup_status_url;
    await errorModalService.open(await getUnmodifiableText(this.services, id), texts.ok, progress).catch(() => {
      if (address) get(TrelliscoService).goToTrelliscoLink(address);
    });
    this.isEndingUnmodifiableEdit = false;
    await this.cancelOrderModification();
  }
}

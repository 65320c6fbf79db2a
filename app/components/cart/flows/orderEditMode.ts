import { API_ERROR_CODES, isRejected, readApiError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import { withPageOverlay } from '../../../shared/modals/pageOverlay';
import type { EditedOrder } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { TimeslotEntry } from '../../../shared/records/store';
import { SerialQueue } from '../../../shared/util/serialQueue';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { confirmDiscard } from '../../account/orders/edit/confirmDiscard';
import { Orders } from '../../account/orders/orders';
import { texts as orderTexts } from '../../account/orders/texts';
import { isPaidWith } from '../../payment/core/isPaidWith';
import { CART_CHANGED_KEY } from '../core/cartSync';
import { getCartInstanceId } from '../core/optimisticList';
import { refreshCart } from '../core/refreshCart';
import { OrderChoices } from '../order/orderChoices';
import { createOrderSnapshot, getChangedFields } from '../order/orderSnapshot';
import { MisdirectedItems } from './misdirectedItems';
import { OrderContext } from './orderContext';
import { hasOrderedLines, ORDER_STATE, OrderEditTab } from './orderEditTab';
import { hasStoredLines, mayHaveChangedLines, storeOrderedLines } from './orderedLines';
import { RegularCart } from './regularCart';
import { isRegularCartLost, restoreItems, restoreTimeslot } from './restoreRegularCart';
import { texts } from './texts';
import { getUnmodifiableText } from './unmodifiableText';

/**
 * Order edit mode: the cart holds a placed order for editing. The regular cart is restored afterwards. The README of the
 * cart lists the states of the regular cart.
 */
export class OrderEditMode {
  private readonly context: OrderContext;
  private readonly regularCart: RegularCart;
  private readonly misdirected: MisdirectedItems;
  private readonly tab: OrderEditTab;
  private readonly queue = new SerialQueue();
  private isConfirming = false;
  private isEndingUnmodifiableEdit = false;

  constructor(private readonly services: Services) {
    this.context = services.get(OrderContext);
    this.regularCart = services.get(RegularCart);
    this.misdirected = services.get(MisdirectedItems);
    this.tab = services.get(OrderEditTab);
  }

  // Start of an edit

  async modifyOrder(order: Order) {
    const { acknowledge, cancel, confirm, modifyCartAlert } = texts;
    const { errorModalService } = this.services;
    const isConfirmed = await succeeds(errorModalService.open(modifyCartAlert, acknowledge, cancel, confirm));
    if (isConfirmed) await withPageOverlay(this.services, orderTexts.openingOrder, this.enterModifyState(order));
  }

  /** Shows an error message if the order can't be edited; the cart stays unchanged then. */
  async enterModifyState(order: Order, goToCart = true, temporaryState: string | null = null) {
    const { router } = this.services;
    try {
      await this.runUntilConnected(() => this.enter(order, temporaryState));
      // The navigation is cancelled if it leads to the hosted checkout.
      if (goToCart) await router.stateService.go('main.checkout.cart').catch(() => {});
    } catch (failure) {
      this.showError(failure);
    }
  }

  private async enter(order: Order, temporaryState: string | null) {
    const { cartApi, cartStoreService: cart, get, reservationService } = this.services;
    const orders = get(Orders);
    // If `settle` restores the regular cart, its timeslot is not reserved again before this edit.
    const { backupTimeslot } = this.regularCart;
    const [latest, current = order] = await Promise.all([
      fetchOptional(() => orders.fetchLatest()),
      // The given order may be stale.
      fetchOptional(() => orders.fetch(order.id, true)),
      this.settle(),
      // Another device may have reserved another timeslot.
      fetchOptional(() => reservationService.fetch()),
    ]);
    // If another order was in the cart, the regular cart may have been ordered before, and the timeslot is that of the
    // other order.
    const details =
      this.regularCart.state === 'current'
        ? {
            placed: latest && [order, ...latest].map(({ id }) => id),
            timeslot: reservationService.reservation ?? backupTimeslot,
          }
        : undefined;
    // Otherwise this replacement counts as one by another device, which may have ordered the cart.
    this.regularCart.markEndedHere();
    try {
      await cart.replaceCart(async () => {
        // Another order may have left the cart just now.
        cart.applyServerState(await restoreItems(this.services, cartApi.get(true)));
        this.regularCart.backUp(details);
        return cartApi.modifyOrder(order);
      });
    } catch (failure) {
      // The order may be in the cart all the same.
      if (!isRejected(failure)) await cart.getShoppingList(true);
      this.regularCart.dropUnusedBackup();
      await this.misdirected.applySetAsideChanges();
      if (!sameId(cart.fields?.order?.id, order.id)) throw failure;
    }
    this.regularCart.handleOrderInCart();
    get(OrderChoices).startOrderEdit(order.id);
    storeOrderedLines(this.services, current);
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

  // End of an edit

  /** Ends the edit without changing the order, then opens `returnState`. With `null` the current page stays open. */
  async cancelOrderModification(returnState: string | null = ORDER_STATE) {
    const { auth, cartService, cartStoreService: cart, utilService } = this.services;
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
      await this.runUntilConnected(() => this.end(seen));
      if (returnState) await utilService.navigateBackTo(returnState, { id });
    } catch (failure) {
      this.showError(failure);
      throw failure;
    } finally {
      cartService.isCancellingOrderModification = false;
    }
  }

  /**
   * Ends the edit. If the cart is no longer the instance `seen`, another device has started a new edit, which
   * continues.
   */
  private async end(seen?: string | null) {
    const { auth, cartService, cartStoreService: cart, reservationService } = this.services;
    await Promise.all([cart.getShoppingList(true), fetchOptional(() => auth.fetch())]);
    if (cart.fields?.order && (!seen || getCartInstanceId(cart.fields) === seen)) {
      this.regularCart.backUp();
      const { backupTimeslot } = this.regularCart;
      const { statePrefix } = this.tab;
      try {
        // Before the order leaves the cart: otherwise other devices would take the regular cart for lost.
        await this.context.restore();
        await cart.replaceCart(() => restoreItems(this.services, this.removeOrder()));
      } catch (failure) {
        const { order } = cart.fields;
        // The edit continues, and needs the order's store and shopping mode.
        if (order) await this.context.switchToOrder(order, statePrefix).catch(() => {});
        throw failure;
      }
      this.tab.end();
      this.reserveAgain(backupTimeslot);
      await this.misdirected.applySetAsideChanges();
    } else {
      // Another page has ended the edit already.
      await this.settle();
    }
    this.notifyCartReplaced();
    await Promise.allSettled([cartService.fetch(true), reservationService.fetch()]);
  }

  /** Removes the order from the cart. Resolves to the regular cart, which is empty. */
  private async removeOrder() {
    const { cartApi } = this.services;
    const findRegularCart = async () => {
      const now = await cartApi.get(true);
      return now.order ? undefined : now;
    };
    const own = await recoverLostResponse(cartApi.endOrderModification(), findRegularCart);
    this.regularCart.markContextRestored();
    return own;
  }

  /**
   * Call before the hosted checkout. Ends an edit that adds items on a separate page: the cart lacks the ordered lines
   * then, and the checkout would place the order without them. Resolves to false after a failure; the error message is
   * shown.
   */
  async prepareCheckout(): Promise<boolean> {
    const { auth, cartStoreService: cart, rootScope } = this.services;
    await Promise.all([refreshCart(this.services), fetchOptional(() => auth.fetch())]);
    if (!cart.fields?.order) return true;
    this.regularCart.handleOrderInCart();
    try {
      if (!hasOrderedLines(auth.getContext().isTemporaryModify))
        await rootScope.withLoadingBar(this.runExclusive(() => this.end()));
      // With an empty regular cart, only the backup makes sure that store and shopping mode are restored.
      else if (!this.regularCart.snapshot?.items.length) this.regularCart.backUp();
      return true;
    } catch (failure) {
      this.showError(failure);
      return false;
    }
  }

  // Unsaved changes

  /** True if ending the edit would discard changes. */
  get hasUnsavedChanges() {
    const { cartService, get } = this.services;
    const { hasChosenPayment, payment, placed } = get(OrderChoices).current;
    const order = cartService.getCartOrder();
    if (!order) return false;
    // The edit began on another device or before a reload.
    if (!placed) return mayHaveChangedLines(this.services, order.id);
    const { auth_capture, external_auth, gift_cards, payment_type } = payment;
    const card = (auth_capture ?? external_auth)?.payment_instrument;
    const hasNewPayment = (payment_type && payment_type !== order.payment_type) || (card && !isPaidWith(order, card));
    // Selecting an address can set the note.
    const hasDifferences = getChangedFields(placed, createOrderSnapshot(this.services)).some(
      (field) => field !== 'note',
    );
    return Boolean(gift_cards || (hasChosenPayment && hasNewPayment) || hasDifferences);
  }

  /** Ends the edit. Asks first if there are unsaved changes. */
  async confirmCancel() {
    if (this.isConfirming) return;
    this.isConfirming = true;
    const isConfirmed = !this.hasUnsavedChanges || (await confirmDiscard(this.services));
    this.isConfirming = false;
    if (isConfirmed) await this.cancelOrderModification();
  }

  /** For "Discard Changes" in the order banner. Asks first only if the edit began on another device. */
  async discardChanges() {
    const id = this.services.cartService.getCartOrder()?.id;
    if (id && !hasStoredLines(this.services, id)) await this.confirmCancel();
    else await this.cancelOrderModification();
  }

  // Automatic end

  /** Ends the edit if the shopper has left its pages or the order can no longer be modified. */
  async check() {
    const { cartService, cartStoreService, rootScope, router } = this.services;
    const { isTemporaryModifyExpired: isExpired } = rootScope;
    rootScope.isTemporaryModifyExpired = false;
    if (isExpired && (await this.tab.mayEndEdit())) {
      // The edit began in another tab: the current page stays open.
      if (!this.tab.isActive) return this.cancelOrderModification(null);
      const { name = '' } = router.globals.current;
      // The order's own pages stay open.
      return this.cancelOrderModification(name.startsWith(ORDER_STATE) ? null : ORDER_STATE);
    }
    await cartService.fetch(true).catch(() => {});
    const { order } = cartStoreService.fields ?? {};
    if (order && !order.can_modify) await this.endUnmodifiableEdit(order);
  }

  private async endUnmodifiableEdit({ ext_data, id }: EditedOrder) {
    if (this.isEndingUnmodifiableEdit) return;
    this.isEndingUnmodifiableEdit = true;
    const { errorModalService, rootScope, utilService } = this.services;
    const progress = rootScope.modifyingTrelliscoOrder ? orderTexts.trellisco.viewOrderProgress : undefined;
    const statusUrl = ext_data?.pickup_status_url;
    await errorModalService.open(await getUnmodifiableText(this.services, id), texts.ok, progress).catch(() => {
      if (statusUrl) utilService.openExtLink(statusUrl);
    });
    this.isEndingUnmodifiableEdit = false;
    await this.cancelOrderModification();
  }

  // The regular cart

  /** Handles an edit that began or ended at the hosted checkout or in another tab. */
  sync() {
    return this.runExclusive(() => this.settle());
  }

  /** Handles changes that have reached another cart than their target. */
  moveMisdirectedItems(...misdirected: Parameters<MisdirectedItems['removeFromCart']>) {
    return this.runExclusive(async () => {
      await this.misdirected.removeFromCart(...misdirected);
      await this.settle();
    });
  }

  /**
   * Fetches the cart and updates the state of the regular cart. Restores it if an edit has ended without doing so: at the
   * hosted checkout, after a lost response, or because the page was closed.
   */
  private async settle() {
    const { auth, cartStoreService: cart } = this.services;
    const { regularCart } = this;
    await cart.getShoppingList(true);
    // Not in parallel: `end` changes the context before the cart.
    await auth.fetch();
    if (cart.fields?.order) return regularCart.handleOrderInCart();
    regularCart.dropUnusedBackup();
    if (await isRegularCartLost(this.services)) regularCart.backUp();
    if (regularCart.state === 'backedUp') await this.restore();
    const replacedCart = regularCart.takeReplacedCart();
    regularCart.update(true);
    await this.misdirected.applySetAsideChanges();
    if (replacedCart) await this.misdirected.showIfOrdered(replacedCart);
  }

  /** Restores the regular cart with its store and shopping mode after the order has left the cart. */
  private async restore() {
    const { cartApi, cartService, cartStoreService: cart } = this.services;
    const { backupTimeslot, hasNewerStore } = this.regularCart;
    // A store that was chosen after the edit had ended wins.
    if (!hasNewerStore) await this.context.restore();
    this.regularCart.markContextRestored();
    await cart.replaceCart(() => restoreItems(this.services, cartApi.get(true)));
    this.tab.end();
    this.reserveAgain(backupTimeslot);
    await cartService.fetch(true);
  }

  /** Runs in the background, before the next edit: the server would replace the timeslot of that order. */
  private reserveAgain(entry: TimeslotEntry | null | undefined) {
    if (entry) void this.runExclusive(() => restoreTimeslot(this.services, entry));
  }

  // Shared steps

  /** Serialized with other tabs, too. */
  private runExclusive(job: () => Promise<void>) {
    return this.queue.run(() => navigator.locks?.request('kovra-order-change', job) ?? job());
  }

  /** After a lost connection, "Retry" runs the job again. */
  private async runUntilConnected(job: () => Promise<void>): Promise<void> {
    const { errorInspector, rootScope } = this.services;
    try {
      await rootScope.withLoadingBar(this.runExclusive(job));
    } catch (failure) {
      if (!(await errorInspector.askToRetry(failure))) throw failure;
      await this.runUntilConnected(job);
    }
  }

  /** Notifies other tabs that the cart was replaced. */
  private notifyCartReplaced() {
    const { cartOverlayService, legacyStorage } = this.services;
    legacyStorage.setItem(CART_CHANGED_KEY, Date.now());
    // The overlay lists items of the previous cart.
    cartOverlayService.setOverlayItems([]);
  }

  private showError(failure: unknown) {
    const { errorInspector, registrationService } = this.services;
    if (readApiError(failure).error === API_ERROR_CODES.PII_UNAUTHORIZED)
      registrationService.promptLoginHere().catch(() => {});
    else errorInspector.showError(failure);
  }
}

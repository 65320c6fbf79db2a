import { makeAutoObservable, when } from 'mobx';
import { API_ERROR_CODES, isRejected, readApiError } from '../../../../platform/http/apiFailure';
import { fetchOptional } from '../../../../platform/http/fetchOptional';
import { FIRST_RETRY_DELAY } from '../../../../platform/http/lostResponses';
import { isSessionExpired } from '../../../../platform/session/sessionEnd';
import { getFormError } from '../../../../shared/forms/errorText';
import { type Decimal, toCents } from '../../../../shared/records/money';
import type { Order, OrderItem, OrderTotals } from '../../../../shared/records/order';
import { succeeds } from '../../../../shared/util/succeeds';
import type { Services } from '../../../../shell/services';
import { APPEND_STATE } from '../../../cart/addOn/addingItems';
import { ORDER_STATE } from '../../../cart/flows/orderEditTab';
import { updateEditedCart } from '../../../cart/flows/orderedLines';
import type { CatalogCategory } from '../../../shop/categories/categoryTree';
import { type OrderEditStash, Orders } from '../orders';
import type { OrderCalculation } from '../ordersApi';
import { getBirthday } from './birthday';
import { confirmDiscard } from './confirmDiscard';
import { getInitialLines, getLineNumber, getOrderedLines, hasChanges, rebaseLines } from './editedLines';
import { guardUnsavedChanges } from './guardUnsavedChanges';
import { ModifiedLines } from './modifiedLines';
import { getLateProducts, reschedule } from './reschedule';
import { texts } from './texts';

/** Milliseconds after the last change until the totals are calculated. */
const CALCULATION_DELAY = 500;

/** Edits the lines of a placed order on its page, without the cart. Nothing changes on the server before the save. */
export class OrderEdit {
  readonly lines: ModifiedLines;
  totals: Partial<OrderTotals>;
  modifyOfferProgress: NonNullable<Order['offer_progress']>;
  readonly hasAppendedItems: boolean;
  isSaving = false;
  /** True while the server requires a new login, which may unload the page. */
  isLoggingIn = false;
  /** True after the changes were saved, discarded or stashed. */
  private isFinished = false;
  /** The last known lines of the server. */
  private placed: readonly OrderItem[];
  /** Lines of a save whose response was lost: the server may have stored them. */
  private unconfirmedLines: readonly OrderItem[] | undefined = undefined;
  private hasSaved = false;
  /** A coupon that is clipped in the editor applies only after a save. */
  private hasNewCoupon: boolean;
  /** True if the totals don't match the lines, because a calculation failed. */
  hasStaleTotals = false;
  /** State of the calculation: waiting for the delay, pending, and requested again while pending. */
  private isCalculationRequestDebounced = false;
  private isCalculationRequestLoading = false;
  private isCalculationRequestBuffered = false;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private isUnmounted = false;
  /** The lines of the last successful calculation. */
  private restorePoint: readonly OrderItem[];

  constructor(
    private readonly services: Services,
    public order: Order,
    categories: readonly CatalogCategory[],
    stash?: OrderEditStash,
  ) {
    makeAutoObservable<this, 'timer' | 'isUnmounted'>(
      this,
      { lines: false, timer: false, isUnmounted: false },
      { deep: false },
    );
    this.hasAppendedItems = Boolean(stash?.appendedItems?.length);
    this.hasNewCoupon = Boolean(stash?.hasNewCoupon);
    this.placed = order.order_items;
    this.totals = order.estimated_totals ?? {};
    this.modifyOfferProgress = order.offer_progress ?? [];
    this.restorePoint = getInitialLines(order, stash);
    this.lines = new ModifiedLines(services, categories, () => this.handleCalculateOrderTotals());
    this.lines.setLines(this.restorePoint);
  }

  /** Returns a function that ends the edit. */
  start() {
    this.isUnmounted = false;
    this.handleCalculateOrderTotals();
    const removeListener = this.services.rootScope.on('couponOfferClippedStateUpdated', () =>
      this.handleClippedCoupon(),
    );
    const removeGuards = guardUnsavedChanges(this.services, this);
    return () => {
      this.isUnmounted = true;
      removeListener();
      removeGuards();
      clearTimeout(this.timer);
    };
  }

  /** Another device may have changed the timeslot or the fulfillment type. */
  updateTimeslot({ fulfillment_date, fulfillment_type, timeslot }: Order) {
    this.order = { ...this.order, fulfillment_date, fulfillment_type, timeslot };
  }

  private handleClippedCoupon() {
    this.hasNewCoupon = true;
    this.handleCalculateOrderTotals();
  }

  // Totals

  get isCalculating() {
    return this.isCalculationRequestDebounced || this.isCalculationRequestLoading;
  }

  get minimum() {
    return this.services.shoppingListUtils.getMinimumCartSpend(this.order) ?? 0;
  }

  /** False if the total is unknown: a save calculates it first. */
  get isTotalBelowMin() {
    if (this.hasStaleTotals) return false;
    const total = (this.totals as Record<string, unknown>)[this.services.config.cartTotalKey];
    return toCents(total as Decimal | undefined) < toCents(this.minimum);
  }

  get idsWithOffer() {
    return new Set(this.services.cartService.getCartItemIdsFromOffers(this.modifyOfferProgress));
  }

  /** Debounced. Changes made during a request are calculated once after its response. */
  private handleCalculateOrderTotals(delay = CALCULATION_DELAY) {
    if (!this.order.can_modify || this.isUnmounted) return;
    this.isCalculationRequestDebounced = true;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.calculate(), delay);
  }

  private get requestBody() {
    return { order_items: this.lines.modifyOrderItems, user_birthday: getBirthday(this.services) };
  }

  private async calculate() {
    if (this.isCalculationRequestLoading) {
      this.isCalculationRequestBuffered = true;
      return;
    }
    this.isCalculationRequestDebounced = false;
    this.isCalculationRequestLoading = true;
    try {
      this.applyCalculation(await this.services.get(Orders).calculate(this.order.id, this.requestBody));
    } catch (failure) {
      this.handleCalculationFailure(failure);
    }
    this.isCalculationRequestLoading = false;
  }

  /**
   * Restores the last valid lines if the server has rejected the new ones. After a lost connection the calculation is
   * retried in the background, unless a save waits for it: then the shopper sees the error and can retry both.
   */
  private handleCalculationFailure(failure: unknown) {
    const wasSaving = this.isSaving;
    const reason = readApiError(failure);
    this.isSaving = false;
    this.hasStaleTotals =
      !isRejected(failure) || reason.error === API_ERROR_CODES.PII_UNAUTHORIZED || isSessionExpired(reason);
    if (!this.hasStaleTotals) this.restoreLines();
    this.isCalculationRequestBuffered = false;
    if (this.isUnmounted) return;
    if (!wasSaving && !reason.status) this.handleCalculateOrderTotals(FIRST_RETRY_DELAY);
    else this.showFailure(failure, () => this.saveOrderModifications());
  }

  private applyCalculation({ estimated_totals, offer_progress, order_items }: OrderCalculation) {
    this.hasStaleTotals = false;
    this.totals = estimated_totals;
    this.modifyOfferProgress = offer_progress ?? [];
    this.restorePoint = getOrderedLines({ order_items });
    for (const line of order_items) this.lines.updateLine(line, { sub_total: line.sub_total });
    if (this.isCalculationRequestBuffered) this.handleCalculateOrderTotals();
    this.isCalculationRequestBuffered = false;
  }

  /**
   * Restores the lines of the last successful calculation. Notes and substitution settings don't affect the totals and
   * are kept.
   */
  private restoreLines() {
    clearTimeout(this.timer);
    this.isCalculationRequestDebounced = false;
    this.isCalculationRequestBuffered = false;
    this.lines.setLines(
      this.restorePoint.map((line) => {
        const { allow_substitutions, comment, customer_comment } = this.lines.getLine(getLineNumber(line)) ?? line;
        return { ...line, allow_substitutions, comment, customer_comment };
      }),
    );
  }

  private showFailure(failure: unknown, retry: () => Promise<void>) {
    const { errorInspector } = this.services;
    if (!readApiError(failure).status) return void errorInspector.showConnectionError(retry);
    const text = getFormError(this.services, failure);
    this.isLoggingIn = !text;
    if (text) void this.showRejection(text);
  }

  /** Shows the error, then returns to the order page if the order can't be modified any more. */
  private async showRejection(text: string) {
    const { errorModalService, get } = this.services;
    await errorModalService.showMessage(text);
    const current = await get(Orders)
      .fetch(this.order.id, true)
      .catch(() => undefined);
    if (current?.can_modify === false && !this.isUnmounted) this.discardOrderModifications();
  }

  // Saving and leaving

  get isUnsaved() {
    const { hasNewCoupon, isFinished, lines, placed, unconfirmedLines } = this;
    return !isFinished && (hasNewCoupon || Boolean(unconfirmedLines) || hasChanges(lines.modifyOrderItems, placed));
  }

  /** The changes, for the next editor of this order. */
  get stash(): OrderEditStash {
    const { hasNewCoupon, lines, order, placed } = this;
    return { order, placed, modifyOrderItems: lines.modifyOrderItems, hasNewCoupon };
  }

  async confirmLeave(leave: () => unknown = () => this.discardOrderModifications()) {
    if (!(await confirmDiscard(this.services))) return;
    this.isFinished = true;
    leave();
  }

  /** Waits for a pending calculation, which may restore other lines. After a failure all changes are kept. */
  async saveOrderModifications(): Promise<void> {
    if (this.isSaving) return;
    if (this.lines.hasPendingRemovals && !(await this.lines.confirmPendingRemovals())) return;
    this.isSaving = true;
    if (this.hasStaleTotals) this.handleCalculateOrderTotals();
    await when(() => !this.isCalculating);
    if (!this.isSaving || this.isFinished || this.isTotalBelowMin) {
      this.isSaving = false;
      return;
    }
    await this.services.rootScope.withLoadingBar(this.save());
  }

  private async save() {
    const { get } = this.services;
    try {
      if (this.isUnsaved) {
        const fetchOrder = () => get(Orders).fetch(this.order.id, true);
        // After a lost response the current order is required: the lines may have new numbers.
        const current = await (this.unconfirmedLines ? fetchOrder() : fetchOptional(fetchOrder));
        if (current) this.updateTimeslot(current);
        const { requestBody, placed, unconfirmedLines = placed } = this;
        if (current && [placed, unconfirmedLines].every((lines) => hasChanges(current.order_items, lines)))
          return this.applyRemoteChanges(current);
        const before = getOrderedLines({ order_items: current?.order_items ?? placed });
        const lateProducts = getLateProducts(this.order, before, requestBody.order_items);
        if (lateProducts.length) return void this.offerReschedule(lateProducts, before);
        this.unconfirmedLines = requestBody.order_items;
        await get(Orders).modify(this.order.id, requestBody);
        this.handleSaved(requestBody.order_items);
        await fetchOptional(() => updateEditedCart(this.services, this.order.id, before, requestBody.order_items));
      }
      // Saves changes that were made while the request was pending.
      if (this.isUnsaved) {
        this.isSaving = false;
        return await this.saveOrderModifications();
      }
      await this.returnToOrder(this.hasSaved ? texts.orderModifiedSuccess : null);
    } catch (failure) {
      if (isRejected(failure)) this.unconfirmedLines = undefined;
      this.showFailure(failure, () => this.saveOrderModifications());
    } finally {
      this.isSaving = false;
    }
  }

  /** Another device has changed the order: merges both changes and lets the shopper check them before the save. */
  private applyRemoteChanges(current: Order) {
    this.restorePoint = getOrderedLines(current);
    this.lines.setLines(rebaseLines(this.lines.modifyOrderItems, this.placed, this.restorePoint));
    this.placed = current.order_items;
    this.unconfirmedLines = undefined;
    this.handleCalculateOrderTotals();
    void this.services.errorModalService.showMessage(texts.orderChangedElsewhere);
  }

  /** The checkout saves the new time together with the changes. */
  private async offerReschedule(lateProducts: readonly string[], ordered: readonly OrderItem[]) {
    const { config, errorModalService, lang, rootScope } = this.services;
    const { keepEditing, notReadyInTime, orderHistoryView } = texts;
    const message = lang.template(notReadyInTime, { products: lateProducts.join(', ') });
    // The cart can hold only one placed order.
    if (!config.orderHistoryView.useRescheduleOrderButton || rootScope.modifyingOrder)
      return errorModalService.showMessage(message);
    if (!(await succeeds(errorModalService.open(message, orderHistoryView.reschedule, keepEditing)))) return;
    await reschedule(this.services, this.order, { ordered, edited: this.lines.modifyOrderItems }, () =>
      this.returnToOrder(null).catch(() => {
        // Although the order page could not be loaded, the changes are in the cart now.
        this.isFinished = true;
      }),
    );
  }

  private handleSaved(lines: readonly OrderItem[]) {
    this.placed = lines;
    this.unconfirmedLines = undefined;
    this.hasSaved = true;
    this.hasNewCoupon = false;
  }

  discardOrderModifications() {
    this.returnToOrder(null).catch(() => {});
  }

  /** If the navigation fails, the edit continues. */
  private async returnToOrder(message: string | null) {
    const params = { id: this.order.id, message, error: null };
    this.isFinished = true;
    try {
      await this.services.utilService.navigateBackTo(ORDER_STATE, params, { reload: ORDER_STATE, location: 'replace' });
    } catch (failure) {
      this.isFinished = false;
      throw failure;
    }
  }

  /** Stashes the changes while the shopper adds items. */
  stashLines() {
    this.services.get(Orders).orderEditItemStash = this.stash;
    this.isFinished = true;
  }

  addItemsToOrder() {
    const { router } = this.services;
    this.stashLines();
    router.stateService.go(APPEND_STATE, { id: this.order.id }).catch(() => {
      this.isFinished = false;
    });
  }
}

import { makeAutoObservable, when } from 'mobx';
import { API_ERROR_CODES, isRejected, readApiError } from '../../../../platform/http/apiFailure';
import { fetchOptional } from '../../../../platform/http/fetchOptional';
import { isSessionExpired } from '../../../../platform/session/sessionEnd';
import { type Decimal, toCents } from '../../../../shared/records/money';
import type { Order, OrderItem, OrderTotals } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';
import { updateEditedCart } from '../../../cart/flows/orderedLines';
import type { CatalogCategory } from '../../../shop/categories/categoryTree';
import { getFormError } from '../../login/formError';
import { type OrderEditStash, Orders } from '../orders';
import type { OrderCalculation } from '../ordersApi';
import { getBirthday } from './birthday';
import { confirmDiscard } from './confirmDiscard';
import { getInitialLines, getLineNumber, getOrderedLines, hasChanges, rebaseLines } from './editedLines';
import { EDIT_STATE, guardUnsavedChanges } from './guardUnsavedChanges';
import { ModifiedLines } from './modifiedLines';
import { texts } from './texts';

const ORDER_STATE = 'main.account.orderHistory.order';

/** Milliseconds that the shopper must rest before the server works out what the order comes to. */
const CALCULATION_DELAY = 500;

/** A placed order whose lines are changed on its page. Nothing of it is in the cart, nothing holds before it is saved. */
export class OrderEdit {
  readonly lines: ModifiedLines;
  totals: Partial<OrderTotals>;
  modifyOfferProgress: NonNullable<Order['offer_progress']>;
  readonly hasAppendedItems: boolean;
  isSaving = false;
  /** The server wants a newer sign-in, which may leave the page. */
  isLoggingIn = false;
  /** The changes are saved, given up, or taken along. */
  private isFinished = false;
  /** The lines that the server has. */
  private placed: readonly OrderItem[];
  /** A save without an answer: the server may have these. */
  private unconfirmedLines: readonly OrderItem[] | undefined = undefined;
  private hasSaved = false;
  /** A coupon clipped meanwhile counts once the order is saved. */
  private hasNewCoupon: boolean;
  /** The amounts are those of other lines, since the calculation was lost. */
  hasStaleTotals = false;
  /** A calculation waits until the shopper rests; one is on its way; another was asked for meanwhile. */
  isCalculationRequestDebounced = false;
  isCalculationRequestLoading = false;
  private isCalculationRequestBuffered = false;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private isUnmounted = false;
  /** The lines whose amounts counted last. */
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

  /** Returns what ends it. */
  start() {
    this.isUnmounted = false;
    this.handleCalculateOrderTotals();
    const forget = this.services.rootScope.on('couponOfferClippedStateUpdated', () => this.handleClippedCoupon());
    const release = guardUnsavedChanges(this.services, this);
    return () => {
      this.isUnmounted = true;
      forget();
      release();
      clearTimeout(this.timer);
    };
  }

  /** Another device may have rescheduled it, also for another way to get it. */
  updateTimeslot({ fulfillment_date, fulfillment_type, timeslot }: Order) {
    this.order = { ...this.order, fulfillment_date, fulfillment_type, timeslot };
  }

  private handleClippedCoupon() {
    this.hasNewCoupon = true;
    this.handleCalculateOrderTotals();
  }

  // What it comes to

  get isCalculating() {
    return this.isCalculationRequestDebounced || this.isCalculationRequestLoading;
  }

  get minimum() {
    return this.services.shoppingListUtils.getMinimumCartSpend(this.order) ?? 0;
  }

  get isTotalBelowMin() {
    const total = (this.totals as Record<string, unknown>)[this.services.config.cartTotalKey];
    return toCents(total as Decimal | undefined) < toCents(this.minimum);
  }

  get idsWithOffer() {
    return new Set(this.services.cartService.getCartItemIdsFromOffers(this.modifyOfferProgress));
  }

  /** Asks for a calculation: one runs at a time, and what changes meanwhile is calculated once after it. */
  handleCalculateOrderTotals() {
    if (!this.order.can_modify || this.isUnmounted) return;
    this.isCalculationRequestDebounced = true;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.calculate(), CALCULATION_DELAY);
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

  /** A refusal brings back what could be had. What was only lost is tried again, with the saving that waited for it. */
  private handleCalculationFailure(failure: unknown) {
    const wasSaving = this.isSaving;
    const reason = readApiError(failure);
    this.isSaving = false;
    this.hasStaleTotals =
      !reason.status || reason.error === API_ERROR_CODES.PII_UNAUTHORIZED || isSessionExpired(reason);
    if (!this.hasStaleTotals) this.restoreLines();
    this.isCalculationRequestBuffered = false;
    if (this.isUnmounted) return;
    this.showFailure(failure, async () =>
      wasSaving ? this.saveOrderModifications() : this.handleCalculateOrderTotals(),
    );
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

  /** To the lines whose amounts counted last. Notes and choices cost nothing: they stay. */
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

  private showFailure(failure: unknown, tryAgain: () => Promise<void>) {
    const { errorInspector } = this.services;
    if (!readApiError(failure).status) return void errorInspector.showConnectionError(tryAgain);
    const text = getFormError(this.services, failure);
    this.isLoggingIn = !text;
    if (text) void this.showRejection(text);
  }

  /** The order may have been cancelled elsewhere, or the store has begun with it: then its page says so. */
  private async showRejection(text: string) {
    const { errorModalService, get } = this.services;
    await errorModalService.showMessage(text);
    const now = await get(Orders)
      .fetch(this.order.id, true)
      .catch(() => undefined);
    if (now?.can_modify === false && !this.isUnmounted) this.discardOrderModifications();
  }

  // How it ends

  get isUnsaved() {
    const { hasNewCoupon, isFinished, lines, placed, unconfirmedLines } = this;
    return !isFinished && (hasNewCoupon || Boolean(unconfirmedLines) || hasChanges(lines.modifyOrderItems, placed));
  }

  /** What the next editor of this order goes on with. */
  get stash(): OrderEditStash {
    const { hasNewCoupon, lines, order, placed } = this;
    return { order, placed, modifyOrderItems: lines.modifyOrderItems, hasNewCoupon };
  }

  async confirmLeave(leave: () => unknown = () => this.discardOrderModifications()) {
    if (!(await confirmDiscard(this.services))) return;
    this.isFinished = true;
    leave();
  }

  /** First it waits for the amounts, which may bring back other lines. What fails leaves everything as it is. */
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
        const ask = () => get(Orders).fetch(this.order.id, true);
        // What nobody knows of an earlier save must be known: the lines may have other numbers by now.
        const now = await (this.unconfirmedLines ? ask() : fetchOptional(ask));
        if (now) this.updateTimeslot(now);
        const { requestBody, placed, unconfirmedLines = placed } = this;
        if (now && [placed, unconfirmedLines].every((lines) => hasChanges(now.order_items, lines)))
          return this.applyRemoteChanges(now);
        this.unconfirmedLines = requestBody.order_items;
        await get(Orders).modify(this.order.id, requestBody);
        this.handleSaved(requestBody.order_items);
        const before = now ? getOrderedLines(now) : placed;
        await fetchOptional(() => updateEditedCart(this.services, this.order.id, before, requestBody.order_items));
      }
      // The shopper may have gone on meanwhile.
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

  /** The order was changed elsewhere: nothing of that is lost, and the shopper sees it before he saves. */
  private applyRemoteChanges(now: Order) {
    this.restorePoint = getOrderedLines(now);
    this.lines.setLines(rebaseLines(this.lines.modifyOrderItems, this.placed, this.restorePoint));
    this.placed = now.order_items;
    this.unconfirmedLines = undefined;
    this.handleCalculateOrderTotals();
    void this.services.errorModalService.showMessage(texts.orderChangedElsewhere);
  }

  /** What is changed from now on is another change. */
  private handleSaved(lines: readonly OrderItem[]) {
    this.placed = lines;
    this.unconfirmedLines = undefined;
    this.hasSaved = true;
    this.hasNewCoupon = false;
  }

  discardOrderModifications() {
    this.returnToOrder(null).catch(() => {});
  }

  /** Whoever doesn't get there goes on editing. */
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

  /** They wait while the shopper looks for more goods. */
  stashLines() {
    this.services.get(Orders).orderEditItemStash = this.stash;
    this.isFinished = true;
  }

  addItemsToOrder() {
    const { router } = this.services;
    this.stashLines();
    router.stateService.go(`${EDIT_STATE}.append`, { id: this.order.id }).catch(() => {
      this.isFinished = false;
    });
  }
}

import { makeAutoObservable, when } from 'mobx';
import { readApiError } from '../../../../platform/http/apiFailure';
import { toCents } from '../../../../shared/records/money';
import type { Order, OrderItem, OrderTotals } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';
import type { CatalogCategory } from '../../../shop/categories/categoryTree';
import { type OrderEditStash, Orders } from '../orders';
import type { OrderCalculation } from '../ordersApi';
import { birthdayOf } from './birthday';
import { isChanged, numberOf, openingLines, orderedLines } from './editedLines';
import { ModifiedLines } from './modifiedLines';
import { texts } from './texts';

const ORDER = 'main.account.orderHistory.order';
const EDIT = `${ORDER}.edit`;

/** Milliseconds that the shopper must rest before the server works out what the order comes to. */
const REST = 500;

/** A placed order whose lines are changed on its page. Nothing of it is in the cart, nothing holds before it is saved. */
export class OrderEdit {
  readonly lines: ModifiedLines;
  totals: Partial<OrderTotals>;
  modifyOfferProgress: NonNullable<Order['offer_progress']>;
  readonly hasAppendedItems: boolean;
  isSaving = false;
  /** The changes are saved, given up, or taken along. */
  private isOver = false;
  /** A calculation waits until the shopper rests; one is on its way; another was asked for meanwhile. */
  isCalculationRequestDebounced = false;
  isCalculationRequestLoading = false;
  private isCalculationRequestBuffered = false;
  private timer: ReturnType<typeof setTimeout> | undefined;
  private hasLeft = false;
  /** The lines whose amounts counted last. */
  private restorePoint: readonly OrderItem[];

  constructor(
    private readonly services: Services,
    readonly order: Order,
    categories: readonly CatalogCategory[],
    stash?: OrderEditStash,
  ) {
    makeAutoObservable<this, 'timer' | 'hasLeft'>(
      this,
      { order: false, lines: false, timer: false, hasLeft: false },
      { deep: false },
    );
    this.hasAppendedItems = Boolean(stash?.appendedItems?.length);
    this.totals = order.estimated_totals ?? {};
    this.modifyOfferProgress = order.offer_progress ?? [];
    this.restorePoint = openingLines(order, stash);
    this.lines = new ModifiedLines(services, categories, () => this.handleCalculateOrderTotals());
    this.lines.show(this.restorePoint);
  }

  /** Returns what ends it. */
  start() {
    this.hasLeft = false;
    this.handleCalculateOrderTotals();
    const forget = this.services.rootScope.on('couponOfferClippedStateUpdated', () =>
      this.handleCalculateOrderTotals(),
    );
    const release = this.holdChanges();
    return () => {
      this.hasLeft = true;
      forget();
      release();
      clearTimeout(this.timer);
    };
  }

  // What it comes to

  get isCalculating() {
    return this.isCalculationRequestDebounced || this.isCalculationRequestLoading;
  }

  get isTotalBelowMin() {
    return this.services.shoppingListUtils.getMissingToMinimum(toCents(this.totals.product_total)) > 0;
  }

  get idsWithOffer() {
    return new Set(this.services.cartService.getCartItemIdsFromOffers(this.modifyOfferProgress));
  }

  /** Asks for a calculation: one runs at a time, and what changes meanwhile is calculated once after it. */
  handleCalculateOrderTotals() {
    if (!this.order.can_modify || this.hasLeft) return;
    this.isCalculationRequestDebounced = true;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => void this.calculate(), REST);
  }

  private get body() {
    return { order_items: this.lines.modifyOrderItems, user_birthday: birthdayOf(this.services) };
  }

  private async calculate() {
    if (this.isCalculationRequestLoading) {
      this.isCalculationRequestBuffered = true;
      return;
    }
    this.isCalculationRequestDebounced = false;
    this.isCalculationRequestLoading = true;
    try {
      this.take(await this.services.get(Orders).calculate(this.order.id, this.body));
    } catch (failure) {
      this.goBack();
      this.isSaving = false;
      if (!this.hasLeft) this.tell(failure, async () => this.handleCalculateOrderTotals());
    }
    this.isCalculationRequestLoading = false;
  }

  private take({ estimated_totals, offer_progress, order_items }: OrderCalculation) {
    this.totals = estimated_totals;
    this.modifyOfferProgress = offer_progress ?? [];
    this.restorePoint = orderedLines({ order_items });
    for (const line of order_items) this.lines.change(line, { sub_total: line.sub_total });
    if (this.isCalculationRequestBuffered) this.handleCalculateOrderTotals();
    this.isCalculationRequestBuffered = false;
  }

  /** To the lines whose amounts counted last. Notes and choices cost nothing: they stay. */
  private goBack() {
    clearTimeout(this.timer);
    this.isCalculationRequestDebounced = false;
    this.isCalculationRequestBuffered = false;
    this.lines.show(
      this.restorePoint.map((line) => {
        const { allow_substitutions, comment, customer_comment } = this.lines.line(numberOf(line)) ?? line;
        return { ...line, allow_substitutions, comment, customer_comment };
      }),
    );
  }

  private tell(failure: unknown, tryAgain: () => Promise<void>) {
    const { errorInspector, errorModalService } = this.services;
    const { message, status } = readApiError(failure);
    if (status) void errorModalService.tell(message);
    else void errorInspector.showLostConnection(tryAgain);
  }

  // How it ends

  get isUnsaved() {
    return !this.isOver && isChanged(this.lines.modifyOrderItems, this.order);
  }

  /** Whichever way leads out of the page, no change is lost without a question. */
  private holdChanges() {
    const { rootScope, router } = this.services;
    const listening = new AbortController();
    const askBrowser = (event: Event) => this.isUnsaved && event.preventDefault();
    window.addEventListener('beforeunload', askBrowser, listening);
    const stops = [
      rootScope.on('auth', (...[event]) => {
        if (event === 'userLoggingOut') listening.abort();
      }),
      router.transitionService.onBefore({ exiting: EDIT }, (transition) => {
        if (!this.isUnsaved || transition.entering().some(({ name }) => name === EDIT)) return true;
        const target = transition.targetState();
        this.askToLeave(() => router.stateService.go(target.name(), target.params(), target.options()));
        return false;
      }),
    ];
    return () => {
      listening.abort();
      for (const stop of stops) stop();
    };
  }

  askToLeave(leave: () => unknown = () => this.discardOrderModifications()) {
    const { discardChanges, discardChangesQuestion, keepEditing } = texts;
    this.services.errorModalService.open(discardChangesQuestion, discardChanges, keepEditing, discardChanges).then(
      () => {
        this.isOver = true;
        leave();
      },
      () => {},
    );
  }

  /** First it waits for the amounts, which may bring back other lines. What fails leaves everything as it is. */
  async saveOrderModifications(): Promise<void> {
    const { get, rootScope, utilService } = this.services;
    if (this.isSaving) return;
    this.isSaving = true;
    await when(() => !this.isCalculating);
    if (!this.isSaving || this.isOver || this.isTotalBelowMin) {
      this.isSaving = false;
      return;
    }
    rootScope.isAppLoading = true;
    try {
      const hasChanged = isChanged(this.lines.modifyOrderItems, this.order);
      if (hasChanged) await get(Orders).modify(this.order.id, this.body);
      const message = hasChanged ? texts.orderModifiedSuccess : null;
      this.isOver = true;
      await utilService.returnTo(ORDER, { id: this.order.id, message }, { reload: ORDER, location: 'replace' });
    } catch (failure) {
      this.tell(failure, () => this.saveOrderModifications());
    } finally {
      this.isSaving = false;
      rootScope.isAppLoading = false;
    }
  }

  discardOrderModifications() {
    this.isOver = true;
    this.services.utilService.returnTo(ORDER, { id: this.order.id }, { location: 'replace' }).catch(() => {});
  }

  /** The lines wait here while the shopper looks for more goods. */
  addItemsToOrder() {
    const { get, router } = this.services;
    get(Orders).orderEditItemStash = { order: this.order, modifyOrderItems: this.lines.modifyOrderItems };
    this.isOver = true;
    router.stateService.go(`${EDIT}.append`, { id: this.order.id }).catch(() => {
      this.isOver = false;
    });
  }
}

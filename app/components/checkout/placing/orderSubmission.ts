import { readApiError, ShopperError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Order, OrderContact } from '../../../shared/records/order';
import type { CartPayment, GiftCard } from '../../../shared/records/payment';
import type { UserAddress } from '../../../shared/records/user';
import { wait } from '../../../shared/util/wait';
import { HistoryEntries } from '../../../shell/historyEntries';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { RegularCart } from '../../cart/flows/regularCart';
import { OrderChoices } from '../../cart/order/orderChoices';
import {
  createOrderSnapshot,
  getChangedFields,
  getCurrentItems,
  getLinesKey,
  getQuantities,
  getTimeKey,
  type OrderSnapshot,
} from '../../cart/order/orderSnapshot';
import { fetchReservation } from '../../context/reservation/reservationApi';
import { OrderOverlay } from './orderOverlay';
import { createCartEmptyError, createEditEndedError, createOrderChangedError, OrderStopped } from './orderStopped';
import { SENT_ORDER_KEY } from './recoverSentOrder';
import { texts } from './texts';
import { findUnseenChanges, type UnseenChanges } from './unseenChanges';

/** Request body of an order. */
export interface OrderParams extends Omit<CartPayment, 'gift_cards'> {
  cart_id: Id;
  gift_cards?: GiftCard[];
  /** Required for alcohol. */
  user_birthday?: string | null;
  delivery_address?: UserAddress;
  contact_info?: OrderContact;
  leave_unattended?: boolean;
  /** Opens instead of the confirmation page. */
  postCheckoutRoute?: string;
}

/** Persisted: the property names are part of the storage format. */
interface SentOrder {
  /** Unique per attempt. */
  key: number;
  shopper?: Id;
  cart?: Id;
  products: readonly Id[];
  /** Id of the edited order, and what it should contain after the edit. */
  changes?: Id;
  shown?: Pick<OrderSnapshot, 'items' | 'time'>;
  /** Latest order before this one: `null` if there is none, `undefined` if unknown. */
  newest?: Id | null;
}

/** In milliseconds: delays of the lookups while the shopper waits, and in the background. */
const [RETRY_DELAYS, BACKGROUND_RETRY_DELAYS] = [
  [0, 1000, 2000, 3000],
  [5000, 10_000, 20_000, 40_000, 60_000],
];

const isClientError = (failure: unknown) => {
  const { status } = readApiError(failure);
  return status >= 400 && status < 500;
};

const containsSentProduct = ({ products }: SentOrder, items: readonly CartItem[]) =>
  items.some(({ store_product }) => products.some((id) => sameId(id, store_product?.id)));

const isInCart = (sent: SentOrder, { items, order }: ShoppingList) =>
  sent.changes ? sameId(order?.id, sent.changes) : containsSentProduct(sent, items);

/** An edited order also leaves the cart if the edit is discarded; then it is unchanged. */
const matchesSentOrder = ({ shown }: SentOrder, order: Order) =>
  !shown || (getLinesKey(order.order_items) === shown.items && getTimeKey(order) === shown.time);

/** Places each order once. After a lost response it looks the order up instead of sending it again. */
export class OrderSubmission {
  /** The last placed order, so that the confirmation page needs no request. */
  placedOrder: Order | undefined;
  private unseenChanges: UnseenChanges | undefined;
  /** For analytics: the next cart is loaded before the events are sent. */
  submittedCart: ShoppingList | undefined;
  private readonly orders: Orders;
  /** The shopper has read that it isn't known whether the order was placed. */
  private isOutcomeUnknown = false;
  latestOrderId: ReturnType<OrderSubmission['fetchLatestOrderId']> | undefined;

  /** Number of background lookups so far. */
  private lookups = 0;

  /** True while the page unloads: its code still runs, but a confirmation would not be visible. */
  private isPageLeaving = false;

  constructor(private readonly services: Services) {
    this.orders = services.get(Orders);
    window.addEventListener('beforeunload', () => {
      this.isPageLeaving = true;
    });
  }

  private get sentOrder() {
    return this.services.legacyStorage.getItem<SentOrder>(SENT_ORDER_KEY);
  }

  private clearSentOrder() {
    this.services.legacyStorage.removeItem(SENT_ORDER_KEY);
  }

  /**
   * Resolves to `undefined` if the request fails. Must be called before fetching the cart. Assign the promise to
   * `latestOrderId` afterwards: any newer order was then placed from this cart, here or in another tab.
   */
  fetchLatestOrderId(): Promise<Id | null | undefined> {
    return this.orders.fetchLatest().then(
      ([order]) => order?.id ?? null,
      () => undefined,
    );
  }

  /** True if an edit of this order was sent. It may have succeeded although the response was lost. */
  hasSentEditOf(order: Id) {
    return sameId(this.sentOrder?.changes, order);
  }

  /** True if an order of the regular cart was sent. */
  get hasSentCart() {
    return Boolean(this.sentOrder && !this.sentOrder.changes);
  }

  /** Finds an order that was placed from this cart since the checkout was opened. It must contain the same items. */
  async findPlacedOrder({ items }: OrderSnapshot): Promise<Order | undefined> {
    const newest = await this.latestOrderId;
    const [latest] = await this.orders.fetchLatest();
    if (newest === undefined || !latest || sameId(latest.id, newest)) return undefined;
    const order = await this.orders.fetch(latest.id, true);
    return getLinesKey(order.order_items) === items ? order : undefined;
  }

  /** Rejects with a message for the shopper if the order was not placed. */
  async place(params: OrderParams): Promise<Order> {
    const { cartService, get } = this.services;
    this.submittedCart = cartService.cart;
    const regularCart = get(RegularCart);
    // If another device has edited an order since the last snapshot, the cart is a new instance. An empty cart was
    // ordered by an earlier attempt.
    if (cartService.items.length) regularCart.update(true);
    regularCart.markEndedHere();
    const sent = await this.createSentOrder();
    this.placedOrder = await this.send(sent, params).catch((failure) => this.recoverOrder(sent, failure));
    return this.placedOrder;
  }

  /** Runs under the exclusive cart lock. Resolves before the emptied cart has been fetched. */
  private send(sent: SentOrder, params: OrderParams): Promise<Order> {
    const { auth, cartApi, cartStoreService: cart, legacyStorage } = this.services;
    return new Promise((resolve, reject) => {
      const order = async () => {
        const [list, time] = await Promise.all([
          cartApi.get(true),
          this.fetchTimeKey(),
          fetchOptional(() => auth.fetch()),
        ]);
        const isOrderInCart = isInCart(sent, list);
        const error = isOrderInCart ? this.findMismatch(list, time) : this.findEditEnd(sent);
        if (error) {
          reject(error);
          return list;
        }
        legacyStorage.setItem(SENT_ORDER_KEY, sent);
        if (isOrderInCart) {
          resolve(await this.orders.place(params));
          return cartApi.get(true);
        }
        // Already ordered in another tab or by an earlier attempt.
        reject();
        return list;
      };
      cart.replaceCart(order).catch(reject);
    });
  }

  /** `undefined` without a reservation, because there is nothing to compare. */
  private async fetchTimeKey() {
    const { cartService, get } = this.services;
    const request = () => fetchReservation(this.services, { cart_id: cartService.getCartId() }).then(getTimeKey);
    return get(OrderChoices).shown?.time ? fetchOptional(request) : undefined;
  }

  /** Another device may have changed something while the shopper was paying. */
  private findMismatch({ items, order }: ShoppingList, time?: string): OrderStopped | undefined {
    const { shown } = this.services.get(OrderChoices);
    if (!shown) return undefined;
    const current = createOrderSnapshot(this.services);
    const now = {
      ...current,
      order: String(order?.id ?? ''),
      items: getLinesKey(getCurrentItems(this.services, items)),
      // A slow response may be older than the reservation that the page has received since.
      time: time === undefined || time === shown.time ? current.time : time,
    };
    const changed = getChangedFields(shown, now);
    return changed.length ? createOrderChangedError(changed) : undefined;
  }

  /** Returns an error if the order has left the cart although no edit was sent: the edit was ended elsewhere. */
  private findEditEnd({ changes }: SentOrder) {
    return changes && !this.hasSentEditOf(changes) ? createEditEndedError(this.services, changes) : undefined;
  }

  private async createSentOrder(): Promise<SentOrder> {
    const { auth, cartStoreService: cart, get } = this.services;
    const { cart_instance_id, order } = cart.fields ?? {};
    const { shown } = get(OrderChoices);
    const changes = shown ? shown.order : order?.id;
    const previous = this.sentOrder;
    const linesKey = getLinesKey(cart.items);
    // The cart of an earlier attempt is gone, so that order is looked up.
    const isCartGone = changes ? !sameId(order?.id, changes) && this.hasSentEditOf(changes) : !linesKey;
    if (previous && isCartGone) return previous;
    const newest = previous?.newest ?? (await this.latestOrderId);
    return {
      key: Math.random(),
      shopper: auth.user?.id,
      cart: cart_instance_id,
      // Another device may have ordered the cart that this page shows.
      products: [...getQuantities(shown?.items ?? linesKey).keys()],
      ...(changes && { changes }),
      ...(shown && { shown: { items: shown.items, time: shown.time } }),
      newest,
    };
  }

  /** Looks the order up after a failure. `failure` is `undefined` if the cart was already ordered. */
  private async recoverOrder(sent: SentOrder, failure?: unknown): Promise<Order> {
    if (failure instanceof OrderStopped) throw failure;
    if (this.sentOrder?.key !== sent.key) throw new ShopperError(texts.orderUnsent, { cause: failure });
    // After a 4xx there is no order. After any other failure the server may still be processing the request.
    const isRejected = !failure || isClientError(failure);
    let hasResponse = false;
    for (const ms of RETRY_DELAYS) {
      await wait(ms);
      try {
        const order = await this.findSentOrder(sent);
        if (order) return order;
        hasResponse = true;
      } catch {
        hasResponse = false;
      }
      if (hasResponse && isRejected) {
        this.clearSentOrder();
        throw (
          failure ??
          (sent.changes ? createEditEndedError(this.services, sent.changes) : createCartEmptyError(this.services))
        );
      }
    }
    this.isOutcomeUnknown = !hasResponse;
    void this.pollSentOrder();
    throw new ShopperError(hasResponse ? texts.orderUnanswered : texts.orderUnknown, { cause: failure });
  }

  /** `undefined` if the server doesn't know the order yet. */
  private async findSentOrder(sent: SentOrder): Promise<Order | undefined> {
    const { auth, cartStoreService: cart } = this.services;
    if (!sameId(sent.shopper, auth.user?.id)) return undefined;
    const list = await cart.getShoppingList(true);
    const isOrderInCart = isInCart(sent, list);
    if (sent.changes) {
      const order = isOrderInCart ? undefined : await this.orders.fetch(sent.changes, true);
      return order && matchesSentOrder(sent, order) ? order : undefined;
    }
    if (isOrderInCart && sameId(list.cart_instance_id, sent.cart)) return undefined;
    const [latest] = await this.orders.fetchLatest();
    if (!latest || sameId(latest.id, sent.newest)) return undefined;
    const order = await this.orders.fetch(latest.id, true);
    return containsSentProduct(sent, order.order_items) ? order : undefined;
  }

  /** Shows the confirmation as soon as the server knows the order. */
  async pollSentOrder(immediately = false) {
    const { sentOrder } = this;
    if (!sentOrder) return;
    this.lookups += 1;
    const lookup = this.lookups;
    let order: Order | undefined;
    let hasResponse = false;
    for (let attempt = immediately ? -1 : 0; attempt < BACKGROUND_RETRY_DELAYS.length || !hasResponse; attempt++) {
      await wait(attempt < 0 ? 0 : (BACKGROUND_RETRY_DELAYS[attempt] ?? 60_000));
      if (this.sentOrder?.key !== sentOrder.key) return;
      try {
        order = await this.findSentOrder(sentOrder);
        if (order && (await this.goToConfirmation(order))) return;
        if (!order) this.showMissingOrder();
        hasResponse = true;
      } catch (failure) {
        hasResponse = false;
        if (readApiError(failure).status) continue;
        // Each return to the page starts a lookup. Without a connection only the latest one continues.
        if (lookup !== this.lookups) return;
        // The delay stays short: until the lookup succeeds, an ordered cart just looks empty.
        attempt = -1;
      }
    }
    if (!order) this.clearSentOrder();
  }

  /** Replaces the message that the outcome is unknown, unless the shopper is placing the order again. */
  private showMissingOrder() {
    const { errorModalService, get, modals } = this.services;
    const isExpected = this.isOutcomeUnknown && !get(OrderChoices).shown;
    this.isOutcomeUnknown = false;
    if (!isExpected) return;
    for (const { close, props } of modals.dialogs)
      if ('message' in props && props.message === texts.orderUnknown) close();
    void errorModalService.showMessage(texts.orderUnanswered);
  }

  /** Returns `undefined` if the order is as shown, or if it wasn't placed on this page. */
  getUnseenChanges(order: Id) {
    return sameId(this.unseenChanges?.orderId, order) ? this.unseenChanges : undefined;
  }

  /** Replaces the history entry of the checkout page, which can't be used again. */
  async showConfirmation(order: Order, state?: string) {
    if (!(await this.goToConfirmation(order, state))) void this.pollSentOrder();
  }

  /** Resolves to whether the confirmation is shown. The router reports the reason otherwise. */
  private async goToConfirmation(order: Order, state = 'main.checkout.confirmation') {
    const { get, router } = this.services;
    const { globals, stateService } = router;
    const { shown } = get(OrderChoices);
    this.placedOrder = order;
    // An order that is found later may have been changed on purpose.
    if (shown) this.unseenChanges = findUnseenChanges(order, shown, this.submittedCart?.items);
    // Otherwise the confirmation would open at the scroll position of the reloaded checkout page.
    get(HistoryEntries).takeScrollPosition();
    await stateService.go(state, { orderId: order.id }, { location: 'replace' }).catch(() => {});
    const isShown = sameId(globals.params.orderId, order.id);
    // If a reload replaces this page, the next one still has to show the confirmation.
    if (isShown && this.isPageLeaving) setTimeout(() => this.clearSentOrder(), 10_000);
    else if (isShown) this.clearSentOrder();
    // A lookup after a reconnect can be faster than the one that `place` waits for.
    if (isShown) get(OrderOverlay).close();
    return isShown;
  }
}

import { readApiError, ShopperError } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import { HistoryEntries } from '../../../shell/historyEntries';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { LastSeenCart } from '../../cart/flows/lastSeenCart';
import { fetchReservation } from '../../context/reservation/reservationApi';
import type { OrderParams } from '../../payment/core/paymentGateway';
import { SENT_ORDER_KEY } from './recoverSentOrder';
import { OrderChoices } from './orderChoices';
import {
  createCartEmptyError,
  createEditEndedError,
  getChangedFields,
  getLinesKey,
  OrderStopped,
  createOrderChangedError,
  getCurrentItems,
  getProductIds,
  type OrderSnapshot,
  createOrderSnapshot,
  getTimeKey,
} from './orderSnapshot';
import { texts } from './texts';

interface SentOrder {
  /** Tells tries apart. */
  key: number;
  shopper?: Id;
  cart?: Id;
  products: readonly Id[];
  /** The placed order that it changes, and what it was to be then. */
  changes?: Id;
  shown?: Pick<OrderSnapshot, 'items' | 'time'>;
  /** The newest order before it: null for none, nothing when that isn't known. */
  newest?: Id | null;
}

/** Milliseconds before each look at what has become of an order: while the shopper waits, and after that. */
const [RETRY_DELAYS, BACKGROUND_RETRY_DELAYS] = [
  [0, 1000, 2000, 3000],
  [5000, 10_000, 20_000, 40_000, 60_000],
];

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

const isClientError = (failure: unknown) => {
  const { status } = readApiError(failure);
  return status >= 400 && status < 500;
};

const containsSentProduct = ({ products }: SentOrder, items: readonly CartItem[]) =>
  items.some(({ store_product }) => products.some((id) => sameId(id, store_product?.id)));

const isInCart = (sent: SentOrder, { items, order }: ShoppingList) =>
  sent.changes ? sameId(order?.id, sent.changes) : containsSentProduct(sent, items);

/** An order leaves the cart as well when its change is discarded: it stays as it was then. */
const matchesSentOrder = ({ shown }: SentOrder, order: Order) =>
  !shown || (getLinesKey(order.order_items) === shown.items && getTimeKey(order) === shown.time);

/** Sends an order once, and finds out what has become of it when the answer is lost. */
export class OrderSubmission {
  /** The order that was placed last. Its confirmation needs no server. */
  placedOrder: Order | undefined;
  /** What is being ordered, for analytics: the next cart is there before they hear of the order. */
  submittedCart: ShoppingList | undefined;
  private readonly orders: Orders;
  latestOrderId: ReturnType<OrderSubmission['fetchLatestOrderId']> | undefined;

  constructor(private readonly services: Services) {
    this.orders = services.get(Orders);
  }

  private get sentOrder() {
    return this.services.legacyStorage.getItem<SentOrder>(SENT_ORDER_KEY);
  }

  private clearSentOrder() {
    this.services.legacyStorage.removeItem(SENT_ORDER_KEY);
  }

  /**
   * Asks for the newest order, before the cart is asked for. When that one has come, `newest` takes the answer: whatever is
   * newer then was ordered from this cart, here or in another tab.
   */
  fetchLatestOrderId(): Promise<Id | null | undefined> {
    return this.orders.fetchLatest().then(
      ([order]) => order?.id ?? null,
      () => undefined,
    );
  }

  /** An earlier try may have gone well, though nobody has heard of it. */
  hasSentEditOf(order: Id) {
    return sameId(this.sentOrder?.changes, order);
  }

  /** The same for the shopper's own cart. */
  get hasSentCart() {
    return Boolean(this.sentOrder && !this.sentOrder.changes);
  }

  /** What has been made of that since he came to the checkout. It is certain where the order has the same goods. */
  async findPlacedOrder({ items }: OrderSnapshot): Promise<Order | undefined> {
    const newest = await this.latestOrderId;
    const [latest] = await this.orders.fetchLatest();
    if (newest === undefined || !latest || sameId(latest.id, newest)) return undefined;
    const order = await this.orders.fetch(latest.id, true);
    return getLinesKey(order.order_items) === items ? order : undefined;
  }

  /** Rejects when the order isn't there, with a message for the shopper. */
  async place(params: OrderParams): Promise<Order> {
    const { cartService, get } = this.services;
    this.submittedCart = cartService.cart;
    get(LastSeenCart).markEndedHere();
    const sent = await this.createSentOrder();
    this.placedOrder = await this.send(sent, params).catch((failure) => {
      if (failure instanceof OrderStopped) throw failure;
      if (this.sentOrder?.key !== sent.key) throw new ShopperError(texts.orderUnsent, { cause: failure });
      return this.resolveOutcome(sent, failure);
    });
    return this.placedOrder;
  }

  /** In a time in which no tab changes the cart. The emptied one is fetched behind the order. */
  private send(sent: SentOrder, params: OrderParams): Promise<Order> {
    const { auth, cartApi, cartStoreService: cart, legacyStorage } = this.services;
    return new Promise((resolve, reject) => {
      const order = async () => {
        const [list, time] = await Promise.all([
          cartApi.get(true),
          this.fetchTimeKey(),
          fetchOptional(() => auth.fetch()),
        ]);
        const isThere = isInCart(sent, list);
        const stop = isThere ? this.findMismatch(list, time) : this.findEditEnd(sent);
        if (stop) {
          reject(stop);
          return list;
        }
        legacyStorage.setItem(SENT_ORDER_KEY, sent);
        if (isThere) {
          resolve(await this.orders.place(params));
          return cartApi.get(true);
        }
        // It was ordered in another tab, or by an earlier try.
        reject();
        return list;
      };
      cart.replaceCart(order).catch(reject);
    });
  }

  /** Where none is held none can have changed. */
  private async fetchTimeKey() {
    const { cartService, get } = this.services;
    const ask = () => fetchReservation(this.services, { cart_id: cartService.getCartId() }).then(getTimeKey);
    return get(OrderChoices).shown?.time ? fetchOptional(ask) : undefined;
  }

  /** Paying takes its time: another device may have changed something since the shopper has pressed. */
  private findMismatch({ items, order }: ShoppingList, time?: string): OrderStopped | undefined {
    const { shown } = this.services.get(OrderChoices);
    if (!shown) return undefined;
    const known = createOrderSnapshot(this.services);
    const now = {
      ...known,
      order: String(order?.id ?? ''),
      items: getLinesKey(getCurrentItems(this.services, items)),
      // An answer that was long on its way may be older than what the page has heard meanwhile.
      time: time === undefined || time === shown.time ? known.time : time,
    };
    const changed = getChangedFields(shown, now);
    return changed.length ? createOrderChangedError(changed) : undefined;
  }

  /** Without a request of ours a placed order has left the cart because its change was ended. */
  private findEditEnd({ changes }: SentOrder) {
    return changes && !this.hasSentEditOf(changes) ? createEditEndedError(this.services, changes) : undefined;
  }

  private async createSentOrder(): Promise<SentOrder> {
    const { auth, cartStoreService: cart, get } = this.services;
    const { cart_instance_id, order } = cart.fields ?? {};
    const { shown } = get(OrderChoices);
    const changes = shown ? shown.order : order?.id;
    const earlier = this.sentOrder;
    const left = getLinesKey(cart.items);
    // Nothing is left of the cart of an earlier try: that one is looked for.
    const isGone = changes ? !sameId(order?.id, changes) && this.hasSentEditOf(changes) : !left;
    if (earlier && isGone) return earlier;
    const newest = earlier?.newest ?? (await this.latestOrderId);
    return {
      key: Math.random(),
      shopper: auth.user?.id,
      cart: cart_instance_id,
      // Another device may have ordered what the shopper has before him.
      products: getProductIds(shown?.items ?? left),
      ...(changes && { changes }),
      ...(shown && { shown: { items: shown.items, time: shown.time } }),
      newest,
    };
  }

  private async resolveOutcome(sent: SentOrder, failure?: unknown): Promise<Order> {
    // What the server has refused isn't there. Anything else it may still be working on.
    const isOver = !failure || isClientError(failure);
    let isKnown = false;
    for (const ms of RETRY_DELAYS) {
      await wait(ms);
      try {
        const order = await this.findSentOrder(sent);
        if (order) return order;
        isKnown = true;
      } catch {
        isKnown = false;
      }
      if (isKnown && isOver) {
        this.clearSentOrder();
        throw failure ?? (sent.changes ? createEditEndedError(this.services, sent.changes) : createCartEmptyError(this.services));
      }
    }
    void this.pollSentOrder();
    throw new ShopperError(isKnown ? texts.orderUnanswered : texts.orderUnknown, { cause: failure });
  }

  /** Nothing when it isn't there, as far as the server knows by now. */
  private async findSentOrder(sent: SentOrder): Promise<Order | undefined> {
    const { auth, cartStoreService: cart } = this.services;
    if (!sameId(sent.shopper, auth.user?.id)) return undefined;
    const list = await cart.getShoppingList(true);
    const isThere = isInCart(sent, list);
    if (sent.changes) {
      const order = isThere ? undefined : await this.orders.fetch(sent.changes, true);
      return order && matchesSentOrder(sent, order) ? order : undefined;
    }
    if (isThere && sameId(list.cart_instance_id, sent.cart)) return undefined;
    const [latest] = await this.orders.fetchLatest();
    if (!latest || sameId(latest.id, sent.newest)) return undefined;
    const order = await this.orders.fetch(latest.id, true);
    return containsSentProduct(sent, order.order_items) ? order : undefined;
  }

  /** Leads the shopper to the confirmation of an order that turns out to be placed. */
  async pollSentOrder(atOnce = false) {
    const { sentOrder } = this;
    if (!sentOrder) return;
    let order: Order | undefined;
    let isKnown = false;
    for (let at = atOnce ? -1 : 0; at < BACKGROUND_RETRY_DELAYS.length || !isKnown; at++) {
      await wait(at < 0 ? 0 : (BACKGROUND_RETRY_DELAYS[at] ?? 60_000));
      if (this.sentOrder?.key !== sentOrder.key) return;
      try {
        order = await this.findSentOrder(sentOrder);
        if (order && (await this.goToConfirmation(order))) return;
        isKnown = true;
      } catch {
        isKnown = false;
      }
    }
    if (!order) this.clearSentOrder();
  }

  /** In place of the page on which it was ordered: there is nothing to go back to. */
  async showConfirmation(order: Order, state?: string) {
    if (!(await this.goToConfirmation(order, state))) void this.pollSentOrder();
  }

  /** Answers whether the shopper sees it. The router tells him what was in the way. */
  private async goToConfirmation(order: Order, state = 'main.checkout.confirmation') {
    const { globals, stateService } = this.services.router;
    this.placedOrder = order;
    // The page that was loaded anew meanwhile was scrolled to its end.
    this.services.get(HistoryEntries).takeScrollPosition();
    await stateService.go(state, { orderId: order.id }, { location: 'replace' }).catch(() => {});
    const isShown = sameId(globals.params.orderId, order.id);
    if (isShown) this.clearSentOrder();
    return isShown;
  }
}

/*
 * Describes the HTTP requests behind the order and purchase calls and keeps no state. The `Orders`
 * class passes its services in, and each function hands a method, path segments and options to
 * `http.request`, then returns the promise. Requests marked `quiet` leave it to the caller to show
 * a failure, while the others do not ask for that.
 */
import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Decimal } from '../../../shared/records/money';
import type { Order, OrderItem, OrdersReply, Purchase, PurchaseListItem } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';

/**
 * The flag comes after the spread, so it wins over a `one_cart_enabled` in the query. For example,
 * `{ limit: 3 }` keeps its limit and gains the flag.
 */
const withOneCart = ({ config }: Services, query: Query = {}) => ({
  ...query,
  one_cart_enabled: config.oneCart.enabled,
});

/**
 * Quiet because `Orders.fetchHistory` runs this together with `fetchPurchases` and shows a single
 * error itself, even if both fail.
 */
export const fetchOrders = (services: Services, query: Query) =>
  services.http.request<OrdersReply>('GET', ['orders'], {
    query: withOneCart(services, query),
    needs: 'items',
    quiet: true,
  });

export const fetchPurchases = (services: Services, query: Query) =>
  services.http.request<ListReply<PurchaseListItem>>('GET', ['purchases'], {
    query: withOneCart(services, query),
    needs: 'items',
    quiet: true,
  });

/**
 * `Orders.requestAddOn` passes `quiet` when it reads the order again to see if an add-on request
 * with a lost response has arrived.
 */
export const fetchOne = (services: Services, id: Id, quiet = false) =>
  services.http.request<Order>('GET', ['orders', id], { query: withOneCart(services), quiet });

/** Long timeout, because the store may respond slowly. The checkout shows errors. */
export const place = ({ http }: Services, body: object) =>
  http.request<Order>('POST', ['orders'], { body, needs: 'id', quiet: true, timeout: 60_000 });

export const fetchPurchase = ({ http }: Services, id: Id) => http.request<Purchase>('GET', ['purchases', id]);

/**
 * The body may be partial: `Orders.replaceCard` sends just the payment type and the card data.
 */
export const update = ({ http }: Services, id: Id, body: object) =>
  http.request<unknown>('PUT', ['orders', id], { body, quiet: true });

export const cancel = ({ http }: Services, order: Order) =>
  http.request<unknown>('DELETE', ['orders', order.id], { body: order, timeout: 20_000, quiet: true });

/** Fetches the order with the progress of its offers. */
export const fetchToEdit = (services: Services, id: Id) =>
  services.http.request<Order>('GET', ['orders', id], { query: withOneCart(services, { with_offer_progress: true }) });

/** Edited lines. `user_birthday` is the start of the date of birth, for alcohol. */
export interface EditedLines {
  order_items: readonly OrderItem[];
  user_birthday?: string;
}

/** Calculated totals of the edited lines. */
export type OrderCalculation = Required<Pick<Order, 'estimated_totals' | 'offer_progress' | 'order_items'>>;

/**
 * This POST is marked repeatable because it just computes totals. `modify` changes the order and
 * has no such mark.
 */
export const calculate = ({ http }: Services, id: Id, body: EditedLines) =>
  http.request<OrderCalculation>('POST', ['orders', id, 'calculate_totals'], {
    body,
    needs: 'estimated_totals',
    quiet: true,
    isRepeatable: true,
  });

export const modify = ({ http }: Services, id: Id, body: EditedLines) =>
  http.request<unknown>('POST', ['orders', id, 'modify'], { body, quiet: true });

/** A product to add after the store has started to process the order. */
export interface AddOnRequest {
  item_type: 'store_product';
  order_by_weight: boolean;
  quantity: number;
  /**
   * `Orders.requestAddOn` counts the order's add-on lines with this `id` before and after, so it
   * must be the id the server reports back.
   */
  store_product: { href?: string; id: Id };
  allow_substitutions: false;
  comment: '';
  unit_price?: number;
  subtotal: Decimal;
  fulfillment_type: Order['fulfillment_type'];
}

/**
 * `product_id` is in snake case so that the shorthand below yields the name of the query
 * parameter.
 */
export const fetchAddOnPrice = ({ http }: Services, id: Id, product_id: Id, quantity: number) =>
  http.request<{ unit_price: Decimal; subtotal: Decimal }>('GET', ['orders', id, 'add_on'], {
    query: { product_id, quantity },
    needs: 'subtotal',
  });

/** The order page shows the result. */
export const requestAddOn = ({ http }: Services, id: Id, body: AddOnRequest) =>
  http.request<unknown>('PUT', ['orders', id, 'add_on'], { body, quiet: true });

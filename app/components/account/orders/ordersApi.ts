import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Order, OrdersReply, Purchase, PurchaseListItem } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';

const withOneCart = ({ config }: Services, query: Query = {}) => ({
  ...query,
  one_cart_enabled: config.oneCart.enabled,
});

export const fetchOrders = (services: Services, query: Query) =>
  services.http.request<OrdersReply>('GET', ['orders'], { query: withOneCart(services, query), quiet: true });

export const fetchPurchases = (services: Services, query: Query) =>
  services.http.request<ListReply<PurchaseListItem>>('GET', ['purchases'], {
    query: withOneCart(services, query),
    quiet: true,
  });

export const fetchOne = (services: Services, id: Id) =>
  services.http.request<Order>('GET', ['orders', id], { query: withOneCart(services) });

/** Asked again and again while the shopper looks on. */
export const fetchStatus = ({ http }: Services, id: Id) =>
  http.request<Pick<Order, 'status'>>('GET', ['orders', id], { quiet: true });

export const fetchPurchase = ({ http }: Services, id: Id) => http.request<Purchase>('GET', ['purchases', id]);

export const update = ({ http }: Services, id: Id, body: object) =>
  http.request<Order>('PUT', ['orders', id], { body });

export const cancel = ({ http }: Services, id: Id, reason: object) =>
  http.request<unknown>('DELETE', ['orders', id], { body: reason, timeout: 20_000 });

import type { Id, ListReply } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';

export const fetchLatest = ({ config, http }: Services, limit: number) =>
  http.request<ListReply<Order>>('GET', ['orders'], {
    query: { limit, one_cart_enabled: config.oneCart.enabled },
    quiet: true,
  });

export const fetchOne = ({ config, http }: Services, id: Id) =>
  http.request<Order>('GET', ['orders', id], { query: { one_cart_enabled: config.oneCart.enabled } });

export const update = ({ http }: Services, id: Id, body: object) =>
  http.request<Order>('PUT', ['orders', id], { body });

export const cancel = ({ http }: Services, id: Id, reason: object) =>
  http.request<unknown>('DELETE', ['orders', id], { body: reason, timeout: 20_000 });

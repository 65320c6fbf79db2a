/*
 * Lets components read the shopper's orders under one fixed query key; that key and the request
 * come after the caller's `options`, so these can't override them.
 */
import type { UseQueryOptions } from '@tanstack/react-query';
import { useServices } from '../../shell/services';
import type { OrdersReply } from './shopApi';
import { useCachedQuery } from './useCachedQuery';

/** The shopper's orders. A new customer has none. */
export function useAllOrders(options?: Omit<UseQueryOptions<OrdersReply>, 'queryKey' | 'queryFn'>) {
  const { ordersApi } = useServices();
  return useCachedQuery<OrdersReply>({
    ...options,
    queryKey: ['ALL_ORDERS'],
    queryFn: () => ordersApi.orders.getAll(),
  });
}

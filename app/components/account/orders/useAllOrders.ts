/*
 * Shares one cached query for the order list between its callers and refreshes it when an order is
 * confirmed. The orders code is imported only when the query runs.
 */
import type { UseQueryOptions } from '@tanstack/react-query';
import { useEffect, useEffectEvent } from 'react';
import { useCachedQuery } from '../../../platform/http/useCachedQuery';
import type { OrdersReply } from '../../../shared/records/order';
import { useServices } from '../../../shell/services';

/** All orders of the shopper, for widgets. Refetched after a new order. */
export function useAllOrders(options?: Partial<Omit<UseQueryOptions<OrdersReply>, 'queryKey' | 'queryFn'>>) {
  const services = useServices();
  const query = useCachedQuery({
    ...options,
    queryKey: ['ALL_ORDERS'],
    queryFn: () => import('./orders').then(({ Orders }) => services.get(Orders).fetchAll()),
  });
  const refetch = useEffectEvent(() => {
    // `refetch` ignores `enabled` in React Query, so a disabled query has to be held back here.
    if (options?.enabled !== false) void query.refetch();
  });
  useEffect(() => services.rootScope.on('orderConfirmation', () => refetch()), [services]);
  return query;
}

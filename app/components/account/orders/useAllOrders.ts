import type { UseQueryOptions } from '@tanstack/react-query';
import { useCachedQuery } from '../../../platform/http/useCachedQuery';
import type { OrdersReply } from '../../../shared/records/order';
import { useServices } from '../../../shell/services';

/** The shopper's orders, for widgets. */
export function useAllOrders(options?: Partial<Omit<UseQueryOptions<OrdersReply>, 'queryKey' | 'queryFn'>>) {
  const services = useServices();
  return useCachedQuery({
    ...options,
    queryKey: ['ALL_ORDERS'],
    queryFn: () => import('./orders').then(({ Orders }) => services.get(Orders).fetchAll()),
  });
}

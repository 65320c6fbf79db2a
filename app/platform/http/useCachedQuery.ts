import { QueryClient, type UseQueryOptions, useQuery } from '@tanstack/react-query';
import { type Services, useServices } from '../../shell/services';
import { getContextKey } from '../session/contextCache';

const queryClients = new WeakMap<Services, QueryClient>();

function getQueryClient(services: Services) {
  const cache =
    queryClients.get(services) ?? new QueryClient({ defaultOptions: { queries: { refetchOnWindowFocus: false } } });
  queryClients.set(services, cache);
  return cache;
}

/**
 * `useQuery` with a cache per shopper, store and shopping mode. The calling component must be an `observer`.
 * Import it only from lazy-loaded code: it brings the query library along.
 */
export function useCachedQuery<Data>(options: UseQueryOptions<Data>) {
  const services = useServices();
  return useQuery({ ...options, queryKey: [getContextKey(services), ...options.queryKey] }, getQueryClient(services));
}

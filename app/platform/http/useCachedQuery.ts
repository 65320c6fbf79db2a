import { QueryClient, type UseQueryOptions, useQuery } from '@tanstack/react-query';
import { type Services, useServices } from '../../shell/services';
import { placeOf } from '../session/place';

const caches = new WeakMap<Services, QueryClient>();

function cacheOf(services: Services) {
  const cache =
    caches.get(services) ?? new QueryClient({ defaultOptions: { queries: { refetchOnWindowFocus: false } } });
  caches.set(services, cache);
  return cache;
}

/**
 * Data of the server that widgets share under a key, for the place where the shopper shops: the widget is an observer.
 * The cache's code comes with the first widget that asks.
 */
export function useCachedQuery<Data>(options: UseQueryOptions<Data>) {
  const services = useServices();
  return useQuery({ ...options, queryKey: [placeOf(services), ...options.queryKey] }, cacheOf(services));
}

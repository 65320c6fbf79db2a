import { QueryClient, type UseQueryOptions, useQuery } from '@tanstack/react-query';
import { type Services, useServices } from '../../shell/services';

const caches = new WeakMap<Services, QueryClient>();

function cacheOf(services: Services) {
  const cache =
    caches.get(services) ?? new QueryClient({ defaultOptions: { queries: { refetchOnWindowFocus: false } } });
  caches.set(services, cache);
  return cache;
}

/** Data of the server that widgets share under a key. The cache's code comes with the first widget that asks. */
export const useCachedQuery = <Data>(options: UseQueryOptions<Data>) => useQuery(options, cacheOf(useServices()));

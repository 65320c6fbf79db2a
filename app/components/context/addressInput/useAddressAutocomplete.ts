/*
 * Runs `findLocations` as a cached query. The caller's options are spread first, so they can set
 * `enabled` or `staleTime` but can't replace the key or the fetch.
 */
import type { UseQueryOptions } from '@tanstack/react-query';
import { useCachedQuery } from '../../../platform/http/useCachedQuery';
import type { LocationSuggestions } from '../../../shared/records/suggestions';
import { useServices } from '../../../shell/services';
import { type AddressQuery, findLocations } from './locationsApi';

/** Returns address suggestions for the text, cached per query. */
export function useAddressAutocomplete(
  query: AddressQuery,
  options?: Omit<UseQueryOptions<LocationSuggestions>, 'queryKey' | 'queryFn'>,
) {
  const services = useServices();
  // The whole query is part of the key, so equal text for `US` and `CA` is cached separately.
  return useCachedQuery<LocationSuggestions>({
    ...options,
    queryKey: ['ADDRESS_AUTO_COMPLETE', query],
    queryFn: () => findLocations(services, query),
  });
}

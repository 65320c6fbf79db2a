/*
 * Asks the location service for address suggestions, with the host chosen by country and the
 * position sent along if the caller has one.
 */
import type { LocationSuggestions } from '../../../shared/records/suggestions';
import type { Services } from '../../../shell/services';

export interface AddressQuery {
  query: string;
  country?: 'US' | 'CA';
  position?: { latitude: number; longitude: number };
}

/** Fetches suggestions from the location service. Quiet: an error message would interrupt typing. */
export async function findLocations(
  { config, http }: Services,
  { query, country = 'US', position }: AddressQuery,
): Promise<LocationSuggestions> {
  const { locations, locationsCanada } = config.outsideHosts;
  const host = country === 'CA' ? locationsCanada : locations;
  // Without a host for the country, no request is sent and the search simply finds nothing.
  if (!host) return { options: [] };
  return http.request('GET', new URL('/v3/location_autocomplete', host), {
    query: { query, lat: position?.latitude, lon: position?.longitude },
    quiet: true,
  });
}

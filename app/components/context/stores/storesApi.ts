import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';

/** Slugs of the banners that deliver to an address. */
interface BannersReply extends ListReply<string> {
  is_tl_retailer?: boolean;
}

/** The store selection shows its own error messages. */
const quiet = true;

export const fetchAll = ({ http }: Services, query: Query) =>
  http.request<ListReply<Store>>('GET', ['stores'], { query, needs: 'items', quiet });

export const fetchOne = ({ http }: Services, id: Id) =>
  http.request<Store>('GET', ['stores', id], { needs: 'id', quiet });

export const fetchBanners = ({ http }: Services, query: Query) =>
  http.request<BannersReply>('GET', ['stores', 'retailer_slugs'], { query, needs: 'items', quiet });

interface GeocodedPlace {
  center: [longitude: number, latitude: number];
  /** [west, south, east, north] */
  bbox?: [number, number, number, number];
}

/** Geocodes an address with the map service. Best match first. */
export function geocode({ config, http }: Services, text: string) {
  const path = `/geocoding/v5/mapbox.places/${encodeURIComponent(text)}.json`;
  return http.request<{ features: GeocodedPlace[] }>('GET', new URL(path, config.outsideHosts.maps), {
    query: { country: 'us,ca', access_token: config.mapboxglAccessToken },
    needs: 'features',
    quiet,
  });
}

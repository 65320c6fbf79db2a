/*
 * Sends two quiet requests through `http`: one submits a promo code for the cart, the other looks
 * up an address in the US or Canada at Mapbox.
 */
import type { Services } from '../../shell/services';

interface GeocodedPlace {
  center: [longitude: number, latitude: number];
  /** [west, south, east, north] */
  bbox?: [number, number, number, number];
}

export class Api {
  constructor(private readonly services: Services) {}

  /** Quiet: the form shows the error. */
  getCartPromoCodes(body: { promo_code: string }) {
    return this.services.http.request<{ offer_id?: number }>('POST', ['cart', 'promo_codes'], { body, quiet: true });
  }

  /** Geocodes an address. Best match first. */
  getGeocodeAddress(text: string) {
    const { config, http } = this.services;
    // Encoding keeps a slash in the address, as in "12 1/2 Main St", from splitting the path.
    const path = `/geocoding/v5/mapbox.places/${encodeURIComponent(text)}.json`;
    return http.request<{ features: GeocodedPlace[] }>('GET', new URL(path, config.outsideHosts.maps), {
      query: { country: 'us,ca', access_token: config.mapboxglAccessToken },
      needs: 'features',
      quiet: true,
    });
  }
}

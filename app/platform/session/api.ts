import type { Services } from '../../shell/services';

export interface Place {
  center: [longitude: number, latitude: number];
  /** West, south, east, north. */
  bbox?: [number, number, number, number];
}

/** Requests that several features share. */
export class Api {
  constructor(private readonly services: Services) {}

  /** The form says what is wrong with the code. */
  getCartPromoCodes(body: { promo_code: string }) {
    return this.services.http.request<{ offer_id?: number }>('POST', ['cart', 'promo_codes'], { body, quiet: true });
  }

  /** What the map service knows under an address, the best match first. */
  getGeocodeAddress(text: string) {
    const { config, http } = this.services;
    const path = `/geocoding/v5/mapbox.places/${encodeURIComponent(text)}.json`;
    return http.request<{ features: Place[] }>('GET', new URL(path, config.outsideHosts.maps), {
      query: { country: 'us,ca', access_token: config.mapboxglAccessToken },
      needs: 'features',
      quiet: true,
    });
  }
}

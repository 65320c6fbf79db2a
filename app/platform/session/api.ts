import type { CartPayment } from '../../shared/records/payment';
import type { Services } from '../../shell/services';
import { ApiFailure } from '../http/apiFailure';
import { addParamsToUrl, type Query } from '../http/path';

export interface Place {
  center: [longitude: number, latitude: number];
  /** West, south, east, north. */
  bbox?: [number, number, number, number];
}

/** Requests that several features share. */
export class Api {
  constructor(private readonly services: Services) {}

  getCartPayment(query?: Query) {
    return this.services.rest<CartPayment>('GET', ['cart', 'payment'], { query });
  }

  getCartPromoCodes(body: { promo_code: string }) {
    return this.services.rest<{ offer_id?: number }>('POST', ['cart', 'promo_codes'], { body });
  }

  /** What the map service knows under an address, the best match first. */
  async getGeocodeAddress(text: string): Promise<{ features: Place[] }> {
    const { config, http } = this.services;
    const path = `/geocoding/v5/mapbox.places/${encodeURIComponent(text)}.json`;
    const query = { country: 'us,ca', access_token: config.mapboxglAccessToken };
    const href = addParamsToUrl(new URL(path, config.outsideHosts.maps).href, query);
    const reply = await http.appFetch(href);
    if (!reply.ok) throw new ApiFailure({ method: 'GET', url: href, reply });
    return reply.json();
  }
}

import type { ListReply } from '../../shared/records/common';
import type { TimeslotEntry } from '../../shared/records/store';
import type { Services } from '../../shell/services';
import { ApiFailure } from '../http/apiFailure';
import { addParamsToUrl, type Query } from '../http/path';
import type { BotCheck } from './authApi';

interface CartPayment {
  payment_type: 'cash' | 'credit' | 'debit' | 'house_account' | 'paypal' | 'auth_capture' | 'external_auth';
  cart_id: number;
  href: string;
  gift_cards: { amount: string; card_number: string }[];
  /** Each type of payment has its data under its own name. */
  house_account?: { id: number | string };
  paypal?: { approval_url: string };
  auth_capture?: {
    payment_instrument?: unknown;
    payer_token?: string;
    token?: string;
    has_cards?: boolean;
    transaction_setup_id?: string;
    web_url?: string;
  };
  external_auth?: { ext_id: string };
  service_type?: 'checkout' | 'express';
  recaptcha?: BotCheck;
}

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

  getTimeSlotsList(query?: Query) {
    return this.services.rest<ListReply<TimeslotEntry>>('GET', ['timeslots'], { query });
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

import type { ListReply } from '../../shared/records/common';
import type { TimeslotEntry } from '../../shared/records/store';
import type { Services } from '../../shell/services';

declare module '../../shell/services' {
  interface Services {
    api: Api;
  }
}

export interface CartPayment {
  payment_type: 'cash' | 'credit' | 'debit' | 'house_account' | 'paypal' | 'auth_capture' | 'external_auth';
  cart_id: number;
  href: string;
  gift_cards: { amount: string; card_number: string }[];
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
  recaptcha?: unknown;
}

/** Requests that several features share. */
export class Api {
  constructor(readonly services: Services) {}

  getCartPayment(_query: { cart_id: number | string }): Promise<CartPayment> {
    return this.services.request('GET', ['cart', 'payment']);
  }

  getCartPromoCodes(body: { promo_code: string }): Promise<{ offer_id?: number }> {
    return this.services.request('POST', ['cart', 'promo_codes'], body);
  }

  async getTimeSlotsList(_query: Record<string, unknown>): Promise<ListReply<TimeslotEntry>> {
    return { items: [] };
  }

  /** The map service's answer to an address: its best match comes first. */
  async getGeocodeAddress(_text: string): Promise<{ features: { center: [longitude: number, latitude: number] }[] }> {
    return { features: [] };
  }
}

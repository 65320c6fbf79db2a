/*
 * Looks up address suggestions at an outside host, and lists, adds and deletes the shopper's
 * payment instruments. Neither class keeps state: the methods pass on what `httpRequest` brings,
 * so after a create or a delete the caller must fetch the list again to see the change.
 */
import type { Id } from '../../shared/records/common';
import type { PaymentInstrument } from '../../shared/records/payment';
import type { LocationSuggestions } from '../../shared/records/suggestions';
import type { Services } from '../../shell/services';

export interface AddressQuery {
  query: string;
  country?: 'US' | 'CA';
  position?: { latitude: number; longitude: number };
}

export class AddressAutocomplete {
  constructor(private readonly services: Services) {}

  async getTLAddressAutocomplete({ query, country = 'US', position }: AddressQuery): Promise<LocationSuggestions> {
    const { config, httpRequest } = this.services;
    const { locations, locationsCanada } = config.outsideHosts;
    const host = country === 'CA' ? locationsCanada : locations;
    // Without a configured host the caller gets an empty list, and no request is made.
    if (!host) return { options: [] };
    // The path starts with a slash, so it replaces any path in the configured host. Without a
    // position, `lat` and `lon` are undefined.
    return httpRequest('GET', new URL('/v3/location_autocomplete', host), {
      query: { query, lat: position?.latitude, lon: position?.longitude },
    });
  }
}

interface PaymentReply {
  auth_capture?: { payment_instruments?: PaymentInstrument[] };
}

export class UserPayments {
  constructor(private readonly services: Services) {}

  getUserPayments() {
    return this.services.httpRequest<PaymentReply>('GET', ['user', 'payment'], {
      query: { payment_type: 'auth_capture' },
    });
  }

  deleteUserPayment(id: Id) {
    return this.services.httpRequest<unknown>('DELETE', ['user', 'payment', id], { body: {} });
  }

  createUserPayment(body: { ext_id: string; service_type?: string }) {
    return this.services.httpRequest<PaymentInstrument>('POST', ['user', 'payment'], { body });
  }
}

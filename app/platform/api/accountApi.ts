import type { AddressValidation, PaymentInstrument } from '../../shared/records/account';
import type { Id, ListReply } from '../../shared/records/common';
import type { LocationSuggestions } from '../../shared/records/suggestions';
import type { UserAddress } from '../../shared/records/user';
import type { Services } from '../../shell/services';

/** Just what the server keeps of an address. Members that aren't set are left out, null empties one. */
const addressBody = (address: UserAddress) => {
  const { first_name, last_name, phone_number, province, address1, address2, city, postal_code, instructions } =
    address;
  return { first_name, last_name, phone_number, province, address1, address2, city, postal_code, instructions };
};

/** The shopper's address book. Some requests go by two names. */
export class UserAddresses {
  constructor(private readonly services: Services) {}

  getAll() {
    return this.services.httpRequest<ListReply<UserAddress>>('GET', ['user_addresses']);
  }

  getUserAddresses() {
    return this.getAll();
  }

  create(address: UserAddress) {
    return this.services.httpRequest<UserAddress>('POST', ['user_addresses'], { body: addressBody(address) });
  }

  createUserAddress(address: UserAddress) {
    return this.create(address);
  }

  update(id: Id, address: UserAddress) {
    return this.services.httpRequest<UserAddress>('PUT', ['user_addresses', id], { body: addressBody(address) });
  }

  remove(id: Id) {
    return this.services.httpRequest<unknown>('DELETE', ['user_addresses', id], { body: { id } });
  }

  deleteUserAddress(id: Id) {
    return this.remove(id);
  }

  validate(address: UserAddress) {
    return this.services.httpRequest<AddressValidation>('POST', ['user_addresses', 'validate'], {
      body: addressBody(address),
    });
  }

  createUserAddresses(addresses: readonly UserAddress[] = []) {
    return this.services.httpRequest<ListReply<UserAddress>>('POST', ['user_addresses', 'batch'], {
      body: { addresses: addresses.map(addressBody) },
    });
  }

  /** Those that the shopper has with the maker. */
  getUserTrelliscoAddresses() {
    return this.services.httpRequest<ListReply<UserAddress>>('GET', ['user_addresses', 'trellisco']);
  }
}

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
    if (!host) return { options: [] };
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

import type { AddressValidation, Credit, EbtCard, PaymentInstrument } from '../../shared/records/account';
import type { Id, ListReply } from '../../shared/records/common';
import type { PriceAlert } from '../../shared/records/product';
import type { LocationSuggestions } from '../../shared/records/suggestions';
import type { User, UserAddress, UserContext } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import type { Query } from '../http/path';
import { AnonymousId } from './anonymousId';

declare module '../../shell/services' {
  interface Services {
    userApi: ReturnType<typeof userApi>;
  }
}

export interface AddressQuery {
  query: string;
  country?: 'US' | 'CA';
  position?: { latitude: number; longitude: number };
}

/** Just what the server keeps of an address. Members that aren't set are left out, null empties one. */
const addressBody = (address: UserAddress) => {
  const { first_name, last_name, phone_number, province, address1, address2, city, postal_code, instructions } =
    address;
  return { first_name, last_name, phone_number, province, address1, address2, city, postal_code, instructions };
};

/** The requests about the shopper, by what they are about. */
export const userApi = (services: Services) => {
  const { config, httpRequest } = services;

  const getAll = () => httpRequest<ListReply<UserAddress>>('GET', ['user_addresses']);
  const create = (address: UserAddress) =>
    httpRequest<UserAddress>('POST', ['user_addresses'], { body: addressBody(address) });
  const remove = (id: Id) => httpRequest<unknown>('DELETE', ['user_addresses', id], { body: { id } });

  return {
    credits: {
      getAll: (query?: Query) => httpRequest<ListReply<Credit>>('GET', ['credits'], { query }),
    },

    charities: {
      getAll: () => httpRequest<ListReply<unknown>>('GET', ['charities']),
    },

    user: {
      get: () => httpRequest<User>('GET', ['user']),
      /** An empty body makes a new guest. */
      create: (body: object) => httpRequest<User>('POST', ['users'], { body }),
      update: (body: object) => httpRequest<User>('PATCH', ['user'], { body }),
      getProfile: () => httpRequest<Partial<User>>('GET', ['user', 'profile']),
      updateProfile: (body: object) => httpRequest<Partial<User>>('PATCH', ['user', 'profile'], { body }),
      getContext: () => httpRequest<UserContext>('GET', ['user', 'context']),
      updateContext: (body: UserContext) =>
        httpRequest<UserContext>('PATCH', ['user', 'context'], { body, timeout: 20_000 }),
      updatePassword: (body: { old_password: string; new_password: string; confirm_new_password: string }) =>
        httpRequest<unknown>('PUT', ['user', 'change_password'], { body }),
      getSubscriptions: () => httpRequest<ListReply<object>>('GET', ['user', 'enterprise_subscriptions']),
      createSubscription: (body: object) => httpRequest<object>('POST', ['user', 'enterprise_subscriptions'], { body }),
      getPriceAlerts: () => httpRequest<ListReply<PriceAlert>>('GET', ['price_alerts']),
      getPriceAlertById: (id: Id) => httpRequest<PriceAlert>('GET', ['price_alerts', id]),
      getEbtSessionToken: () => httpRequest<{ ebt_session_id: string }>('GET', ['payment', 'ebt', 'session_token']),
      deactivateEbtCard: (body: { ebt_card_id: string }) =>
        httpRequest<unknown>('POST', ['payment', 'ebt', 'deactivate'], { body }),
      getUserEbtCard: () => httpRequest<EbtCard>('GET', ['payment', 'ebt', 'card']),
      /** The number of a card goes to the card processor alone. */
      clientTokenizeCard: (body: object, address: string) =>
        httpRequest<{ ErrorMessage: string; ErrorCode?: unknown }>('POST', new URL(address), { body, timeout: 10_000 }),
      createCardToken: (body: { ebt_session_id?: string }) =>
        httpRequest<EbtCard>('POST', ['payment', 'ebt', 'card'], { body }),
    },

    userAddresses: {
      getAll,
      getUserAddresses: getAll,
      create,
      createUserAddress: create,
      update: (id: Id, address: UserAddress) =>
        httpRequest<UserAddress>('PUT', ['user_addresses', id], { body: addressBody(address) }),
      remove,
      deleteUserAddress: remove,
      validate: (address: UserAddress) =>
        httpRequest<AddressValidation>('POST', ['user_addresses', 'validate'], { body: addressBody(address) }),
      createUserAddresses: (addresses: readonly UserAddress[] = []) =>
        httpRequest<ListReply<UserAddress>>('POST', ['user_addresses', 'batch'], {
          body: { addresses: addresses.map(addressBody) },
        }),
      /** Those that the shopper has with the maker. */
      getUserTrelliscoAddresses: () => httpRequest<ListReply<UserAddress>>('GET', ['user_addresses', 'trellisco']),
    },

    addressAutocomplete: {
      async getTLAddressAutocomplete({ query, country = 'US', position }: AddressQuery): Promise<LocationSuggestions> {
        const { locations, locationsCanada } = config.outsideHosts;
        const host = country === 'CA' ? locationsCanada : locations;
        if (!host) return { options: [] };
        return httpRequest('GET', new URL('/v3/location_autocomplete', host), {
          query: { query, lat: position?.latitude, lon: position?.longitude },
        });
      },
    },

    userPayments: {
      getUserPayments: () =>
        httpRequest<{ auth_capture?: { payment_instruments?: PaymentInstrument[] } }>('GET', ['user', 'payment'], {
          query: { payment_type: 'auth_capture' },
        }),
      deleteUserPayment: (id: Id) => httpRequest<unknown>('DELETE', ['user', 'payment', id], { body: {} }),
      createUserPayment: (body: { ext_id: string; service_type?: string }) =>
        httpRequest<PaymentInstrument>('POST', ['user', 'payment'], { body }),
    },

    id: new AnonymousId(services),
  };
};

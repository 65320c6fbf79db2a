/*
 * Turns a shopper's address into flat string parameters, and decides whether the contact details
 * suffice for an order. The client configuration passed in determines how much of the address is
 * used and which phone numbers count.
 */
import type { Id } from '../../shared/records/common';
import type { ShoppingMode, User, UserAddress, UserContext } from '../../shared/records/user';
import type { ClientConfig } from '../../shell/config/config';
import { phoneNumber } from './userSelectors';

type AddressParams<PostalCode extends string> = Record<PostalCode | 'city' | 'province' | 'street_address', string> & {
  address_id: Id;
  province_short?: string;
};

/**
 * Maps an address to context or request parameters. Only the postal code is set unless the shop uses full addresses.
 */
export function addressParams<PostalCode extends string>(
  { enableMultipleDeliveryAddresses, shoppingContextProcess }: ClientConfig,
  address: UserAddress & UserContext,
  postalCodeName: PostalCode,
  postalOnly: boolean,
): AddressParams<PostalCode> {
  // `||` also skips an empty string: `postal_code: ''` with `deliveryPostalCode: '12345'` gives
  // '12345'.
  const postalCode = { [postalCodeName]: address.postal_code || address.deliveryPostalCode || '' };
  const usesFullAddress = enableMultipleDeliveryAddresses || shoppingContextProcess.delivery?.requireFullAddress;
  // The short form blanks the fields instead of leaving them out, so callers get strings either
  // way. Only `province_short` is missing from it.
  const params =
    postalOnly || !usesFullAddress
      ? { address_id: '', city: '', province: '', street_address: '' }
      : {
          address_id: address.id ?? '',
          city: address.city ?? '',
          province: address.province ?? '',
          province_short: address.province_short ?? '',
          street_address: address.address1 || address.street_address || '',
        };
  // The cast is needed because TypeScript widens the computed key to an index signature.
  return { ...params, ...postalCode } as AddressParams<PostalCode>;
}

/** True if name and phone number are known and, for a delivery, the address. */
export function hasContactInfo(
  { deliveryAddressPhoneNumberFields }: ClientConfig,
  intent: ShoppingMode | null | undefined,
  user: Partial<User> | undefined,
) {
  const address = user?.delivery_address;
  if (!address?.first_name || !address.last_name || !phoneNumber(user)) return false;
  if (intent === 'delivery')
    return Boolean(address.address1 && address.city && address.province && address.postal_code);
  // Without an intent the result is false, however complete the data. A pickup needs a primary
  // number among the configured fields.
  return intent === 'pickup' && deliveryAddressPhoneNumberFields.some(({ key }) => key === user?.primary_number_key);
}

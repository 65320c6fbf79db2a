import type { User, UserAddress } from '../../../../shared/records/user';
import type { ClientConfig } from '../../../../shell/config/config';

const ADDRESS_FIELDS = [
  'first_name',
  'last_name',
  'company_name',
  'address1',
  'address2',
  'city',
  'province',
  'postal_code',
  'instructions',
] as const;

/** Form values: the contact fields of the profile. `phones` has the numbers by profile field. */
export interface ContactRecord {
  delivery_address: Pick<UserAddress, (typeof ADDRESS_FIELDS)[number]>;
  phones: Record<string, string>;
  primary_number_key: string;
}

export function createContactRecord(
  { deliveryAddressPhoneNumberFields, phone }: ClientConfig,
  user: Partial<User> = {},
): ContactRecord {
  const { delivery_address = {} } = user;
  // The profile may prefer a number that the shop doesn't show.
  const preferred = deliveryAddressPhoneNumberFields.find(({ key }) => key === user.primary_number_key);
  return {
    delivery_address: Object.fromEntries(ADDRESS_FIELDS.map((field) => [field, delivery_address[field] ?? ''])),
    phones: Object.fromEntries(
      deliveryAddressPhoneNumberFields.map(({ key }) => [key, String(user[key as keyof User] ?? '')]),
    ),
    primary_number_key: preferred?.key ?? phone.defaultRequired,
  };
}

/** Converts the form values to profile fields. */
export const toProfile = ({ phones, ...record }: ContactRecord): Partial<User> => ({ ...record, ...phones });

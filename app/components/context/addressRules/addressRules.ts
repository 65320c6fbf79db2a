import type { UserAddress } from '../../../shared/records/user';
import { type Changes, stringDiff } from '../../../shared/util/text';

type Field = keyof UserAddress;

/** Fields that identify a location. Always take all of them from the same address. */
export const LOCATION_FIELDS: Field[] = ['province', 'postal_code', 'city', 'address1', 'address2'];
export const CONTACT_FIELDS: Field[] = ['first_name', 'last_name', 'phone_number'];
const REQUIRED: Field[] = ['address1', 'city', 'postal_code', 'province', ...CONTACT_FIELDS];

/** A suggested address. Each field tells whether it differs from the entered one. */
export type Recommendation = Partial<Changes<UserAddress>>;

/** True for postal codes of Quebec, where there are no stores. Checked without a request. */
export const isUnsupportedPostalCode = (postalCode: string) => ['G', 'H', 'J'].includes(postalCode.charAt(0));

/** Compares the location only, not the contact fields. */
export const areAddressesSame = (one: UserAddress, other: UserAddress) =>
  LOCATION_FIELDS.every((field) => (one[field] || '') === (other[field] || ''));

export const isAddressComplete = (address: UserAddress = {}, optional: readonly Field[] = []) =>
  REQUIRED.every((field) => address[field] || optional.includes(field));

/** True if only contact fields are missing. */
export const isLocationComplete = (address?: UserAddress) => isAddressComplete(address, CONTACT_FIELDS);

/** Returns the suggestions that differ from the entered address. */
export const createRecommendationsList = (suggestions: readonly UserAddress[], address: UserAddress) =>
  suggestions
    .map((suggestion): Recommendation => stringDiff(address, suggestion))
    .filter((recommendation) => Object.values(recommendation).some(({ changed }) => changed));

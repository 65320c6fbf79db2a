import { UNSUPPORTED_POSTAL_CODE_PREFIXES } from '../../../shared/records/addressValues';
import type { UserAddress } from '../../../shared/records/user';
import { type Changes, stringDiff } from '../../../shared/util/text';

type Field = keyof UserAddress;

/** They say one thing together: of two places never a part each. */
export const LOCATION_FIELDS: Field[] = ['province', 'postal_code', 'city', 'address1', 'address2'];
/** Whom to call there. */
export const CONTACT_FIELDS: Field[] = ['first_name', 'last_name', 'phone_number'];
const REQUIRED: Field[] = ['address1', 'city', 'postal_code', 'province', ...CONTACT_FIELDS];

/** A suggested address, each field with whether it differs from what was entered. */
export type Recommendation = Partial<Changes<UserAddress>>;

/** Whether the shop serves nobody there, whatever its stores say. */
export const isUnsupportedPostalCode = (postalCode: string) =>
  UNSUPPORTED_POSTAL_CODE_PREFIXES.includes(postalCode.charAt(0));

/** Whether both lead to the same door, whoever lives there. */
export const areAddressesSame = (one: UserAddress, other: UserAddress) =>
  LOCATION_FIELDS.every((field) => (one[field] || '') === (other[field] || ''));

export const isAddressComplete = (address: UserAddress = {}, optional: readonly Field[] = []) =>
  REQUIRED.every((field) => address[field] || optional.includes(field));

/** Whether it leads to a door, whoever lives there. */
export const isLocationComplete = (address?: UserAddress) => isAddressComplete(address, CONTACT_FIELDS);

/** The suggestions that say something else than the entered address. */
export const createRecommendationsList = (suggestions: readonly UserAddress[], address: UserAddress) =>
  suggestions
    .map((suggestion): Recommendation => stringDiff(address, suggestion))
    .filter((recommendation) => Object.values(recommendation).some(({ changed }) => changed));

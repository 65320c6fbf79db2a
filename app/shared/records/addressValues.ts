/**
 * Constants for address handling: property names of an address, country codes, phone prefixes and
 * excluded postal code letters.
 */
export const ADDRESS_FIELDS = {
  ADDRESS_LINE_ONE: 'address1',
  ADDRESS_LINE_TWO: 'address2',
  ADDRESS_LINE_THREE: 'address3',
  CITY: 'city',
  FIRST_NAME: 'first_name',
  INSTRUCTIONS: 'instructions',
  LAST_NAME: 'last_name',
  PHONE_NUMBER: 'phone_number',
  POSTAL_CODE: 'postal_code',
  PROVINCE: 'province',
} as const;

export const COUNTRIES = { USA: 'USA', CAN: 'CAN' } as const;
/**
 * Both countries have the same prefix, so it can't tell them apart.
 */
export const COUNTRY_PHONE_PREFIXES = { USA: '+1', CAN: '+1' };

/** Postal codes with these first letters are not served. */
export const UNSUPPORTED_POSTAL_CODE_PREFIXES = ['G', 'H', 'J'];

/*
 * Turns a user record into the values of the profile form, checks those values, and builds a
 * request body from them. `createProfileValues` fills most gaps with empty strings, so the form
 * has something to show for missing address parts and phone numbers. `validateProfile` reads the
 * same shape and returns messages under flat keys such as "billing_address.postal_code".
 * `buildProfileBody` copies the phone numbers back to the top level, where `createProfileValues`
 * found them, and splits custom field paths into distinct names: "a.b" and "a.c" give a, b and c.
 * The two date functions translate between the stored birthday and a date field.
 */
import { isEmail, matchesPattern } from '../../../shared/forms/patterns';
import type { User, UserAddress } from '../../../shared/records/user';
import type { ClientConfig } from '../../../shell/config/config';
import { texts } from './texts';

/** Values of the profile form, in the format of the server. */
export type ProfileValues = Pick<
  User,
  'first_name' | 'last_name' | 'email' | 'primary_number_key' | 'birthday' | 'gender'
> & {
  /**
   * Keyed by the `key` of each entry in `deliveryAddressPhoneNumberFields`.
   */
  phone_numbers: Record<string, string>;
  /**
   * Not part of the user record; it is handed to `createProfileValues` separately.
   */
  loyalty_card_number: string;
  delivery_address: Omit<UserAddress, 'id' | 'phone_number' | 'instructions'>;
  billing_address: Pick<UserAddress, 'address1' | 'city' | 'province' | 'postal_code'>;
  /** Custom fields. Their keys are paths such as "a.b". */
  ext_data: Record<string, unknown>;
};

type Settings = Pick<
  ClientConfig,
  | 'collectPhoneNumbersDuringRegistration'
  | 'customProfileFields'
  | 'deliveryAddressPhoneNumberFields'
  | 'maxEmailLength'
  | 'namePattern'
  | 'phoneNumberPattern'
  | 'postalCodePattern'
>;

/**
 * Names, email and birthday are passed on as they are and may be undefined, so `validateProfile`
 * has to cope with that.
 */
export function createProfileValues(user: Partial<User>, cardNumber = '', config: Settings): ProfileValues {
  const { first_name, last_name, email, primary_number_key, birthday, gender } = user;
  const { delivery_address: home = {}, billing_address: billing = {} } = user;
  // The phone numbers are top-level properties of the user, and the configuration decides which
  // ones the form gets.
  const phones = config.deliveryAddressPhoneNumberFields.map(({ key }) => [key, user[key as keyof User] ?? '']);
  // Builds new objects, so editing an address in the form leaves the user record alone. These
  // defaults replace undefined but not null, while the `??` further down replaces both.
  const place = ({ address1 = '', city = '', province = '', postal_code = '' }: UserAddress) => ({
    address1,
    city,
    province,
    postal_code,
  });
  return {
    first_name,
    last_name,
    email,
    primary_number_key,
    birthday,
    gender,
    phone_numbers: Object.fromEntries(phones),
    loyalty_card_number: cardNumber,
    delivery_address: {
      ...place(home),
      first_name: home.first_name ?? '',
      last_name: home.last_name ?? '',
      address2: home.address2 ?? '',
      address3: home.address3 ?? '',
    },
    billing_address: place(billing),
    ext_data: user.ext_data ?? {},
  };
}

/** `customProfileFields` tells the server which names in `ext_data` are custom fields. */
export const buildProfileBody = (values: ProfileValues, { customProfileFields }: Settings) => ({
  ...values,
  ...values.phone_numbers,
  ext_data: {
    ...values.ext_data,
    customProfileFields: [...new Set(customProfileFields.flatMap(({ key }) => key.split('.')))],
  },
});

/**
 * Follows a dotted path: "a.b" in { a: { b: 5 } } gives 5. A missing or null branch gives
 * undefined instead of throwing, so a field that was never filled in reads as empty.
 */
const getValueAt = (tree: unknown, path: string) =>
  path.split('.').reduce<unknown>((branch, name) => (branch as Record<string, unknown> | undefined)?.[name], tree);

/**
 * At most the primary number is required, and with the setting off none is.
 */
export const isPhoneRequired = (key: string, { primary_number_key }: ProfileValues, config: Settings) =>
  config.collectPhoneNumbersDuringRegistration && key === primary_number_key;

/** Returns error messages by field name, in the order of the fields on the page. */
export function validateProfile(values: ProfileValues, config: Settings): Record<string, string | undefined> {
  const { requiredForm, fieldInvalid } = texts;
  // An empty string counts as missing, so the pattern is tried on real input only.
  const name = (value: string | undefined, missing: string, wrong: string) =>
    value ? (matchesPattern(config.namePattern, value) ? undefined : wrong) : missing;
  const email = values.email ?? '';
  const phones = config.deliveryAddressPhoneNumberFields.map(({ key, disabled }) => {
    // A filled disabled field passes without the pattern check. An empty one is judged by
    // `isPhoneRequired`, disabled or not.
    const number = values.phone_numbers[key];
    // Disabled fields can't be corrected.
    const isValid = number
      ? disabled || matchesPattern(config.phoneNumberPattern, number)
      : !isPhoneRequired(key, values, config);
    return [`phone_numbers.${key}`, isValid ? undefined : requiredForm.phone];
  });
  // An empty postal code is accepted; the pattern applies once something is entered.
  const postalCode = values.billing_address.postal_code;
  const others = config.customProfileFields.map(({ key, required, pattern = '.*' }) => {
    const value = getValueAt(values.ext_data, key);
    // Values can be of any type, hence the conversion to a string. Falsy ones such as 0 or false
    // count as empty, so they fail a required field and pass an optional one.
    const isValid = value ? matchesPattern(pattern, String(value)) : !required;
    return [`ext_data.${key}`, isValid ? undefined : fieldInvalid];
  });
  // Valid fields keep their key with the value undefined. To find out whether the form is valid,
  // look at the values, not at the number of keys. The length of the email is checked before its
  // format, so an overlong address gets the more specific message.
  return {
    first_name: name(values.first_name, requiredForm.firstName, requiredForm.firstNamePattern),
    last_name: name(values.last_name, requiredForm.lastName, requiredForm.lastNamePattern),
    email:
      email.length > config.maxEmailLength
        ? requiredForm.emailMaxLength
        : isEmail(email)
          ? undefined
          : requiredForm.email,
    ...Object.fromEntries(phones),
    'billing_address.postal_code':
      !postalCode || matchesPattern(config.postalCodePattern, postalCode) ? undefined : requiredForm.postalCode,
    ...Object.fromEntries(others),
  };
}

/**
 * Month, day and year, with "/" or "-" between them and optional leading zeros. The day may go up
 * to 31 whatever the month is.
 */
const DATE = /^(0?[1-9]|1[0-2])[/-](0?[1-9]|[12]\d|3[01])[/-](\d{4})$/;

/** Converts "1/5/1990" to "1990-01-05" for a date field. Other texts stay unchanged. */
export const toDateField = (birthday: string | null | undefined) =>
  (birthday ?? '').replace(DATE, (_, month, day, year) => [year, month.padStart(2, 0), day.padStart(2, 0)].join('-'));

/**
 * Turns "1990-01-05" into "01/05/1990". An emptied field becomes null, and text in another format
 * is returned unchanged. Leading zeros stay, so "1/5/1990" comes back from a trip through both
 * functions as "01/05/1990".
 */
export const fromDateField = (value: string) =>
  value.replace(/^([12]\d{3})-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])$/, '$2/$3/$1') || null;

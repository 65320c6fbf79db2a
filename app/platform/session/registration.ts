/**
 * Holds the values of the registration form under flat names, which `registrationBody` turns into
 * the nested, snake-case request. Only email and password are required; the other fields may be
 * missing or empty.
 */
export interface Registration {
  email: string;
  password: string;
  loyaltyNumber?: string;
  homePhoneNumber?: string;
  mobilePhoneNumber?: string;
  workPhoneNumber?: string;
  otherPhoneNumber?: string;
  primaryNumberKey?: string;
  firstName?: string;
  lastName?: string;
  addressLine1?: string;
  addressLine2?: string;
  city?: string;
  zip?: string;
  state?: string;
}

/**
 * Drops every falsy value, so 0 and false would go as well as '' and undefined.
 */
const withoutEmpty = (fields: Record<string, unknown>) =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value));

/** Maps the form to a profile request, without empty fields. */
export function registrationBody({ email, password, loyaltyNumber, ...given }: Registration) {
  // Filtered before the body, because an object without keys is still truthy. With no address
  // field `Object.keys(address).length` is 0, and the outer filter drops `delivery_address`.
  const address = withoutEmpty({
    first_name: given.firstName,
    last_name: given.lastName,
    address1: given.addressLine1,
    address2: given.addressLine2,
    city: given.city,
    postal_code: given.zip,
    province: given.state,
  });
  return {
    email,
    password,
    ...withoutEmpty({
      loyalty_cards: loyaltyNumber && [{ card_number: loyaltyNumber }],
      home_phone_number: given.homePhoneNumber,
      mobile_phone_number: given.mobilePhoneNumber,
      work_phone_number: given.workPhoneNumber,
      other_phone_number: given.otherPhoneNumber,
      primary_number_key: given.primaryNumberKey,
      delivery_address: Object.keys(address).length && address,
    }),
  };
}

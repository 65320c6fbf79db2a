import { phoneNumber } from '../../../platform/session/authSelectors';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

/** Saved addresses may lack whom to call there: then it is the shopper himself. */
export function withProfileContact({ auth }: Services, address: UserAddress): UserAddress {
  const { user } = auth;
  const own = user?.delivery_address;
  return {
    ...address,
    first_name: address.first_name || own?.first_name || user?.first_name,
    last_name: address.last_name || own?.last_name || user?.last_name,
    phone_number: address.phone_number || phoneNumber(user) || own?.phone_number,
  };
}

/** Otherwise the form of an address has to ask who he is. */
export function isProfileContactComplete(services: Services) {
  const { first_name, last_name, phone_number } = withProfileContact(services, {});
  return Boolean(first_name && last_name && phone_number);
}

import { phoneNumber } from '../../../platform/session/userSelectors';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

/** Adds the shopper's name and phone number if the address has none. */
export function withProfileContact({ auth }: Services, address: UserAddress): UserAddress {
  const { user } = auth;
  const profileAddress = user?.delivery_address;
  return {
    ...address,
    first_name: address.first_name || profileAddress?.first_name || user?.first_name,
    last_name: address.last_name || profileAddress?.last_name || user?.last_name,
    phone_number: address.phone_number || phoneNumber(user) || profileAddress?.phone_number,
  };
}

/** If false, address forms have to ask for name and phone number. */
export function isProfileContactComplete(services: Services) {
  const { first_name, last_name, phone_number } = withProfileContact(services, {});
  return Boolean(first_name && last_name && phone_number);
}

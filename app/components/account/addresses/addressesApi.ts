import { ignoreNotFound } from '../../../platform/http/apiFailure';
import type { Id, ListReply } from '../../../shared/records/common';
import type { AddressValidation, UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

const PATH = 'user_addresses';

/** Returns the fields that the server stores. It ignores fields that are `undefined`, and `null` clears a field. */
const toBody = (address: UserAddress) => {
  const { first_name, last_name, phone_number, province, address1, address2, city, postal_code, instructions } =
    address;
  return { first_name, last_name, phone_number, province, address1, address2, city, postal_code, instructions };
};

export const fetchAll = ({ http }: Services) =>
  http.request<ListReply<UserAddress>>('GET', [PATH], { needs: 'items', quiet: true });

// The address book shows the errors of the following requests.

/** The response may include a new session token, which is not part of the address. */
const withoutToken = ({ session_token: _, ...address }: UserAddress & { session_token?: string }): UserAddress =>
  address;

export const create = ({ http }: Services, address: UserAddress) =>
  http.request<UserAddress>('POST', [PATH], { body: toBody(address), needs: 'id', quiet: true }).then(withoutToken);

/** The server may store the change as a new address with another id. */
export const update = ({ http }: Services, id: Id, address: UserAddress) =>
  http.request<UserAddress>('PUT', [PATH, id], { body: toBody(address), needs: 'id', quiet: true }).then(withoutToken);

export const remove = ({ http }: Services, id: Id) =>
  ignoreNotFound(http.request('DELETE', [PATH, id], { body: { id }, quiet: true, isRepeatable: true }));

export const validate = ({ http }: Services, address: UserAddress) =>
  http.request<AddressValidation>('POST', [PATH, 'validate'], {
    body: toBody(address),
    needs: 'is_valid',
    quiet: true,
  });

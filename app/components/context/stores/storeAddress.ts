import type { StoreAddress } from '../../../shared/records/store';

/** "12 Main St, NC 27601" */
export const shortAddress = ({ address1, province, postal_code }: StoreAddress) =>
  `${address1}, ${province} ${postal_code}`;

/** "12 Main St, Suite 4" */
export const streetOf = ({ address1, address2, address3 }: StoreAddress) =>
  [address1, address2, address3].filter(Boolean).join(', ');

/** "Raleigh, NC 27601" */
export const placeOf = ({ city, province, postal_code }: StoreAddress) => `${city}, ${province} ${postal_code}`;

export const fullAddress = (address: StoreAddress) => `${streetOf(address)}, ${placeOf(address)}`;

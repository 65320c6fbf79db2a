import type { StoreAddress } from '../../../shared/records/store';

/** "12 Main St, NC 27601" */
export const shortAddress = ({ address1, province, postal_code }: StoreAddress) =>
  `${address1}, ${province} ${postal_code}`;

/** "12 Main St, Suite 4, Raleigh, NC 27601" */
export const fullAddress = ({ address1, address2, address3, city, province, postal_code }: StoreAddress) =>
  [address1, address2, address3, city, `${province} ${postal_code}`].filter(Boolean).join(', ');

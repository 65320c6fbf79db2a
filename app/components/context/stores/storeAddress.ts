/*
 * Formats store addresses as single lines of text, with the city part left to `cityLine`.
 */
import { cityLine } from '../../../shared/filters/addresses';
import type { StoreAddress } from '../../../shared/records/store';

/** "12 Main St, Raleigh, NC 27601" */
export const shortAddress = (address: StoreAddress) => `${address.address1}, ${cityLine(address)}`;

/** "12 Main St, Suite 4" */
export const formatStreet = ({ address1, address2, address3 }: StoreAddress) =>
  [address1, address2, address3].filter(Boolean).join(', ');

/**
 * Unlike `shortAddress`, includes the second and third address lines if present.
 */
export const fullAddress = (address: StoreAddress) => `${formatStreet(address)}, ${cityLine(address)}`;

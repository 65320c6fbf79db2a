import type { StoreProduct } from '../../../shared/records/product';
import type { UserAddress } from '../../../shared/records/user';

/** Tells the shopper when the price of a product falls. */
export function PriceAlertButton(_: { product: StoreProduct; small?: boolean; source?: string }) {
  return null;
}

/** The address book, to choose from. */
export function AddressListView(_: {
  selectableAddresses?: 'radio' | 'button';
  selectAddressCallback?: (choice: { address: UserAddress; saveSelectedAddress?: boolean }) => void;
  currentAddress?: UserAddress;
  validateAddress?: boolean;
  optionalFields?: string[];
  headerText?: string;
  idleMessage?: string;
  hideFormOnLoad?: boolean;
}) {
  return null;
}

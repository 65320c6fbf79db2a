import type { UserAddress } from '../../../shared/records/user';

interface AddressBookProps {
  /** How an address is picked; without it none is. */
  selectableAddresses?: 'radio' | 'button';
  selectAddressCallback?: (address: UserAddress, saveSelectedAddress?: boolean) => Promise<void> | void;
  editAddressCallback?: (address?: UserAddress) => void;
  currentAddress?: UserAddress;
  validateAddress?: boolean;
  hideAddressFormOnLoad?: boolean;
  showSaveMessages?: boolean;
  showIdleMessage?: boolean;
  textHeader?: string;
  optionalFields?: (keyof UserAddress)[];
}

/** The shopper's saved addresses. This build keeps none. */
export function AddressBook(_: AddressBookProps) {
  return null;
}

import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../shell/services';
import { AddressBook } from './AddressBook';

export const AddressBookPage = observer(function AddressBookPage() {
  const { addressList, config } = useServices();
  // Another device may have changed them. What can't be asked for is told by the book.
  useEffect(() => void addressList.fetchAddresses().catch(() => {}), [addressList]);
  return <AddressBook showSaveMessages validateAddress={config.enableExternalAddressValidation} />;
});

/*
 * Shows the shopper's address book on its own page, with save messages on and external validation
 * left to the configuration.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { AddressBook } from './AddressBook';

export const AddressBookPage = observer(function AddressBookPage() {
  const { config } = useServices();
  return <AddressBook showSaveMessages validateAddress={config.enableExternalAddressValidation} />;
});

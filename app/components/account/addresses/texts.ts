import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    addNewAddress: 'Add New Address',
    addressAddTitle: 'Add Address',
    addressDelete: 'Delete Address',
    addressDeleted: 'Address deleted successfully!',
    addressDeleteConfirmation:
      'Are you sure you want to delete this address from your address book?<br /><small>Deleting this address will not affect any order in process with this address.</small>',
    addressEditTitle: 'Edit Address',
    addressListIdleMessage: 'No addresses saved in your address book',
    addressSaved: 'Address saved successfully!',
    changesSaved: 'Saved changes successfully!',
    saveAndContinue: 'Save and continue',
  },
  above,
);

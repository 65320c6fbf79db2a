/*
 * Supplies the wording of the address book, including the notices and the deletion prompt that
 * `useAddressBook` shows.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * `useAddressBook` also reads `cancel` and `yes` from here; they aren't among these keys and come
 * from `parentTexts`.
 */
export const texts = defineTexts(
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
  parentTexts,
);

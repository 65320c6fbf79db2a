/*
 * Holds the wording of the address validation dialog and combines it with the parent folder's
 * texts. `validateModalHeading` also labels the dialog when it is opened, and tests find the
 * dialog by that label.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    addressValidation: {
      confirm: 'CONFIRM',
      couldNotValidate: 'The following address could not be validated:',
      disclaimer: 'Please confirm the above address. An incorrect address can prevent delivery.',
      goBackAndEdit: 'GO BACK AND EDIT ADDRESS',
      heading: 'Please select one of the following:',
      original: 'Original Address',
      recommended: 'Recommended Addresses',
      validateModalHeading: 'Validate Your Delivery Address',
    },
  },
  parentTexts,
);

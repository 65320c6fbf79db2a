import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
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
  above,
);

/*
 * Holds the wording of the house account form and the PayPal notice. Other keys these components
 * read, such as `requiredForm`, come from the parent payment texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    enterAccount: 'Enter Your ${account}',
    existingInstoreCustomers: '',
    houseAccountDigits: 'House Account - ${digitLength} digits',
    paypalCheckoutNotice:
      'Click "Save" to continue. After placing the order, you\'ll be directed to PayPal to complete your purchase.',
    /** For pages without a "Save" button. */
    paypalNotice: "After placing the order, you'll be directed to PayPal to complete your purchase.",
  },
  parentTexts,
);

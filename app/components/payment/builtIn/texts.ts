import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    enterAccount: 'Enter Your ${account}',
    existingInstoreCustomers: '',
    houseAccountDigits: 'House Account - ${digitLength} digits',
    paypalCheckoutNotice:
      'Click "Save" to continue. After placing the order, you\'ll be directed to PayPal to complete your purchase.',
    /** Where there is nothing to save first. */
    paypalNotice: "After placing the order, you'll be directed to PayPal to complete your purchase.",
    waitingPayPal: 'Waiting for Paypal...',
  },
  above,
);

/*
 * Adds the payment step's wording to the payment texts. `fillRequiredInfoErrorMessage` and
 * `sameAsDeliveryAddress` also exist there, so a change of wording concerns both places.
 */
import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    deferredAuthCaptureMessage:
      'Please ensure your card is valid with sufficient funds before you receive the order. Failed payment will result in your order being cancelled.',
    fillRequiredInfoErrorMessage: 'Please fill out all required information',
    paymentWarning: '',
    sameAsDeliveryAddress: 'Same as delivery address',
  },
  above,
);

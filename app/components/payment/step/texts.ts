import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    billingAddress: 'Billing Address',
    deferredAuthCaptureMessage:
      'Please ensure your card is valid with sufficient funds before you receive the order. Failed payment will result in your order being cancelled.',
    fillRequiredInfoErrorMessage: 'Please fill out all required information',
    fromGiftCardNew: '- Gift card #${number}',
    giftCards: 'Gift Cards',
    paymentWarning: '',
    pleaseSelectPaymentMethod: 'Please select a payment method',
  },
  above,
);

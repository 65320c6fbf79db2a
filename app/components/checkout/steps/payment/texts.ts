/*
 * Defines the messages of the payment step and passes the texts of the checkout steps as their
 * parent.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    deferredAuthCaptureMessage:
      'Please ensure your card is valid with sufficient funds before you receive the order. Failed payment will result in your order being cancelled.',
    paymentWarning: '',
  },
  parentTexts,
);

import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../account/texts';

/** Texts about payments, also for the checkout and the account. */
export const texts = defineTexts(
  {
    addCard: 'Add Card',
    addNewCard: 'Add New Card',
    fillRequiredInfoErrorMessage: 'Please fill out all required information',
    fromGiftCard: 'from gift card #${number}',
    fromGiftCardNew: '- Gift card #${number}',
    giftCardHeader: 'Add a Gift Card',
    giftCards: 'Gift Cards',
    paymentMethod: 'Payment Method',
    paymentTypes: {
      auth_capture: {
        delivery: 'Credit Card',
        pickup: 'Credit Card',
      },
      cash: {
        delivery: 'Cash',
        pickup: 'Cash - At Pickup',
      },
      credit: {
        delivery: 'Credit Card',
        pickup: 'Credit Card - At Pickup',
      },
      debit: {
        delivery: 'Debit',
        pickup: 'Debit - At Pickup',
      },
      external_auth: {
        delivery: 'Credit Card',
        pickup: 'Credit Card',
      },
      house_account: {
        delivery: 'House Account',
        pickup: 'House Account',
      },
      paypal: {
        delivery: 'Paypal',
        pickup: 'Paypal',
      },
    },
    pleaseSelectPaymentMethod: 'Please select a payment method',
    sameAsDeliveryAddress: 'Same as delivery address',
    selectACard: 'Select A Card',
    tooManyRetriesError: 'You have tried too many times, please try again in an hour.',
    updateCreditCard: 'Update Credit Card',
  },
  parentTexts,
);

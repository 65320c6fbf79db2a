import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/** Texts used by several gateways. */
export const texts = defineTexts(
  {
    addACard: 'Add a Card',
    addYourCard: 'Add your card',
    cancelTransaction: 'Cancel Transaction',
    creditCardFields: {
      cardDescription: 'Card Description',
      cardHolderName: 'Card Holder Name',
      cardNumber: 'Card Number',
      cvvCode: 'CVV Code',
      error: 'Please ensure all fields are complete and valid',
      expiryDateSingleField: 'MM/YY',
      selectMonth: 'Select Month',
      selectYear: 'Select Year',
      zipCode: 'ZIP Code',
    },
    deleteCard: 'Delete Card',
    deleteCardMessage: 'Are you sure you want to delete ${cardName} ending in ${cardNumber}?',
    firstDataMemo: 'Secure payment processing provided by First Data Corporation',
    saveInProfile: 'Save in Profile',
  },
  parentTexts,
);

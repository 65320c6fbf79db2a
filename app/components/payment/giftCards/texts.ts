/*
 * Combines the gift card form's wording with the payment texts. `validateGiftCard` fills in
 * `${giftCardLength}` itself, so that placeholder must keep its exact spelling.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    giftCard: {
      enterAmount: '$ Amount',
      enterGiftCard: 'Gift Card Number',
      invalidFields: 'You must enter a gift card and an amount.',
      invalidLength: 'Gift card must be ${giftCardLength} characters.',
      title: 'Add Gift Card',
    },
    aria: { removeGiftCard: 'Remove gift card ' },
  },
  parentTexts,
);

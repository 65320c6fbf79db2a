import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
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
  above,
);

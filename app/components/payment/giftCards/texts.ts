import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    apply: 'Apply',
    fromGiftCard: 'from gift card #${number}',
    fromGiftCardNew: '- Gift card #${number}',
    giftCard: {
      enterAmount: '$ Amount',
      enterGiftCard: 'Gift Card Number',
      invalidFields: 'You must enter a gift card and an amount.',
      invalidLength: 'Gift card must be ${giftCardLength} characters.',
      title: 'Add Gift Card',
    },
    submit: 'Submit',
    aria: { removeGiftCard: 'Remove gift card ' },
  },
  above,
);

import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    cardEnding: '${cardName} ending in ${cardNumber}',
    cardExpiring: '(exp. ${month} / ${year})',
    choosePaymentMethod: 'Choose this payment method',
    creditCardLocked:
      "This card is saved in your Trellisco account. You can change it on Trellisco's own site, and find the change here when you sign in again.",
    aria: { cardLocked: 'Why this card is locked' },
  },
  parentTexts,
);

import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../checkout/texts';

/** Texts used by several payment types. */
export const texts = defineTexts(
  {
    addCard: 'Add Card',
    addNewCard: 'Add New Card',
    fromGiftCard: 'from gift card #${number}',
    fromGiftCardNew: '- Gift card #${number}',
    giftCardHeader: 'Add a Gift Card',
    giftCards: 'Gift Cards',
    selectACard: 'Select A Card',
    tooManyRetriesError: 'You have tried too many times, please try again in an hour.',
  },
  parentTexts,
);

/*
 * Adds the accessible name of the header's icon button to the parent texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    aria: {
      howToShop: 'Choose how you would like to shop',
    },
  },
  parentTexts,
);

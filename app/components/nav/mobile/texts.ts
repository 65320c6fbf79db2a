/*
 * Adds the back button's label to the parent folder's texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    aria: {
      goBackPrevious: 'Go back to previous page',
    },
  },
  parentTexts,
);

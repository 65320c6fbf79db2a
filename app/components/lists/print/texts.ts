/*
 * Defines the two sharing texts, with the shell's texts as parent.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

export const texts = defineTexts(
  {
    shareList: 'Share List',
    shareListTitle: 'My Shopping List',
  },
  parentTexts,
);

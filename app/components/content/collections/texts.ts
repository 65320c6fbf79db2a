/*
 * Adds the label of the collection links to the shell's texts.
 */
import { texts as parentTexts } from '../../../shell/texts';
import { defineTexts } from '../../../shell/defineTexts';

export const texts = defineTexts(
  {
    viewMore: 'View more',
  },
  parentTexts,
);

/*
 * Adds the label of the store tabs to the mobile texts, which supply others such as
 * `aria.goBackPrevious`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../mobile/texts';

export const texts = defineTexts(
  {
    aria: {
      stores: 'Stores',
    },
  },
  parentTexts,
);

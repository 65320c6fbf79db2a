/*
 * Adds two texts to the parent ones; `${category}` stays a literal placeholder.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

export const texts = defineTexts(
  {
    addAll: 'Add All',
    seeAllDealsIn: 'See All Deals In ${category}',
  },
  parentTexts,
);

import { texts as parentTexts } from '../../../shell/texts';
import { defineTexts } from '../../../shell/defineTexts';

export const texts = defineTexts(
  {
    addAll: 'Add All',
    seeAllDealsIn: 'See All Deals In ${category}',
  },
  parentTexts,
);

/*
 * Defines two labels and passes the filter texts to `defineTexts` as their parent.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    exploreMore: 'Explore More',
    shopNow: 'Shop Now',
  },
  parentTexts,
);

/*
 * Adds shop texts to those of the shell; single quotes keep `${category}` and `${retailer}` as
 * literal placeholders.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

export const texts = defineTexts(
  {
    metaTagCategoryDefault: 'Shop ${category} online at ${retailer}',
    offersAndCoupons: 'Offers and Coupons',
    weeklyAdPreview: 'Weekly Ad Preview',
  },
  parentTexts,
);

import { texts as parentTexts } from '../../../shell/texts';
import { defineTexts } from '../../../shell/defineTexts';

export const texts = defineTexts(
  {
    metaTagCategoryDefault: 'Shop ${category} online at ${retailer}',
    offersAndCoupons: 'Offers and Coupons',
    weeklyAdPreview: 'Weekly Ad Preview',
  },
  parentTexts,
);

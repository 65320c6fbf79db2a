import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    metaTagCategoryDefault: 'Shop ${category} online at ${retailer}',
    offersAndCoupons: 'Offers and Coupons',
    weeklyAdPreview: 'Weekly Ad Preview',
  },
  above,
);

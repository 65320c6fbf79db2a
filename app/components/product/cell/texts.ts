/*
 * Defines the wording of product cells and hands the parent product texts to `defineTexts` along
 * with it; the options button and the related product panel read from here.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    available: 'available',
    bmsm: 'BMSM',
    buy: 'Buy',
    customizable: 'Customizable',
    get: 'Get',
    goesWellWith: 'May We Suggest',
    off: 'off',
    relatedCoupons: 'Related Coupons',
    sponsoredBy: {
      criteo: 'Sponsored',
      trellisco: 'Sponsored',
    },
    aria: {
      available: 'Available',
      offerBadge: 'Offer inside!',
      product: 'Product',
    },
  },
  parentTexts,
);

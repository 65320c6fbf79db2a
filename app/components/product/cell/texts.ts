import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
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
  above,
);

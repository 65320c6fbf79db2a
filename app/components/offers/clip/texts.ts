import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    clip: 'Clip',
    unclippedCouponCancelText: 'Continue',
    unclippedCouponHeading: 'Unclipped Coupons',
    unclippedCouponMessage: 'You have coupons you qualify for but you need to clip the coupons in order activate them.',
    unclippedCouponOkText: 'Clip',
    aria: {
      clipCouponFor: 'Clip coupon for ',
      clippedCouponFor: 'Clipped coupon for ',
    },
  },
  above,
);

/*
 * Adds the texts for clipping and for the warning about unclipped coupons. The `aria` texts end
 * with a space because the coupon's name is appended directly.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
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
  parentTexts,
);

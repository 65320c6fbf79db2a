/*
 * Adds the coupon button's two labels to the parent folder's texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts({ clipCoupon: 'Clip coupon', couponApplied: 'Coupon applied' }, parentTexts);

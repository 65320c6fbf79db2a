/*
 * Adds the hidden heading of the offer cells to the progress texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../progress/texts';

export const texts = defineTexts({ aria: { couponGroup: 'Coupon Group' } }, parentTexts);

import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording({ clipCoupon: 'Clip coupon', couponApplied: 'Coupon applied' }, above);

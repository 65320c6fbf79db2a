import { wording } from '../../../shell/wording';
import { texts as above } from '../progress/texts';

export const texts = wording({ aria: { couponGroup: 'Coupon Group' } }, above);

/*
 * Adds `pay`, the payment page's title, to the checkout texts.
 */
import { wording } from '../../../shell/wording';
import { texts as above } from '../../checkout/texts';

export const texts = wording({ pay: 'Pay' }, above);

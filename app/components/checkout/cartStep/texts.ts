/*
 * Defines cart messages whose `${...}` parts stay literal, because ordinary quotes don't
 * interpolate.
 */
import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    cartUpdated: 'Cart updated',
    cartUpdateMessage: '${changeSize} ${item} have been ${changeType} your cart.',
    removedFrom: 'removed from',
  },
  above,
);

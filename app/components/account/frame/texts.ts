/*
 * Passes the frame's own texts to `wording` along with the account's.
 */
import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    addAPromoCode: 'Add a promo code',
    aria: { accountMenu: 'Account' },
  },
  above,
);

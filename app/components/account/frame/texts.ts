import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    accountDetails: 'Account Details',
    addAPromoCode: 'Add a promo code',
    aria: { accountMenu: 'Account' },
  },
  above,
);

import { accountAria, accountTexts } from '../../components/account/texts';
import { lateCartAria, lateCartTexts } from '../../components/cart/lateTexts';
import { checkoutAria, checkoutTexts } from '../../components/checkout/texts';
import { listsAria, listsTexts } from '../../components/lists/texts';
import { loyaltyAria, loyaltyTexts } from '../../components/loyalty/texts';
import { membershipSettings } from '../../components/membership/settings';
import { membershipTexts } from '../../components/membership/texts';
import { paymentTexts } from '../../components/payment/texts';

/** Texts of the pages that most visits begin without. They come with the first such page, or window. */
export const lateTexts = {
  ...lateCartTexts,
  ...listsTexts,
  ...checkoutTexts,
  ...paymentTexts,
  ...accountTexts,
  ...loyaltyTexts,
  ...membershipTexts,
};

export const lateAriaTexts = {
  ...lateCartAria,
  ...listsAria,
  ...checkoutAria,
  ...accountAria,
  ...loyaltyAria,
};

export const lateMembership = membershipSettings;

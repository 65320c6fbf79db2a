/*
 * Joins the promo code texts with those of the parent folder, which supply `texts.acknowledge` for
 * the button of the error dialog.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    promoCodeError:
      'The promo code that you entered is not applicable to your order. Please note some promo codes may require you to log in, for it to be applied',
    promoCodeLabel: 'Enter your promo code',
    promoCodeSuccessMessage: 'The promo code was added to your cart.',
  },
  parentTexts,
);

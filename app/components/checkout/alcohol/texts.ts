/*
 * Supplies the wording for refusing alcohol in an order and for asking the date of birth, combined
 * with the parent folder's texts. The possible reasons carry their own leading hyphen, so markup
 * that adds bullets would show two markers.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    alcoholCompliance: {
      alcoholQuantity: '- Quantity of alcohol exceeds legal limit.',
      errorPossibleReasons: 'Possible reasons include:',
      errorTryAgain: 'Please try again  or remove alcohol from your cart to place your order.',
      unattendedDelivery:
        '- You have opted to have your current order left at your door, however an adult of legal drinking age must be present to receive alcohol.',
      warnMessage: "Sorry, we're unable to deliver alcohol to you.",
      warnMessagePickup: "Sorry, we're unable to hand out the alcohol in your cart.",
      zipCodeIneligible: '- Zip code is ineligible for alcohol delivery.',
    },
    dateOfBirth: 'Date of birth',
    returnToCart: 'Return to cart',
  },
  parentTexts,
);

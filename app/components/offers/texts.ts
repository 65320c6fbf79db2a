/*
 * Defines the texts shared by the offer components, on top of the product texts, and itself serves
 * as parent for the progress texts.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../product/texts';

export const texts = defineTexts(
  {
    addLoyaltyCard: 'Add Loyalty Card',
    /** Shown if shoppers can't add a card themselves. */
    couponsNeedLoyaltyCard:
      'Coupons need a loyalty card, and your account doesn’t have one. To get one, please contact customer service.',
    aria: {
      offerDetails: 'Offer Details',
    },
  },
  parentTexts,
);

import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../product/texts';

export const texts = defineTexts(
  {
    addLoyaltyCard: 'Add Loyalty Card',
    aria: {
      offerDetails: 'Offer Details',
    },
  },
  parentTexts,
);

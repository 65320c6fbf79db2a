import { wording } from '../../shell/wording';
import { texts as above } from '../product/texts';

export const texts = wording(
  {
    addLoyaltyCard: 'Add Loyalty Card',
    aria: {
      offerDetails: 'Offer Details',
    },
  },
  above,
);

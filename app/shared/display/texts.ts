import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
  {
    deliveryOnly: 'Delivery only',
    noProductFound: 'No Product Found',
    pickupOnly: 'Pickup only',
    /** Suffix of every page title instead of the client name. */
    titleTagDescription: '',
  },
  parentTexts,
);

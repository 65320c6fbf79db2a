import { texts as parentTexts } from '../../shell/texts';
import { defineTexts } from '../../shell/defineTexts';

export const texts = defineTexts(
  {
    deliveryOnly: 'Delivery only',
    noProductFound: 'No Product Found',
    pickupOnly: 'Pickup only',
    /** Stands after the title of every page, in place of the client's name. */
    titleTagDescription: '',
  },
  parentTexts,
);

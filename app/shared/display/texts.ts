import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    deliveryOnly: 'Delivery only',
    noProductFound: 'No Product Found',
    pickupOnly: 'Pickup only',
    /** Stands after the title of every page, in place of the client's name. */
    titleTagDescription: '',
  },
  above,
);

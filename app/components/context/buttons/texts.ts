import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    aria: {
      howToShop: 'Choose how you would like to shop',
    },
  },
  above,
);

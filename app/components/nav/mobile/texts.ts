import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    checkout: 'Checkout',
    myRewards: 'My Rewards',
    aria: {
      goBackPrevious: 'Go back to previous page',
    },
  },
  above,
);

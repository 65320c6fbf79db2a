import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    aria: {
      goBackPrevious: 'Go back to previous page',
    },
  },
  above,
);

import { wording } from '../../../shell/wording';
import { texts as above } from '../mobile/texts';

export const texts = wording(
  {
    aria: {
      stores: 'Stores',
    },
  },
  above,
);

import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    estimatedTotal: 'Estimated Total',
    shareList: 'Share List',
    shareListTitle: 'My Shopping List',
  },
  above,
);

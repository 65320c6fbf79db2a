import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    shareList: 'Share List',
    shareListTitle: 'My Shopping List',
  },
  above,
);

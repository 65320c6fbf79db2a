import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    addAll: 'Add All',
    seeAllDealsIn: 'See All Deals In ${category}',
  },
  above,
);

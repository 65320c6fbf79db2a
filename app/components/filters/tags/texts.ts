import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    exploreMore: 'Explore More',
    shopNow: 'Shop Now',
  },
  above,
);

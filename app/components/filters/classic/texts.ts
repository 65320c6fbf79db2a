import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    allBrands: 'All Brands',
    brands: 'Brands',
    aria: {
      chooseBrand: 'Choose brand',
    },
  },
  above,
);

/*
 * Combines brand labels with the parent texts, which supply shared ones such as `filters`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    allBrands: 'All Brands',
    brands: 'Brands',
    aria: {
      chooseBrand: 'Choose brand',
    },
  },
  parentTexts,
);

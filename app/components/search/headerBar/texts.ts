import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../box/texts';

/** `parentTexts` contains the texts of the other header's search box. */
export const texts = defineTexts(
  {
    inContent: 'In Content',
    inRecipes: 'In Recipes',
    aria: { searchButton: 'search button' },
  },
  parentTexts,
);

import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../box/texts';

/** The box says the same as the other header's. */
export const texts = defineTexts(
  {
    inContent: 'In Content',
    inRecipes: 'In Recipes',
  },
  parentTexts,
);

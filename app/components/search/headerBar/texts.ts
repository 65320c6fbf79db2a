import { wording } from '../../../shell/wording';
import { texts as above } from '../box/texts';

/** The box says the same as the other header's. */
export const texts = wording(
  {
    inContent: 'In Content',
    inRecipes: 'In Recipes',
  },
  above,
);

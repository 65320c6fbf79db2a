/*
 * Supplies the wording of `ProductRatingInput`; `{{stars}}` is filled in by
 * `lang.templateAsString` for each star's label.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    clickToRate: 'Click to rate.',
    ourBestGuessForYou: 'Our Best Guess For You.',
    aria: {
      recommendedRating: 'out of 5 stars is ',
      setRatingOutOf: 'Set rating to {{stars}} out of 5 stars',
    },
  },
  parentTexts,
);

import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    clickToRate: 'Click to rate.',
    ourBestGuessForYou: 'Our Best Guess For You.',
    aria: {
      recommendedRating: 'out of 5 stars is ',
      setRatingOutOf: 'Set rating to {{stars}} out of 5 stars',
    },
  },
  above,
);

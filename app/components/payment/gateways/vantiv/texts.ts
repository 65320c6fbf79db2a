import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

const refused =
  "We're Sorry! We are unable to process your credit card at this time. Please try again or pay using a different card.";

export const texts = defineTexts(
  {
    avsError: refused,
    cvvError: refused,
    timedout: 'Connection timed out.',
  },
  parentTexts,
);

import { wording } from '../../../../shell/wording';
import { texts as above } from '../texts';

const refused =
  "We're Sorry! We are unable to process your credit card at this time. Please try again or pay using a different card.";

export const texts = wording(
  {
    avsError: refused,
    cvvError: refused,
    timedout: 'Connection timed out.',
  },
  above,
);

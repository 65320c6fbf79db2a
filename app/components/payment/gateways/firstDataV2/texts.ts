import { wording } from '../../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    firstDataV2: {
      defaultErrorMessage:
        "We're Sorry! An error occurred processing your credit card, please try again. If the list of cards contains your card, delete that card first.",
    },
  },
  above,
);

/*
 * Adds First Data's own default error message to the texts shared by the gateways, which are
 * passed as the parent.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    firstDataV2: {
      defaultErrorMessage:
        "We're Sorry! An error occurred processing your credit card, please try again. If the list of cards contains your card, delete that card first.",
    },
  },
  parentTexts,
);

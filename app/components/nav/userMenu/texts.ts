/*
 * Adds the button label for shoppers without a first name to the navigation's texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    yourAccount: 'Your Account',
  },
  parentTexts,
);

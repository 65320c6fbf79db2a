/*
 * Holds the title and message of the session error dialog, combined with the shell's texts.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
  {
    invalidSession: 'Invalid Session',
    invalidSessionMessage: 'Your session could not be created, please reload and try again',
  },
  parentTexts,
);

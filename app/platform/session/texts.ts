import { texts as parentTexts } from '../../shell/texts';
import { defineTexts } from '../../shell/defineTexts';

export const texts = defineTexts(
  {
    invalidSession: 'Invalid Session',
    invalidSessionMessage: 'Your session could not be created, please reload and try again',
  },
  parentTexts,
);

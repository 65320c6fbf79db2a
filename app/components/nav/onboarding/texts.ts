/*
 * Adds the carousel instructions to the shared kit texts. `${count}` sits in a plain string and is
 * filled in by `templateAsString`.
 */
import { texts as parentTexts } from '../../../shared/kit/texts';
import { defineTexts } from '../../../shell/defineTexts';

export const texts = defineTexts(
  {
    aria: {
      carouselInstructionsHeroBanner:
        'This is a carousel with ${count} slides. Activate them by selecting the slide dots below.',
    },
  },
  parentTexts,
);

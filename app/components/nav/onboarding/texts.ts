import { texts as above } from '../../../shared/kit/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    aria: {
      carouselInstructionsHeroBanner:
        'This is a carousel with ${count} slides. Activate them by selecting the slide dots below.',
    },
  },
  above,
);

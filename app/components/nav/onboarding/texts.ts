import { wording } from '../../../shell/wording';

export const texts = wording({
  welcome: 'Welcome',
  aria: {
    carousel: 'Carousel',
    carouselInstructionsHeroBanner:
      'This is a carousel with ${count} slides. Activate them by selecting the slide dots below.',
  },
});

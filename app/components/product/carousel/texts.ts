import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    aria: {
      productImageCarousel: 'Product image carousel',
      productImageCarouselInstructions:
        'This is a product image carousel with ${number} slides. Activate them by selecting thumbnails below.',
    },
  },
  above,
);

/*
 * Screen reader texts of the carousel. `${number}` receives the count of visible images, which is
 * at most six.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    aria: {
      productImageCarousel: 'Product image carousel',
      productImageCarouselInstructions:
        'This is a product image carousel with ${number} slides. Activate them by selecting thumbnails below.',
    },
  },
  parentTexts,
);

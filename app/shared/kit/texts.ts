/*
 * Defines English texts and hands them to `defineTexts` together with the parent texts. The
 * placeholders, such as `${count}`, are in plain quotes and therefore stay literal here.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
  {
    charactersLeft: '${count} characters left',
    firstPage: 'First',
    lastPage: 'Last',
    starsOutOfFive: '${rating} out of 5 stars',
    aria: {
      carousel: 'Carousel',
      carouselInstructions: 'This is a carousel. Use Next and Previous buttons to navigate.',
      closeNotice: 'Close this notice',
      slideNumberOfCount: 'Slide ${number} of ${count}',
    },
  },
  parentTexts,
);

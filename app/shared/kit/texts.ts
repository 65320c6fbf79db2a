import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    charactersLeft: '${count} characters left',
    decrementItem: 'One less: ${label}',
    firstPage: 'First',
    incrementItem: 'One more: ${label}',
    lastPage: 'Last',
    noMatches: 'Nothing found',
    page: 'Page',
    removeItem: 'Remove ${label}',
    starsOutOfFive: '${rating} out of 5 stars',
    aria: {
      carousel: 'Carousel',
      carouselInstructions: 'This is a carousel. Use Next and Previous buttons to navigate.',
      closeNotice: 'Close this notice',
      slideNumberOfCount: 'Slide ${number} of ${count}',
    },
  },
  above,
);

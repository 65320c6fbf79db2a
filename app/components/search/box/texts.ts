import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    searchInContext: 'In ${context}',
    searchPlaceholder: 'What can we help you find?',
    searchScreenReaderDescriptionDesktop:
      'Begin typing to search, use arrow keys to navigate, Enter to select and Escape to clear the input',
    searchScreenReaderDescriptionMobile: 'Autocomplete results will appear as text is entered',
    aria: {
      clearSearch: 'Clear Search',
      resultsAvailable: '${count} results available',
      submitSearch: 'Submit Search',
      suggestionsAvailable: '${count} results are available.',
    },
  },
  above,
);

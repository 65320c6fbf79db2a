/*
 * Wording of the search box, combined with the shell's texts, which supply entries not listed
 * here, such as `aria.search`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

/**
 * The placeholders stand in ordinary quotes and stay literal until `templateAsString` fills them:
 * a count of 5 gives "5 results are available."
 */
export const texts = defineTexts(
  {
    searchInContext: 'In ${context}',
    searchPlaceholder: 'What can we help you find?',
    searchScreenReaderDescriptionDesktop:
      'Begin typing to search, use arrow keys to navigate, Enter to select and Escape to clear the input',
    searchScreenReaderDescriptionMobile: 'Autocomplete results will appear as text is entered',
    aria: {
      clearSearch: 'Clear Search',
      // Not "results": the search may find products without a suggestion.
      resultsAvailable: '${count} suggestions available',
      submitSearch: 'Submit Search',
      suggestionsAvailable: "${count} ${count === 1 ? 'result is' : 'results are'} available.",
    },
  },
  parentTexts,
);

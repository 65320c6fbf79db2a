/*
 * Defines the texts of the search results, combined with those of the shell.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

/**
 * The placeholders stand in ordinary quotes, so `templateAsString` fills them at run time, not
 * JavaScript.
 */
export const texts = defineTexts(
  {
    nothingFound: 'No results found for "${searchResult}"',
    relatedSearchResults: 'Explore related results',
    resultsFor: "${count === 1 ? 'result' : 'results'} for",
    resultsForTerm: '${count} ${label} for "${searchTerm}"',
    searchingFor: 'Searching for ${searchTerm}',
    searchResults: 'Search Results',
    searchResultsAll: 'All Results',
  },
  parentTexts,
);

import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    nothingFound: 'No results found for "${searchResult}"',
    relatedSearchResults: 'Explore related results',
    resultsFor: 'results for',
    resultsForTerm: '${count} ${label} for "${searchTerm}"',
    searchingFor: 'Searching for ${searchTerm}',
    searchResults: 'Search Results',
    searchResultsAll: 'All Results',
  },
  above,
);

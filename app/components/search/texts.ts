/**
 * Holds the wording of the search results. The strings have plain quotes, so `${count}` and the
 * like stay in them as placeholders.
 */
export const searchTexts = {
  defaultErrorMessageSuffix: 'Something went wrong... ${error}',
  nothingFound: 'No results found for "${searchResult}"',
  relatedSearchResults: 'Explore related results',
  resultsFor: 'results for',
  resultsForTerm: '${count} ${label} for "${searchTerm}"',
  searchingFor: 'Searching for ${searchTerm}',
  searchResults: 'Search Results',
  searchResultsAll: 'All Results',
  searchSpellCorrectionDisabled: 'Search instead for',
};

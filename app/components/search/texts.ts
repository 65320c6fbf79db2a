export const searchTexts = {
  defaultErrorMessageSuffix: 'Something went wrong... ${error}',
  nothingFound: 'No results found for "${searchResult}"',
  relatedSearchResults: 'Explore related results',
  resultsFor: 'results for',
  resultsForTerm: '${count} ${label} for "${searchTerm}"',
  searchingFor: 'Searching for ${searchTerm}',
  searchInContext: 'In ${context}',
  searchPlaceholder: 'What can we help you find?',
  searchResults: 'Search Results',
  searchResultsAll: 'All Results',
  searchScreenReaderDescriptionDesktop:
    'Begin typing to search, use arrow keys to navigate, Enter to select and Escape to clear the input',
  searchScreenReaderDescriptionMobile: 'Autocomplete results will appear as text is entered',
  searchSpellCorrectionDisabled: 'Search instead for',
  searchTabs: {
    content: 'Content',
    products: 'Products',
    recipes: 'Recipes',
  },
};

/** What screen readers say. */
export const searchAria = {
  clearSearch: 'Clear Search',
  openModal: 'Open modal for',
  resultsAvailable: '${count} results available',
  scanBarcode: 'Scan Barcode',
  search: 'Search',
  submitSearch: 'Submit Search',
  suggestionsAvailable: '${count} results are available.',
};

/**
 * Search wording as two plain constants, one for visible texts and one for screen readers. The
 * `${...}` parts are literal characters in quoted strings, so their names must match the values
 * that are filled in later.
 */
export const firstSearchTexts = {
  searchInContext: 'In ${context}',
  searchPlaceholder: 'What can we help you find?',
  searchScreenReaderDescriptionDesktop:
    'Begin typing to search, use arrow keys to navigate, Enter to select and Escape to clear the input',
  searchScreenReaderDescriptionMobile: 'Autocomplete results will appear as text is entered',
  searchTabs: {
    content: 'Content',
    products: 'Products',
    recipes: 'Recipes',
  },
};

/** What screen readers say. */
export const firstSearchAria = {
  clearSearch: 'Clear Search',
  openModal: 'Open modal for',
  resultsAvailable: '${count} results available',
  scanBarcode: 'Scan Barcode',
  search: 'Search',
  submitSearch: 'Submit Search',
  suggestionsAvailable: '${count} results are available.',
};

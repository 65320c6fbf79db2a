/**
 * Holds the filter labels in a plain object without imports.
 */
export const firstFiltersTexts = {
  brands: 'Brands',
  filter: 'Filter',
  filters: 'Filters',
  reset: 'Reset',
  sortBy: 'Sort By',
};

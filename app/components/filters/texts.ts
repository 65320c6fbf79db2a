export const filtersTexts = {
  allBrands: 'All Brands',
  applyFilters: 'Apply Filters',
  exploreMore: 'Explore More',
  /** Before the choice of sorting; for assistive technology only. */
  facetedFilterScreenReaderText: '',
  minimize: 'Minimize',
  moreFilters: 'More Filters',
  seeAll: 'See All',
  seeMore: 'See More',
  shopNow: 'Shop Now',
};

/** What screen readers say. */
export const filtersAria = {
  chooseBrand: 'Choose brand',
  sortAndReload: '${sort} ${name} and reload page',
  toggleFilters: 'Toggle Product Filters. Choosing a filter will refresh the search results and show updated products',
};

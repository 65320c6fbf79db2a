export const filtersTexts = {
  allBrands: 'All Brands',
  applyFilters: 'Apply Filters',
  brands: 'Brands',
  exploreMore: 'Explore More',
  filter: 'Filter',
  filters: 'Filters',
  minimize: 'Minimize',
  moreFilters: 'More Filters',
  reset: 'Reset',
  seeAll: 'See All',
  seeMore: 'See More',
  shopNow: 'Shop Now',
  sortBy: 'Sort By',
};

/** What screen readers say. */
export const filtersAria = {
  chooseBrand: 'Choose brand',
};

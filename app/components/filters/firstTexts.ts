export const firstFiltersTexts = {
  brands: 'Brands',
  exploreMore: 'Explore More',
  filter: 'Filter',
  filters: 'Filters',
  reset: 'Reset',
  seeMore: 'See More',
  shopNow: 'Shop Now',
  sortBy: 'Sort By',
};

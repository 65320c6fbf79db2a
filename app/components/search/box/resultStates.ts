/** Pages with search results. A new search on one of them opens the same page again. */
export const SEARCH_STATES: Record<string, string> = {
  default: 'main.search',
  order_add_on: 'orderAddOn',
  order_item_append: 'main.account.orderHistory.order.edit.append',
  recipes: 'main.search.recipes',
  content: 'main.search.types',
};

export const isSearchState = (name = '') => Object.values(SEARCH_STATES).includes(name);

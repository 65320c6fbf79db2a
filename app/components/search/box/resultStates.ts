/** Pages that show what was searched for. A search that begins on one of them stays there. */
export const SEARCH_STATES: Record<string, string> = {
  default: 'main.search',
  order_add_on: 'orderAddOn',
  order_item_append: 'main.account.orderHistory.order.edit.append',
  recipes: 'main.search.recipes',
  content: 'main.search.types',
};

export const isSearchState = (name = '') => Object.values(SEARCH_STATES).includes(name);

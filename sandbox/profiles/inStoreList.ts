import type { Profile } from './profile';

/** An in-store list, which can be sorted by aisle and works offline. */
export const inStoreList: Profile = {
  config: {
    disableAisles: false,
    enableOutOfStockUIBehaviour: true,
    offlineShoppingList: { enabled: true },
    shoppingSelector: { instore: { exists: true } },
  },
};

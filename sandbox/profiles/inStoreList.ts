import type { Profile } from './profile';

/** Shoppers who go to the store take a list along, by aisle if they like, and have it without a connection too. */
export const inStoreList: Profile = {
  config: {
    disableAisles: false,
    enableOutOfStockUIBehaviour: true,
    offlineShoppingList: { enabled: true },
    shoppingSelector: { instore: { exists: true } },
  },
};

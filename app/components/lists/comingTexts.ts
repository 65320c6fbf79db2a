import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  connect: 'Connect',
  currentPrice: 'Current Price',
  editName: 'Edit Name',
  itemName: 'Item Name',
  loadingRemove: 'Removing...',
  offersAndTotalUpdateOnline: 'Offers and total will be updated once you are connected',
  offlineList: 'Offline List',
  offlineMessage: 'You are currently offline, please check your internet connection and try again later.',
  offlineMessageLoyalty: 'You are currently offline, but you can still access your loyalty card.',
  offlineMessageLoyaltyAndList:
    'You are currently offline, but you can still access your loyalty card and shopping list',
  offlineMode: 'No internet connection',
  pointsGained: 'Points Gained',
  removeFromList: 'Remove from List',
  removeUnavailableItems: 'Remove Unavailable Items',
  saveForLaterListDetails: 'List Details',
  saveForLaterListName: 'List Name',
  saveForLaterListsHaveNone: 'You have no Save for Later Lists',
  searchThisProduct: 'Search this product',
  shoppingCart: 'Shopping Cart',
  shoppingList: 'Shopping List',
  sortList: 'Sort List',
  youAreOffline: 'You are offline',
  aria: {
    deleteList: 'Delete list',
    deleteListItem: 'Delete list item',
    goToProductDetail: 'Go to product detail',
  },
});

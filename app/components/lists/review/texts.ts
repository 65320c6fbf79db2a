import { wording } from '../../../shell/wording';
import { texts as above } from '../../cart/texts';

export const texts = wording(
  {
    offersAndTotalUpdateOnline: 'Offers and total will be updated once you are connected',
    searchThisProduct: 'Search this product',
    shoppingList: 'Shopping List',
    sortList: 'Sort List',
    aria: {
      addCustomItem: 'Add a custom item',
      deleteListItem: 'Delete list item',
      goToProductDetail: 'Go to product detail',
    },
  },
  above,
);

/*
 * Adds the wording of the in-store list to the cart texts, which supply keys that aren't defined
 * here, such as `offers` and `subtotal`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../cart/texts';

export const texts = defineTexts(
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
  parentTexts,
);

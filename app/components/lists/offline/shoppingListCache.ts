import type { ShoppingList } from '../../../shared/records/cart';
import type { CategorizedProducts } from '../../cart/core/listFacts';

/** A copy of the in-store list for the way to a store without a connection. */
export class ShoppingListCache {
  /** Stands for pictures that can't be had. */
  defaultProductImage: string | undefined;

  /** Told of every list that the server has sent. */
  async setCache(_copy: { cart: ShoppingList; categorizedProductsAndCategories: CategorizedProducts }) {}
}

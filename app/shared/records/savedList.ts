import type { CartItem } from './cart';
import type { Id } from './common';
import type { StoreProduct } from './product';

/** Item of a saved list. Quantity 0 removes it. */
export interface ListItem
  extends Pick<CartItem, 'id' | 'quantity' | 'order_by_weight' | 'product_config' | 'unit_price'> {
  item_type: 'store_product';
  store_product: StoreProduct;
  /**
   * Client-side only, while the quantity has an unsaved change. True: changed in steps, which are added to the quantity
   * of another device. False: entered as a number.
   */
  isStep?: boolean;
}

export interface SavedList {
  /** Newer lists have higher ids. */
  id: Id;
  name: string;
  items: ListItem[];
  /** Client-side only: a change is pending. */
  isSyncing?: boolean;
}

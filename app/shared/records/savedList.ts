import type { CartItem } from './cart';
import type { Id } from './common';
import type { StoreProduct } from './product';

/** Item of a saved list. Quantity 0 removes it. */
export interface ListItem
  extends Pick<CartItem, 'id' | 'quantity' | 'order_by_weight' | 'product_config' | 'unit_price'> {
  item_type: 'store_product';
  store_product: StoreProduct;
  /** Client-side only: the quantity was changed in steps, which also apply to that of another device. */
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

import type { CartItem } from './cart';
import type { Id } from './common';
import type { StoreProduct } from './product';

/** Item of a saved list. Quantity 0 removes it. */
export interface ListItem
  extends Pick<CartItem, 'id' | 'quantity' | 'order_by_weight' | 'product_config' | 'unit_price'> {
  item_type: 'store_product';
  store_product: StoreProduct;
}

export interface SavedList {
  /** Newer lists have higher ids. */
  id: Id;
  name: string;
  items: ListItem[];
  /** Client-side only: a change is pending. */
  isSyncing?: boolean;
}

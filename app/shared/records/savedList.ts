import type { CartItem } from './cart';
import type { Id } from './common';
import type { StoreProduct } from './product';

/** A line of a saved list. One with a quantity of 0 is removed. */
export interface ListItem
  extends Pick<CartItem, 'id' | 'quantity' | 'order_by_weight' | 'product_config' | 'unit_price'> {
  item_type: 'store_product';
  store_product: StoreProduct;
}

/** A list that a shopper saves for later. */
export interface SavedList {
  /** Newer lists have higher ones. */
  id: Id;
  name: string;
  items: ListItem[];
  /** Of the client alone: a change is on its way to the server. */
  isSyncing?: boolean;
}

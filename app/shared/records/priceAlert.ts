import type { StoreProduct } from './product';

/** Request to be notified about a lower price. */
export interface PriceAlert {
  id: number;
  /** Absent if the alert is a property of the product. */
  store_product?: StoreProduct;
}

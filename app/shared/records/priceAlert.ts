import type { StoreProduct } from './product';

/** The shopper wants to be told when the product costs less. */
export interface PriceAlert {
  id: number;
  /** Absent on the product that carries the alert. */
  store_product?: StoreProduct;
}

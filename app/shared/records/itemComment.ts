import type { Id } from './common';
import type { StoreProduct } from './product';

/** What a shopper tells those who pack a product, each time anew. */
export interface ItemComment {
  id: Id;
  comment: string;
  /** Another product may come in its place. */
  allow_sub: boolean;
  store_product: StoreProduct;
}

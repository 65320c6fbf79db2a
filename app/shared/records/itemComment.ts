import type { Id } from './common';
import type { StoreProduct } from './product';

/** Note to the picker, applied to every order of the product. */
export interface ItemComment {
  id: Id;
  comment: string;
  /** Allows substitutions. */
  allow_sub: boolean;
  store_product: StoreProduct;
}

/*
 * Passes the product and its placement on to `ProductDetails` as they are, and keeps no state
 * itself.
 */
import type { ProductPlacement, StoreProduct } from '../../../shared/records/product';
import { ProductDetails } from './ProductDetails';

interface ProductPageProps {
  product?: StoreProduct;
  placement: ProductPlacement;
  tree: unknown;
}

export const ProductPage = ({ product, placement }: ProductPageProps) => (
  <ProductDetails product={product} placement={placement} />
);

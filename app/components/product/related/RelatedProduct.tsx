import type { StoreProduct } from '../../../shared/records/product';
import { ProductCell } from '../cell/ProductCell';

export interface RelatedProductProps {
  product: StoreProduct;
  /** What analytics call the place. */
  location?: string;
  index?: number;
  condensedLayout?: boolean;
  horizontalLayout?: boolean;
  isModal?: boolean;
}

/** A product that is suggested beside something else. */
export function RelatedProduct({ product, location, index }: RelatedProductProps) {
  return <ProductCell product={product} location={location} index={index} productDetailsModalLink />;
}

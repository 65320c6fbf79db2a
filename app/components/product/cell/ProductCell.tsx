import { Image } from '../../../shared/kit/Image';
import { Markup } from '../../../shared/markup/Markup';
import type { Id } from '../../../shared/records/common';
import type { PromotedMedia } from '../../../shared/records/placement';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { AddToCart } from '../../cart/controls/AddToCart';
import { ProductPrices } from '../prices/ProductPrices';
import './ProductCell.css';

/** The category, collection or offer whose list a cell stands in. */
export interface LocationValue {
  id?: Id | null;
  display_name?: string;
}

export interface ProductCellProps {
  product: StoreProduct;
  promotedMedia?: PromotedMedia;
  /** What analytics call the place. */
  location?: string;
  locationValue?: LocationValue;
  index?: number;
  /** A press opens the product in a window instead of on its page. */
  productDetailsModalLink?: boolean;
  promotedProduct?: boolean;
  isExternalRoutesDisabled?: boolean;
}

/** A product in a list. */
export function ProductCell({ product, location, index }: ProductCellProps) {
  const { imageURLService } = useServices();
  return (
    <div className="product-cell">
      <Image src={imageURLService.getProductImageURL(product, 'medium')} alt="" />
      <ProductPrices product={product} />
      <h3>
        <Markup html={product.name} />
      </h3>
      <AddToCart product={product} location={location} index={index} small isProductCell />
    </div>
  );
}

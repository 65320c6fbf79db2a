import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import type { StoreProduct } from '../../../shared/records/product';
import { AddToCart } from '../../cart/controls/AddToCart';
import { ProductCarousel } from '../carousel/ProductCarousel';
import { ConfigurableProduct } from '../options/ConfigurableProduct';
import { ProductPrices } from '../prices/ProductPrices';
import type { ProductDetailsOptions, ProductPlacement } from './productDetailsModal';

interface ProductDetailsProps extends ProductDetailsOptions {
  /** Nothing while it is on its way. */
  product?: StoreProduct;
  placement?: ProductPlacement;
  isModal?: boolean;
}

/** All that the shop says about a product, on its page and in the window. */
export const ProductDetails = observer(function ProductDetails({ product, location }: ProductDetailsProps) {
  if (!product) return null;
  return (
    <div className="product-details">
      <ProductCarousel images={[product.images]} product={product} />
      <h1>
        <Markup html={product.name} />
      </h1>
      <ProductPrices product={product} />
      {product.product_config?.options?.length ? (
        <ConfigurableProduct product={product} />
      ) : (
        <AddToCart product={product} location={location} />
      )}
    </div>
  );
});

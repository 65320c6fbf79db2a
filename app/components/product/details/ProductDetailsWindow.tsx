/*
 * Loads a product through the REST service and shows its details in a window. The product is kept
 * in local state, so the header and content appear first without it and render again when the
 * response arrives.
 */
import { useEffect, useState } from 'react';
import { readApiError } from '../../../platform/http/apiFailure';
import type { WindowProps } from '../../../shared/modals/modals';
import type { Id } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { ShopModalHeader } from '../../nav/simpleHeaders/ShopModalHeader';
import { ProductDetails } from './ProductDetails';
import type { ProductDetailsOptions, ProductPlacement } from './productDetailsModal';

interface ProductDetailsWindowProps extends WindowProps<unknown> {
  productId: Id;
  options: ProductDetailsOptions;
  placement: ProductPlacement;
}

/** A product over the page on which it was pressed. */
export function ProductDetailsWindow({ productId, options, placement, dismiss }: ProductDetailsWindowProps) {
  const { rest, router } = useServices();
  const [product, setProduct] = useState<StoreProduct>();

  // Runs again when the id changes, and replaces the product when the new response arrives.
  useEffect(() => {
    rest<StoreProduct>('GET', ['store_products', productId]).then(setProduct, (reason) => {
      // `location: false` shows the 404 state but keeps the current URL in the address bar. Other
      // failures are logged and leave the window open with its state unchanged.
      if (readApiError(reason).status === 404) void router.stateService.go('main.404', {}, { location: false });
      else console.error('ProductDetailsModalController - unhandled case', reason);
    });
  }, [productId, rest, router]);

  return (
    <>
      <ShopModalHeader product={product} placement={placement} dismiss={dismiss} />
      <ProductDetails {...options} product={product} placement={placement} isModal />
    </>
  );
}

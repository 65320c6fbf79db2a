/*
 * Fetches a product by id and shows its cell, built from the product's own data with the caller's
 * props merged over it. Until the product arrives, only `variant` is passed on, so the loader has
 * the right shape; a failed request leaves no cell.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import type { Id } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import { mergeConfigs } from '../../../shell/config/layers';
import { useServices } from '../../../shell/services';
import { ProductCell, type ProductCellProps } from './ProductCell';
import { useCellProduct } from './useCellProduct';

interface ProductCellByIdProps extends ProductCellProps {
  product: ProductCellProps['product'] & { id: Id };
}

/** Fetches the product by its id. The given props override those of the fetched product. */
export const ProductCellById = observer(function ProductCellById(props: ProductCellByIdProps) {
  const { productsService } = useServices();
  const { id } = props.product;
  const { value: found, failure } = useFetched(id, () => productsService.getProduct(id));
  if (failure) return null;
  return found ? (
    <LoadedProductCell {...props} storeProduct={found} />
  ) : (
    <ProductCell variant={props.variant} loading />
  );
});

interface LoadedProductCellProps extends ProductCellByIdProps {
  storeProduct: StoreProduct;
}

/**
 * Mounted only with a product at hand, so `useCellProduct` can run unconditionally. `storeProduct`
 * is taken out here and doesn't reach `ProductCell`.
 */
const LoadedProductCell = observer(function LoadedProductCell({ storeProduct, ...props }: LoadedProductCellProps) {
  const cell = useRef<HTMLDivElement>(null);
  const defaultProps = useCellProduct(storeProduct, cell);
  // The wrapper gives the hook an element to work with, as `ProductCell` takes no ref.
  return (
    <div ref={cell}>
      <ProductCell {...mergeConfigs(defaultProps, props)} />
    </div>
  );
});

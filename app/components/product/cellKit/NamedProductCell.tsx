/*
 * Loads a product by id and renders its cell, with a loader in the meantime and nothing at all if
 * the request fails. Once the product is there, `useCellProduct` from the neighbouring `cell`
 * folder turns it into cell props, and the caller's props are merged over them.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import type { Id } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import { mergeConfigs } from '../../../shell/config/layers';
import { useServices } from '../../../shell/services';
import { useCellProduct } from '../cell/useCellProduct';
import { ProductCell, type ProductCellProps } from './ProductCell';

interface NamedProductCellProps extends ProductCellProps {
  product: ProductCellProps['product'] & { id: Id };
}

/** The cell of a product that is named by its id. The shop knows the rest of it; what else is given shows in its place. */
export const NamedProductCell = observer(function NamedProductCell(props: NamedProductCellProps) {
  const { productsService } = useServices();
  const { id } = props.product;
  const { value: found, failure } = useFetched(id, () => productsService.getProduct(id));
  if (failure) return null;
  return found ? <FoundProductCell {...props} found={found} /> : <ProductCell variant={props.variant} loading />;
});

interface FoundProductCellProps extends NamedProductCellProps {
  found: StoreProduct;
}

/**
 * A component of its own because `useCellProduct` needs a loaded product, and hooks can't be
 * called conditionally in the parent.
 */
const FoundProductCell = observer(function FoundProductCell({ found, ...given }: FoundProductCellProps) {
  // Still null during the first render; the element exists only after mounting.
  const cell = useRef<HTMLDivElement>(null);
  const known: ProductCellProps = useCellProduct({ product: found }, cell);
  return (
    <div ref={cell}>
      <ProductCell {...mergeConfigs(known, given)} />
    </div>
  );
});

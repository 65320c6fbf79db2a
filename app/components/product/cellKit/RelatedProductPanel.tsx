/*
 * Shows a suggested product under a heading, always in the condensed layout because that prop
 * comes after the spread. `DefaultProductCell` renders it only if there is a product.
 */
import { observer } from 'mobx-react-lite';
import type { StoreProduct } from '../../../shared/records/product';
import { texts } from '../cell/texts';
import { RelatedProduct } from '../related/RelatedProduct';

export interface RelatedProductPanelProps {
  product: StoreProduct;
  /** For analytics. */
  location?: string;
}

export const RelatedProductPanel = observer((props: RelatedProductPanelProps) => (
  <div className="kit-cell-related">
    <strong>{texts.goesWellWith}</strong>
    <RelatedProduct {...props} condensedLayout />
  </div>
));

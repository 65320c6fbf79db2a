/*
 * Wraps a product in a root element, picks the variant that draws its content and gives that
 * variant one function for opening the product. On mount it logs an impression and, for sponsored
 * products, starts to observe the cell for beacons. The variants get the cell's props unchanged.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect, useEffectEvent, useRef } from 'react';
import type { Id } from '../../../shared/records/common';
import type { PromotedMedia } from '../../../shared/records/placement';
import type { StoreProduct } from '../../../shared/records/product';
import { lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import type { CellVariant } from '../record/productsService';
import { DefaultCell } from './DefaultCell';
import { observeBeacons } from './viewportBeacons';
import './tile.css';
import './ProductCell.css';
import { texts } from './texts';

/** The category, collection or offer whose products are listed. */
export interface LocationValue {
  id?: Id | null;
  display_name?: string;
}

export interface ProductCellProps {
  product: StoreProduct;
  promotedMedia?: PromotedMedia;
  /** For analytics. */
  location?: string;
  locationValue?: LocationValue;
  index?: number;
  /** Opens the product in a dialog instead of on its page. */
  productDetailsModalLink?: boolean;
  promotedProduct?: boolean;
  isExternalRoutesDisabled?: boolean;
}

export interface CellVariantProps extends ProductCellProps {
  /** Opens the product's page or dialog. */
  open: () => void;
}

/**
 * The Record type demands an entry for each CellVariant. DefaultCell is imported statically, the
 * other two through dynamic imports.
 */
const VARIANTS: Record<CellVariant, ComponentType<CellVariantProps>> = {
  default: DefaultCell,
  labelled: lazyComponent(() => import('./LabelledCell').then((code) => code.LabelledCell)),
  tile: lazyComponent(() => import('../itemTile/ItemTile').then((code) => code.ItemTile)),
};

/** A product in a list, in the variant of `productsService.cellVariant`. */
export const ProductCell = observer(function ProductCell(props: ProductCellProps) {
  const { product, location = '', promotedProduct, isExternalRoutesDisabled } = props;
  const { analytics, productsService, rootScope } = useServices();
  const { cellVariant } = productsService;
  // The intersection type lets one ref fit both possible root elements.
  const root = useRef<HTMLFieldSetElement & HTMLDivElement>(null);
  const isGroup = cellVariant === 'default';
  const Root = isGroup ? 'fieldset' : 'div';
  const Variant = VARIANTS[cellVariant];

  // Runs on mount, so a cell that gets another product without remounting logs no new impression.
  const handleMount = useEffectEvent(() => {
    if (!rootScope.modifyingOrder) analytics.logProductImpression(product, location);
    // The returned value becomes the cleanup of the effect, which ends the observation when the
    // cell unmounts.
    return product.sponsored && root.current
      ? observeBeacons(root.current, product, (url) => productsService.getBeacon(url))
      : undefined;
  });
  useEffect(() => handleMount(), []);

  const open = () =>
    productsService.cellOnClick({
      product,
      location,
      modal: props.productDetailsModalLink,
      placement: { promoted: promotedProduct, source: product.sponsoredBy, isExternalRoutesDisabled },
    });

  return (
    <Root
      ref={root}
      className="product-cell"
      data-look={cellVariant}
      aria-label={isGroup ? texts.aria.product : undefined}
      onClickCapture={() => {
        // The capture phase comes before the handlers of the children, so this runs before a click
        // opens the product, and even if a child stops the event.
        if (isGroup && product.placement) analytics.setFeaturedProductImpressionToStore(product.id);
      }}
    >
      <Variant {...props} open={open} />
    </Root>
  );
});

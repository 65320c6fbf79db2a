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

/** What a look is given beside the props of the cell. */
export interface CellVariantProps extends ProductCellProps {
  /** Opens the details of the product. */
  open: () => void;
}

const VARIANTS: Record<CellVariant, ComponentType<CellVariantProps>> = {
  default: DefaultCell,
  labelled: lazyComponent(() => import('./LabelledCell').then((code) => code.LabelledCell)),
  tile: lazyComponent(() => import('../itemTile/ItemTile').then((code) => code.ItemTile)),
};

/** A product in a list. */
export const ProductCell = observer(function ProductCell(props: ProductCellProps) {
  const { product, location = '', promotedProduct, isExternalRoutesDisabled } = props;
  const { analytics, productsService, rootScope } = useServices();
  const { cellVariant } = productsService;
  const box = useRef<HTMLFieldSetElement & HTMLDivElement>(null);
  const isGroup = cellVariant === 'default';
  const Box = isGroup ? 'fieldset' : 'div';
  const Variant = VARIANTS[cellVariant];

  const handleMount = useEffectEvent(() => {
    if (!rootScope.modifyingOrder) analytics.logProductImpression(product, location);
    return product.sponsored && box.current
      ? observeBeacons(box.current, product, (url) => productsService.getBeacon(url))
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
    <Box
      ref={box}
      className="product-cell"
      data-look={cellVariant}
      aria-label={isGroup ? texts.aria.product : undefined}
      onClickCapture={() => {
        if (isGroup && product.placement) analytics.setFeaturedProductImpressionToStore(product.id);
      }}
    >
      <Variant {...props} open={open} />
    </Box>
  );
});

/*
 * Lays out a product cell with a badge row on top and the cart trigger inside the picture block.
 * The setting enableTrelliscoProductCellLabels decides whether the label stands in the badge row
 * or over the picture. Availability decides between the usual ribbons and an out-of-stock ribbon,
 * while the cart trigger is rendered in both cases.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { Markup } from '../../../shared/markup/Markup';
import { plainText } from '../../../shared/markup/plainText';
import { useServices } from '../../../shell/services';
import { ProductPrices } from '../prices/ProductPrices';
import { getAisle, getPriceLabel, getProductTitle } from '../record/cellHelpers';
import { isProductAvailable } from '../record/products';
import { CellBadge, useCustomOffer } from './CellBadge';
import { CellRibbons, Ribbon } from './CellRibbons';
import { getPlacementLabel } from './cellBadges';
import { CellActions, CellName, CellPicture, CellReviews, CellTags, OptionsButton, useClickHandler } from './cellParts';
import type { CellVariantProps } from './ProductCell';
import { QuickAdd } from './QuickAdd';
import './LabelledCell.css';
import { texts } from './texts';

/** Variant with a row of badges at the top and a small cart button over the image. */
export const LabelledCell = observer(function LabelledCell(props: CellVariantProps) {
  const { product, promotedMedia, promotedProduct = false } = props;
  const { config, lang } = useServices();
  // QuickAdd closes its controls when a click or the focus leaves this element. The ref is on the
  // outermost element, so that using another part of the same cell keeps them open.
  const cell = useRef<HTMLDivElement>(null);
  const customOffer = useCustomOffer(product);
  const getClickHandler = useClickHandler(props, customOffer?.offerType);
  // The default matters because includes and filter below are called on tags directly.
  const { tags = [], size_string } = product;
  const { outOfStock, outOfStockDescription } = texts;
  // An unavailable product loses its sale and offer ribbons, and its picture gets an extra class.
  const isAvailable = isProductAvailable(product, config);
  const hasLabels = config.enableTrelliscoProductCellLabels;
  const placementLabel = getPlacementLabel(product, promotedProduct, config);
  // A placement label wins over the purchased one. With hasLabels, the purchased tag is also
  // filtered out of the tag list, so a sponsored product bought before shows just its placement
  // label. Without hasLabels this value is unused, and purchased stays an ordinary tag.
  const label = placementLabel ?? (tags.includes('purchased') ? config.buyItAgain.displayName : undefined);
  // Unlike in the default variant, the aisle doesn't replace the options button; it goes to the
  // foot of the cell.
  const aisle = getAisle(product, config);

  return (
    <div ref={cell} className="labelled-cell">
      <div className="labelled-cell-badges">
        <CellBadge product={product} customOffer={customOffer} isDecorative />
        <CellTags tags={hasLabels ? tags.filter((tag) => tag !== 'purchased') : tags} withoutTooltips />
        {hasLabels && label && <span className="labelled-cell-label">{label}</span>}
      </div>
      <div className="product-cell-picture">
        <CellPicture
          product={product}
          promotedMedia={promotedMedia}
          aria-label={plainText(getProductTitle(product, lang))}
          className={isAvailable ? undefined : 'is-out-of-stock'}
          onClick={getClickHandler('image')}
        />
        {!hasLabels && placementLabel && <span className="product-cell-label">{placementLabel}</span>}
        {isAvailable ? (
          <CellRibbons product={product} isFlat />
        ) : (
          <div className="product-cell-ribbons">
            <Ribbon className="out-of-stock" popover={outOfStockDescription}>
              {outOfStock}
            </Ribbon>
          </div>
        )}
        <QuickAdd
          cell={cell}
          product={product}
          location={props.location}
          locationValue={props.locationValue}
          index={props.index}
          small
          isProductCell
        />
      </div>
      <OptionsButton {...props} />
      <CellName product={product} onClick={getClickHandler('name')} />
      <ProductPrices product={product} showUom label={getPriceLabel(product.product_config)} />
      {size_string && <p className="labelled-cell-size">{size_string}</p>}
      <div className="labelled-cell-foot">
        {aisle && (
          <span>
            <FontIcon className="icon-pin" /> <Markup html={aisle} />
          </span>
        )}
        <CellActions product={product} />
      </div>
      <CellReviews product={product} />
    </div>
  );
});

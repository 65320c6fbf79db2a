/*
 * Lays out the standard product cell: picture with badge, prices, name, tags, rating, actions,
 * ribbons and cart button. The custom offer is determined once and shared by the badge and the
 * click handlers. Configuration and product data decide which of the optional parts appear, and
 * some parts replace each other.
 */
import { observer } from 'mobx-react-lite';
import { FontIcon } from '../../../shared/kit/Icon';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { Markup } from '../../../shared/markup/Markup';
import { plainText } from '../../../shared/markup/plainText';
import { useServices } from '../../../shell/services';
import { ProductPrices } from '../prices/ProductPrices';
import { ProductRatingInput } from '../ratings/ProductRatingInput';
import { getAisle, getPriceLabel, getProductTitle } from '../record/cellHelpers';
import { CellBadge, useCustomOffer } from './CellBadge';
import { CellCart } from './CellCart';
import { CellOverlays } from './CellOverlays';
import { CellRibbons } from './CellRibbons';
import { getPlacementLabel } from './cellBadges';
import { CellActions, CellName, CellPicture, CellReviews, CellTags, OptionsButton, useClickHandler } from './cellParts';
import type { CellVariantProps } from './ProductCell';

export const DefaultCell = observer(function DefaultCell(props: CellVariantProps) {
  const { product, promotedMedia, promotedProduct = false } = props;
  const { config, eComLightService, lang, mobileService } = useServices();
  const customOffer = useCustomOffer(product);
  // The hook is called once, and the function it returns then makes a separate handler for the
  // image and for the name.
  const getClickHandler = useClickHandler(props, customOffer?.offerType);
  const label = getPlacementLabel(product, promotedProduct, config);
  // A known aisle is shown below the name and takes the place of the options button.
  const aisle = getAisle(product, config);
  const { reco_rating, user_rating } = product;
  // A user_rating of 0 counts as no rating, but a reco_rating of 0 passes the null check. With
  // both at 0 the stars therefore still appear, unless disableRecoRating is set. Without stars,
  // the reviews are shown instead.
  const hasStars =
    !config.userReviews.enabled &&
    !config.disableUserRating &&
    (user_rating || (!config.disableRecoRating && reco_rating != null));

  // A fragment keeps CellOverlays directly below the root element of ProductCell. CellOverlay puts
  // its class on its parent element, so a wrapper around it would receive the class instead of the
  // cell.
  return (
    <>
      {mobileService.isMobileApp() && (
        <VisuallyHidden>
          <h2>{plainText(product.name)}</h2>
        </VisuallyHidden>
      )}
      {!config.disableProductTileProductReco && !eComLightService.inEComLightMode && <CellOverlays product={product} />}
      <div className="product-cell-picture">
        <CellBadge product={product} customOffer={customOffer} />
        <CellPicture
          product={product}
          promotedMedia={promotedMedia}
          aria-hidden
          title={plainText(getProductTitle(product, lang))}
          onClick={getClickHandler('image')}
        />
        {label && <span className="product-cell-label">{label}</span>}
      </div>
      <ProductPrices product={product} showUom label={getPriceLabel(product.product_config)} />
      <CellName product={product} onClick={getClickHandler('name')}>
        {product.size_string && <p>{product.size_string}</p>}
        {aisle && (
          <p>
            <FontIcon className="icon-pin" /> <Markup html={aisle} />
          </p>
        )}
      </CellName>
      <CellTags tags={product.tags} />
      {!aisle && <OptionsButton {...props} />}
      {hasStars ? <ProductRatingInput product={product} /> : <CellReviews product={product} />}
      <CellActions product={product} isExternalRoutesDisabled={props.isExternalRoutesDisabled} source="product_tile" />
      <CellRibbons product={product} />
      <div className="product-cell-cart">
        <CellCart {...props} />
      </div>
    </>
  );
});

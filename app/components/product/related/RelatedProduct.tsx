/*
 * Renders one product as a small fieldset with an image, a button that opens the product dialog,
 * prices, stock notes and, where allowed, a cart control. Two separate facts drive the notes: the
 * stock level, judged by `isProductAvailable`, and the product's `availability_status`.
 * `RelatedCart` receives the tile's props plus a ref to the fieldset, and chooses the cart control
 * by config.
 */
import { observer } from 'mobx-react-lite';
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { FontIcon } from '../../../shared/kit/Icon';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { Markup } from '../../../shared/markup/Markup';
import { plainText } from '../../../shared/markup/plainText';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { AddToCart } from '../../cart/controls/AddToCart';
import { ReasonTooltip } from '../../cart/controls/ReasonTooltip';
import { QuickAdd } from '../cell/QuickAdd';
import { useConfiguredItems } from '../cell/useConfiguredItems';
import { CellImage } from '../layout/CellImage';
import { ProductPrices } from '../prices/ProductPrices';
import { isProductAvailable } from '../record/products';
import '../cell/tile.css';
import './RelatedProduct.css';
import { texts } from '../texts';

interface RelatedProductProps {
  product: StoreProduct;
  /** For analytics. */
  location?: string;
  /**
   * Used by the cart control alone; the tile itself doesn't read it.
   */
  index?: number;
  condensedLayout?: boolean;
  horizontalLayout?: boolean;
  isModal?: boolean;
  /** Hides the cart button. */
  withoutCart?: boolean;
}

/** Compact tile for a suggested product. */
export const RelatedProduct = observer(function RelatedProduct(props: RelatedProductProps) {
  const { product, location = '', condensedLayout, horizontalLayout, withoutCart } = props;
  const { analytics, auth, cartService, config, imageURLService, mobileService, productDetailsModal, rootScope } =
    useServices();
  const { productClick } = useAnalyticsProps();
  const tile = useRef<HTMLFieldSetElement>(null);
  const { aria } = texts;
  // Plain text, because the name goes into an `aria-label`, where tags would be read out
  // literally.
  const name = plainText(product.name);
  // Also true while the out-of-stock behaviour is switched off in the config; a product with no
  // stock then keeps its cart control and shows no note.
  const isInStock = isProductAvailable(product, config);
  // Decides where the stock note goes: inside the facts column in a row, after it otherwise. On
  // mobile a horizontal tile keeps its CSS class but places the note as in the stacked layout.
  const isInRow = horizontalLayout && !mobileService.isMobile;
  // Evaluates to `false` when in stock, which React renders as nothing, so the value can be put in
  // either place without another check.
  const stock = !isInStock && <OutOfStock />;

  // An effect event sees the latest props without being a dependency of the effect. No impression
  // is logged while `modifyingOrder` is set.
  const logImpression = useEffectEvent(() => {
    if (!rootScope.modifyingOrder) analytics.logProductImpression(product, location);
  });
  // The empty list logs one impression per mount. Re-renders add none, not even when the same
  // instance receives another product.
  useEffect(() => logImpression(), []);

  // An `availability_status` of `undefined` shows neither prices nor the unavailable note: prices
  // need a truthy value, the note needs exactly `false`. The cart control stays for an
  // out-of-stock product if the user's intent is `instore`, but `withoutCart` overrides that.
  return (
    <fieldset
      ref={tile}
      className={['related-product', condensedLayout && 'condensed-layout', horizontalLayout && 'horizontal-layout']
        .filter(Boolean)
        .join(' ')}
      aria-label={`${aria.openModal} ${name}`}
    >
      {mobileService.isMobileApp() && (
        <VisuallyHidden>
          <h2>{name}</h2>
        </VisuallyHidden>
      )}
      <div className="related-product-link">
        <span className={isInStock ? undefined : 'is-out-of-stock'}>
          <CellImage defaultImage={imageURLService.getProductImageURL(product, 'small')} lazyLoadImage />
        </span>
        <div className="related-product-facts">
          <button
            type="button"
            {...productClick(product, location)}
            onClick={() => productDetailsModal.open(product.id)}
          >
            <Markup html={cartService.getItemDescription({ store_product: product })} />
          </button>
          {product.sponsored && config.showSponsoredLabel && <small>{texts.sponsored}</small>}
          {product.availability_status && <ProductPrices product={product} inline />}
          {isInRow && stock}
        </div>
        {!isInRow && stock}
        {product.availability_status === false && (
          <Tooltip content={product.availability_message}>
            <span className="related-product-stock" tabIndex={product.availability_message ? 0 : undefined}>
              {texts.unavailable}
            </span>
          </Tooltip>
        )}
      </div>
      {!withoutCart && (isInStock || auth.user?.context?.intent === 'instore') && (
        <RelatedCart {...props} tile={tile} />
      )}
    </fieldset>
  );
});

const OutOfStock = observer(() => (
  <ReasonTooltip text={texts.outOfStockDescription}>
    {/* biome-ignore lint/a11y/noNoninteractiveTabindex: focusable, so that the keyboard can open the tooltip */}
    <span className="related-product-stock" tabIndex={0}>
      {texts.outOfStock} <FontIcon className="icon-info" />
    </span>
  </ReasonTooltip>
));

interface RelatedCartProps extends RelatedProductProps {
  /**
   * Fieldset of the whole tile. `QuickAdd` gets it as `cell`; `AddToCart` doesn't receive it.
   */
  tile: RefObject<HTMLFieldSetElement | null>;
}

/** A separate component, so that a cart change doesn't re-render the whole tile. */
const RelatedCart = observer(function RelatedCart({ product, location, index, isModal, tile }: RelatedCartProps) {
  const { enableTrelliscoProductCell } = useServices().config;
  // The hook may return nothing; the empty object then leaves both values `undefined` instead of
  // throwing.
  const { aggregateQuantityCount, existingConfigSingular } = useConfiguredItems(product) ?? {};
  // Props common to both controls, kept in one object so that switching the config flag doesn't
  // change what the button is told about the product.
  const button = {
    ...{ product, location, index, isModal, existingConfigSingular },
    aggregateQuantity: aggregateQuantityCount,
    small: true,
    isRelatedProduct: true,
  };
  return enableTrelliscoProductCell ? <QuickAdd cell={tile} {...button} /> : <AddToCart {...button} />;
});

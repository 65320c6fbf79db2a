/*
 * Draws a product as a tile: one link with image, prices, name, size and labels, followed by the
 * coupon and cart controls. The record arrives in the props, and the services supply the image
 * URL, the link address, the tag names and the configuration. A click on the link goes to the
 * click handler shared by the cells, while the two controls handle their own clicks. The parts
 * that read tag names or availability are observers of their own, so that a change there
 * re-renders just that part.
 */
import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { Image } from '../../../shared/kit/Image';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { plainText } from '../../../shared/markup/plainText';
import type { StoreProduct } from '../../../shared/records/product';
import { isPlainLinkClick } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { getPlacementLabel } from '../cell/cellBadges';
import { useClickHandler } from '../cell/cellParts';
import type { CellVariantProps } from '../cell/ProductCell';
import { texts as priceTexts } from '../prices/texts';
import { getProductPageParams, isProductAvailable } from '../record/products';
import './ItemTile.css';
import { TileCart } from './TileCart';
import { TileCoupon } from './TileCoupon';
import { texts } from './texts';

/**
 * Limit for the placement label and the tags together. A sponsored product with four tags shows
 * its label and two tags, and without the label it shows three tags.
 */
const MAX_ATTRIBUTES = 3;

/** Cell variant whose image, prices and texts are one link to the product. */
export const ItemTile = observer(function ItemTile(props: CellVariantProps) {
  const { product: item, promotedProduct = false } = props;
  const { config, imageURLService, router } = useServices();
  const getClickHandler = useClickHandler(props);
  const name = plainText(item.name);
  const placementLabel = getPlacementLabel(item, promotedProduct, config);
  const regularPrice = formatPrice(item.base_price, item.base_quantity);
  const { screenReaderLabelBase, screenReaderLabelSale } = priceTexts.productPrice;

  // Clicks that `isPlainLinkClick` rejects return early and keep the browser's own handling of the
  // `href`. For the others the default has to be prevented, or the browser would load the page in
  // addition to the handler's action.
  function handleClick(event: MouseEvent<HTMLAnchorElement>) {
    if (!isPlainLinkClick(event)) return;
    event.preventDefault();
    // `getClickHandler` only returns the handler for the clicked part, hence the second call.
    getClickHandler('name')();
  }

  // The coupon and cart controls are siblings of the link, not children. HTML doesn't allow
  // buttons inside a link, and their clicks would bubble to `handleClick`.
  return (
    <div className="item-tile">
      <a
        className="item-link"
        href={router.stateService.href('main.product', getProductPageParams(item)) ?? undefined}
        onClick={handleClick}
      >
        <span className="item-image">
          <Image src={imageURLService.getProductImageURL(item, 'medium')} alt={name} fillStyle="contain" />
        </span>
        <div className="item-price-set">
          {item.sale_price ? (
            <>
              <span className="item-price sale">
                <VisuallyHidden>{screenReaderLabelSale} </VisuallyHidden>
                {formatPrice(item.sale_price, item.sale_quantity)}
              </span>
              <span className="item-regular-price">
                <VisuallyHidden>{screenReaderLabelBase} </VisuallyHidden>
                {regularPrice}
              </span>
            </>
          ) : (
            <span className="item-price">{regularPrice}</span>
          )}
        </div>
        <div className="item-name" title={name}>
          {name}
        </div>
        {item.size_string && <div className="item-weight">{item.size_string}</div>}
        {placementLabel && <Attribute>{placementLabel}</Attribute>}
        {item.tags?.slice(0, placementLabel ? MAX_ATTRIBUTES - 1 : MAX_ATTRIBUTES).map((id) => (
          <TagAttribute key={id} id={id} />
        ))}
        <PromotionLabels product={item} />
      </a>
      <TileCoupon {...props} />
      <TileCart {...props} />
    </div>
  );
});

/**
 * Takes a plain string, because the same value is used for the `title` tooltip.
 */
const Attribute = ({ children }: { children: string }) => (
  <div className="item-attribute" title={children}>
    {children}
  </div>
);

/** A separate observer, because tag names may be loaded later, with the filters of the list. */
const TagAttribute = observer(function TagAttribute({ id }: { id: string }) {
  return <Attribute>{useServices().tagsService.getName(id)}</Attribute>;
});

/** Formats the price without a currency: "2.5", or "2 for 5". */
const formatPrice = (price: number, quantity = 1) =>
  quantity > 1 ? `${quantity} ${priceTexts.productPrice.quantitySeparator} ${price}` : price;

/** Labels for promotions and offers. "Out of stock" replaces them. */
const PromotionLabels = observer(function PromotionLabels({ product }: { product: StoreProduct }) {
  // The stock check comes first and returns, so a product that isn't available shows neither
  // promotion nor offer. With loyalty pricing enabled and a loyalty price set, the promotion is
  // inserted in a template: "Save $1" becomes "Save $1 with Halcyon Card".
  const { config, lang } = useServices();
  const { loyalty_price, offer_title, promo_tag: promo } = product;
  if (!isProductAvailable(product, config)) return <div className="item-dynamic-label">{texts.outOfStock}</div>;
  const isForMembers = config.enableLoyaltyPricing && loyalty_price;
  return (
    <>
      {promo && (
        <div className="item-dynamic-label promotional">
          {isForMembers ? lang.templateAsString(texts.loyaltyPricing.tagTooltip, { promo }) : promo}
        </div>
      )}
      {offer_title && (
        <div className="item-dynamic-label promotional" data-icon>
          <FontIcon className="icon-offer" />
          <span>{offer_title}</span>
        </div>
      )}
    </>
  );
});

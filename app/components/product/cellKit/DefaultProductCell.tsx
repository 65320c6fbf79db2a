/*
 * Renders a product as a tile: picture with overlays, title button, price, rating, icons and cart
 * button. Data flows one way, from the sections object into small components, and nothing is
 * fetched or stored in this module. Optional sections first pass through `getEnabledProps`, so
 * that the markup below only has to test whether a value is there. Some sections also need content
 * before they show, such as a price without a product, which is skipped.
 */
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import { Rating } from '../../../shared/kit/Rating';
import { AddToList } from '../../lists/saved/AddToList';
import { ProductPrice, type ProductPriceProps } from '../prices/ProductPrice';
import { CellCartButton, ProductTags, ProductThumbnail } from './cellParts';
import { PriceAlert } from './PriceAlert';
import { ProductBadge } from './ProductBadge';
import { getEnabledProps, type ProductCellSections } from './productCellSections';
import { RelatedProductPanel } from './RelatedProductPanel';

/**
 * The subtitle gives way as soon as an `aisle` section is passed, even a disabled one: with
 * `aisle: { value: '4' }` neither the subtitle nor the aisle appears.
 */
export function DefaultProductCell(sections: ProductCellSections) {
  const { addToCart, product = {}, tags } = sections;
  // `id` may be missing, and then there is no price alert button. The check further down compares
  // with `undefined`, so an id of 0 still gets one.
  const { id, onClick, subtitle, thumbnail, thumbnailCaption, title = '' } = product;
  // A section needs `enabled: true` to show; passing its values alone is not enough. `tags` and
  // `addToCart` have no such switch and are used as they come.
  const aisle = getEnabledProps(sections.aisle);
  const offerBadge = getEnabledProps(sections.offerBadge);
  const price = getEnabledProps(sections.price);
  const priceAlert = getEnabledProps(sections.priceAlert);
  const rating = getEnabledProps(sections.rating);
  const relatedProduct = getEnabledProps(sections.relatedProduct);
  const salesTag = getEnabledProps(sections.salesTag);
  const saveForLater = getEnabledProps(sections.saveForLaterList);
  const unitSize = getEnabledProps(sections.unitSize);
  // Names the cart button's product including its size: 'Gala Apples' and '3 lb' give 'Gala Apples
  // 3 lb'. Without a size, `filter` drops the gap and the title stands alone.
  const fullName = [title, unitSize?.value].filter(Boolean).join(' ');

  return (
    <div className="kit-cell">
      {relatedProduct?.product && <RelatedProductPanel {...relatedProduct} product={relatedProduct.product} />}
      <div className="kit-cell-picture">
        {thumbnail && <ProductThumbnail src={thumbnail} title={title} onClick={onClick} />}
        {thumbnailCaption && <span className="kit-cell-caption">{thumbnailCaption}</span>}
        {tags && <ProductTags tags={tags} />}
        {offerBadge && <OfferBadge {...offerBadge} />}
        {salesTag && <SalesTag {...salesTag} />}
      </div>
      <button type="button" className="kit-cell-title" onClick={onClick}>
        {subtitle && !sections.aisle && <span className="kit-cell-subtitle">{subtitle}</span>}
        <span className="kit-cell-name">{title}</span>
        {unitSize && <span className="kit-cell-size">{unitSize.value}</span>}
        {aisle && (
          <span className="kit-cell-aisle">
            {aisle.iconClass && <FontIcon className={aisle.iconClass as IconClass} />}
            <span>{aisle.value}</span>
          </span>
        )}
      </button>
      <div className="kit-cell-facts">
        {price?.product && <ProductPrice {...(price as ProductPriceProps)} />}
        <div>
          {rating && <Rating rating={rating.value ?? 0} iconSize={14} />}
          <div className="kit-cell-icons">
            {saveForLater?.products && <AddToList products={saveForLater.products} toggleStyle="icon" />}
            {priceAlert && id !== undefined && <PriceAlert {...priceAlert} productId={id} />}
          </div>
        </div>
      </div>
      <CellCartButton {...addToCart} name={fullName} />
    </div>
  );
}

/**
 * Setting a variant keeps `ProductBadge` from drawing a ribbon. If `content` is empty, the badge
 * gets an accessible name from the texts instead.
 */
const OfferBadge = ({ content, offerPointsEnabled, ...badge }: NonNullable<ProductCellSections['offerBadge']>) => (
  <ProductBadge {...badge} variant={offerPointsEnabled ? 'offerPoints' : 'offer'}>
    {content}
  </ProductBadge>
);

/**
 * The wrapper falls back to 'left' for its own styling, while the badge gets `direction` exactly
 * as it was passed.
 */
const SalesTag = ({ content, ...badge }: NonNullable<ProductCellSections['salesTag']>) => (
  <span className="kit-cell-sales-tag" data-direction={badge.direction ?? 'left'}>
    <ProductBadge {...badge}>{content}</ProductBadge>
  </span>
);

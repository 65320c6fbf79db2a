import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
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
import {
  Bottom,
  Item,
  ItemAttribute,
  ItemDynamicLabel,
  ItemImage,
  ItemLink,
  ItemName,
  ItemPrice,
  ItemPriceSet,
  ItemRegularPrice,
  ItemWeight,
  TextContent,
  Top,
} from './tileParts';

/** Cell variant that is composed of the `tileParts`. */
export const ItemTile = observer(function ItemTile(props: CellVariantProps) {
  const { product: item, promotedProduct = false } = props;
  const { config, imageURLService, router } = useServices();
  const getClickHandler = useClickHandler(props);
  const name = plainText(item.name);
  const placementLabel = getPlacementLabel(item, promotedProduct, config);
  const { screenReaderLabelBase, screenReaderLabelSale } = priceTexts.productPrice;

  function handleClick(event: MouseEvent<HTMLAnchorElement>) {
    if (!isPlainLinkClick(event)) return;
    event.preventDefault();
    getClickHandler('name')();
  }

  return (
    <div className="item-tile">
      <Item>
        <ItemLink
          href={router.stateService.href('main.product', getProductPageParams(item)) ?? undefined}
          onClick={handleClick}
        >
          <Top>
            <ItemImage src={imageURLService.getProductImageURL(item, 'medium')} alt={name} />
          </Top>
          <Bottom>
            {item.sale_price ? (
              <ItemPriceSet>
                <ItemPrice>
                  <VisuallyHidden>{screenReaderLabelSale} </VisuallyHidden>
                  {formatPrice(item.sale_price, item.sale_quantity)}
                </ItemPrice>
                <ItemRegularPrice>
                  <VisuallyHidden>{screenReaderLabelBase} </VisuallyHidden>
                  {formatPrice(item.base_price, item.base_quantity)}
                </ItemRegularPrice>
              </ItemPriceSet>
            ) : (
              <ItemPriceSet>
                <ItemPrice>{formatPrice(item.base_price, item.base_quantity)}</ItemPrice>
              </ItemPriceSet>
            )}
            <ItemName>{name}</ItemName>
            {item.size_string && <ItemWeight>{item.size_string}</ItemWeight>}
            {placementLabel && <ItemAttribute>{placementLabel}</ItemAttribute>}
            {item.tags?.slice(0, placementLabel ? 2 : 3).map((id) => (
              <TagAttribute key={id} id={id} />
            ))}
            <PromotionLabels product={item} />
          </Bottom>
        </ItemLink>
        <TileCoupon {...props} />
        <TileCart {...props} />
      </Item>
    </div>
  );
});

/** A separate observer, because tag names may be loaded later, with the filters of the list. */
const TagAttribute = observer(function TagAttribute({ id }: { id: string }) {
  return <ItemAttribute>{useServices().tagsService.getName(id)}</ItemAttribute>;
});

/** Formats the price without a currency: "2.5", or "2 for 5". */
const formatPrice = (price: number, quantity = 1) =>
  quantity > 1 ? `${quantity} ${priceTexts.productPrice.quantitySeparator} ${price}` : price;

/** Labels for promotions and offers. "Out of stock" replaces them. */
const PromotionLabels = observer(function PromotionLabels({ product }: { product: StoreProduct }) {
  const { config, lang } = useServices();
  const { loyalty_price, offer_title, promo_tag: promo } = product;
  if (!isProductAvailable(product, config)) return <ItemDynamicLabel>{texts.outOfStock}</ItemDynamicLabel>;
  const isForMembers = config.enableLoyaltyPricing && loyalty_price;
  return (
    <>
      {promo && (
        <ItemDynamicLabel color="brandPromotionalRegular">
          {isForMembers ? lang.templateAsString(texts.loyaltyPricing.tagTooltip, { promo }) : promo}
        </ItemDynamicLabel>
      )}
      {offer_title && (
        <ItemDynamicLabel color="brandPromotionalRegular">
          <FontIcon className="icon-offer" />
          <TextContent>{offer_title}</TextContent>
        </ItemDynamicLabel>
      )}
    </>
  );
});

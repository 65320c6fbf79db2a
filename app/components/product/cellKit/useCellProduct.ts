/*
 * Turns a store product into the props of its cell. The hook reads the cart, the configuration,
 * the device type and the user during render, and decides from them which sections are enabled and
 * what they contain. The returned callbacks run later, on a click, and hand the product to the
 * product or cart services. No state is kept here: a change of the cart reaches the cell through a
 * new render of the observing component.
 */
import type { RefObject } from 'react';
import { hasLoyaltyCard } from '../../../platform/session/eligibility';
import { platformImage } from '../../../shared/images/assets';
import { plainText } from '../../../shared/markup/plainText';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { AddToCartService } from '../../cart/controls/addToCartService';
import { formatPromoEndDate, getPlacementLabel } from '../cell/cellBadges';
import { getAisle, getProductTitle, getTagBadges } from '../record/cellHelpers';
import type { ProductCellProps } from './ProductCell';
import { texts } from './texts';

/**
 * Returns the content and actions of a product's cell. Must be called in an `observer`, so that the cell updates with
 * the cart. `cell` is the element that contains the cart button.
 */
export function useCellProduct(product: StoreProduct, cell: RefObject<Element | null>): ProductCellProps {
  const services = useServices();
  const { auth, cartService, config, imageURLService, lang, mobileService, productsService } = services;
  const addToCartService = services.get(AddToCartService);
  const { loyalty_price, offers, product_rating, promo_tag, sale_end_date, size_string, tags } = product;
  const { isMobile } = mobileService;
  const aisle = getAisle(product, config);
  // A product that is not in the cart has no item and counts as 0.
  const productCount = cartService.getItem(product)?.quantity ?? 0;
  // This is `false` on mobile, which leaves the tooltip of the sales tag empty.
  const endDate = !isMobile && formatPromoEndDate(sale_end_date, config);
  // Called on the click and not during render, because `cell.current` is null until the element is
  // mounted. The quantity is the one of the last render: if that showed 2, the service receives 2
  // for an add as well as for a remove.
  const getCartAction = () => ({ element: cell.current, product, quantity: productCount });

  // Most optional sections are returned even when they are off, and their `enabled` flag carries
  // the decision. A price alert, for example, is off for a trial user whatever the configuration
  // says.
  return {
    variant: 'default',
    product: {
      id: product.id,
      onClick: () => productsService.cellOnClick({ product, placement: { source: product.sponsoredBy } }),
      thumbnail: imageURLService.getProductImageURL(product, isMobile ? 'medium' : 'small'),
      title: plainText(getProductTitle(product, lang)),
      thumbnailCaption: getPlacementLabel(product, false, config),
    },
    addToCart: {
      onAdd: () => addToCartService.onAdd(getCartAction()),
      onRemove: () => addToCartService.onRemove(getCartAction()),
      productCount,
    },
    aisle: { enabled: Boolean(aisle), value: aisle },
    offerBadge: { enabled: Boolean(offers), backgroundSrc: platformImage('offer.svg') },
    price: {
      enabled: true,
      loyaltyPricingEnabled: config.enableLoyaltyPricing,
      hasLoyaltyCard: hasLoyaltyCard(services),
      showUom: true,
      product,
    },
    priceAlert: {
      enabled:
        !isMobile &&
        !config.disablePriceAlerts &&
        !config.disablePriceAlertsOnProductCells &&
        auth.user?.status !== 'trial',
      initialSelectedState: Boolean(product.price_alert),
      alertId: product.price_alert?.id,
    },
    rating: { enabled: config.userReviews.enabled, value: product_rating?.average_rating },
    salesTag: {
      enabled: Boolean(promo_tag && config.enableLoyaltyPricing && loyalty_price),
      ribbonContent: promo_tag,
      direction: 'left',
      tooltipContent: endDate ? lang.templateAsString(texts.saleEndDate, { endDate }) : '',
    },
    // Only shown if the markup enables it.
    saveForLaterList: config.disableSaveForLaterLists || product.product_config ? undefined : { products: [product] },
    tags: getTagBadges(tags, config.tags),
    unitSize: { enabled: Boolean(size_string), value: size_string },
  };
}

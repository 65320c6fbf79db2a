/*
 * Shows a product with its breadcrumbs, images, offers and tabs, whether on its own page or over
 * another one. `ProductDetails` receives the product from its caller, adds the current price alert
 * and placement, and works out from the route which surroundings to show. Once there is a product,
 * it mounts `LoadedProduct`, which holds the tab state and reports the view. Until then a
 * placeholder is shown.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useMemo } from 'react';
import { PlaceholderImage } from '../../../shared/display/PlaceholderImage';
import { usePageTitle } from '../../../shared/hooks/effects';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { plainText } from '../../../shared/markup/plainText';
import type { CartItem } from '../../../shared/records/cart';
import type { ProductPlacement, StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { OfferTile } from '../../offers/tile/OfferTile';
import { ProductCarousel } from '../carousel/ProductCarousel';
import { ProductBreadcrumbs } from './ProductBreadcrumbs';
import { ProductInfo } from './ProductInfo';
import { ProductTabs, useProductTabs } from './ProductTabs';
import type { ProductDetailsOptions } from './productDetailsModal';
import { useCurrentPriceAlert } from './useCurrentPriceAlert';
import './ProductDetails.css';
import { FacetedSearchService } from '../../filters/faceted/facetedSearchService';
import { texts } from './texts';

interface ProductDetailsProps extends ProductDetailsOptions {
  /** `undefined` while it is being fetched. */
  product?: StoreProduct;
  placement?: ProductPlacement;
  isModal?: boolean;
}

/**
 * Router states that, as the previous state, bring up the button that leads back to the scanner.
 */
const SCANNER_PAGES = ['main.scanBarcode', 'main.barcodeNotFound'];

/** Content of the product page and of the product dialog. */
export const ProductDetails = observer(function ProductDetails(props: ProductDetailsProps) {
  const { item, placement = {}, isModal = false, location, message, quantity } = props;
  const { config, eComLightService, mobileService, rootScope, router } = useServices();
  const analytics = useAnalyticsProps();
  const { promoted, source } = placement;
  const productWithAlert = useCurrentPriceAlert(props.product);
  // Copies the product with the placement on it, so that the components below find both in one
  // object. The dependencies are the two fields and not `placement`, whose default `{}` is a new
  // object in each render and would defeat the memo.
  const product = useMemo(
    () => productWithAlert && { ...productWithAlert, placement: promoted, sponsoredBy: source },
    [productWithAlert, promoted, source],
  );
  const page = router.globals.current.name;
  const isAddOn = page === 'orderAddOn';
  // True on any page other than the product's own, so also in an order add-on. It follows from the
  // route and is independent of `isModal`.
  const isOverlay = page !== 'main.product';
  // One of these conditions is enough to hide the links: light mode, an order add-on, or a
  // placement that disables external routes.
  const hasBreadcrumbs = !eComLightService.inEComLightMode && !isAddOn && !placement.isExternalRoutesDisabled;
  const isOpenedFromScanner =
    mobileService.isMobileApp() && config.enableBarcodeScanner && SCANNER_PAGES.includes(rootScope.previousState);

  return (
    <div className="product-view" data-modal={isModal || undefined}>
      {hasBreadcrumbs && <ProductBreadcrumbs {...{ product, placement, isOverlay }} />}
      {message && <Alert type={message.type}>{message.content}</Alert>}
      {product ? (
        <LoadedProduct
          key={product.id}
          {...{ product, placement, isModal, isAddOn, isOverlay, item, location, quantity }}
        />
      ) : (
        <PlaceholderImage type="productDetails" />
      )}
      {isOpenedFromScanner && (
        <div className="scan-more-items">
          <Button
            onClick={() => void router.stateService.go('main.scanBarcode')}
            {...analytics.click('backToScanner button', 'click')}
          >
            {texts.scanMoreItems}
          </Button>
        </div>
      )}
    </div>
  );
});

export interface LoadedProductProps {
  product: StoreProduct;
  placement: ProductPlacement;
  isModal: boolean;
  /** The shopper adds products to a placed order. */
  isAddOn: boolean;
  isOverlay: boolean;
  item?: CartItem;
  location?: string;
  quantity?: number;
}

/**
 * Mounted with the product's id as its key. Another product therefore gets a new instance with
 * fresh tab state, and its view is reported again.
 */
const LoadedProduct = observer(function LoadedProduct(props: LoadedProductProps) {
  const { product, isAddOn } = props;
  const { cartService } = useServices();
  const tabs = useProductTabs(props);
  useProductView(props);
  // The offers of the cart type only accompany the product's own. With 2 product offers and 1 cart
  // offer there are 3 tiles, but a product without `offers` shows none, as does an order add-on.
  const offers = product.offers && !isAddOn ? [...product.offers, ...cartService.getAllCartTypeOffers()] : [];
  return (
    <>
      <div className="product-view-main">
        <input type="hidden" name="productId" id="productId" value={product.id} />
        <ProductCarousel images={[product.images, ...(product.additional_images ?? [])]} product={product} />
        <ProductInfo {...props} onReviews={() => tabs.openAndScrollToTab('reviews')} />
      </div>
      {offers.length > 0 && (
        <section className="related-offers">
          <h2>{texts.relatedOffers}</h2>
          {offers.map((offer, index) => (
            <OfferTile key={index} offerData={offer} offerOrigin={product} location="Product Details Offers" />
          ))}
        </section>
      )}
      <ProductTabs {...props} tabState={tabs} />
    </>
  );
});

/** Sets the page title. On mount also fetches the facets and logs the product view. */
function useProductView({ product, isOverlay, location }: LoadedProductProps) {
  const { analytics, get, rootScope, router } = useServices();
  const facetedSearchService = get(FacetedSearchService);
  // An overlay passes `undefined`, so the product's name is not set as the title of the page
  // beneath.
  usePageTitle(isOverlay ? undefined : plainText(product.name));
  // An effect event reads the latest props and services without being a dependency of the effect
  // that calls it.
  const handleView = useEffectEvent(() => {
    if (!isOverlay) {
      // The facets contain the names of the tags. `placement` is not sent, because it is an object.
      const { placement: _, ...params } = router.globals.params;
      // A failure is ignored, because the product can be shown without the facets. The empty
      // handler prevents an unhandled rejection.
      facetedSearchService.getAllFacets(params).catch(() => {});
    }
    // While an order is being modified nothing is logged. The check comes after the facets, which
    // are needed in that case too.
    if (rootScope.modifyingOrder) return;
    // `||` also skips a sale price of 0: with a sale price of 0 and a base price of 5, the logged
    // price is 5.
    analytics.logCriteoProductDetailsPage({
      item: product.ext_id,
      price: product.sale_price || product.base_price,
      availability: product.availability_status,
    });
    analytics.logSegmentEvent('store.view_product', {
      ...analytics.getProductInfoAnalytics(product),
      ...analytics.getFeaturedProductImpression(product.id),
      source: location,
    });
    analytics.logProductDetailsView(product);
  });
  // Runs on mount only. That is enough for a change of product, because the key on this component
  // then causes a new mount.
  useEffect(() => handleView(), []);
}

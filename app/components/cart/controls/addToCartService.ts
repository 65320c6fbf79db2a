/*
 * Carries out what add-to-cart buttons do: it changes the cart through cartService, logs each
 * change with the button's position and formats the quantity label. The methods start their cart
 * requests without waiting for them, so callers learn of neither completion nor failure here. The
 * extra analytics data comes from one helper that looks up the scope around the button. The only
 * state that changes is a flag for the current collection page, which is determined anew after
 * each successful route change.
 */
import { CartAnalytics } from '../../../analytics/service/cartAnalytics';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import type { ConfigurationInput } from '../../product/options/configuration';
import { texts } from './texts';

/** Position of a button, for analytics. */
interface ButtonPosition {
  /** The button: its index among the buttons around it is logged. */
  element?: Element | null;
  index?: number;
  isModal?: boolean;
  location?: string;
  locationValue?: unknown;
}

interface QuantityChange extends ButtonPosition {
  product: StoreProduct;
  /** Current quantity in the cart. */
  quantity: number;
}

interface WeightChange extends ButtonPosition {
  product: StoreProduct;
  /**
   * Decides between changing and adding: if set, the weight becomes the item's new quantity;
   * otherwise the product is added with that weight.
   */
  cartItem?: CartItem;
  configuration?: ConfigurationInput | null;
  weight: number;
}

/** Actions and analytics that all add-to-cart buttons share. */
export class AddToCartService {
  /** True on the page of a collection that is generated from the shopper's purchases. */
  isDynamicCollection = false;

  constructor(private readonly services: Services) {
    // The first call covers the page that is already current, the hook below the later ones.
    this.detectDynamicCollection();
    services.router.transitionService.onSuccess({}, () => this.detectDynamicCollection());
  }

  private detectDynamicCollection() {
    const { collectionsService, router } = this.services;
    const { current, params } = router.globals;
    const { collection_id: id } = params;
    // Cleared first, so the flag of the previous collection doesn't apply while the next one loads
    // or on other pages.
    this.isDynamicCollection = false;
    if (current.name !== 'main.shop.collection' || !id) return;
    void collectionsService.getCollection(id, 1).then(({ dynamic = false }) => {
      // The response may arrive after the shopper has moved on: if A answers while B is open, the
      // ids differ and the result is dropped.
      if (router.globals.params.collection_id === id) this.isDynamicCollection = dynamic;
    });
  }

  registerAddToCartAnalytics(element: Element | null | undefined, index?: number) {
    const cartAnalytics = this.services.get(CartAnalytics);
    // An index of 0 is valid, hence the comparison with undefined.
    if (element && index !== undefined)
      cartAnalytics.registerAddToCart(cartAnalytics.findAnalyticScope(element), element);
  }

  /** "2 Added", "1.5 lb Added"; on phones only the number. `null` for a quantity of 0. */
  formatQuantity({ order_by_weight, ordering_parameters }: StoreProduct, quantity?: number): string | null {
    const { mobileService } = this.services;
    if (!quantity) return null;
    // The filter drops the parts that don't apply. On phones, 2 pieces give "2", but a weight
    // keeps its unit, as in "1.5 lb".
    return [
      quantity,
      order_by_weight && ordering_parameters.display_name,
      !mobileService.isMobile && texts.addtoCartButtonAdded,
    ]
      .filter(Boolean)
      .join(' ');
  }

  /** Sets the weight of a product in the cart. */
  updateWeight({ cartItem, product, configuration, weight, ...position }: WeightChange) {
    const { analytics, cartService, get, productsService, rootScope } = this.services;
    const cartAnalytics = get(CartAnalytics);
    const { index, location, locationValue } = position;
    const extra = this.getAnalyticsData(position);
    void productsService.getBeacon(product.onAddToCartBeacon);
    if (cartItem) {
      cartAnalytics.updateQuantity(product, weight, index, location, locationValue, extra);
      void cartService.updateItemQuantity(product, weight, configuration);
      analytics.logEvent('add to cart weighted item update quantity', 'change');
      // A change to an existing item ends here, without the productAdded broadcast that follows
      // for a new one.
      return;
    }
    cartAnalytics.addItem(product, weight, index, location, locationValue, extra);
    void cartService.incrementItem(product, weight, configuration);
    analytics.logFBAddToCart(product, weight);
    rootScope.broadcast('productAdded', product);
  }

  /** Asks for an app review once the in-store list has enough items. */
  appReviewCheck() {
    const { auth, cartService, config, rateApp } = this.services;
    // A value of -1 turns the prompt off; otherwise it is the smallest number of cart items. With
    // 3, the prompt is requested at 3 items and again on later calls.
    const minItems = config.mobileAppRate.itemsAddedtoCart;
    if (auth.getContext().intent === 'instore' && minItems !== -1 && cartService.getItems().length >= minItems)
      void rateApp.promptAppReview();
  }

  /** Adds one piece. Opens the product details if the product has options. */
  onAdd({ product, ...position }: QuantityChange) {
    const { analytics, cartService, get, productDetailsModal, productsService, rootScope } = this.services;
    // Options have to be chosen first, so nothing is added, logged or broadcast here on this path.
    if (product.product_config?.options?.length)
      return productDetailsModal.open(product.id, { location: position.location });
    void productsService.getBeacon(product.onAddToCartBeacon);
    rootScope.broadcast('productAdded', product);
    const { index, location, locationValue } = position;
    get(CartAnalytics).addItem(product, 1, index, location, locationValue, this.getAnalyticsData(position));
    void cartService.incrementItem(product);
    this.appReviewCheck();
    analytics.logFBAddToCart(product, 1);
    if (rootScope.modifyingOrder) analytics.logEvent('add to cart product increment cart quantity button', 'click');
  }

  /** Removes one piece, or the entire weight. */
  onRemove({ product, quantity, ...position }: QuantityChange) {
    const { analytics, cartService, get, rootScope } = this.services;
    // Logs the amount that leaves the cart: for a weight of 1.5 the full 1.5, for 3 pieces only 1.
    const logRemoval = (removed: number) =>
      get(CartAnalytics).removeItem(
        product,
        removed,
        position.index,
        position.location,
        position.locationValue,
        this.getAnalyticsData(position),
      );
    if (product.order_by_weight) {
      logRemoval(quantity);
      void cartService.removeItem(product);
    } else {
      logRemoval(1);
      void cartService.decrementItem(product);
    }
    const button = product.order_by_weight
      ? 'add to cart weighted product remove from cart button'
      : 'add to cart product decrement cart quantity button';
    if (rootScope.modifyingOrder) analytics.logEvent(button, 'click');
  }

  /** `corner_distance`: position in the grid of the buttons around it. */
  getAnalyticsData({ element, index, isModal }: ButtonPosition) {
    const cartAnalytics = this.services.get(CartAnalytics);
    const scope = cartAnalytics.findAnalyticScope(element ?? null);
    return { is_modal: isModal, corner_distance: cartAnalytics.getCornerDistanceInScope(scope, index) };
  }
}

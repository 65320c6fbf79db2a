/*
 * Offers one method for each thing the shop can log and turns its arguments into events. Most
 * methods pass an event, a subject and data to the inherited `log`, and the providers later pick
 * their method by event and subject. Sponsored products and placements are sent as named events
 * instead, with an impression that is kept so that later actions can refer to it. The record
 * methods build the item and cart data for named events, and calls for marketing services go
 * through `callMarketing`.
 */
import type { CartItem, ShoppingList } from '../../shared/records/cart';
import type { Offer } from '../../shared/records/offer';
import type { Order } from '../../shared/records/order';
import type { Placement } from '../../shared/records/placement';
import type { StoreProduct } from '../../shared/records/product';
import type { Recipe } from '../../shared/records/recipe';
import type { PlacedOrder, ViewedProduct, ViewedProductList } from '../marketing/marketing';
import { ThirdPartyLoading } from '../thirdPartyLoading';
import { Impressions, placementRecord } from './impressions';
import { PageAnalytics } from './pageAnalytics';
import { cartRecord, type ProductItem, productRecord, productRecords, recipeRecord } from './records';

/** Entry point for all analytics events. */
export class Analytics extends PageAnalytics {
  /**
   * Reads `this.services` in an initializer, which works because the base class's constructor has
   * finished by then.
   */
  private readonly impressions = new Impressions(this.services);

  // Products, offers and recipes

  logProductImpression(product: StoreProduct, location?: string) {
    // Runs for sponsored products too, so any product impression allows third-party code to load.
    this.services.get(ThirdPartyLoading).allow();
    // A sponsored product gives only the named event, so the providers' `logProductImpression`
    // isn't called for it.
    if (product.placement) this.logFeaturedProductImpression(product, location);
    else this.log('impression', 'product', { product, location });
  }

  logProductDetailsView(product: StoreProduct) {
    this.log('detail', 'product', { product });
  }

  logProductClick(product: StoreProduct, location?: string, extData?: unknown) {
    this.log('click', 'product', { product, location, extData });
  }

  logProductAddToCart(product: StoreProduct, location?: string, intent?: string | null) {
    // The list name is passed as `logLocation`, which the providers read for cart changes.
    // `location` would be ignored there.
    this.log('add', 'product', { product, logLocation: getLogLocation(location, intent) });
  }

  logProductRemoveFromCart(product: StoreProduct, location?: string, intent?: string | null) {
    this.log('remove', 'product', { product, logLocation: getLogLocation(location, intent) });
  }

  logOfferImpression(offer: Offer, location?: string) {
    this.log('impression', 'offer', { offer, location });
  }

  logOfferDetailsView(offer: Offer) {
    this.log('detail', 'offer', { offer });
  }

  logOfferClick(offer: Offer, location?: string) {
    this.log('click', 'offer', { offer, location });
  }

  logRecipeDetailsView(recipe: Recipe) {
    this.log('detail', 'recipe', { recipe });
  }

  logSearch({ term, results }: { term: unknown; results: unknown }) {
    this.log('search', undefined, { term, results });
  }

  // Checkout and login

  logBeginCheckout(cart: ShoppingList) {
    this.log('checkout', 'start', { cart });
  }

  logCheckoutStep(step: number, option: string | null, products: readonly CartItem[]) {
    this.log('checkout', 'step', { step, option, products });
  }

  logCheckoutOption(step: number, option: string) {
    this.log('checkout', 'option', { step, option });
  }

  /**
   * Addresses and `ext_data` are taken out here, so they don't reach the queue or a provider. The
   * rest is a new object and the caller's order stays unchanged.
   */
  logCheckoutCompletion({ billing_address, delivery_address, ext_data, ...order }: Order) {
    this.log('checkout', 'completion', { order });
  }

  logCheckoutCTAClick(category: string, value?: unknown) {
    this.log('event', undefined, { value, category, action: 'click', name: 'checkout_click' });
  }

  logUserLogin() {
    this.log('login');
  }

  // Records for named events

  getProductInfoAnalytics(item?: ProductItem | null, position?: number | null) {
    return productRecord(this.services, item, position);
  }

  getProductListAnalytics(items?: readonly ProductItem[]) {
    return productRecords(this.services, items);
  }

  getRecipeAnalytics(recipe: Recipe, position?: number) {
    return recipeRecord(this.services, recipe, position);
  }

  getRecipeListAnalytics(recipes: readonly Recipe[], snrid?: string) {
    // Positions are list indexes starting at 0. `snrid` is added to each record, but only if it
    // has a value.
    return recipes.map((recipe, index) => ({ ...this.getRecipeAnalytics(recipe, index), ...(snrid && { snrid }) }));
  }

  getCartInfoAnalytics(cart: ShoppingList) {
    // In the store the shopper fills a list instead of a cart, so the last path segment is taken
    // from the list's API. The intent is checked at each call, as it can change.
    const { path } = this.services.auth.intent.inStore() ? this.services.defaultListApi : this.services.cartApi;
    return cartRecord(cart, path.at(-1));
  }

  // Sponsored products and placements

  private logFeaturedProductImpression(product: StoreProduct, page_type?: string) {
    const item_details = this.getProductInfoAnalytics(product);
    // The product record may be missing, and the event is then sent without the sponsor fields.
    const { sponsored, sponsored_source } = item_details ?? {};
    // The impression is registered first, because the event contains its fields, such as the
    // `impression_id` that later events repeat.
    const impression = this.impressions.addFeatured(product.id, page_type);
    this.logSegmentEvent('store.featured_product_impression', {
      item_details,
      sponsored,
      sponsored_source,
      ...impression,
    });
  }

  setFeaturedProductImpressionToStore(productId: number) {
    // Stores the impression that `logProductImpression` registered, so
    // `getFeaturedProductImpression` still finds it after a reload, for up to 5 minutes.
    this.impressions.storeFeatured(productId);
  }

  getFeaturedProductImpression(productId: number) {
    return this.impressions.getFeatured(productId);
  }

  /**
   * Without a type the first placement's route is used. This default is evaluated before the check
   * for an empty list, hence the optional access.
   */
  logPlacementImpression(placements: readonly Placement[] | undefined, page: string, type = placements?.[0]?.route) {
    if (!placements?.length) return;
    // Placements without a route are left out here but still appear in the event.
    const routes = placements.flatMap(({ route }) => route ?? []);
    // The routes are registered with the type so that a click on one of the banners can be logged
    // with this impression.
    const impression = this.impressions.addPlacements(page, type, routes);
    this.logSegmentEvent('store.placements_impression', { ...impression, placement: placements.map(placementRecord) });
  }

  setActivePlacementImpressionToStore(type?: string) {
    this.impressions.activatePlacement(type);
  }

  getActivePlacementImpression() {
    return this.impressions.activePlacement;
  }

  // Marketing services

  logCriteoProductDetailsPage(details: ViewedProduct) {
    // The marketing module is imported only as a type, so this class doesn't load its code. The
    // callback runs with the service that `callMarketing` supplies.
    this.callMarketing((marketing) => marketing.logCriteoProductDetailsPage(details));
  }

  logCriteoOrderConfirmation(order: PlacedOrder) {
    this.callMarketing((marketing) => marketing.logCriteoOrderConfirmation(order));
  }

  logCriteoStoreProducts(list: ViewedProductList) {
    this.callMarketing((marketing) => marketing.logCriteoStoreProducts(list));
  }

  logFBPurchase(order: Order) {
    this.callMarketing((marketing) => marketing.logFBPurchase(order));
  }

  logFBAddToCart(product: StoreProduct, weight: number | null = null) {
    this.callMarketing((marketing) => marketing.logFBAddToCart(product, weight));
  }

  logFBUserRegistered() {
    this.callMarketing((marketing) => marketing.logFBUserRegistered());
  }
}

/** The flyer adds to the cart or, in the store, to the list. Other locations don't need the distinction. */
function getLogLocation(location?: string, intent?: string | null) {
  // 'Flyerhomepage' becomes 'Flyerhomepage - List' for the intent 'instore' and 'Flyerhomepage -
  // Cart' for any other or no intent. 'Catalog' and undefined are returned unchanged.
  return location?.startsWith('Flyer') ? `${location} - ${intent === 'instore' ? 'List' : 'Cart'}` : location;
}

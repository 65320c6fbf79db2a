import type { CartItem, ShoppingList } from '../../shared/records/cart';
import type { Offer } from '../../shared/records/offer';
import type { Order } from '../../shared/records/order';
import type { Placement } from '../../shared/records/placement';
import type { StoreProduct } from '../../shared/records/product';
import type { Recipe } from '../../shared/records/recipe';
import { withoutSecrets } from '../../shell/addresses';
import type { ClientConfig } from '../../shell/config/config';
import type { Services } from '../../shell/services';
import { AfterProducts } from '../afterProducts';
import type { AnalyticsEvent, EventData, EventFields } from '../dispatcher/analyticsEvent';
import type { Marketing, PlacedOrder, SeenList, SeenProduct } from '../marketing/marketing';
import { Impressions, placementRecord } from './impressions';
import { cartRecord, type ProductItem, productRecord, productRecords, recipeRecord } from './records';

export type { EventFields };

declare module '../../shell/rootScope' {
  interface Broadcasts {
    /** The page may not come back: what waits to be told is told now. */
    leaving: [];
  }
}

/** Milliseconds that a page view waits for the title of a page that may have none, and for one that is about to be drawn. */
const TITLE_LIMIT = 1000;
const DRAWING = 100;

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** Every feature tells here what the shopper does. Nobody waits for it. */
export class Analytics {
  private readonly impressions: Impressions;
  private marketing: Promise<Marketing> | undefined;
  /** The page of the phone app that was told last. */
  private lastPage = '';

  constructor(private readonly services: Services) {
    this.impressions = new Impressions(services);
  }

  start() {
    const { appEventBus, get, rootScope } = this.services;
    appEventBus.on('log-segment-event', ({ name, segmentArgs }) => this.logSegmentEvent(name, segmentArgs));
    appEventBus.on('log-placement-impression', ({ placements, location, type }) =>
      this.logPlacementImpression(placements, location, type),
    );
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggedIn') return;
      void this.identify();
      // Who signs in on the way to the checkout is about to leave.
      get(AfterProducts).come();
    });
  }

  /** Brings in the outside parties that have a key. */
  connect() {
    const { analyticsDispatcher, config, get, mobileService } = this.services;
    const isApp = mobileService.isMobileApp();
    analyticsDispatcher.init([
      { name: 'googleAnalytics', id: config.googleAnalyticsID },
      { name: 'googleTagManager', id: isApp ? config.googleTagManagerIDNativeMobile : config.googleTagManagerID },
      { name: 'hotjar', id: config.hotjarId },
      { name: 'segment', id: config.segmentID },
    ]);
    window.addEventListener('pagehide', () => this.sendWaiting());
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'hidden') this.sendWaiting();
    });
    if (isApp && config.appsFlyerSDK.enabled)
      import('../backEnds/attributionStart').then((code) => code.startAttribution(this.services)).catch(() => {});
    if (hasMarketing(config)) {
      this.marketing = get(AfterProducts)
        .time.then(() => import('../marketing/marketing'))
        .then((code) => new code.Marketing(this.services));
      this.marketing.catch(() => {});
    }
  }

  /** The shopper is about to leave: what waits goes out first, also to parties that were to come later. */
  sendWaiting() {
    const { analyticsDispatcher, get, rootScope } = this.services;
    get(AfterProducts).come();
    rootScope.broadcast('leaving');
    analyticsDispatcher.passOn();
  }

  // Pages and named events

  logPageView(address: string, title: string, referrer?: string) {
    const page = withoutSecrets(address);
    if (this.services.mobileService.isMobileApp()) {
      const bare = page.replace(/\/$/, '');
      if (bare === this.lastPage) return;
      this.lastPage = bare;
    }
    const from = referrer && withoutSecrets(referrer);
    this.log('pageview', undefined, { page, title, segmentData: { page, title, referrer: from } });
  }

  /** A change of address that the router made: event, new address, old address. */
  async onLocationChangeSync(_event: unknown, newAddress: string, oldAddress: string) {
    const { mobileService, rootScope } = this.services;
    const page = mobileService.toPublicWebUrl(newAddress);
    const before = mobileService.toPublicWebUrl(oldAddress);
    await Promise.race([rootScope.titlePromise.promise, pause(TITLE_LIMIT)]);
    // The page before takes its title along; the next one names itself as it is drawn.
    await pause(DRAWING);
    this.logPageView(page, rootScope.title, page === before ? document.referrer : before);
  }

  logEvent(category: string, action: string, label?: unknown, value?: unknown) {
    this.log('event', undefined, { category, action, label, value });
  }

  logSegmentEvent(segmentName: string, fields: EventFields = {}) {
    const { config, mobileService } = this.services;
    const page = withoutSecrets(mobileService.toPublicWebUrl(window.location.href));
    const versions = { kovraAppVersion: config.version, kovraMobileAppVersion: mobileService.appVersion ?? '' };
    this.log('event', undefined, { segmentName, segmentData: { page, segmentArgs: { ...fields, ...versions } } });
  }

  // Products, offers and recipes

  logProductImpression(product: StoreProduct, location?: string) {
    this.services.get(AfterProducts).come();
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
    this.log('add', 'product', { product, logLocation: placeOf(location, intent) });
  }

  logProductRemoveFromCart(product: StoreProduct, location?: string, intent?: string | null) {
    this.log('remove', 'product', { product, logLocation: placeOf(location, intent) });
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

  // Checkout and sign-in

  logBeginCheckout(cart: ShoppingList) {
    this.log('checkout', 'start', { cart });
  }

  logCheckoutStep(step: number, option: string | null, products: readonly CartItem[]) {
    this.log('checkout', 'step', { step, option, products });
  }

  logCheckoutOption(step: number, option: string) {
    this.log('checkout', 'option', { step, option });
  }

  logCheckoutCompletion({ billing_address, delivery_address, ext_data, ...order }: Order) {
    this.log('checkout', 'completion', { order });
  }

  logCheckoutCTAClick(category: string, value?: unknown) {
    this.log('event', undefined, { value, category, action: 'click', name: 'checkout_click' });
  }

  logUserLogin() {
    this.log('login');
  }

  async identify() {
    const { analyticsDispatcher, anonymousIdService, auth, config } = this.services;
    const anonymousID = await anonymousIdService.getId();
    const identifiableID = `${config.env.shortCode}_${auth.user?.id}`;
    if (anonymousID) analyticsDispatcher.segment?.identify({ identifiableID, anonymousID });
  }

  // Records for named events

  getProductInfoAnalytics(item?: ProductItem | null, position?: number | null, corner?: { x: number; y: number }) {
    return productRecord(this.services, item, position, corner);
  }

  getProductListAnalytics(items?: readonly ProductItem[]) {
    return productRecords(this.services, items);
  }

  getRecipeAnalytics(recipe: Recipe, position?: number) {
    return recipeRecord(this.services, recipe, position);
  }

  getRecipeListAnalytics(recipes: readonly Recipe[], snrid?: string) {
    return recipes.map((recipe, index) => ({ ...this.getRecipeAnalytics(recipe, index), ...(snrid && { snrid }) }));
  }

  getCartInfoAnalytics(cart: ShoppingList) {
    return cartRecord(cart);
  }

  // What partners have paid for

  logFeaturedProductImpression(product: StoreProduct, page_type?: string) {
    const item_details = this.getProductInfoAnalytics(product);
    const { sponsored, sponsored_source } = item_details ?? {};
    const impression = this.impressions.seeFeatured(product.id, page_type);
    this.logSegmentEvent('store.featured_product_impression', {
      item_details,
      sponsored,
      sponsored_source,
      ...impression,
    });
  }

  setFeaturedProductImpressionToStore(productId: number) {
    this.impressions.storeFeatured(productId);
  }

  getFeaturedProductImpression(productId: number) {
    return this.impressions.featuredOf(productId);
  }

  logPlacementImpression(placements: readonly Placement[] | undefined, page: string, type = placements?.[0]?.route) {
    if (!placements?.length) return;
    const impression = this.impressions.seePlacements(page, type);
    this.logSegmentEvent('store.placements_impression', { ...impression, placement: placements.map(placementRecord) });
  }

  setActivePlacementImpressionToStore(type?: string) {
    this.impressions.activate(type);
  }

  getActivePlacementImpression() {
    return this.impressions.activePlacement;
  }

  // Marketing services

  logCriteoProductDetailsPage(details: SeenProduct) {
    this.tellMarketing((services) => services.logCriteoProductDetailsPage(details));
  }

  logCriteoOrderConfirmation(order: PlacedOrder) {
    this.tellMarketing((services) => services.logCriteoOrderConfirmation(order));
  }

  logCriteoStoreProducts(list: SeenList) {
    this.tellMarketing((services) => services.logCriteoStoreProducts(list));
  }

  logFBEvent(name: string, parameters: object, value: unknown) {
    this.tellMarketing((services) => services.logFBEvent(name, parameters, value));
  }

  logFBPurchase(order: Order) {
    this.tellMarketing((services) => services.logFBPurchase(order));
  }

  logFBAddToCart(product: StoreProduct, weight: number | null = null) {
    this.tellMarketing((services) => services.logFBAddToCart(product, weight));
  }

  logFBUserRegistered() {
    this.tellMarketing((services) => services.logFBUserRegistered());
  }

  private tellMarketing(tell: (marketing: Marketing) => unknown) {
    this.marketing?.then(tell).catch(() => {});
  }

  private log(event: AnalyticsEvent['event'], subject?: string, data?: EventData) {
    this.services.analyticsDispatcher.log({ event, subject, data });
  }
}

/** The weekly ad fills carts and lists for the store. */
function placeOf(location?: string, intent?: string | null) {
  return location?.startsWith('Flyer') ? `${location} - ${intent === 'instore' ? 'List' : 'Cart'}` : location;
}

const hasMarketing = ({ criteoId, elevaate, integrations }: ClientConfig) =>
  Boolean(criteoId || (elevaate.enabled && elevaate.tag) || integrations.facebookMobileSDK?.enabled);

/*
 * Passes shopping events on to outside marketing services. Creating a `Marketing` loads the
 * scripts that the configuration allows, and for retargeting also sets up the global queue that
 * later events depend on. The `logCriteo…` methods shape their data and go through
 * `sendRetargetingEvent`, which adds who the shopper is. The `logFB…` methods go to the phone
 * app's plug-in through `appEvents` and do nothing where there is none.
 */
import { shell } from '../../platform/device/shell';
import type { Id } from '../../shared/records/common';
import type { Order, OrderItem } from '../../shared/records/order';
import type { StoreProduct } from '../../shared/records/product';
import { loadScript } from '../../shared/util/loadScript';
import type { Services } from '../../shell/services';
import { getPrice } from '../providers/productFields';

declare global {
  interface Window {
    /** Command queue of the retargeting library. */
    criteo_q?: object[];
    /** Read by the sponsored products script when it starts. */
    elevaateData?: object[];
  }
}

export interface ViewedProduct {
  item?: string;
  price: number;
  availability?: unknown;
}

export interface PlacedOrder {
  id: Id;
  orderItems: readonly OrderItem[];
}

export interface ViewedProductList {
  filterParams?: { tags?: readonly unknown[]; brand_names?: readonly unknown[]; categories?: readonly unknown[] };
  keyword?: unknown;
  page_number?: unknown;
  items: readonly string[];
}

/**
 * Applies to viewed product lists. The items of an order are sent in full.
 */
const MAX_ITEMS = 100;

/** Retargeting, sponsored products and the phone app's social network plug-in. */
export class Marketing {
  constructor(private readonly services: Services) {
    const { config } = services;
    // Without both settings no queue is created here, and `sendRetargetingEvent` drops its events
    // if there is none.
    if (config.criteoId && config.outsideHosts.retargeting) this.loadRetargeting();
    if (config.elevaate.enabled && config.elevaate.tag) this.loadSponsoredProducts();
  }

  logCriteoProductDetailsPage({ availability, price, item }: ViewedProduct) {
    return this.sendRetargetingEvent({ event: 'viewItem', availability, price, item });
  }

  logCriteoOrderConfirmation({ id, orderItems }: PlacedOrder) {
    // An item without its store product is still sent, with an `undefined` price.
    const item = orderItems.map(({ ext_id, store_product, quantity }) => ({
      id: ext_id,
      price: store_product && getPrice(store_product),
      quantity,
    }));
    return this.sendRetargetingEvent({ event: 'trackTransaction', currency: 'USD', id, item });
  }

  logCriteoStoreProducts({ filterParams = {}, keyword, page_number, items }: ViewedProductList) {
    const { tags, brand_names, categories } = filterParams;
    // `toFilter` gives `undefined` for an absent or empty list, which is removed here.
    const filters = [toFilter('tag', tags), toFilter('brand', brand_names)].filter(Boolean);
    const listFields = { item: items.slice(0, MAX_ITEMS), page_number, filters };
    // Only the first category counts: `[['Fruit', 'Apples']]` is sent as `Fruit>Apples`. If it
    // isn't an array of names, the category is `null`.
    const [path] = categories ?? [];
    // An empty keyword is treated as none, so such a list is logged as a category view.
    return keyword
      ? this.sendRetargetingEvent({ event: 'viewSearchResult', keyword, ...listFields })
      : this.sendRetargetingEvent({
          event: 'viewCategory',
          category: Array.isArray(path) ? path.join('>') : null,
          ...listFields,
        });
  }

  private logFBEvent(name: string, parameters: object, value: unknown) {
    this.appEvents?.logEvent?.(name, parameters, value);
  }

  logFBPurchase({ estimated_totals }: Order) {
    this.appEvents?.logPurchase?.(
      estimated_totals?.total,
      this.services.config.integrations.facebookMobileSDK?.currency,
    );
  }

  logFBAddToCart(product: StoreProduct, weight: number | null) {
    const price = getPrice(product);
    // For products sold by weight the price is per unit of weight: 3.99 with a weight of 2 gives
    // the string `'7.98'`. An unknown weight counts as 0. Other products send their plain price as
    // it is, without a quantity.
    const value = product.order_by_weight ? (price * (weight ?? 0)).toFixed(2) : price;
    const { currency } = this.services.config.integrations.facebookMobileSDK ?? {};
    this.logFBEvent('fb_mobile_add_to_cart', { fb_currency: currency }, value);
  }

  logFBUserRegistered() {
    this.logFBEvent('fb_mobile_complete_registration', {}, 1);
  }

  /** `undefined` in the browser, or if the plug-in is disabled. */
  private get appEvents() {
    const { config, mobileService } = this.services;
    const isOn = config.integrations.facebookMobileSDK?.enabled && mobileService.isMobileApp();
    return isOn ? shell.facebookConnectPlugin : undefined;
  }

  private loadRetargeting() {
    const { criteoId, outsideHosts } = this.services.config;
    // Keeps a queue that already exists, along with the commands waiting in it.
    window.criteo_q ??= [];
    load(`${outsideHosts.retargeting}/js/ld/ld.js?a=${encodeURIComponent(criteoId)}`);
  }

  private loadSponsoredProducts() {
    const { config, mobileService } = this.services;
    const { tag } = config.elevaate;
    window.elevaateData ??= [];
    // Must be queued before the script is loaded, since the script reads the array when it starts.
    window.elevaateData.push({ event: 'elevaate', start: Date.now() });
    // A tag that starts with `//` takes over the scheme of the page. In the phone app that need
    // not be a web scheme, so `https:` is put in front.
    load(`${tag.startsWith('//') && mobileService.isMobileApp() ? 'https:' : ''}${tag}?gv=elevaateData`);
  }

  private async sendRetargetingEvent(event: object) {
    const { analyticsDispatcher, anonymousIdService, auth, config } = this.services;
    // Events are dropped here, not kept for later, if tracking is off or the queue doesn't exist.
    if (!analyticsDispatcher.shouldTrackAnalytics() || !window.criteo_q) return;
    // Read before the wait below, so the event belongs to whoever was the user when it was logged,
    // even if that changes meanwhile.
    const { user } = auth;
    const id = await anonymousIdService.getId();
    // A single `push` keeps the identifying commands and their event together. With separate ones
    // after further waits, two overlapping calls could mix their entries.
    window.criteo_q.push(
      { event: 'setAccount', account: config.criteoId },
      { event: 'setCustomerId', id: user?.id },
      { event: 'setEmail', email: user?.email ?? '' },
      { event: 'setRetailerVisitorId', id },
      event,
    );
  }
}

/**
 * A script that fails to load is ignored: the shop works without it, and nobody waits for the
 * result.
 */
const load = (url: string) => void loadScript(url, 0).catch(() => {});

/**
 * `map` makes a new array, so sorting leaves the caller's list alone. Thanks to the sorting, the
 * same values in another order give the same filter: vegan, organic becomes `organic, vegan`.
 */
const toFilter = (name: string, values?: readonly unknown[]) =>
  values?.length ? { name, operator: 'eq', value: values.map(String).sort().join(', ') } : undefined;

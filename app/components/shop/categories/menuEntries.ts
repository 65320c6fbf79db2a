/*
 * Builds the menu entries for collections, past purchases and coupon categories. The base class
 * handles caching and failures, and each subclass only requests its records and converts them to
 * entries with a state and parameters. Callers get an empty list after a failure, never a
 * rejection from the request. Purchases also get a button that adds all their items to the cart.
 */
import { ContextCache } from '../../../platform/session/contextCache';
import { apiDate } from '../../../shared/filters/dates';
import type { Id } from '../../../shared/records/common';
import type { PurchaseListItem } from '../../../shared/records/order';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { withFallback } from '../../../shared/util/withFallback';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { texts } from './texts';

/**
 * Menu entries that are fetched once and cached. Their `params` must be strings, as in the URL, because both are
 * compared.
 */
abstract class MenuEntries {
  private readonly cache: ContextCache<{ entries?: Promise<ShopNavItem[]> }>;

  constructor(protected readonly services: Services) {
    this.cache = new ContextCache(services, () => ({}));
  }

  /**
   * The fallback applies to this caller only; the promise from `fetchAll` stays in the cache and
   * can still deliver entries to later calls.
   */
  fetch(): Promise<ShopNavItem[]> {
    return withFallback(this.fetchAll(), []);
  }

  /** Like `fetch`, but without a timeout: for pages that need their own entry. */
  fetchAll(): Promise<ShopNavItem[]> {
    const { current } = this.cache;
    // The promise is stored at once, so calls made while it is pending share it. `current` is read
    // once, so a late failure resets the cache object it belongs to.
    current.entries ??= this.request().catch(() => {
      // The next call retries.
      current.entries = undefined;
      return [];
    });
    return current.entries;
  }

  /** A rejection is not cached. */
  protected abstract request(): Promise<ShopNavItem[]>;
}

export class CollectionsCategoriesService extends MenuEntries {
  protected async request() {
    const placements = await this.services.placementsService.getShopCollections();
    return placements.flatMap(({ target }) => {
      const { id, name = '' } = target?.collection ?? {};
      // Placements without a collection are left out. The check is for `undefined`, so an id of 0
      // would be kept.
      return id === undefined ? [] : [{ name, state: 'main.shop.collection', params: { collection_id: String(id) } }];
    });
  }
}

/**
 * Limits the request; `maxPreviousPurchases` then shortens the sorted list, for example from 10 to
 * 2.
 */
const PURCHASE_LIMIT = 10;

export class PurchasesCategoriesService extends MenuEntries {
  /** Ids of purchases that are being added to the cart. Prevents adding them twice after a double click. */
  private readonly pendingPurchases = new Set<Id>();

  protected async request() {
    const { config, get, tagsService } = this.services;
    const query = { with_ecommerce: true, limit: PURCHASE_LIMIT };
    const items = await get(Orders).fetchPurchases(query);
    const formatDate = ({ timestamp }: PurchaseListItem, format: string) => apiDate(timestamp, format);
    // Sorts a copy, so that the fetched list keeps its order. Sorting comes before the cut, which
    // therefore keeps the latest purchases.
    return [...items]
      .sort((one, other) => Number(formatDate(other, 'X')) - Number(formatDate(one, 'X')))
      .slice(0, config.maxPreviousPurchases)
      .map((purchase) => ({
        name: formatDate(purchase, 'MMMM, DD YYYY'),
        state: 'main.shop.purchases.purchase',
        params: { purchase_id: String(purchase.id) },
        pageHeaderButton: { label: texts.addAll, onclick: () => this.addAll(purchase).catch(() => {}) },
        sort: true,
        tags: tagsService.tags({ value: 'purchased' }),
      }));
  }

  private async addAll({ id }: PurchaseListItem) {
    const { cartService, get, rootScope } = this.services;
    // There is no `await` between this check and `add`, so a second click cannot slip in between.
    if (this.pendingPurchases.has(id)) return;
    this.pendingPurchases.add(id);
    try {
      const { items } = await rootScope.withLoadingBar(get(Orders).fetchPurchase(id));
      // Awaited, so that the id stays locked until the items are in the cart.
      await cartService.loadListToCart(items);
    } finally {
      // Also runs after a failure, so the button can be used again. The error itself is swallowed
      // by `onclick`.
      this.pendingPurchases.delete(id);
    }
  }
}

export class CouponsCategoriesService extends MenuEntries {
  protected async request() {
    const items = await this.services.offersService.getCouponCategories();
    // The fields after the spread replace those of the category with the same name. The id becomes
    // a string to match the URL parameter.
    return items.map((category) => ({
      ...category,
      state: 'main.shop.coupons.category',
      params: { category_id: String(category.id) },
      tags: [{ id: 'clipped', name: texts.clipped, longName: texts.clipped, color: '', icon: '' }],
    }));
  }
}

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

  fetch(force = false): Promise<ShopNavItem[]> {
    return withFallback(this.fetchAll(force), []);
  }

  /** Like `fetch`, but without a timeout: for pages that need their own entry. */
  fetchAll(force = false): Promise<ShopNavItem[]> {
    const { current } = this.cache;
    if (force || !current.entries) current.entries = this.request();
    return current.entries;
  }

  clear() {
    this.cache.current.entries = undefined;
  }

  /** Clears the cache, so that the next call retries. */
  protected clearAfterFailure() {
    this.clear();
    return [];
  }

  protected abstract request(): Promise<ShopNavItem[]>;
}

export class CollectionsCategoriesService extends MenuEntries {
  /** Returns entries for the collections of a featured department. */
  buildFeaturedDepartmentCollectionCategories(
    collections: { id?: Id; name?: string; featuredDepartmentID?: Id }[],
  ): ShopNavItem[] {
    return collections.map(({ id, name = '', featuredDepartmentID }) => ({
      name,
      state: 'main.shop.departments.featured',
      params: { collection_id: String(id), category_id: String(featuredDepartmentID) },
    }));
  }

  protected async request() {
    const placements = await this.services.placementsService.getShopCollections();
    return placements.flatMap(({ target }) => {
      const { id, name = '' } = target?.collection ?? {};
      return id === undefined ? [] : [{ name, state: 'main.shop.collection', params: { collection_id: String(id) } }];
    });
  }
}

const PURCHASE_LIMIT = 10;

export class PurchasesCategoriesService extends MenuEntries {
  /** Ids of purchases that are being added to the cart. Prevents adding them twice after a double click. */
  private readonly pendingPurchases = new Set<Id>();

  protected async request() {
    const { config, get, tagsService } = this.services;
    const query = { with_ecommerce: true, limit: PURCHASE_LIMIT };
    const items = await get(Orders)
      .fetchPurchases(query)
      .catch(() => this.clearAfterFailure());
    const formatDate = ({ timestamp }: PurchaseListItem, format: string) => apiDate(timestamp, format);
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
    const { get, list, rootScope } = this.services;
    if (this.pendingPurchases.has(id)) return;
    this.pendingPurchases.add(id);
    try {
      const { items } = await rootScope.withLoadingBar(get(Orders).fetchPurchase(id));
      await list.loadListToCart(items);
    } finally {
      this.pendingPurchases.delete(id);
    }
  }
}

export class CouponsCategoriesService extends MenuEntries {
  private roots: ShopNavItem[] = [];

  /** Returns the top-level categories of the latest response. */
  rootCategories() {
    return this.roots;
  }

  protected async request() {
    const { offersService } = this.services;
    const items = await offersService.getCouponCategories().catch(() => this.clearAfterFailure());
    const entries = items.map((category) => ({
      ...category,
      state: 'main.shop.coupons.category',
      params: { category_id: String(category.id) },
      tags: [{ id: 'clipped', name: texts.clipped, longName: texts.clipped, color: '', icon: '' }],
    }));
    this.roots = entries.filter(({ parent_id }) => !parent_id);
    return entries;
  }
}

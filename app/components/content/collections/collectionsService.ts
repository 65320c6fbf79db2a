import type { PathPart } from '../../../platform/http/path';
import { ContextCache } from '../../../platform/session/contextCache';
import type { Id } from '../../../shared/records/common';
import type { ProductListPage, StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { fetchCategories, fetchCollection, fetchPage } from './collectionsApi';

/** Number of products in a preview. */
export const PREVIEW_SIZE = 10;

/** A list of products that the retailer has compiled. An empty object if the request failed. */
export type Collection = Partial<ProductListPage<{ store_product: StoreProduct }>>;

interface CachedCollection {
  collection: Promise<Collection>;
  expiresAt: number;
}

/** In milliseconds. Limited because tabs and the phone app may stay open for days while prices change. */
const CACHE_DURATION = 3_600_000;

/** Fetches collections. Caches the first products of each. */
export class CollectionsService {
  private readonly cache: ContextCache<Map<string, CachedCollection>>;

  constructor(private readonly services: Services) {
    this.cache = new ContextCache(services, () => new Map());
    // The cached products contain their price alerts.
    services.rootScope.on('priceAlertChange', () => this.cache.current.clear());
  }

  /** `isContent`: the page consists of the collection, so errors are shown. */
  getCollection(id: Id, size: number, isContent = false): Promise<Collection> {
    const { current } = this.cache;
    const key = `${id}_${size}`;
    const cached = current.get(key);
    if (cached && Date.now() < cached.expiresAt) return cached.collection;
    const collection = this.fetch(id, size, isContent, () => current.delete(key));
    current.set(key, { collection, expiresAt: Date.now() + CACHE_DURATION });
    return collection;
  }

  getCollectionsFromSet(ids: readonly Id[], isContent = false): Promise<Collection[]> {
    return Promise.all(ids.map((id) => this.getCollection(id, PREVIEW_SIZE, isContent)));
  }

  /** Fetches one page of a collection's products. Not cached. */
  getPage(endpoint: readonly PathPart[], offset: number, limit: number) {
    return fetchPage(this.services, endpoint, { offset, limit });
  }

  getCategories(id: Id) {
    return fetchCategories(this.services, id);
  }

  private async fetch(id: Id, size: number, isContent: boolean, removeFromCache: () => void): Promise<Collection> {
    try {
      // Twice the size, in case the server leaves out products that are not available.
      const collection = await fetchCollection(this.services, id, 2 * size, isContent);
      return { ...collection, items: collection.items?.slice(0, size) };
    } catch {
      removeFromCache();
      return {};
    }
  }
}

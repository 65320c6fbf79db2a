/*
 * Fetches the store's suggestions on demand and keeps them in a `ContextCache`. The getter only
 * reads what `getUpsellProducts` has stored.
 */
import { observable } from 'mobx';
import { ContextCache } from '../../../platform/session/contextCache';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { fetchManualUpsell } from './upsellApi';

interface UpsellState {
  products: StoreProduct[] | null;
}

/** Products that the store suggests before the checkout. */
export class ManualUpsellService {
  private readonly cache: ContextCache<UpsellState>;

  constructor(private readonly services: Services) {
    this.cache = new ContextCache(services, () => observable<UpsellState>({ products: null }, {}, { deep: false }));
  }

  /** `null` before the first fetch. */
  get manualUpsellProducts() {
    return this.cache.current.products;
  }

  async getUpsellProducts(): Promise<StoreProduct[]> {
    // Held across the request, so a late reply is stored in the entry it was requested for.
    const { current } = this.cache;
    if (current.products) return current.products;
    const { auth, config } = this.services;
    const sort = config.defaultSort[auth.user?.status === 'trial' ? 'trial' : 'loggedIn']?.shop ?? 'score';
    // A failure becomes an empty list. That is stored too and, being truthy, stops further
    // requests for this entry.
    const { items } = await fetchManualUpsell(this.services, sort).catch(() => ({ items: [] }));
    current.products = items;
    return items;
  }
}

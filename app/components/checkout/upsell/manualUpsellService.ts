import { observable } from 'mobx';
import { ContextCache } from '../../../platform/session/contextCache';
import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

interface UpsellState {
  products: StoreProduct[] | null;
}

/** What the store suggests before the checkout. */
export class ManualUpsellService {
  private readonly cache: ContextCache<UpsellState>;

  constructor(private readonly services: Services) {
    this.cache = new ContextCache(services, () => observable<UpsellState>({ products: null }, {}, { deep: false }));
  }

  /** Nothing before the first fetch. */
  get manualUpsellProducts() {
    return this.cache.current.products;
  }

  /** Asks once, and again when it is forced. */
  async getUpsellProducts(force = false): Promise<StoreProduct[]> {
    const { current } = this.cache;
    if (current.products && !force) return current.products;
    const { auth, config, http } = this.services;
    const sort = config.defaultSort[auth.user?.status === 'trial' ? 'trial' : 'loggedIn']?.shop ?? 'score';
    // Nobody misses what was to be suggested.
    const { items } = await http
      .request<ListReply<StoreProduct>>('GET', ['cart', 'manual_upsell'], {
        query: { sort },
        needs: 'items',
        quiet: true,
      })
      .catch(() => ({ items: [] }));
    current.products = items;
    return items;
  }
}

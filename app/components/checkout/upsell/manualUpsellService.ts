import { observable } from 'mobx';
import { KeptHere } from '../../../platform/session/place';
import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

interface Suggested {
  products: StoreProduct[] | null;
}

/** What the store suggests before the checkout. */
export class ManualUpsellService {
  private readonly kept: KeptHere<Suggested>;

  constructor(private readonly services: Services) {
    this.kept = new KeptHere(services, () => observable<Suggested>({ products: null }, {}, { deep: false }));
  }

  /** Nothing before the first fetch. */
  get manualUpsellProducts() {
    return this.kept.here.products;
  }

  /** Asks once, and again when it is forced. */
  async getUpsellProducts(force = false): Promise<StoreProduct[]> {
    const { here } = this.kept;
    if (here.products && !force) return here.products;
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
    here.products = items;
    return items;
  }
}

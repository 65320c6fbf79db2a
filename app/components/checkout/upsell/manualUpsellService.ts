import { makeAutoObservable } from 'mobx';
import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

/** What the store suggests before the checkout. */
export class ManualUpsellService {
  /** Nothing before the first fetch. */
  manualUpsellProducts: StoreProduct[] | null = null;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Asks once, and again when it is forced: another store has other goods. */
  async getUpsellProducts(force = false): Promise<StoreProduct[]> {
    if (this.manualUpsellProducts && !force) return this.manualUpsellProducts;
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
    this.manualUpsellProducts = items;
    return items;
  }
}

import { makeAutoObservable } from 'mobx';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { fetchUpsell } from './upsellApi';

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
    const { auth, config } = this.services;
    const sort = config.defaultSort[auth.user?.status === 'trial' ? 'trial' : 'loggedIn']?.shop ?? 'score';
    const { items } = await fetchUpsell(this.services, sort).catch(() => ({ items: [] }));
    this.manualUpsellProducts = items;
    return items;
  }
}

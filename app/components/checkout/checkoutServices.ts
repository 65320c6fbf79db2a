/*
 * Supplies inert upsell services: the product list resolves empty, the other calls do nothing.
 */
import type { StoreProduct } from '../../shared/records/product';

export class ManualUpsellService {
  async getUpsellProducts(_force?: boolean): Promise<StoreProduct[]> {
    return [];
  }
}

export class RxUpSellService {
  async open() {}
  fromRxSSO(_isFromPharmacy: boolean) {}
}

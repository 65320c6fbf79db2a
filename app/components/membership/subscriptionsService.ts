import type { StoreProduct } from '../../shared/records/product';

/** The retailer's own plans, which are ordered like goods. This build sells none. */
export class SubscriptionsService {
  async fetch(): Promise<readonly StoreProduct[]> {
    return [];
  }
}

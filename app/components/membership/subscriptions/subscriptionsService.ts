import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { fetchProducts } from './storeSubscriptionsApi';

/** Retailer subscriptions that can be added to the cart. */
export class SubscriptionsService {
  constructor(private readonly services: Services) {}

  async fetch(): Promise<readonly StoreProduct[]> {
    return this.services.config.hasSubscriptions ? (await fetchProducts(this.services)).items : [];
  }
}

import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

/** Retailer subscriptions that can be added to the cart. */
export class SubscriptionsService {
  constructor(private readonly services: Services) {}

  async fetch(): Promise<readonly StoreProduct[]> {
    const { config, http } = this.services;
    if (!config.hasSubscriptions) return [];
    // Quiet: subscriptions are optional in an order.
    const query = { type: 'subscription' };
    const { items } = await http.request<ListReply<StoreProduct>>('GET', ['store_products'], {
      query,
      needs: 'items',
      quiet: true,
    });
    return items;
  }
}

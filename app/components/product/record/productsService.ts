import type { Id } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { ProductPlacement, StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { getProductPageParams } from './products';
import * as api from './productsApi';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    productRatingChange: [reply: api.RatingReply, productId: number];
  }
}

export type CellVariant = 'default' | 'labelled' | 'tile';

interface ClickedProduct {
  product: StoreProduct;
  /** For analytics. */
  location?: string;
  /** Opens the product in a dialog instead of on its page. */
  modal?: boolean;
  placement?: ProductPlacement;
}

/** Fetches and rates products of the shopper's store, and opens them from lists. */
export class ProductsService {
  constructor(private readonly services: Services) {}

  /** Variant of all product cells. */
  get cellVariant(): CellVariant {
    const { config, rootScope } = this.services;
    if (config.react.enableNewItemTile || rootScope.isReactDemo()) return 'tile';
    return config.enableTrelliscoProductCell ? 'labelled' : 'default';
  }

  getProduct(id: Id) {
    return api.fetchProduct(this.services, id);
  }

  async getRelated(id: Id, limit: number) {
    const { items } = await api.fetchRelated(this.services, id, limit);
    return items;
  }

  /** Searches the order's store for products to add to a placed order. */
  searchForOrder(order: Order, search_term: string, page: number, limit: number) {
    return api.fetchForOrder(this.services, {
      search_term,
      limit,
      offset: (page - 1) * limit,
      sort: 'rank',
      store_id: order.store?.id ?? order.store_id,
      delivery_postal_code: order.delivery_address?.postal_code,
      fulfillment_type: order.fulfillment_type,
      order_id: order.id,
    });
  }

  async getSuggested(limit: number) {
    return (await api.fetchSuggested(this.services, limit)).items;
  }

  async getUnrated() {
    return (await api.fetchUnrated(this.services)).items;
  }

  /** Broadcasts `productRatingChange` after success. */
  async rate(id: number, stars: number) {
    const reply = await api.rate(this.services, id, stars);
    this.services.rootScope.broadcast('productRatingChange', reply, id);
  }

  /** Sends a tracking beacon to an advertiser, without the shop's headers. Never rejects. */
  async getBeacon(url?: string | null): Promise<void> {
    if (url) await fetch(url, { mode: 'no-cors', keepalive: true }).catch(() => {});
  }

  cellOnClick({ product, location, modal, placement = {} }: ClickedProduct) {
    const { productDetailsModal, router } = this.services;
    void this.getBeacon(product.onClickBeacon);
    if (modal) productDetailsModal.open(product.id, { location }, placement);
    else void router.stateService.go('main.product', getProductPageParams(product, placement));
  }
}

/*
 * Offers the price alert requests as a service and announces toggles to the rest of the app. A
 * toggle waits for the server first and then broadcasts `priceAlertChange`, so listeners hear of a
 * change only after it succeeded.
 */
import type { Id } from '../../../shared/records/common';
import type { PriceAlert } from '../../../shared/records/priceAlert';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import * as api from './priceAlertsApi';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** `priceAlert` is `null` after its removal. */
    priceAlertChange: [change: { productId: Id; priceAlert: PriceAlert | null }];
  }
}

/** Adds, removes and lists price alerts. */
export class PriceAlertsService {
  constructor(private readonly services: Services) {}

  /** Set `quiet` if the caller shows errors. */
  addPriceAlert(productId: Id, quiet?: boolean) {
    return api.create(this.services, productId, quiet);
  }

  async deletePriceAlert(id: Id, quiet?: boolean) {
    await api.remove(this.services, id, quiet);
  }

  async getAllPriceAlerts(): Promise<readonly PriceAlert[]> {
    return (await this.services.userApi.user.getPriceAlerts()).items;
  }

  /**
   * Deletes the given alert, or creates one if there is none. A failed request rejects before the
   * broadcast. Calling `addPriceAlert` or `deletePriceAlert` directly broadcasts nothing.
   */
  async togglePriceAlert({ id, price_alert }: Pick<StoreProduct, 'id' | 'price_alert'>) {
    const priceAlert = price_alert ? null : await this.addPriceAlert(id);
    if (price_alert) await this.deletePriceAlert(price_alert.id);
    this.services.rootScope.broadcast('priceAlertChange', { productId: id, priceAlert });
  }
}

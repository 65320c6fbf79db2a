import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { ViewedRecord } from './viewOrder';

/** Order functions for other features. */
export class OrderService {
  constructor(private readonly services: Services) {}

  /** Opens an order or a receipt, on the shop's pages or on Trellisco's. */
  async handleViewOrderClick(record: ViewedRecord) {
    const actions = await loadActions(this.services).catch(() => undefined);
    await actions?.viewOrder(this.services, record);
  }
}

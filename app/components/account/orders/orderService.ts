import type { ClientConfig } from '../../../shell/config/config';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import type { ViewedRecord } from './viewOrder';

/** What other pages want of orders: the way to their pages, and the name of their fee. */
export class OrderService {
  constructor(private readonly services: Services) {}

  fulfillmentLabel({ meta }: Pick<ClientConfig['additionalFees'][number], 'meta'>, fulfillmentType: string) {
    const labels: Partial<Record<string, string>> = { pickup: texts.pickupFee, delivery: texts.deliveryFee };
    return meta?.isFulfillmentFee ? labels[fulfillmentType] : undefined;
  }

  /** Opens an order or a receipt, on the shop's pages or the maker's. */
  async handleViewOrderClick(record: ViewedRecord) {
    const code = await loadActions(this.services).catch(() => undefined);
    await code?.viewOrder(this.services, record);
  }
}

import type { ClientConfig } from '../../../shell/config/config';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import type { ViewedRecord } from './viewOrder';

/** Order functions for other features. */
export class OrderService {
  constructor(private readonly services: Services) {}

  fulfillmentLabel({ meta }: Pick<ClientConfig['additionalFees'][number], 'meta'>, fulfillmentType: string) {
    const labels: Partial<Record<string, string>> = { pickup: texts.pickupFee, delivery: texts.deliveryFee };
    return meta?.isFulfillmentFee ? labels[fulfillmentType] : undefined;
  }

  /** Opens an order or a receipt, on the shop's pages or on Trellisco's. */
  async handleViewOrderClick(record: ViewedRecord) {
    const actions = await loadActions(this.services).catch(() => undefined);
    await actions?.viewOrder(this.services, record);
  }
}

import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';

/** The pages of placed orders. */
export class OrderService {
  constructor(private readonly services: Services) {}

  handleViewOrderClick({ id, type }: Pick<Order, 'id' | 'type'>) {
    const page = type === 'purchase' ? 'purchase' : 'order';
    return this.services.router.stateService.go(`main.account.orderHistory.${page}`, { id });
  }
}

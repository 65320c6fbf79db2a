/*
 * Passes the operations that put an order into the cart or take it out on to `OrderChange`, which
 * is requested only when one of them is called. `change` awaits `actions` before it asks
 * `services` for the instance. Callers get no result, but a failed load or operation rejects their
 * promise.
 */
import type { Order } from '../../../shared/records/order';
import { actions } from '../../../shell/later';
import type { Services } from '../../../shell/services';

/** Turns the cart into a placed order and back. `cartService` offers these operations. */
export class OrderModificationService {
  constructor(private readonly services: Services) {}

  private async change() {
    const { OrderChange } = await actions(this.services);
    return this.services.get(OrderChange);
  }

  async modifyOrder(order: Order) {
    await (await this.change()).modifyOrder(order);
  }

  async enterModifyState(order: Order, goToCart?: boolean, temporaryState?: string | null) {
    await (await this.change()).enterModifyState(order, goToCart, temporaryState);
  }

  async cancelOrderModification(returnState?: string) {
    await (await this.change()).cancelOrderModification(returnState);
  }

  async resetToPreModCart() {
    await (await this.change()).resetToPreModCart();
  }

  async resetToPreModContext() {
    await (await this.change()).resetToPreModContext();
  }
}

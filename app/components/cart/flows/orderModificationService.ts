import type { Order } from '../../../shared/records/order';

/** Turns the cart into a placed order and back. `cartService` offers these operations. */
export class OrderModificationService {
  async modifyOrder(_order: Order) {}
  async enterModifyState(_order: Order, _goToCart = true, _temporaryState: string | null = null) {}
  async cancelOrderModification(_returnState = 'main.account.orderHistory.order') {}
  async resetToPreModCart() {}
  async resetToPreModContext() {}
}

import { isRejected } from '../../../platform/http/apiFailure';
import type { EditedOrder } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { CartBackup } from './cartBackup';

type Destination = Pick<EditedOrder, 'delivery_address' | 'store_id'> & { fulfillment_type: string };

/** An order has a store and a way of shopping of its own: while it is in the cart, the shopper shops there. */
export class OrderContext {
  constructor(private readonly services: Services) {}

  /** The pages that the change belongs to are told to the shopper's other devices as well. */
  async switchToOrder({ delivery_address, fulfillment_type, store_id }: Destination, pages: string | null = null) {
    const isDelivery = fulfillment_type === 'delivery';
    await this.apply({
      ...(isDelivery && delivery_address && this.services.auth.getContextFromAddress(delivery_address)),
      intent: isDelivery ? 'delivery' : 'pickup',
      storeNumber: Number(store_id),
      isTemporaryModify: pages,
    });
  }

  /** Back to what was his before. */
  async restore() {
    const { auth, cartStoreService, get } = this.services;
    const { context } = get(CartBackup);
    const { order } = cartStoreService.fields ?? {};
    // This page may not know which store holds: answers were lost, or another tab has changed it.
    if (context || order) await auth.fetch();
    if (context)
      // Whoever had chosen no address has none of the order's.
      await this.apply({
        ...auth.getContextFromAddress(context, true),
        ...context,
        isTemporaryModify: null,
      }).catch((failure) => {
        // The store may have closed for good: his goods come back all the same.
        if (!isRejected(failure)) throw failure;
      });
    else if (order?.fulfillment_type && order.delivery_address && order.store_id) await this.switchToOrder(order);
    else if (auth.getContext().isTemporaryModify) await auth.setContext({ isTemporaryModify: null });
  }

  /** Another device may have ended the change, and then have chosen another store: that choice is newer. */
  async isSuperseded() {
    const { auth, get } = this.services;
    const { context, order } = get(CartBackup);
    if (!context || !order) return false;
    const placed = await get(Orders).fetch(order, true);
    return ![context.storeNumber, placed.store_id].some((known) => sameId(known, auth.getStore()));
  }

  private async apply({ shopping_mode, isTemporaryModify: pages, ...context }: UserContext) {
    const { auth } = this.services;
    const { storeNumber } = context;
    if (storeNumber && storeNumber !== auth.getStore()) await auth.update({ store_id: storeNumber });
    const isNews = pages || auth.getContext().isTemporaryModify;
    await auth.setContext({
      ...context,
      intent: shopping_mode ?? context.intent,
      ...(isNews && { isTemporaryModify: pages }),
    });
  }
}

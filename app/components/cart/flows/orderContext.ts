import { isRejected } from '../../../platform/http/apiFailure';
import type { EditedOrder } from '../../../shared/records/cart';
import type { UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { RegularCart } from './regularCart';

type Destination = Pick<EditedOrder, 'delivery_address' | 'store_id'> & { fulfillment_type: string };

/** Switches to the store and shopping mode of an edited order, and back. */
export class OrderContext {
  constructor(private readonly services: Services) {}

  /** `statePrefix` is stored on the server, so that other devices know where the order is edited. */
  async switchToOrder(
    { delivery_address, fulfillment_type, store_id }: Destination,
    statePrefix: string | null = null,
  ) {
    const isDelivery = fulfillment_type === 'delivery';
    await this.apply({
      ...(isDelivery && delivery_address && this.services.auth.getContextFromAddress(delivery_address)),
      intent: isDelivery ? 'delivery' : 'pickup',
      storeNumber: Number(store_id),
      isTemporaryModify: statePrefix,
    });
  }

  /** Restores store and shopping mode from before the edit. */
  async restore() {
    const { auth, cartStoreService, get } = this.services;
    const { backupContext: context } = get(RegularCart);
    const { order } = cartStoreService.fields ?? {};
    if (context)
      // Empty address fields clear those of the order.
      await this.apply({
        ...auth.getContextFromAddress(context, true),
        ...context,
        isTemporaryModify: null,
      }).catch((failure) => {
        // The store may no longer exist. The cart has to be restored anyway.
        if (!isRejected(failure)) throw failure;
      });
    else if (order?.fulfillment_type && order.delivery_address && order.store_id) await this.switchToOrder(order);
    else if (auth.getContext().isTemporaryModify) await auth.setContext({ isTemporaryModify: null });
  }

  private async apply({ shopping_mode, isTemporaryModify: statePrefix, ...context }: UserContext) {
    const { auth } = this.services;
    const { storeNumber } = context;
    if (storeNumber && storeNumber !== auth.getStore()) await auth.update({ store_id: storeNumber });
    const hasChangedPrefix = statePrefix || auth.getContext().isTemporaryModify;
    await auth.setContext({
      ...context,
      intent: shopping_mode ?? context.intent,
      ...(hasChangedPrefix && { isTemporaryModify: statePrefix }),
    });
  }
}

import type { Store } from '../../../shared/records/store';
import { SHOPPING_MODES } from '../../../shared/records/user';

/** Changes that the server can compare the cart for. */
export type CartCompareType = 'store' | 'address' | 'timeslot' | 'fulfillment' | 'reservation';

/** Effects that a comparison can report. */
export type NotificationType = 'price' | 'stock' | 'offer';

export function storeSupportsIntent(store: Pick<Store, 'has_pickup' | 'has_delivery'>, intent?: string | null) {
  if (intent === SHOPPING_MODES.PICKUP) return store.has_pickup;
  return intent === SHOPPING_MODES.DELIVERY ? store.has_delivery : true;
}

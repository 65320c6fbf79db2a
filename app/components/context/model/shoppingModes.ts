import type { Store } from '../../../shared/records/store';
import { SHOPPING_MODES } from '../../../shared/records/user';

/** Changes that the server can compare the cart for. */
const CART_COMPARE_TYPES = {
  STORE: 'store',
  ADDRESS: 'address',
  TIMESLOT: 'timeslot',
  FULFILLMENT: 'fulfillment',
  RESERVATION: 'reservation',
} as const;
export type CartCompareType = (typeof CART_COMPARE_TYPES)[keyof typeof CART_COMPARE_TYPES];

/** Effects that a comparison can report. */
export const NOTIFICATION_TYPES = { PRICE: 'price', STOCK: 'stock', OFFER: 'offer' } as const;
export type NotificationType = (typeof NOTIFICATION_TYPES)[keyof typeof NOTIFICATION_TYPES];

export function storeSupportsIntent(store: Pick<Store, 'has_pickup' | 'has_delivery'>, intent?: string | null) {
  if (intent === SHOPPING_MODES.PICKUP) return store.has_pickup;
  return intent === SHOPPING_MODES.DELIVERY ? store.has_delivery : true;
}

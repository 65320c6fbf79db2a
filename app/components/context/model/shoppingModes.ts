import type { Store } from '../../../shared/records/store';
import { SHOPPING_MODES } from '../../../shared/records/user';

/** The changes of which the server can say what they would do to the cart. */
const CART_COMPARE_TYPES = {
  STORE: 'store',
  ADDRESS: 'address',
  TIMESLOT: 'timeslot',
  FULFILLMENT: 'fulfillment',
  RESERVATION: 'reservation',
} as const;
export type CartCompareType = (typeof CART_COMPARE_TYPES)[keyof typeof CART_COMPARE_TYPES];

/** What such a change can touch. */
export const NOTIFICATION_TYPES = { PRICE: 'price', STOCK: 'stock', OFFER: 'offer' } as const;
export type NotificationType = (typeof NOTIFICATION_TYPES)[keyof typeof NOTIFICATION_TYPES];

export function storeSupportsIntent(store: Pick<Store, 'has_pickup' | 'has_delivery'>, intent?: string | null) {
  if (intent === SHOPPING_MODES.PICKUP) return store.has_pickup;
  return intent === SHOPPING_MODES.DELIVERY ? store.has_delivery : true;
}

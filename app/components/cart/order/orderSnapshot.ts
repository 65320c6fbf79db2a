import { apiDate } from '../../../shared/filters/dates';
import type { CartItem } from '../../../shared/records/cart';
import { toCents } from '../../../shared/records/money';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';

/**
 * What the checkout shows when the shopper places the order, as comparable strings. `total` is empty without a
 * validated total. Persisted: the property names are part of the storage format.
 */
export type OrderSnapshot = Record<'order' | 'items' | 'way' | 'store' | 'address' | 'note' | 'time' | 'total', string>;
export type SnapshotField = keyof OrderSnapshot;

/** In the order of the error message. Without `total`, which changes with most of the others. */
const COMPARED_FIELDS: readonly SnapshotField[] = ['order', 'items', 'way', 'store', 'address', 'note', 'time'];

/** Snapshot of the current state, including changes that are not sent yet. */
export function createOrderSnapshot(services: Services): OrderSnapshot {
  const { auth, cartService, cartStoreService: cart, reservationService } = services;
  const { address_id, deliveryPostalCode, street_address } = auth.getContext();
  const { cartFinalTotal, isValidatingCart, syncing } = cartService;
  const isTotalKnown = cartFinalTotal !== undefined && !cart.hasUnsentChanges && !syncing && !isValidatingCart;
  return {
    order: String(cart.fields?.order?.id ?? ''),
    items: getLinesKey(getCurrentItems(services, cart.items)),
    way: auth.getCurrentShoppingMode() ?? '',
    store: String(auth.getStore() ?? ''),
    address: auth.intent.delivery() ? [address_id || street_address, deliveryPostalCode].join() : '',
    note: (auth.intent.delivery() && cart.fields?.comment) || '',
    time: getTimeKey(reservationService.reservation),
    total: isTotalKnown ? String(toCents(cartFinalTotal)) : '',
  };
}

/** The shopper may have a second cart of another type, such as catering. */
export const getCurrentItems = ({ cartService }: Services, items: readonly CartItem[]) => {
  const type = cartService.getCurrentCartType();
  return items.filter(({ cart_type = type }) => cart_type === type);
};

export const getLinesKey = (items: readonly CartItem[]) =>
  items
    .flatMap(({ quantity, store_product }) => (quantity && store_product ? `${store_product.id}:${quantity}` : []))
    .sort()
    .join();

/** Returns the quantity of each product in a result of `getLinesKey`. Lines with different options are added up. */
export function getQuantities(linesKey: string) {
  const quantities = new Map<string, number>();
  for (const line of linesKey.split(',').filter(Boolean)) {
    const [id = '', quantity] = line.split(':');
    quantities.set(id, (quantities.get(id) ?? 0) + Number(quantity));
  }
  return quantities;
}

export function getTimeKey(reservation: Partial<TimeslotEntry> | null) {
  const { fulfillment_date, timeslot } = reservation ?? {};
  if (!timeslot) return '';
  const { from_time, polytype, to_time, within_hours } = timeslot;
  // The bounds of "within 2 hours" move with the clock.
  const day = apiDate(fulfillment_date, 'YYYY-MM-DD');
  return (polytype ? [polytype, within_hours] : [day, from_time, to_time]).join(' ');
}

export const getChangedFields = (shown: OrderSnapshot, now: OrderSnapshot) =>
  COMPARED_FIELDS.filter((field) => shown[field] !== now[field]);

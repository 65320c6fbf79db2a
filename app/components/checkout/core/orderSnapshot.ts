import { ShopperError } from '../../../platform/http/apiFailure';
import type { CartItem } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import { toCents } from '../../../shared/records/money';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { texts as cart } from '../../cart/flows/texts';
import { texts } from './texts';

/** What a shopper agrees to when he orders, as texts that can be compared. The total is empty where no check has told it. */
export type OrderSnapshot = Record<'order' | 'items' | 'way' | 'store' | 'address' | 'note' | 'time' | 'total', string>;
type SnapshotField = keyof OrderSnapshot;

/** In the order in which the shopper is told. Goods of another price are told as goods. */
const COMPARED_FIELDS: readonly SnapshotField[] = ['order', 'items', 'way', 'store', 'address', 'note', 'time'];

/** As the page shows it now, with what the shopper has just changed himself. */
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

/** Another cart may wait beside the one that is ordered. */
export const getCurrentItems = ({ cartService }: Services, items: readonly CartItem[]) => {
  const type = cartService.getCurrentCartType();
  return items.filter(({ cart_type = type }) => cart_type === type);
};

export const getLinesKey = (items: readonly CartItem[]) =>
  items
    .flatMap(({ quantity, store_product }) => (quantity && store_product ? `${store_product.id}:${quantity}` : []))
    .sort()
    .join();

/** The products of such lines. */
export const getProductIds = (lines: string) => lines.split(',').flatMap((line) => line.split(':')[0] || []);

export function getTimeKey(held: Partial<TimeslotEntry> | null) {
  const { fulfillment_date = '', timeslot } = held ?? {};
  if (!timeslot) return '';
  const { from_time, polytype, to_time, within_hours } = timeslot;
  // "Within 2 hours" goes with the clock.
  return (polytype ? [polytype, within_hours] : [fulfillment_date.split('T')[0], from_time, to_time]).join(' ');
}

/** What isn't as the shopper has seen it. */
export const getChangedFields = (shown: OrderSnapshot, now: OrderSnapshot) => COMPARED_FIELDS.filter((fact) => shown[fact] !== now[fact]);

/** An order that isn't placed for a reason of the shop's own. The message is for the shopper; without one he knows. */
export class OrderStopped extends ShopperError {
  constructor(
    message: string,
    /** What follows once he has read it. */
    readonly onDismissed: () => unknown = () => {},
    options?: ErrorOptions,
  ) {
    super(message, options);
  }
}

/** "the store, the way you get your groceries and the time" */
export function joinFieldNames(facts: readonly SnapshotField[]) {
  const names = facts.map((fact) => texts.orderFacts[fact]);
  return [names.slice(0, -1).join(', '), ...names.slice(-1)].filter(Boolean).join(` ${texts.and} `);
}

export const createOrderChangedError = (facts: readonly SnapshotField[]) =>
  new OrderStopped(texts.orderChanged.replace('${changes}', joinFieldNames(facts)));

/** The placed order shows as it is. */
const createErrorWithOrderPage = (message: string, { router }: Services, id: Id) =>
  new OrderStopped(message, () => router.stateService.go('main.account.orderHistory.order', { id }));

/** The shopper's own cart has come back, and isn't what he meant to order. */
export const createEditEndedError = (services: Services, id: Id) => createErrorWithOrderPage(texts.orderChangeEnded, services, id);

export const createOrderedElsewhereError = (services: Services, id: Id) => createErrorWithOrderPage(cart.cartOrdered, services, id);

/** Another page or device has taken all out, without an order. */
export const createCartEmptyError = ({ router }: Services) =>
  new OrderStopped(texts.noItemsInCart, () => router.stateService.go('main.checkout.cart'));

import { fetchOptional } from '../../../platform/http/fetchOptional';
import { apiDate } from '../../../shared/filters/dates';
import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { OrderListItem } from '../../../shared/records/order';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { isItemMatching } from '../core/cartItems';
import { sendByBisection } from '../core/sendByBisection';
import { RegularCart } from './regularCart';

/** Tolerated difference between the clocks of server and device, in milliseconds. */
const CLOCK_TOLERANCE = 60_000;

/**
 * `at` is the time at which a device last saw the cart, `placed` the IDs of the orders placed before, if known. Without
 * them `at` decides, which fails in another time zone than the store's: orders have local timestamps.
 */
type LastSeen = { at: number; placed?: readonly Id[] };

export const findLine = <Line extends CartItem>(lines: readonly Line[] | undefined, item: CartItem) =>
  lines?.find((line) => isItemMatching(line, item));

/** Fetches the lines of all relevant orders placed since the cart was last seen. */
export async function fetchOrderedItems(
  { get }: Services,
  { at, placed }: LastSeen,
  isRelevant: (order: OrderListItem) => boolean = () => true,
) {
  const orders = get(Orders);
  const isNewer = ({ id, timestamp = '' }: OrderListItem) =>
    placed ? !placed.some((one) => sameId(one, id)) : Date.parse(timestamp) > at - CLOCK_TOLERANCE;
  const newer = (await orders.fetchLatest()).filter((one) => isNewer(one) && isRelevant(one));
  const found = await Promise.all(newer.map(({ id }) => orders.fetch(id, true)));
  return found.flatMap(({ order_items }) => order_items);
}

/**
 * True if an edit has ended on another device without restoring the regular cart, for example because its page was
 * closed.
 */
export async function isRegularCartLost(services: Services) {
  const { auth, cartStoreService, get } = services;
  const { isOutdated, snapshot, state } = get(RegularCart);
  if (!isOutdated || !snapshot || state === 'backedUp') return false;
  // The device that restores the cart clears `isTemporaryModify`.
  if (auth.getContext().isTemporaryModify) return !snapshot.context.isTemporaryModify;
  if (state === 'current' || !snapshot.items.length || cartStoreService.countItems()) return false;
  // If some of the items were ordered since, the cart had been restored, and the shopper has removed the rest.
  const ordered = await fetchOrderedItems(services, snapshot, ({ id }) => !sameId(id, snapshot.order));
  return !ordered.some((line) => findLine(snapshot.items, line));
}

/**
 * Adds the backup to the requested cart, without items that were ordered since or are in the cart already. Resolves to
 * the result. A cart with an order stays unchanged.
 */
export async function restoreItems(services: Services, request: Promise<ShoppingList>): Promise<ShoppingList> {
  const { cartApi, cartStoreService: cart, get } = services;
  const regularCart = get(RegularCart);
  const { backup, backupItems } = regularCart;
  const [own, ordered = []] = await Promise.all([
    request,
    backup && backupItems?.length ? fetchOptional(() => fetchOrderedItems(services, backup)) : [],
  ]);
  if (own.order || !backup || !backupItems) return own;
  cart.applyServerState(own);
  const items = backupItems.filter((item) => !findLine(ordered, item));
  const isInCart = (item: CartItem) => Boolean(findLine(cart.items, item)?.quantity);
  const missing = items.filter((item) => !isInCart(item));
  // The preferences of an ordered cart don't belong to the next one.
  const fields = items.length < backupItems.length ? {} : backup.fields;
  // Newer preferences on the server win. An empty comment is the default, so it doesn't replace the stored one.
  const { orderPreferences } = cart;
  const comment = orderPreferences.comment || fields.comment;
  const all = { ...fields, ...(orderPreferences.tip_total && { tip_percent: null }), ...orderPreferences, comment };
  const parts = [{ fields: all, changes: [] }, ...missing.map((item) => ({ item, changes: [] }))];
  const isRestored = await sendByBisection(parts, cartApi).catch(async (failure) => {
    // Possibly only the response was lost. If all items have arrived the backup is deleted: items removed from now on
    // must not reappear.
    cart.applyServerState(await cartApi.get(true));
    if (!items.every(isInCart)) throw failure;
    return true;
  });
  if (!isRestored) throw new Error('The server rejected the items of the regular cart');
  regularCart.markItemsRestored();
  return cartApi.get(true);
}

/** Reserves the timeslot of the regular cart again. If it is no longer available, the checkout asks for another one. */
export async function restoreTimeslot(
  { cartService, reservationService }: Services,
  { fulfillment_date, timeslot }: TimeslotEntry,
) {
  const cart_id = cartService.getCartId();
  if (cartService.getCartOrder() || (await fetchOptional(() => reservationService.fetch({ cart_id })))) return;
  const entry = { fulfillment_date: apiDate(fulfillment_date, 'YYYY-MM-DD'), timeslot, cart_id };
  await reservationService.makeReservation(entry).catch(() => {});
}

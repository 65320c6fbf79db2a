import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { Order, OrderItem } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import { getLocalChanges, getOrderedLines, hasChanges } from '../../account/orders/edit/editedLines';
import { Orders } from '../../account/orders/orders';
import { isItemMatching } from '../core/cartItems';
import { getLinesKey } from '../order/orderSnapshot';
import { hasOrderedLines, ORDERED_LINES_KEY } from './orderEditTab';

type Line = Pick<CartItem, 'store_product' | 'product_config' | 'quantity' | 'comment' | 'allow_substitutions'>;

type Lines = readonly OrderItem[];

const isSame = (one: Line, other: Line) =>
  isItemMatching(one, other) &&
  one.quantity === other.quantity &&
  (one.comment || '') === (other.comment || '') &&
  Boolean(one.allow_substitutions) === Boolean(other.allow_substitutions);

/** Stores the order's lines when it comes into the cart. They can still be changed on the order's own page. */
export const storeOrderedLines = ({ legacyStorage }: Services, order: Pick<Order, 'id' | 'order_items'>) =>
  legacyStorage.setItem(ORDERED_LINES_KEY, { id: order.id, lines: getOrderedLines(order) });

function readStoredLines({ legacyStorage }: Services, id: Id) {
  const stored = legacyStorage.getItem<{ id: Id; lines: OrderItem[] }>(ORDERED_LINES_KEY);
  return sameId(stored?.id, id) ? stored : null;
}

/** True if the edit of the order began on this device. */
export const hasStoredLines = (services: Services, id: Id) => Boolean(readStoredLines(services, id));

/** Also true if the original lines are unknown, because the edit began on another device. */
export function mayHaveChangedLines(services: Services, id: Id) {
  const stored = readStoredLines(services, id);
  return !stored || getLinesKey(stored.lines) !== getLinesKey(services.cartStoreService.items);
}

/** Applies changes made to the order since then to the cart, because the cart's lines will replace the order's. */
export async function applyOrderUpdates(services: Services, id: Id) {
  const stored = readStoredLines(services, id);
  const order = stored && (await fetchOptional(() => services.get(Orders).fetch(id, true)));
  if (!order) return;
  const lines = getOrderedLines(order);
  if (hasChanges(lines, stored.lines)) await updateEditedCart(services, id, stored.lines, lines);
}

/**
 * Applies saved changes of the order to the cart, if it holds the order. The hosted checkout doesn't check for such
 * changes before it replaces the order's lines.
 */
export async function updateEditedCart(services: Services, id: Id, before: Lines, lines: OrderItem[]) {
  const { cartApi, cartStoreService, userApi } = services;
  await cartStoreService.runInCart(async () => {
    const cart = await cartApi.get(true);
    if (!sameId(cart.order?.id, id)) return cart;
    const { context } = await userApi.user.get();
    if (!hasOrderedLines(context?.isTemporaryModify)) return cart;
    const items = getMissingChanges(before, lines, cart.items);
    const updated = items.length ? await cartApi.update({ items }) : cart;
    // Later changes in the cart are newer than these lines.
    if (readStoredLines(services, id)) storeOrderedLines(services, { id, order_items: lines });
    return updated;
  });
}

/** Returns the changes of the order as cart items. */
export function getMissingChanges(before: Lines, lines: Lines, inCart: readonly CartItem[]): CartItem[] {
  const find = <Of extends Line>(all: readonly Of[], line: Line) => all.find((one) => isItemMatching(one, line));
  const changed = lines.filter((line) => !before.some((one) => isSame(one, line)));
  // Keeps other changes that the shopper has made to the line in the cart.
  const updated = changed.map((line): CartItem => {
    const cartLine = find(inCart, line);
    return cartLine ? { ...cartLine, ...getLocalChanges(line, find(before, line)) } : line;
  });
  const removed = before.filter((line) => !find(lines, line));
  return [...updated, ...removed.map((line) => ({ ...line, quantity: 0 }))];
}

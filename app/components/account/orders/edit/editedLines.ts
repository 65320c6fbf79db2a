import type { CartItem } from '../../../../shared/records/cart';
import type { Order, OrderItem } from '../../../../shared/records/order';
import type { StoreProduct } from '../../../../shared/records/product';
import { isItemMatching } from '../../../cart/core/cartItems';
import type { OrderEditStash } from '../orders';

/** Tells the lines of an order apart, also those that the server hasn't numbered. */
export const getLineNumber = ({ id, line_number, lineNumber }: OrderItem) => line_number || lineNumber || `id ${id}`;

export const getMinQuantity = ({ store_product }: Pick<OrderItem, 'store_product'>) =>
  store_product?.ordering_parameters.min ?? 0;

export function clampQuantity(product: StoreProduct | undefined, quantity: number) {
  const { min = 0, max = Infinity } = product?.ordering_parameters ?? {};
  // Weights go in tenths, which binary numbers can't add exactly.
  return Number(Math.min(Math.max(quantity, min), max).toFixed(4));
}

/** The lines as they were ordered. The note's editor wants the note under its cart name too. */
export const getOrderedLines = ({ order_items }: Pick<Order, 'order_items'>): OrderItem[] =>
  order_items.map((item) => ({ ...item, comment: item.customer_comment }));

/** What the editor begins with: the order, or where it was left to look for more goods, with those that were found. */
export function getInitialLines(order: Order, stash?: OrderEditStash): OrderItem[] {
  const ordered = getOrderedLines(order);
  const lines = stash ? rebaseLines(stash.modifyOrderItems, stash.placed, ordered) : ordered;
  for (const added of stash?.appendedItems ?? []) {
    const at = lines.findIndex((line) => isItemMatching(line, added));
    const known = lines[at];
    if (known) lines[at] = { ...known, quantity: clampQuantity(added.store_product, known.quantity + added.quantity) };
    else lines.push(createAppendedLine(added, lines));
  }
  return lines;
}

/** A number that no line has. */
function getFreeLineNumber(lines: readonly OrderItem[]) {
  let number = lines.length + 1;
  while (lines.some((line) => getLineNumber(line) === String(number))) number += 1;
  return String(number);
}

function createAppendedLine(item: CartItem, lines: readonly OrderItem[]): OrderItem {
  const { quantity, store_product } = item;
  return {
    ...item,
    ext_data: {},
    line_number: getFreeLineNumber(lines),
    status: 'original',
    allow_substitutions: true,
    comment: '',
    customer_comment: '',
    uom: (store_product?.display_uom || 'ea').toUpperCase(),
    sub_total: ((store_product?.base_price ?? 0) * quantity).toFixed(2),
    actual_quantity: quantity,
  };
}

/** Another product may have the number by now. */
const serializeChoices = (line: OrderItem) => {
  const { allow_substitutions: mayReplace, customer_comment: note, quantity, store_product } = line;
  return JSON.stringify([getLineNumber(line), store_product?.id, quantity, note || '', Boolean(mayReplace)]);
};

/** Whether the shopper wants anything else than he has ordered. Amounts follow from that. */
export const hasChanges = (lines: readonly OrderItem[], placed: readonly OrderItem[]) =>
  lines.map(serializeChoices).sort().join() !== placed.map(serializeChoices).sort().join();

/** What its shopper has chosen for a line since it was as before. The rest may have been changed elsewhere. */
export function getLocalChanges(own: OrderItem, before?: OrderItem) {
  const { allow_substitutions, comment, customer_comment, quantity } = own;
  const isOwn = (key: 'allow_substitutions' | 'customer_comment' | 'quantity') =>
    !before || (own[key] || 0) !== (before[key] || 0);
  return {
    ...(isOwn('quantity') && { quantity }),
    ...(isOwn('allow_substitutions') && { allow_substitutions }),
    ...(isOwn('customer_comment') && { comment, customer_comment }),
  };
}

/** The lines that the order has by now, under numbers of its own, with what the shopper has changed since it had those before. */
export function rebaseLines(wanted: readonly OrderItem[], before: readonly OrderItem[], now: readonly OrderItem[]) {
  if (!hasChanges(now, before)) return [...wanted];
  const find = (lines: readonly OrderItem[], line: OrderItem) => lines.find((one) => isItemMatching(one, line));
  const lines = now.flatMap((line) => {
    const [old, own] = [find(before, line), find(wanted, line)];
    if (!own) return old ? [] : [line];
    if (old && !hasChanges([own], [old])) return [line];
    return [{ ...line, ...getLocalChanges(own, old) }];
  });
  for (const line of wanted) {
    if (find(before, line) || find(now, line)) continue;
    const isNumberTaken = lines.some((one) => getLineNumber(one) === getLineNumber(line));
    lines.push(isNumberTaken ? { ...line, line_number: getFreeLineNumber(lines) } : line);
  }
  return lines;
}

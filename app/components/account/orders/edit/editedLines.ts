import type { CartItem } from '../../../../shared/records/cart';
import type { Order, OrderItem } from '../../../../shared/records/order';
import type { StoreProduct } from '../../../../shared/records/product';
import { isItemMatching } from '../../../cart/core/cartItems';
import type { OrderEditStash } from '../orders';

/** Tells the lines of an order apart, also those that the server hasn't numbered. */
export const numberOf = ({ id, line_number, lineNumber }: OrderItem) => line_number || lineNumber || `id ${id}`;

export const minOf = ({ store_product }: Pick<OrderItem, 'store_product'>) =>
  store_product?.ordering_parameters.min ?? 0;

export function boundedQuantity(product: StoreProduct | undefined, quantity: number) {
  const { min = 0, max = Infinity } = product?.ordering_parameters ?? {};
  // Weights go in tenths, which binary numbers can't add exactly.
  return Number(Math.min(Math.max(quantity, min), max).toFixed(4));
}

/** The lines as they were ordered. The note's editor wants the note under its cart name too. */
export const orderedLines = ({ order_items }: Pick<Order, 'order_items'>): OrderItem[] =>
  order_items.map((item) => ({ ...item, comment: item.customer_comment }));

/** What the editor begins with: the order, or where it was left to look for more goods, with those that were found. */
export function openingLines(order: Order, stash?: OrderEditStash): OrderItem[] {
  const ordered = orderedLines(order);
  const lines = stash ? rebased(stash.modifyOrderItems, stash.placed, ordered) : ordered;
  for (const added of stash?.appendedItems ?? []) {
    const at = lines.findIndex((line) => isItemMatching(line, added));
    const known = lines[at];
    if (known)
      lines[at] = { ...known, quantity: boundedQuantity(added.store_product, known.quantity + added.quantity) };
    else lines.push(appendedLine(added, lines));
  }
  return lines;
}

/** A number that no line has. */
function freeNumber(lines: readonly OrderItem[]) {
  let number = lines.length + 1;
  while (lines.some((line) => numberOf(line) === String(number))) number += 1;
  return String(number);
}

function appendedLine(item: CartItem, lines: readonly OrderItem[]): OrderItem {
  const { quantity, store_product } = item;
  return {
    ...item,
    ext_data: {},
    line_number: freeNumber(lines),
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
const choicesOf = (line: OrderItem) => {
  const { allow_substitutions: mayReplace, customer_comment: note, quantity, store_product } = line;
  return JSON.stringify([numberOf(line), store_product?.id, quantity, note || '', Boolean(mayReplace)]);
};

/** Whether the shopper wants anything else than he has ordered. Amounts follow from that. */
export const isChanged = (lines: readonly OrderItem[], placed: readonly OrderItem[]) =>
  lines.map(choicesOf).sort().join() !== placed.map(choicesOf).sort().join();

/** What its shopper has chosen for a line since it was as before. The rest may have been changed elsewhere. */
export function chosenSince(own: OrderItem, before?: OrderItem) {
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
export function rebased(wanted: readonly OrderItem[], before: readonly OrderItem[], now: readonly OrderItem[]) {
  if (!isChanged(now, before)) return [...wanted];
  const find = (lines: readonly OrderItem[], line: OrderItem) => lines.find((one) => isItemMatching(one, line));
  const lines = now.flatMap((line) => {
    const [old, own] = [find(before, line), find(wanted, line)];
    if (!own) return old ? [] : [line];
    if (old && !isChanged([own], [old])) return [line];
    return [{ ...line, ...chosenSince(own, old) }];
  });
  for (const line of wanted) {
    if (find(before, line) || find(now, line)) continue;
    const isTaken = lines.some((one) => numberOf(one) === numberOf(line));
    lines.push(isTaken ? { ...line, line_number: freeNumber(lines) } : line);
  }
  return lines;
}

import type { CartItem } from '../../../../shared/records/cart';
import type { Order, OrderItem } from '../../../../shared/records/order';
import type { StoreProduct } from '../../../../shared/records/product';
import { isItemMatching } from '../../../cart/core/cartItems';
import type { OrderEditStash } from '../orders';

/** Unique number of a line, even if the server hasn't numbered the lines. */
export const getLineNumber = ({ id, line_number, lineNumber }: OrderItem) => line_number || lineNumber || `id ${id}`;

export const getMinQuantity = ({ store_product }: Pick<OrderItem, 'store_product'>) =>
  store_product?.ordering_parameters.min ?? 0;

export function clampQuantity(product: StoreProduct | undefined, quantity: number) {
  const { min = 0, max = Infinity } = product?.ordering_parameters ?? {};
  // Removes floating-point errors of weights.
  return Number(Math.min(Math.max(quantity, min), max).toFixed(4));
}

/** Returns the ordered lines. The notes editor reads the note from `comment`, as in cart items. */
export const getOrderedLines = ({ order_items }: { order_items: readonly OrderItem[] }): OrderItem[] =>
  order_items.map((item) => ({ ...item, comment: item.customer_comment }));

/** Returns the initial lines of the editor: those of the order, with stashed changes and added items. */
export function getInitialLines(order: Order, stash?: OrderEditStash): OrderItem[] {
  const ordered = getOrderedLines(order);
  const lines = stash ? rebaseLines(stash.modifyOrderItems, stash.placed, ordered) : ordered;
  for (const added of stash?.appendedItems ?? []) {
    const index = lines.findIndex((line) => isItemMatching(line, added));
    const existing = lines[index];
    if (existing)
      lines[index] = { ...existing, quantity: clampQuantity(added.store_product, existing.quantity + added.quantity) };
    else lines.push(createAppendedLine(added, lines));
  }
  return lines;
}

/** Returns an unused line number. */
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

/** Includes the product, because the server may reuse a line number. */
const serializeChoices = (line: OrderItem) => {
  const { allow_substitutions: allowsSubstitutions, customer_comment: note, quantity, store_product } = line;
  return JSON.stringify([getLineNumber(line), store_product?.id, quantity, note || '', Boolean(allowsSubstitutions)]);
};

/** Compares everything that the shopper can change, but no amounts. */
export const hasChanges = (lines: readonly OrderItem[], placed: readonly OrderItem[]) =>
  lines.map(serializeChoices).sort().join() !== placed.map(serializeChoices).sort().join();

/** Returns the fields that differ from `before`. The other fields may have changed on the server. */
export function getLocalChanges(local: OrderItem, before?: OrderItem) {
  const { allow_substitutions, comment, customer_comment, quantity } = local;
  const isChanged = (key: 'allow_substitutions' | 'customer_comment' | 'quantity') =>
    !before || (local[key] || 0) !== (before[key] || 0);
  return {
    ...(isChanged('quantity') && { quantity }),
    ...(isChanged('allow_substitutions') && { allow_substitutions }),
    ...(isChanged('customer_comment') && { comment, customer_comment }),
  };
}

/**
 * Applies the local changes between `before` and `edited` to the current server lines, which may have new line numbers.
 */
export function rebaseLines(edited: readonly OrderItem[], before: readonly OrderItem[], current: readonly OrderItem[]) {
  if (!hasChanges(current, before)) return [...edited];
  const find = (lines: readonly OrderItem[], line: OrderItem) => lines.find((one) => isItemMatching(one, line));
  const lines = current.flatMap((line) => {
    const [old, local] = [find(before, line), find(edited, line)];
    if (!local) return old ? [] : [line];
    if (old && !hasChanges([local], [old])) return [line];
    return [{ ...line, ...getLocalChanges(local, old) }];
  });
  for (const line of edited) {
    if (find(before, line) || find(current, line)) continue;
    const isNumberTaken = lines.some((one) => getLineNumber(one) === getLineNumber(line));
    lines.push(isNumberTaken ? { ...line, line_number: getFreeLineNumber(lines) } : line);
  }
  return lines;
}

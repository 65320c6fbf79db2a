import type { CartItem } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import { toCents } from '../../../shared/records/money';
import type { Order } from '../../../shared/records/order';
import { getLinesKey, getQuantities, type OrderSnapshot } from '../../cart/order/orderSnapshot';

interface Difference {
  ordered: number;
  shown: number;
}

/** How a placed order differs from what the shopper saw when placing it. */
export interface UnseenChanges {
  orderId: Id;
  items: (Difference & { name: string })[];
  /** In dollars; `undefined` if the total is as shown. */
  total?: Difference;
}

/**
 * Compares a placed order with the snapshot that was shown: another device can change the cart while the order request
 * is pending. `shownItems` provide the names of products that are missing in the order. Returns `undefined` if the
 * order contains the same items and doesn't cost more.
 */
export function findUnseenChanges(
  { estimated_totals, id: orderId, order_items }: Order,
  shown: Pick<OrderSnapshot, 'items' | 'total'>,
  shownItems: readonly CartItem[] = [],
): UnseenChanges | undefined {
  const [ordered, before] = [getQuantities(getLinesKey(order_items)), getQuantities(shown.items)];
  const names = new Map(
    [...shownItems, ...order_items].map(({ store_product }) => [String(store_product?.id), store_product?.name ?? '']),
  );
  const items = [...names]
    .map(([id, name]) => ({ name, ordered: ordered.get(id) ?? 0, shown: before.get(id) ?? 0 }))
    .filter((item) => item.ordered !== item.shown);
  const total = { ordered: toCents(estimated_totals?.total) / 100, shown: Number(shown.total) / 100 };
  const isComparable = Boolean(estimated_totals && shown.total);
  // A membership that was started with the order may have removed a fee.
  if (!items.length && !(isComparable && total.ordered > total.shown)) return undefined;
  return { orderId, items, ...(isComparable && total.ordered !== total.shown && { total }) };
}

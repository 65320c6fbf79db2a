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
  /** In dollars. */
  total: Difference;
}

/**
 * Compares a placed order with the snapshot that was shown: another device can change the cart while the order request
 * is pending. `shownItems` provide the names of products that are missing in the order.
 *
 * Returns `undefined` unless both products and total differ. The total alone also changes if the server calculates taxes
 * or weights again, the products alone if it adds a gift.
 */
export function findUnseenChanges(
  { estimated_totals, id: orderId, order_items }: Order,
  shown: OrderSnapshot,
  shownItems: readonly CartItem[] = [],
): UnseenChanges | undefined {
  const total = { ordered: toCents(estimated_totals?.total) / 100, shown: Number(shown.total) / 100 };
  if (!estimated_totals || !shown.total || total.ordered === total.shown) return undefined;
  const [ordered, before] = [getQuantities(getLinesKey(order_items)), getQuantities(shown.items)];
  const names = new Map(
    [...shownItems, ...order_items].map(({ store_product }) => [String(store_product?.id), store_product?.name ?? '']),
  );
  const items = [...names]
    .map(([id, name]) => ({ name, ordered: ordered.get(id) ?? 0, shown: before.get(id) ?? 0 }))
    .filter((item) => item.ordered !== item.shown);
  return items.length ? { orderId, items, total } : undefined;
}

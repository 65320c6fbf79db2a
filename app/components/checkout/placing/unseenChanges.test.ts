/*
 * Checks which differences between a placed order and the shown snapshot are reported: only those
 * where both the total and the quantities differ.
 */
import { expect, test } from 'vitest';
import type { Order } from '../../../shared/records/order';
import type { OrderSnapshot } from '../../cart/order/orderSnapshot';
import { findUnseenChanges } from './unseenChanges';

/**
 * Product 211 has two lines, 0.5 and 1, which have to add up to the 1.5 of `ham`. The total is in
 * cents: 1868 equals the `18.68` of an order.
 */
const shown = { items: '112:6,211:0.5,211:1', total: '1868' } as OrderSnapshot;
const line = (id: number, quantity: number) => ({ quantity, store_product: { id, name: `P${id}` } });
const [bananas, ham, gift] = [line(112, 6), line(211, 1.5), line(801, 1)];

test.each([
  { behavior: 'ignores a recalculated total', lines: [bananas, ham], total: '18.71', items: undefined },
  { behavior: 'ignores a free gift', lines: [bananas, ham, gift], total: '18.68', items: undefined },
  {
    behavior: 'returns additional and missing products',
    lines: [ham, gift],
    total: '19.80',
    items: [
      { name: 'P112', ordered: 0, shown: 6 },
      { name: 'P801', ordered: 1, shown: 0 },
    ],
  },
])('`findUnseenChanges` $behavior', ({ lines, total, items }) => {
  const order = { id: 7001, order_items: lines, estimated_totals: { total } } as Order;
  expect(findUnseenChanges(order, shown, [bananas, ham] as Order['order_items'])?.items).toEqual(items);
});

/*
 * Checks against the sandbox data that the displayed totals agree with the lines of each order,
 * edited order and receipt. Every case is reduced to cents and goes through the same `check`,
 * which collects mismatches so that one run reports them all.
 */
import { waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { ShopperSeedName } from '../../../../sandbox/data/shoppers';
import { toCents } from '../../../shared/records/money';
import type { OrderItem } from '../../../shared/records/order';
import { startServices } from '../../../testing';
import type { OrderTotalsLine } from '../../checkout/money/orderTotalsLine';
import { getOrderTotalsLines, getTotalParts } from './details/orderTotals';
import { getEditTotalsLines } from './edit/editTotals';
import { OrderEdit } from './edit/orderEdit';
import { Orders } from './orders';
import type { OrderCalculation } from './ordersApi';

/**
 * Rows of a type other than `value` carry no amount to add, and the empty array makes `flatMap`
 * drop them.
 */
const centsOf = (lines: readonly OrderTotalsLine[]) =>
  lines.flatMap((line) => (line.type === 'value' ? toCents(line.value) : []));
const sum = (cents: readonly number[]) => cents.reduce((total, one) => total + one, 0);
/**
 * A child item is paid on top of its parent: 2.00 with a child of 0.50 counts as 250 cents.
 */
const paid = (items: readonly OrderItem[]) =>
  sum(items.map(({ child_order_item: other, sub_total }) => toCents(sub_total) + toCents(other?.sub_total)));

test.each<ShopperSeedName>(['emma', 'olivia'])(
  'the totals of all orders and receipts of %s add up',
  async (signedIn) => {
    const { services } = startServices('/404', { shopper: { signedIn } });
    // The orders belong to the shopper, so the sign-in has to finish before the first request.
    await waitFor(() => expect(services.auth.user).toBeTruthy());
    const orders = services.get(Orders);
    await services.http.request('PUT', ['offers', 601], { body: { clipped: true } });
    const differences: string[] = [];
    /** The first row is the item total, the last one the sum of the others. */
    const check = (name: string, items: readonly OrderItem[], rows: readonly number[]) => {
      // Rows of 1000, -200, 80 and 880 sum to 1760; minus the last row this leaves 880, which
      // equals the total. An empty list of rows is reported as a difference.
      const total = rows.at(-1);
      if (paid(items) !== rows[0] || sum(rows) - Number(total) !== total)
        differences.push(`${name}: ${paid(items)}; ${rows}`);
    };
    const all = await services.http.request<{ items: { id: number }[] }>('GET', ['orders'], { query: { limit: 100 } });
    // Without this, an empty or short order list would let the loop pass with little or nothing
    // checked.
    expect(all.items.length).toBeGreaterThan(50);
    for (const { id } of all.items) {
      const order = await orders.fetch(id);
      check(`order ${id}`, order.order_items, centsOf(getOrderTotalsLines(services, order)));
      if (!order.can_modify) continue;
      const edit = new OrderEdit(services, order, []);
      // The cast allows a line with just a product id and a quantity. The check below uses the
      // lines returned by the calculation, not this one.
      const plan = { store_product: { id: 1801 }, quantity: 1 } as OrderItem;
      const calculation: OrderCalculation = await orders.calculate(id, { order_items: [...order.order_items, plan] });
      edit.totals = calculation.estimated_totals;
      const products = calculation.order_items.filter(({ store_product }) => store_product?.product_type === 'product');
      check(`editor ${id}`, products, centsOf(getEditTotalsLines(services, edit)));
    }
    for (const { id } of await orders.fetchPurchases({ limit: 100 })) {
      const { items, final_totals } = await orders.fetchPurchase(id);
      const rows = centsOf(getTotalParts(services, { final_totals } as never));
      // The total is appended because `check` expects it as the last row.
      check(`receipt ${id}`, items, [...rows, toCents(final_totals.total)]);
    }
    expect(differences).toEqual([]);
  },
);

/*
 * Checks for two shoppers that the rows of a totals list add up to its last row, on order pages,
 * confirmations, the order editor, both checkouts and receipts. Amounts become whole cents, taken
 * from line objects or from rendered text, and go to one check function that notes mismatches in a
 * shared list. That list is asserted only at the end. One cart serves the whole run of a shopper,
 * so it has to be synced and validated before its rows are read.
 */
import { render, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { toCents } from '../../../shared/records/money';
import type { OrderItem } from '../../../shared/records/order';
import { ServicesContext } from '../../../shell/services';
import { startServices } from '../../../testing';
import {
  createOrderLines,
  getOrderPageLines,
  getTotalsLines as getReceiptLines,
} from '../../account/orders/details/orderTotals';
import { getEditTotalsLines } from '../../account/orders/edit/editTotals';
import { OrderEdit } from '../../account/orders/edit/orderEdit';
import { Orders } from '../../account/orders/orders';
import type { OrderCalculation } from '../../account/orders/ordersApi';
import { CartTotals } from './CartTotals';
import { getCartAmounts, getCartSummaryLines } from './cartTotalsLines';
import type { OrderTotalsLine, Totals } from './orderTotalsLine';

/**
 * Lines of other types carry no amount to add: the empty array makes flatMap drop them.
 */
const centsOf = (lines: readonly OrderTotalsLine[]) =>
  lines.flatMap((line) => (line.type === 'value' ? toCents(line.value) : []));
/**
 * Adds whole cents, because sums of fractional dollars such as 0.1 + 0.2 would not compare
 * exactly.
 */
const sum = (cents: readonly number[]) => cents.reduce((total, one) => total + one, 0);
/**
 * The child item of an order item has its own sub_total, which counts towards the item total too.
 * Without a child this relies on toCents turning undefined into 0.
 */
const paid = (items: readonly OrderItem[]) =>
  sum(items.map(({ child_order_item: other, sub_total }) => toCents(sub_total) + toCents(other?.sub_total)));

test.each([
  { signedIn: 'emma', intent: 'pickup' },
  { signedIn: 'olivia', intent: 'delivery' },
] as const)('on all pages the totals of the orders, receipts and carts of $signedIn add up', async (shopper) => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { auth, cartService, cartStoreService, get, http } = services;
  await waitFor(() => expect(auth.user && cartService.cart).toBeTruthy());
  await http.request('PUT', ['offers', 601], { body: { clipped: true } });
  const orders = get(Orders);
  // Collected instead of asserted one by one, so a single failing run names every page that is
  // off.
  const differences: string[] = [];

  /** The first row is the item total, the last one the sum of the others. */
  function check(page: string, rows: readonly number[], items?: readonly OrderItem[]) {
    // Rows of 1000, 250 and 1250 pass, since 1000 + 250 is 1250. An empty list is reported,
    // because its sum of 0 differs from the undefined total.
    const total = rows.at(-1);
    // Without items the first row is compared with itself, so only the sum is checked.
    const itemTotal = items ? paid(items) : rows[0];
    if (itemTotal !== rows[0] || sum(rows.slice(0, -1)) !== total) differences.push(`${page}: ${itemTotal}; ${rows}`);
  }
  /** Rows of the old checkout and its confirmation page. */
  function renderOldTotals(totals: Totals | undefined) {
    // The last child node of a dd holds its current amount. Its text loses the dollar sign and the
    // commas before the conversion: "$1,234.50" becomes "1234.50".
    const { container, unmount } = render(
      <ServicesContext value={services}>
        <CartTotals cartTotals={totals} showFees />
      </ServicesContext>,
    );
    // Without previous amounts.
    const rows = [...container.querySelectorAll('dd')].map(({ lastChild }) =>
      toCents(lastChild?.textContent?.replace(/[$,]/g, '')),
    );
    unmount();
    return rows;
  }

  const all = await http.request<{ items: { id: number }[] }>('GET', ['orders'], { query: { limit: 100 } });
  // Keeps the test from passing on an empty or very short list of orders.
  expect(all.items.length).toBeGreaterThan(50);
  for (const [index, { id }] of all.items.entries()) {
    const order = await orders.fetch(id);
    check(`order ${id}`, centsOf(getOrderPageLines(services, order)), order.order_items);
    if (order.estimated_totals) check(`confirmation ${id}`, renderOldTotals(order.estimated_totals));
    if (order.can_modify) {
      const edit = new OrderEdit(services, order, []);
      const plan = { store_product: { id: 1801 }, quantity: 1 } as OrderItem;
      const calculation: OrderCalculation = await orders.calculate(id, { order_items: [...order.order_items, plan] });
      edit.totals = calculation.estimated_totals;
      // The first row of the editor is expected to cover only items of this product type, so
      // others in the calculation are left out of the comparison.
      const products = calculation.order_items.filter(({ store_product }) => store_product?.product_type === 'product');
      check(`editor ${id}`, centsOf(getEditTotalsLines(services, edit)), products);
    }

    // Catering products are available for pickup only.
    if (index >= 12 || order.fulfillment_type === 'catering_pickup') continue;
    // Only the first 12 orders get this far. The loop does not empty the cart between them.
    for (const { quantity, store_product } of order.order_items)
      if (store_product) cartStoreService.updateItemQuantity(store_product, quantity);
    // A tip is either a percentage or an amount, so the percentage is cleared when the amount is
    // set.
    cartService.updateFields({ tip_percent: null, tip_total: '3.00' });
    await cartService.sync();
    await cartService.validateCart({ with_fees: true });
    const rows = centsOf(getCartSummaryLines(services, shopper.intent, true));
    const tip = toCents(cartService.cart?.tip_total);
    // The summary lines contain neither tip nor final total, so both are appended, the total last
    // as check expects.
    check(`checkout ${id}`, [...rows, tip, toCents(cartService.getCartFinalTotal())]);
    check(`old checkout ${id}`, renderOldTotals(getCartAmounts(services)));
  }
  for (const { id } of await orders.fetchPurchases({ limit: 100 })) {
    const { final_totals, items } = await orders.fetchPurchase(id);
    const lines = createOrderLines(services, { final_totals });
    check(`receipt ${id}`, centsOf(getReceiptLines(lines)), items);
  }
  expect(differences).toEqual([]);
});

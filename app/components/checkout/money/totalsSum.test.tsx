import { render, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { toCents } from '../../../shared/records/money';
import type { Order } from '../../../shared/records/order';
import { ServicesContext } from '../../../shell/services';
import { startServices } from '../../../testing';
import { CheckoutService } from '../core/checkoutService';
import { CartTotals } from './CartTotals';
import { getOrderTotalsLines } from './cartTotalsLines';

const sum = (cents: readonly number[]) => cents.reduce((total, one) => total + one, 0);

test.each([
  { signedIn: 'emma', intent: 'pickup' },
  { signedIn: 'olivia', intent: 'delivery' },
] as const)('the totals of all orders of $signedIn add up in both checkouts', async ({ signedIn, intent }) => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: { signedIn, intent } });
  const { auth, cartService, cartStoreService, get, http } = services;
  await waitFor(() => expect(auth.user && cartService.cart).toBeTruthy());
  await http.request('PUT', ['offers', 601], { body: { clipped: true } });
  const off: string[] = [];
  const { items: orders } = await http.request<{ items: Order[] }>('GET', ['orders'], { query: { limit: 12 } });
  for (const { id } of orders) {
    const { fulfillment_type, order_items } = await http.request<Order>('GET', ['orders', id]);
    // Catering products are available for pickup only.
    if (fulfillment_type === 'catering_pickup') continue;
    for (const { quantity, store_product } of order_items)
      if (store_product) cartStoreService.updateItemQuantity(store_product, quantity);
    cartService.updateFields({ tip_percent: null, tip_total: '3.00' });
    await cartService.sync();
    await cartService.validateCart({ with_fees: true });
    get(CheckoutService).setCartValidated(true);
    const total = toCents(cartService.getCartFinalTotal());
    const tip = toCents(cartService.cart?.tip_total);
    const rows = getOrderTotalsLines(services, intent).flatMap((row) =>
      row.type === 'value' ? toCents(row.value) : [],
    );
    if (sum(rows) + tip !== total) off.push(`${id}: ${rows} and ${tip} for ${total}`);

    const { cart } = cartService;
    const older = render(
      <ServicesContext value={services}>
        <CartTotals cartTotals={{ ...cart, ...cartService.getCartTotals() }} showFees />
      </ServicesContext>,
    );
    const shown = screen.getAllByRole('definition').map(({ textContent }) => toCents(textContent?.replace('$', '')));
    if (sum(shown.slice(0, -1)) !== shown.at(-1)) off.push(`${id}, older: ${shown}`);
    older.unmount();
  }
  expect(off).toEqual([]);
});

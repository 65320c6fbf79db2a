/*
 * Places a cash order whose request is held back, then goes back in the browser twice to check
 * that the overlay outlives page changes. It must stay the same element until the request is
 * released, and be gone once the confirmation page is open.
 */
import { screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../../testing';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import '../pages/orderPages';
import '../review/reviewPages';
import { CheckoutService } from '../core/checkoutService';

const OVERLAY = { name: 'Placing your order...' };

test('the page is blocked while an order is pending, even after Back, until the confirmation opens', async () => {
  const { sandbox, services } = openShop('/checkout/v2/cart', {
    profile: 'inAppCheckout',
    shopper: { signedIn: 'noah', intent: 'pickup', storeId: 205, hasTimeslot: true, cart: [{ id: 1204, quantity: 2 }] },
  });
  const { cartService, get, router } = services;
  const waitForState = (page: string) =>
    waitFor(() => expect(router.globals.current.name).toBe(`main.checkout.${page}`));
  // Starting at the cart leaves a history entry behind the checkout page for Back to reach.
  await waitForState('cartV2');
  await router.stateService.go('main.checkout.checkoutPage');
  const release = sandbox.holdRequest('POST /orders');
  const cart_id = cartService.getCartId() ?? 0;
  const payment = { cart_id, payment_type: 'cash' } as const;
  // Not awaited here, because the order can't finish while its request is held.
  const placing = get(CheckoutService).performCheckout(payment, get(PaymentGateway).getService('cash'), { cart_id });
  const overlay = await screen.findByRole('dialog', OVERLAY);
  const pushState = vi.spyOn(history, 'pushState');
  history.back();
  // Waiting for the push shows that Back was handled; checking the page at once could pass before
  // anything happened.
  await waitFor(() => expect(pushState).toHaveBeenCalled());
  await waitForState('checkoutPage');
  // Browsers don't block a second Back.
  history.go(-2);
  await waitForState('cartV2');
  expect(screen.getByRole('dialog', OVERLAY)).toBe(overlay);
  expect(screen.getByRole('main', { hidden: true }).closest('[inert]')).toBeTruthy();
  release();
  await placing;
  await waitForState('confirmation');
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
});

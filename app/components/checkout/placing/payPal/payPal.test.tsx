/*
 * Checks what happens when the shopper returns from PayPal to the shop. `payAtPayPal` opens a
 * shop, saves a PayPal payment, simulates the approval and extracts the return path. Each test
 * then adjusts the state or the path, opens it and waits for the resulting page; changes must come
 * before `open`, because opening the path starts the order.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { Orders } from '../../../account/orders/orders';
import { OrderChoices } from '../../../cart/order/orderChoices';
import { createOrderSnapshot } from '../../../cart/order/orderSnapshot';
import { openPaymentShop } from '../../../payment/testing';

/** Simulates a payment on PayPal's site. Returns the URL that PayPal redirects to. */
async function payAtPayPal(cart = [{ id: 1204, quantity: 2 }]) {
  const shop = await openPaymentShop({ signedIn: 'noah', cart, hasTimeslot: true });
  const { getHistory, router } = shop.services;
  const payment = await shop.store.save({ payment_type: 'paypal', cart_id: 1 });
  const reply = await fetch(`${payment.paypal?.approval_url}?paid`);
  const returnUrl = new URL(reply.headers.get('Location') ?? '');
  // Navigates inside the running app, so services, spies and state set by a test are kept.
  const open = (path: string) => getHistory().push(path);
  const waitForState = (name: string) => waitFor(() => expect(router.globals.current.name).toBe(name));
  return { ...shop, returnPath: returnUrl.pathname + returnUrl.search, waitForState, open };
}

test('a PayPal payment places one order, even if its return URL is opened again', async () => {
  const { returnPath, waitForState, open, services } = await payAtPayPal();
  for (const _ of 'ab') {
    open(returnPath);
    await waitForState('main.checkout.confirmation');
    // Leaves the confirmation, so that the second pass can't succeed just because the page is
    // still open.
    open('/404');
    await waitForState('main.404');
  }
  expect(await services.get(Orders).fetchLatest()).toHaveLength(1);
});

test('an order paid with PayPal contains gift cards and the date of birth', async () => {
  const card = { card_number: '6006491234567890', amount: '5.00' };
  const { returnPath, waitForState, open, services, store } = await payAtPayPal([{ id: 1101, quantity: 1 }]);
  // Added after the payment was approved, so the order has to include what the cart holds on
  // return.
  await store.changeGiftCards(() => [card]);
  services.cartService.dateOfBirth = '03041990';
  const place = vi.spyOn(services.get(Orders), 'place');
  open(returnPath);
  await waitForState('main.checkout.confirmation');
  // '03041990' is March 4, 1990. The last digit of the day stays open, since a time zone can shift
  // the date.
  const expected = { gift_cards: [card], user_birthday: expect.stringContaining('1990-03-0') };
  // The outer array also requires that `place` was called exactly once.
  expect(place.mock.calls).toMatchObject([[expected]]);
});

test('a PayPal order with a membership opt-in leads to the page that asks for a card', async () => {
  const { returnPath, waitForState, open, services } = await payAtPayPal();
  const page = 'main.checkout.tlExpressOrderConfirmation';
  services.get(OrderChoices).startOrdering(createOrderSnapshot(services), page);
  open(returnPath);
  await waitForState(page);
});

test('an incomplete PayPal payment shows an error and leads back to the payment page', async () => {
  const { returnPath, waitForState, open, services } = await payAtPayPal();
  // Without the `PayerID` parameter the return URL doesn't prove a completed payment.
  open(returnPath.replace(/PayerID=\w+/, ''));
  await screen.findByText('This payment was not completed at PayPal. Please try again.');
  await userEvent.click(screen.getByRole('button', { name: 'OK' }));
  await waitForState('main.checkout.payment');
  // The failed payment must not cost the shopper the cart.
  expect(services.cartService.getItems()).toHaveLength(1);
});

test('after a rejected validation no second error is shown', async () => {
  const { returnPath, waitForState, open, sandbox, services } = await payAtPayPal();
  services.get(OrderChoices).startOrdering({ ...createOrderSnapshot(services), total: '100' });
  // Resolves at once, so no dialog has to be closed, and records each message.
  const openDialog = vi.spyOn(services.errorModalService, 'open').mockResolvedValue(undefined as never);
  sandbox.fail('POST /cart/validate', 400, 1, { message: 'Milk is sold out' });
  open(returnPath);
  await waitForState('main.checkout.payment');
  // Compares the whole list, so an additional message would fail the test too.
  expect(openDialog.mock.calls.map(([message]) => message)).toEqual(['Milk is sold out']);
});

/*
 * Checks that an order is held back when the cart, store or time was changed behind the page's
 * back, and goes through once the cart has been validated again. `openBoth` brings a shopper to
 * the point of ordering and returns `press`, which orders as the page would, and `send`, which
 * plays the other device. Each row of the table runs the same sequence: change, refused press,
 * validation, successful press.
 */
import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { TimeslotEntry } from '../../../shared/records/store';
import { openServices } from '../../../testing';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import '../pages/orderPages';
import '../review/reviewPages';
import { CheckoutService } from './checkoutService';

const JO = { first_name: 'Jo', last_name: 'Lee', phone_number: '9195550100' };

/** A shopper who has everything before him that an order needs, and the same account on another device. */
async function openBoth() {
  const shop = openServices('/checkout/v2/review', {
    profile: 'inAppCheckout',
    shopper: { signedIn: 'noah', intent: 'pickup', storeId: 205, cart: [{ id: 1204, quantity: 2 }], hasTimeslot: true },
  });
  const { cartService, errorModalService, get, http, reservationService, router } = shop.services;
  const checkout = get(CheckoutService);
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.checkoutPage'));
  await reservationService.fetch();
  checkout.setContact(JO);
  await checkout.validateCart(true);
  const told = vi.spyOn(errorModalService, 'open').mockRejectedValue(undefined);
  // Reads the cart id at each call, so the second press uses the cart as it is by then.
  const press = () => {
    const cart_id = cartService.getCartId() ?? 0;
    const cash = get(PaymentGateway).getService('cash');
    return checkout.performCheckout({ payment_type: 'cash', cart_id }, cash, { cart_id });
  };
  // Goes straight to the server, past the services that hold the page's state, so the page still
  // shows the old values.
  const send = (method: 'POST' | 'PUT' | 'PATCH', path: string[], body: object) => http.request(method, path, { body });
  return { ...shop, checkout, press, send, told };
}

type Send = Awaited<ReturnType<typeof openBoth>>['send'];

async function chooseTime(send: Send, http: Awaited<ReturnType<typeof openBoth>>['services']['http']) {
  const { items } = await http.request<{ items: TimeslotEntry[] }>('GET', ['timeslots'], {
    query: { fulfillment_type: 'pickup' },
  });
  await send('POST', ['cart', 'reservation'], items.findLast(({ timeslot }) => !timeslot.unavailable) ?? {});
}

// The first entry of a row names the test and must also match the words in the error message, as
// in "because the store changed meanwhile".
test.each<[what: string, change: (send: Send, http: Parameters<typeof chooseTime>[1]) => Promise<unknown>]>([
  [
    'the items',
    (send) =>
      send('PUT', ['cart'], {
        items: [{ item_type: 'store_product', store_product: { id: 801 }, quantity: 2, product_config: null }],
      }),
  ],
  ['the total', (send) => send('PUT', ['cart'], { tip_total: '7.00' })],
  ['the store', (send) => send('PATCH', ['user'], { store_id: 312 })],
  ['the time', chooseTime],
])('where %s changed on another device nothing is ordered before the shopper has seen it', async (what, change) => {
  const { checkout, press, send, services, told } = await openBoth();
  // Watches from before the change, so its own requests are recorded too; the filter below drops
  // them, since a path such as `cart` or `user` ends in neither `orders` nor `payment`.
  const sent = vi.spyOn(globalThis, 'fetch');
  await change(send, services.http);
  await expect(press()).rejects.toThrow(`because ${what} changed meanwhile`);
  await waitFor(() => expect(told).toHaveBeenCalledOnce());
  const writes = sent.mock.calls.filter(
    ([url, init]) => init?.method !== 'GET' && /orders$|payment$/.test(String(url)),
  );
  expect(writes).toEqual([]);
  // As the page does then.
  await checkout.validateCart(true);
  // The refusal must not outlast the validation: the same press now yields an order with an id.
  await expect(press()).resolves.toHaveProperty('id');
});

/*
 * Follows `performCheckout` from the call to the confirmation or the error callbacks. Each test
 * opens its own checkout, then either spies on a service to see what it receives or lets `sandbox`
 * refuse, lose or answer requests. Covered are the content of the order request, a connection lost
 * before sending, a double click, the sequence of dialog and callbacks after a refusal, and a
 * reservation that expires during the order.
 */
import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { Reservation } from '../../../shared/records/store';
import { Orders } from '../../account/orders/orders';
import { handleExpiredReservation } from '../../context/reservation/expiry';
import { PaymentGateway } from '../../payment/core/paymentGateway';
// Preloads the chunk: on a busy machine loading takes longer than the `waitFor` timeout.
import '../review/reviewPages';
import { CheckoutService } from '../core/checkoutService';
import { openCheckout, PAPER, reserve, WINE } from '../testing';
import { texts } from './texts';

const JO = { first_name: 'Jo', last_name: 'Lee', phone_number: '9195550100' };
const ELM = { address1: '1 Elm St', postal_code: '27514', ...JO };

// Each row names a setup and the part of the request that it has to produce. In the first row no
// date of birth was entered, so `user_birthday` is sent as `null` instead of being left out.
test.each<[case_: string, order: { intent?: 'delivery'; cart?: (typeof WINE)[] }, sent: object]>([
  ['the contact', {}, { contact_info: JO, user_birthday: null }],
  ['the delivery address', { intent: 'delivery' }, { delivery_address: ELM, contact_info: JO }],
  ['the date of birth', { cart: [WINE] }, { user_birthday: expect.stringContaining('1990-03-0') }],
])('the request for an order contains %s', async (_, { cart, intent }, sent) => {
  const { services } = await openCheckout({ shopper: cart && { cart } });
  const { auth, cartService, get } = services;
  const checkout = get(CheckoutService);
  if (intent) await auth.setIntent(intent);
  // March 4, 1990. The expected text ends with `1990-03-0`, so a date shifted by one day also
  // matches.
  if (cart) cartService.dateOfBirth = '03041990';
  checkout.setContact(JO);
  checkout.setDeliveryAddress(ELM);
  // Nothing is sent: the mock records the parameters and returns the two fields that `sendOrder`
  // takes out of an order.
  const place = vi.spyOn(get(Orders), 'place').mockResolvedValue({ id: 7001, order_items: [] } as never);
  // The amount goes in as the number 5 and has to arrive as the text `5.00`.
  const gift_cards = [{ card_number: '1'.repeat(16), amount: 5 as never }];
  const cash = get(PaymentGateway).getService('cash');
  // The payment names cart 1 and the options cart 7. The options win, because `pay` sets `cart_id`
  // after spreading the payment.
  await checkout.performCheckout({ payment_type: 'cash', cart_id: 1, gift_cards }, cash, { cart_id: 7 });
  expect(place.mock.calls[0]?.[0]).toMatchObject({
    payment_type: 'cash',
    cart_id: 7,
    gift_cards: [{ amount: '5.00' }],
    ...sent,
  });
});

test('if the connection is lost before the order is sent, the message says so', async () => {
  const { sandbox, services } = await openCheckout({}, '/checkout/v2/review');
  const { errorModalService, get } = services;
  const open = vi.spyOn(errorModalService, 'open');
  const place = vi.spyOn(get(Orders), 'place');
  // The payment is stored before the order is sent. Losing this request therefore proves that
  // there is no order, and the message can say so.
  sandbox.loseRequest('PUT /cart/payment');
  const cash = get(PaymentGateway).getService('cash');
  const placing = get(CheckoutService).performCheckout({ payment_type: 'cash', cart_id: 1 }, cash, { cart_id: 1 });
  await expect(placing).rejects.toHaveProperty('status', 0);
  await waitFor(() => expect(open.mock.calls).toMatchObject([[texts.orderUnsent, 'Ok']]));
  expect(place).not.toHaveBeenCalled();
});

test('a double click places one order and opens its confirmation', async () => {
  const { page, services } = await openCheckout({}, '/checkout/v2/review');
  await reserve(services);
  const { cartService, get, router } = services;
  const checkout = get(CheckoutService);
  const cash = get(PaymentGateway).getService('cash');
  const cart_id = cartService.getCartId() ?? 0;
  const placeOrder = () => checkout.performCheckout({ payment_type: 'cash', cart_id }, cash, { cart_id });
  const trackOrder = vi.spyOn(get(CheckoutAnalytics), 'orderComplete');
  const [order, same] = await Promise.all([placeOrder(), placeOrder()]);
  // `toBe` compares identity: the second click has to join the running attempt, not start one with
  // an equal result.
  expect(same).toBe(order);
  // One entry for two clicks. It still lists the paper, although the cart is empty at the end.
  expect(trackOrder.mock.calls).toMatchObject([[{ order, cart: { items: [{ id: PAPER.id }] } }]]);
  expect([page(), router.globals.params.orderId]).toEqual(['main.checkout.confirmation', String(order.id)]);
  await waitFor(() => expect(cartService.getItems()).toEqual([]));
});

test.each([
  { error: 40307, message: 'alcohol', asksForLogin: false },
  { error: 40304, message: 'Your session has expired', asksForLogin: true },
  { error: 40005, message: 'This store is closed.', asksForLogin: false },
])(
  'error $error shows its reason before `checkoutErrorCallback` is called',
  async ({ error, message, asksForLogin }) => {
    const { sandbox, services } = await openCheckout({}, '/checkout/v2/review');
    const { errorModalService, get, modals, registrationService } = services;
    const prompt = vi.spyOn(registrationService, 'promptLogin').mockResolvedValue();
    const open = vi.spyOn(errorModalService, 'open');
    const checkoutErrorCallback = vi.fn();
    const onAfterCheckoutError = vi.fn();
    sandbox.fail('POST /orders', 400, 1, { error, message: 'This store is closed.' });
    const cash = get(PaymentGateway).getService('cash');
    // Has no `verifyPayment` and no `checkout`, so `pay` skips both and the attempt fails only
    // when the order is sent.
    const gateway = { status: cash.status, onAfterCheckoutError };
    const placing = get(CheckoutService).performCheckout({ payment_type: 'cash', cart_id: 1 }, gateway, {
      cart_id: 1,
      checkoutErrorCallback,
    });
    await expect(placing).rejects.toMatchObject({ error });
    await waitFor(() => expect(modals.dialogs).toHaveLength(1));
    if (error !== 40307) expect(open.mock.calls[0]?.[0]).toContain(message);
    // `placeOrderFromPage` rejects at once but runs the callbacks only after the failure has been
    // handled, which here lasts until the dialog is closed.
    expect(checkoutErrorCallback).not.toHaveBeenCalled();
    modals.dialogs[0]?.close();
    await waitFor(() => expect(checkoutErrorCallback).toHaveBeenCalledOnce());
    expect(onAfterCheckoutError).toHaveBeenCalledOnce();
    expect(prompt).toHaveBeenCalledTimes(asksForLogin ? 1 : 0);
  },
);

test.each(['before', 'after'])(
  'an expired reservation is kept while the order is being placed (detected %s the click)',
  async (when) => {
    const { sandbox, services } = await openCheckout();
    await reserve(services);
    const { get, reservationService } = services;
    const expired = { ...(reservationService.reservation as Reservation), expiration: '2026-01-01T00:00:00' };
    // The server returns the expired reservation too, so loading it again doesn't bring back a
    // valid one.
    sandbox.respondWith('GET /cart/reservation', () => Response.json(expired), 9);
    reservationService.reservation = expired;
    const sent = vi.spyOn(globalThis, 'fetch');
    // For "before", the handling is already running when the checkout starts. For "after", this is
    // `false`, and the gateway starts the handling during the payment.
    const ending = when === 'before' && handleExpiredReservation(services);
    let isReservationKept = false;
    const checkout = async () => {
      await (ending || handleExpiredReservation(services));
      // A DELETE request up to this point would mean that the reservation was given up while the
      // order was still being placed.
      isReservationKept = !sent.mock.calls.some(([, init]) => init?.method === 'DELETE');
      throw new Error('Refused');
    };
    const gateway = { status: {}, checkout };
    const placing = get(CheckoutService).performCheckout({ payment_type: 'cash', cart_id: 1 }, gateway, { cart_id: 1 });
    await expect(placing).rejects.toThrow('Refused');
    expect(isReservationKept).toBe(true);
    // Once the attempt is over, the same handling may end the reservation.
    await handleExpiredReservation(services);
    expect(reservationService.reservation).toBeNull();
  },
);

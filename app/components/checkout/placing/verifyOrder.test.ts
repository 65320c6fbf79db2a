/*
 * Checks that an order is placed only if it matches what the shopper has seen. `openCheckout`
 * starts the app, loads the checkout and returns helpers; a test then changes something behind the
 * app's back through `http` or `sandbox`, calls `placeOrder` and looks at the result, the dialogs
 * and the page. What was loaded last counts as shown, so `loadCheckout` has to run again before a
 * change is accepted. Further tests cover lost responses with fake timers, edited orders, PayPal,
 * gift cards and choices that must not leak into another order.
 */
import { waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Order, OrderItem } from '../../../shared/records/order';
import type { PaymentType } from '../../../shared/records/payment';
import type { StoreProduct } from '../../../shared/records/product';
import type { Timeslot, TimeslotEntry } from '../../../shared/records/store';
import { type Shopper, startServices } from '../../../testing';
import { Orders } from '../../account/orders/orders';
import { CART_CHANGED_KEY } from '../../cart/core/cartSync';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { placePayPalOrder } from './payPal/placePayPalOrder';
import '../pages/orderPages';
import '../review/reviewPages';
import { OrderEditMode } from '../../cart/flows/orderEditMode';
import { getLinesKey, getTimeKey } from '../../cart/order/orderSnapshot';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

const JO = { first_name: 'Jo', last_name: 'Lee', phone_number: '9195550100' };
const ELM = { address1: '1 Elm St', city: 'Chapel Hill', province: 'NC', postal_code: '27514', ...JO };

/** Opens the checkout with everything that an order needs. Requests sent with `http` simulate another device. */
async function openCheckout(shopper: Shopper = {}) {
  // By default a pickup order with a timeslot and two units of one product. `shopper` replaces
  // single fields, so a test for delivery has to pass its own `intent`.
  const shop = startServices('/checkout/v2/review', {
    profile: 'inAppCheckout',
    shopper: {
      ...{ signedIn: 'noah', intent: 'pickup', storeId: 205, hasTimeslot: true },
      cart: [{ id: 1204, quantity: 2 }],
      ...shopper,
    },
  });
  const { addressList, auth, cartService, errorModalService, get, http, reservationService, router } = shop.services;
  const [checkout, payments] = [get(CheckoutService), get(CartPaymentStore)];
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.checkoutPage'));
  /** Loads what the page loads when it opens. */
  async function loadCheckout() {
    await Promise.all([reservationService.fetch(), payments.fetch(), checkout.fetchContact()]);
    const address = auth.intent.delivery() && (await addressList.fetchAddresses())[0];
    // `ELM` supplies the fields that the saved address doesn't have, or the whole address if none
    // is saved.
    if (auth.intent.delivery()) checkout.setDeliveryAddress({ ...ELM, ...address });
    await checkout.validateCart(true);
  }
  function placeOrder(payment_type: PaymentType = 'cash') {
    const cart_id = cartService.getCartId() ?? 0;
    const gateway = get(PaymentGateway).getService(payment_type);
    // The payment type comes last, so the one passed in wins over the type in the stored payment.
    return checkout.performCheckout({ cart_id, ...payments.payment, payment_type }, gateway, { cart_id });
  }
  // Reserves the last open slot starting at 15:00 directly on the server. The app doesn't learn of
  // it before the next `loadCheckout`, so this serves both as a change by another device and,
  // followed by loading, as the shopper's own choice.
  const chooseTime = async () => {
    const query = { fulfillment_type: 'pickup' };
    const { items } = await http.request<{ items: TimeslotEntry[] }>('GET', ['timeslots'], { query });
    await http.request('POST', ['cart', 'reservation'], {
      body: items.findLast(({ timeslot }) => !timeslot.unavailable && timeslot.from_time === '15:00:00'),
    });
  };
  // Dialogs end at once with a rejection instead of waiting for a click. Tests that need real
  // dialogs restore this method.
  const openDialog = vi.spyOn(errorModalService, 'open').mockRejectedValue(undefined);
  await loadCheckout();
  return { ...shop, checkout, chooseTime, http, loadCheckout, payments, placeOrder, openDialog };
}
type Checkout = Awaited<ReturnType<typeof openCheckout>>;

/**
 * Returns a function, so that a table row only has to state the body. The request bypasses the
 * app's cart service, which therefore still holds the old cart.
 */
const updateCart = (body: object) => (shop: Checkout) => shop.http.request('PUT', ['cart'], { body });
const COLA = { item_type: 'store_product', store_product: { id: 801 }, quantity: 2, product_config: null };

// The first column has to match the words in `texts.orderFacts`, because the expected message is
// built from it. Rows about the tip, the instructions and the address bring a shopper with a
// delivery order.
test.each<[what: string, change: (shop: Checkout) => Promise<unknown>, shopper?: Shopper]>([
  ['the items', updateCart({ items: [COLA] })],
  ['the total', updateCart({ tip_total: '7.00' }), { signedIn: 'olivia', intent: 'delivery' }],
  ['the store', ({ http }) => http.request('PATCH', ['user'], { body: { store_id: 312 } })],
  ['the time', ({ chooseTime }) => chooseTime()],
  ['the delivery instructions', updateCart({ comment: 'Ring twice' }), { signedIn: 'olivia', intent: 'delivery' }],
  [
    'the delivery address',
    async ({ checkout: { deliveryAddress }, http }) =>
      http.request('PUT', ['user_addresses', deliveryAddress?.id ?? 0], {
        body: { ...deliveryAddress, address1: '9 Elm Road' },
      }),
    { signedIn: 'olivia', intent: 'delivery' },
  ],
])(
  'if %s changed on another device, nothing is ordered until the shopper has seen the change',
  async (what, change, shopper) => {
    const shop = await openCheckout(shopper);
    const sent = vi.spyOn(globalThis, 'fetch');
    await change(shop);
    // A single server error doesn't skip a check.
    for (const path of ['cart', 'cart/reservation', 'user', 'user_addresses']) shop.sandbox.fail(`GET /${path}`, 503);
    await expect(shop.placeOrder()).rejects.toThrow(`because ${what} changed meanwhile`);
    await waitFor(() => expect(shop.openDialog).toHaveBeenCalledOnce());
    // The spy also records the request made by `change`. The pattern only picks URLs ending in
    // `orders` or `payment`, that is, an order or a stored payment.
    const writes = sent.mock.calls.filter(
      ([url, init]) => init?.method !== 'GET' && /orders$|payment$/.test(String(url)),
    );
    expect(writes).toEqual([]);
    // The shown total belongs to the old cart.
    expect(shop.checkout.isCartValidated).toBe(what === 'the total');
    // Loading again shows the change to the shopper, so the second attempt has to succeed without
    // another objection.
    await shop.loadCheckout();
    await expect(shop.placeOrder()).resolves.toHaveProperty('id');
  },
);

test.each(['GET /user', 'GET /cart/reservation', 'GET /user_addresses', 'POST /cart/validate'])(
  'an order is placed even if %s fails, which only checks for changes by other devices',
  async (route) => {
    const { checkout, placeOrder, sandbox, openDialog } = await openCheckout({
      signedIn: 'olivia',
      intent: 'delivery',
    });
    // Makes placing the order depend on a new validation, which the row for `POST /cart/validate`
    // needs.
    checkout.setCartValidated(false);
    sandbox.fail(route, 500, 99);
    await expect(placeOrder()).resolves.toHaveProperty('id');
    expect(openDialog).not.toHaveBeenCalled();
  },
);

test('a cart that was emptied on another device does not lead to PayPal', async () => {
  const shop = await openCheckout();
  const { globals } = shop.services.router;
  await shop.http.request('DELETE', ['cart']);
  await expect(shop.placeOrder('paypal')).rejects.toThrow('There are no products in your cart.');
  await waitFor(() => expect(globals.current.name).toBe('main.checkout.cartV2'));
  // The attempt has to end before the payment is stored, so there is no PayPal data and no page to
  // leave for.
  expect(shop.payments.payment?.paypal).toBeUndefined();
});

test.each([
  ['with its items', false],
  ['for adding items', true],
])('if another device has started to edit an order %s, the regular cart can’t be ordered', async (_, isEmptied) => {
  const shop = await openCheckout({ signedIn: 'emma' });
  const order = await shop.http.request<Order>('GET', ['orders', 7001]);
  await shop.http.request('POST', ['cart', 'modify_order'], { body: { order } });
  // A quantity of 0 removes each line but leaves the edit mode on. The mode itself has to be
  // noticed, since an empty cart contains nothing of the edited order.
  if (isEmptied) await updateCart({ items: order.order_items.map((line) => ({ ...line, quantity: 0 })) })(shop);
  await expect(shop.placeOrder()).rejects.toThrow('one of your orders is being changed');
});

test.each<[what: string, change: (shop: Checkout, order: Order) => Promise<unknown>]>([
  [
    'that order is being edited',
    ({ http }, order) => http.request('POST', ['cart', 'modify_order'], { body: { order } }),
  ],
  ['the next cart contains items', updateCart({ items: [COLA] })],
])('a cart ordered on another device is reported as ordered, even if %s', async (_, change) => {
  const shop = await openCheckout();
  const { globals } = shop.services.router;
  // Ordered with a direct request, so the app still shows the cart as open. Each row then fills
  // the server's cart again, which means that an empty cart can't serve as the sign of an order.
  const order = await shop.http.request<Order>('POST', ['orders'], { body: { payment_type: 'cash' } });
  await change(shop, order);
  await expect(shop.placeOrder()).rejects.toThrow('Your cart has been ordered on another device');
  await waitFor(() => expect(globals.current.name).toBe('main.account.orderHistory.order'));
  // Route parameters are strings, hence the conversion.
  expect(globals.params.id).toBe(String(order.id));
});

test('an order is not reported as one of another device if that has edited another order before', async () => {
  const shop = await openCheckout({ signedIn: 'emma' });
  const { chooseTime, http, loadCheckout, placeOrder, services } = shop;
  const { cartService, errorModalService, get } = services;
  await chooseTime();
  await loadCheckout();
  // Kept from before the edit, because edit mode replaces the content of the cart. After the edit
  // is discarded, these lines are put back, so the cart looks the way it did when it was shown.
  const { items } = cartService;
  const order = await http.request<Order>('GET', ['orders', 7001]);
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  await http.request('DELETE', ['cart', 'modify_order']);
  await updateCart({ items })(shop);
  await chooseTime();
  const showMessage = vi.spyOn(errorModalService, 'showMessage');
  await expect(placeOrder()).resolves.toHaveProperty('id');
  // Loading the cart and syncing the edit mode after the order are the steps that could mistake
  // the earlier edit for an order by another device.
  await cartService.fetch(true);
  await get(OrderEditMode).sync();
  expect(showMessage).not.toHaveBeenCalled();
});

test('if order edit mode starts on another device during the payment, nothing is ordered', async () => {
  const { http, payments, placeOrder } = await openCheckout();
  // `save` runs after the check that precedes the payment and before the order is sent. Changing
  // the cart here shows that a change in this gap is still noticed.
  vi.spyOn(payments, 'save').mockImplementationOnce(async (payment) => {
    const order = await http.request<Order>('POST', ['orders'], { body: { payment_type: 'cash' } });
    await http.request('POST', ['cart', 'modify_order'], { body: { order } });
    return payment;
  });
  await expect(placeOrder()).rejects.toThrow('because your cart changed meanwhile');
});

test('an order whose response was lost is confirmed after the next click, even if it is being edited', async () => {
  const { http, placeOrder, sandbox, services, openDialog } = await openCheckout();
  const [orders, { globals }] = [services.get(Orders), services.router];
  let order: Order | undefined;
  // Bound before the spy replaces the method, so that the mock can still call the real one.
  const place = orders.place.bind(orders);
  // The order reaches the server and only the response is lost: the connection ends after `place`
  // has succeeded.
  vi.spyOn(orders, 'place').mockImplementationOnce(async (params) => {
    order = await place(params);
    sandbox.setOffline();
    throw new TypeError('Failed to fetch');
  });
  // Only `setTimeout` is faked. Dates and the other timers stay real.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  // The expectation is attached before the clock moves. Otherwise the rejection would occur
  // without a handler and be reported as unhandled.
  const lost = expect(placeOrder()).rejects.toThrow('whether your order was placed');
  await vi.advanceTimersByTimeAsync(6000);
  await lost;
  vi.useRealTimers();
  sandbox.setOffline(false);
  // The server's cart now belongs to the edited order and no longer matches the shown one. The
  // earlier order still has to be recognized first, without a message about changes.
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  openDialog.mockClear();
  // Only the page reached at the end counts, so this call may resolve or reject.
  await placeOrder().catch(() => {});
  await waitFor(() => expect(globals.current.name).toBe('main.checkout.confirmation'));
  expect(globals.params.orderId).toBe(String(order?.id));
  expect(openDialog).not.toHaveBeenCalled();
});

test('an order whose response was lost is confirmed soon after a longer interruption', async () => {
  const { placeOrder, sandbox, services } = await openCheckout();
  const orders = services.get(Orders);
  const place = orders.place.bind(orders);
  vi.spyOn(orders, 'place').mockImplementationOnce(async (params) => {
    await place(params);
    sandbox.setOffline();
    throw new TypeError('Failed to fetch');
  });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const lost = expect(placeOrder()).rejects.toThrow(texts.orderUnknown);
  // Three minutes offline, far beyond the time after which the message appears, so the search is
  // in its later, slower phase or has stopped.
  await vi.advanceTimersByTimeAsync(180_000);
  await lost;
  const lookup = vi.spyOn(services.cartStoreService, 'getShoppingList');
  // Returning to the page five times must not start five searches side by side.
  for (let returns = 0; returns < 5; returns += 1) window.dispatchEvent(new Event('visibilitychange'));
  await vi.advanceTimersByTimeAsync(1000);
  // Forgets the lookups caused by the events themselves. The next five seconds have to contain
  // exactly one, which shows that a single search is running.
  lookup.mockClear();
  await vi.advanceTimersByTimeAsync(5000);
  expect(lookup).toHaveBeenCalledOnce();
  sandbox.setOffline(false);
  // The confirmation has to appear within one such interval after the connection is back.
  await vi.advanceTimersByTimeAsync(5000);
  await vi.waitFor(() => expect(services.router.globals.current.name).toBe('main.checkout.confirmation'));
});

/** The connection is lost with the order and returns after the message about it. */
async function placeOrderWhileOffline({ openDialog, placeOrder, sandbox, services }: Checkout) {
  // The messages are read from the open dialogs below, so dialogs have to be real here.
  openDialog.mockRestore();
  // Unlike in the tests above, the order never reaches the server, so a later search can't find
  // it.
  vi.spyOn(services.get(Orders), 'place').mockImplementationOnce(async () => {
    sandbox.setOffline();
    throw new TypeError('Failed to fetch');
  });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const lost = expect(placeOrder()).rejects.toThrow(texts.orderUnknown);
  await vi.advanceTimersByTimeAsync(6000);
  await lost;
  // Returned as a function, because the callers need the dialogs that are open at a later time.
  const getMessages = () => services.modals.dialogs.map(({ props }) => 'message' in props && props.message);
  expect(getMessages()).toEqual([texts.orderUnknown]);
  sandbox.setOffline(false);
  // `recoverSentOrder` listens for this event and starts the search again.
  window.dispatchEvent(new Event('online'));
  return getMessages;
}

test('after a reconnect, one message says that an order has not reached the server', async () => {
  const getMessages = await placeOrderWhileOffline(await openCheckout());
  await vi.advanceTimersByTimeAsync(60_000);
  // The list has one entry: the final answer takes the place of the message that the result is
  // unknown.
  await vi.waitFor(() => expect(getMessages()).toEqual([texts.orderUnanswered]));
});

test('after a reconnect, no message says so while the shopper is placing the order again', async () => {
  const shop = await openCheckout();
  const getMessages = await placeOrderWhileOffline(shop);
  // Closes the first message, as the shopper does before trying again.
  for (const { close } of shop.services.modals.dialogs) close();
  // Keeps the second attempt waiting at the payment while the search for the first order comes to
  // its end.
  const release = shop.sandbox.holdRequest('PUT /cart/payment');
  const order = shop.placeOrder();
  await vi.advanceTimersByTimeAsync(6000);
  await vi.advanceTimersByTimeAsync(1000);
  // Seven seconds have passed since the second click. A message now would claim that there is no
  // order while one is being placed.
  expect(getMessages()).not.toContain(texts.orderUnanswered);
  release();
  vi.useRealTimers();
  await expect(order).resolves.toHaveProperty('id');
});

test('a timeslot "within 2 hours" stays the same while its start time moves', () => {
  const getKey = (within_hours: number, from_time: string) =>
    getTimeKey({ timeslot: { polytype: 'immediate', within_hours, from_time } as Timeslot });
  // The start of such a slot moves with the clock, from 10:01 to 10:02 here. If it were part of
  // the key, waiting a minute would look like another time. The number of hours does count.
  expect(getKey(2, '10:01:00')).toBe(getKey(2, '10:02:00'));
  expect(getKey(2, '10:01:00')).not.toBe(getKey(1, '10:01:00'));
});

/**
 * Opens the order for editing in this app and returns it as it was before the edit, for
 * comparison.
 */
async function reschedule({ services }: Checkout) {
  const order = await services.get(Orders).fetch(7001);
  await services.cartService.enterModifyState(order, false, 'main.checkout');
  return order;
}

test.each<[which: string, reason: string, end: (shop: Checkout) => unknown]>([
  [
    'whose edit was discarded on another device',
    'also being changed on another device',
    ({ http }) => http.request('DELETE', ['cart', 'modify_order']),
  ],
  ['that was cancelled', 'was cancelled', ({ http }) => http.request('DELETE', ['orders', 7001])],
  [
    'that the store is already preparing',
    'can no longer be modified',
    ({ sandbox }) => sandbox.changeOrder(7001, { can_modify: false }),
  ],
])('updating an order %s shows the reason and opens the order', async (_, reason, end) => {
  const shop = await openCheckout({ signedIn: 'emma' });
  const { globals } = shop.services.router;
  await reschedule(shop);
  await shop.chooseTime();
  await shop.loadCheckout();
  // Runs after everything is loaded, so the app still takes the order for one that it can update
  // and finds out only when placing it.
  await end(shop);
  await expect(shop.placeOrder()).rejects.toThrow(reason);
  await waitFor(() => expect(globals.current.name).toBe('main.account.orderHistory.order'));
  expect(globals.params.id).toBe('7001');
});

test('rescheduling an order keeps changes made to it on another device', async () => {
  const shop = await openCheckout({ signedIn: 'emma' });
  const { http } = shop;
  // The gap in the pattern skips the second line. The other device thus makes two changes: it adds
  // 3 to the first line and removes the second.
  const [first, , ...others] = (await reschedule(shop)).order_items as [OrderItem, ...OrderItem[]];
  const order_items = [{ ...first, quantity: first.quantity + 3 }, ...others];
  // Changes the order itself, not the cart in which it is being edited here.
  await http.request('POST', ['orders', 7001, 'modify'], { body: { order_items } });
  const { cartStoreService: cart } = shop.services;
  // A change made here to the same line. At the end the line has to carry both this comment and
  // the quantity from the other device.
  await cart.moveItemsHere(
    cart.items.filter(({ id }) => id === first.id).map((item) => ({ ...item, comment: 'Green ones' })),
  );
  await shop.chooseTime();
  await shop.loadCheckout();
  await expect(shop.placeOrder()).rejects.toThrow('because the items changed meanwhile');
  // After loading, the merged items count as seen, so the next attempt goes through.
  await shop.loadCheckout();
  await shop.placeOrder();
  const order = await http.request<Order>('GET', ['orders', 7001]);
  expect(getLinesKey(order.order_items)).toBe(getLinesKey(order_items));
  expect(order.order_items.find(({ id }) => id === first.id)?.customer_comment).toBe('Green ones');
});

test('rescheduling an order from an outdated page keeps changes made in the cart', async () => {
  const shop = await openCheckout({ signedIn: 'emma' });
  const { http, services } = shop;
  const { cartService, get } = services;
  // Fetched before the modification below, so the edit starts from an outdated copy, as on a page
  // that has been open for a while.
  const order = await get(Orders).fetch(7001);
  const [first, ...others] = order.order_items as [OrderItem, ...OrderItem[]];
  const order_items = [{ ...first, quantity: first.quantity + 3 }, ...others];
  await http.request('POST', ['orders', 7001, 'modify'], { body: { order_items } });
  await cartService.enterModifyState(order, false, 'main.checkout');
  // The server has the original quantity plus 3, and the shopper now chooses plus 4. The shopper's
  // own number has to win: 4 more than the original, neither 3 nor 7.
  await cartService.updateItemQuantity(first.store_product as StoreProduct, first.quantity + 4);
  await shop.chooseTime();
  await shop.loadCheckout();
  await expect(shop.placeOrder()).resolves.toHaveProperty('order_items.0.quantity', first.quantity + 4);
});

test('changing an address on another device also updates the delivery instructions', async () => {
  const shop = await openCheckout({ signedIn: 'olivia', intent: 'delivery' });
  const { checkout, http, services } = shop;
  await shop.chooseTime();
  await shop.loadCheckout();
  const address = checkout.deliveryAddress;
  // The order starts with the instructions of the address, so they aren't a text written for this
  // order alone.
  await services.cartService.updateOrderDeliveryInstruction(address?.instructions ?? '', false);
  const body = { ...address, address1: '9 Elm Road', instructions: 'Gate code 7700' };
  await http.request('PUT', ['user_addresses', address?.id ?? 0], { body });
  await expect(shop.placeOrder()).rejects.toThrow('the delivery address changed');
  // Even though the order is refused, its instructions have already been updated to those of the
  // changed address.
  expect((await services.cartApi.get(true)).comment).toBe('Gate code 7700');
});

test('an order can’t be placed for an address that was deleted in another tab', async () => {
  const shop = await openCheckout({ signedIn: 'olivia', intent: 'delivery' });
  const { checkout, http } = shop;
  await shop.chooseTime();
  await shop.loadCheckout();
  await http.request('DELETE', ['user_addresses', checkout.deliveryAddress?.id ?? 0]);
  await expect(shop.placeOrder()).rejects.toThrow('the delivery address changed');
  // The deleted address is also dropped from the checkout, so it can't be sent with the next
  // attempt.
  expect(checkout.deliveryAddress).toBeNull();
});

test('placing an order that another device has just placed shows that order', async () => {
  const shop = await openCheckout();
  const { id } = await shop.http.request<Order>('POST', ['orders'], { body: { payment_type: 'cash' } });
  // Nothing has happened to the cart since the other order, so the attempt resolves with that
  // order instead of reporting an error.
  await expect(shop.placeOrder()).resolves.toHaveProperty('id', id);
  expect(shop.openDialog).not.toHaveBeenCalled();
});

/** Returns the name of the page shown after the payment. */
async function payAtPayPal({ payments, placeOrder, services }: Checkout, onReturn = () => {}) {
  const { getHistory, router } = services;
  // Not awaited, because the promise stays pending once the shopper leaves for the payment page.
  void placeOrder('paypal');
  await waitFor(() => expect(payments.payment?.paypal?.approval_url).toBeTruthy());
  // Stands for the approval at PayPal. The `Location` header of the reply holds the return URL
  // with the ids that `placePayPalOrder` reads.
  const reply = await fetch(`${payments.payment?.paypal?.approval_url}?paid`);
  const { pathname, search } = new URL(reply.headers.get('Location') ?? '');
  // Runs between leaving and returning, the moment at which a browser would load the app anew.
  onReturn();
  getHistory().push(pathname + search);
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.paypal'));
  // Called directly, as the return page does when it is mounted.
  await placePayPalOrder(services);
  return router.globals.current.name;
}

test('an edited order can be paid with PayPal', async () => {
  const shop = await openCheckout({ signedIn: 'emma' });
  const before = await reschedule(shop);
  await shop.chooseTime();
  await shop.loadCheckout();
  await expect(payAtPayPal(shop)).resolves.toBe('main.checkout.confirmation');
  const order = await shop.http.request<Order>('GET', ['orders', 7001]);
  expect(order.payment_type).toBe('paypal');
  // The new time has to survive the detour through PayPal along with the payment.
  expect(order.timeslot).not.toEqual(before.timeslot);
});

test('an order with alcohol can be paid with PayPal, although the reload clears the date of birth', async () => {
  const shop = await openCheckout({ cart: [{ id: 1101, quantity: 1 }] });
  const { cartService } = shop.services;
  await shop.chooseTime();
  cartService.dateOfBirth = '03041990';
  await shop.loadCheckout();
  // Clears values that `cartService` holds in memory, as a page load would. The order has to
  // succeed without them.
  const simulateReload = () => Object.assign(cartService, { dateOfBirth: undefined, cartFinalTotal: undefined });
  await expect(payAtPayPal(shop, simulateReload)).resolves.toBe('main.checkout.confirmation');
});

async function fillCart({ chooseTime, services }: Checkout) {
  await services.cartService.addItem(await services.productsService.getProduct(1204), 2);
  await chooseTime();
}

// Each row leads to another order after choices were made for the first one. The last column is
// what the new order has to contain instead, such as the contact from the profile or the card of
// the order being edited.
test.each<[what: string, change: (shop: Checkout) => Promise<unknown>, sent: object]>([
  [
    'cart',
    async (shop) => {
      await shop.placeOrder();
      await fillCart(shop);
    },
    { contact_info: { first_name: 'Emma' } },
  ],
  [
    'shopper',
    async (shop) => {
      await shop.services.auth.login('olivia@example.com', 'groceries1');
      await shop.services.auth.setIntent('pickup');
      await fillCart(shop);
    },
    // Olivia has no phone number in her profile.
    { cart_id: expect.any(Number) },
  ],
  [
    'placed order',
    reschedule,
    {
      payment_type: 'auth_capture',
      auth_capture: { payment_instrument: { last_four_digits: '4242' } },
      contact_info: { first_name: 'Emma' },
    },
  ],
  [
    'edit of the same order',
    async (shop) => {
      await reschedule(shop);
      shop.checkout.setContact(JO);
      await shop.services.cartService.cancelOrderModification();
      await reschedule(shop);
    },
    { contact_info: { first_name: 'Emma' } },
  ],
])('choices made for one order are not sent with another %s', async (_, change, sent) => {
  const shop = await openCheckout({ signedIn: 'emma' });
  const { checkout, payments } = shop;
  // This contact and the cash payment are the choices that must not be carried over.
  checkout.setContact(JO);
  payments.update({ payment_type: 'cash' });
  await change(shop);
  await shop.loadCheckout();
  // Mocked only now, because the first row places a real order in `change`. The first recorded
  // call is therefore the order under test.
  const place = vi.spyOn(shop.services.get(Orders), 'place').mockResolvedValue({ id: 1, order_items: [] } as never);
  // Without a chosen payment type, `undefined` selects the default of the helper, cash.
  await shop.placeOrder(payments.payment?.payment_type || undefined);
  expect(place.mock.calls[0]?.[0]).toMatchObject(sent);
  // Needed for the row with the other shopper, whose expected data says nothing about a contact.
  expect(place.mock.calls[0]?.[0]).not.toMatchObject({ contact_info: JO });
});

test('"leave at door" is reset when the delivery address changes', async () => {
  const { checkout, services } = await openCheckout();
  services.auth.updateLocalUser({ context: { intent: 'delivery' } });
  checkout.setDeliveryAddress(ELM);
  checkout.setOrderDeliveryInstructions(true);
  // A new recipient at the same place keeps the choice. Only the new street further down resets
  // it.
  checkout.setDeliveryAddress({ ...ELM, first_name: 'Ann' });
  expect(checkout.leaveUnattended).toBe(true);
  checkout.setDeliveryAddress({ ...ELM, address1: '2 Oak St' });
  expect(checkout.leaveUnattended).toBeUndefined();
});

test.each([
  { saved: true, orders: 1 },
  { saved: false, orders: 0 },
])('an order waits for a pending gift card (saved: $saved)', async ({ saved, orders }) => {
  const { payments, placeOrder, sandbox, services } = await openCheckout();
  const place = vi.spyOn(services.get(Orders), 'place');
  const card = { card_number: '5555222233334444', amount: '5.00' };
  // The delay keeps the gift card request pending when the order is placed, so the order really
  // has to wait for it.
  sandbox.delay('PUT /cart/payment', 50);
  if (!saved) sandbox.fail('PUT /cart/payment', 400);
  payments.changeGiftCards((cards) => [...cards, card]).catch(() => {});
  await placeOrder().catch(() => {});
  // With `orders: 1` this is one call that contains the card. With `orders: 0` the array is empty,
  // so a card that couldn't be saved prevents the order.
  expect(place.mock.calls).toMatchObject(Array(orders).fill([{ gift_cards: [card] }]));
});

test('other tabs are notified after an order', async () => {
  const { placeOrder, services } = await openCheckout();
  // Loading the checkout may have written the key already. Removing it ensures that the entry
  // found below comes from the order.
  services.legacyStorage.removeItem(CART_CHANGED_KEY);
  await placeOrder();
  expect(services.legacyStorage.getItem(CART_CHANGED_KEY)).toBeTruthy();
});

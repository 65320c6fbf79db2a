/*
 * Checks that an edit of a placed order, which takes over the shopper's cart, store, shopping mode
 * and timeslot, gives them back unharmed however it ends. Most tests open a shop with a two-line
 * cart, start an edit through the cart service and disturb it: `sandbox` makes requests fail or
 * stall, and direct `http` requests act as another device, because the page's own services don't
 * learn of them. The outcome is then compared with the regular cart, usually on both the page and
 * the server. Order matters in these scripts: whatever the page fetches or syncs before the
 * disturbance decides what it believes when the next click comes.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { CartItem } from '../../../shared/records/cart';
import type { Order } from '../../../shared/records/order';
import type { StoreProduct } from '../../../shared/records/product';
import type { Reservation, TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { clickButton, openShop, type Shopper, startServices } from '../../../testing';
import { openBrowser } from '../../../testingTabs';
import { Orders } from '../../account/orders/orders';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { APPEND_STATE } from '../addOn/addingItems';
import { getAddition } from '../core/pendingChanges';
import { OrderChoices } from '../order/orderChoices';
import { getLinesKey } from '../order/orderSnapshot';
import { goToCheckout } from '../side/sideCartCheckout';
import { OrderEditMode } from './orderEditMode';
import { OrderEditTab } from './orderEditTab';
import { updateEditedCart } from './orderedLines';
import { SetAsideChanges } from './setAsideChanges';

/** Her orders are pickup orders of another store. */
const shopper: Shopper = {
  signedIn: 'olivia',
  cart: [
    { id: 101, quantity: 3 },
    { id: 401, quantity: 1 },
  ],
};

/**
 * Prepares the common starting point. The comment on the first line is synced before the test goes
 * on, so the server holds it too, and a restore that brings back products and quantities but loses
 * comments fails the comparison with `REGULAR_CART`.
 */
async function openCart(url = '/404') {
  const shop = openShop(url, { shopper });
  const { auth, cartApi, cartService, cartStoreService, http } = shop.services;
  // `items` can be short or empty until the cart has loaded. Without this wait `line` could be
  // undefined, and the comment would silently not be set.
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(2));
  const [line] = cartService.items;
  if (line) cartStoreService.updateItemComment(line, 'Green ones');
  await cartService.sync();
  const order = await http.request<Order>('GET', ['orders', 7001]);
  /** The shopper's cart and context; checks that page and server agree on the items. */
  const state = async () => {
    // Items are read from both the server and the page, but store and intent come from the page's
    // `auth` alone. Tests that change those by direct requests have to call `auth.fetch()` first.
    const { items, order } = await cartApi.get();
    // A missing comment and an empty one both become an empty last part, so bread without a
    // comment reads "401 1 " with a trailing space.
    const formatItems = (some: typeof items) =>
      some.map(({ id, quantity, comment }) => [id, quantity, comment || ''].join(' '));
    // Makes each call of `state` an assertion as well. Inside `waitFor` it is retried until page
    // and server agree, including the order of the lines; outside, a temporary difference fails
    // the test at once.
    expect(formatItems(cartService.items as typeof items)).toEqual(formatItems(items));
    return { order: order?.id, store: auth.getStore(), intent: auth.getContext().intent, items: formatItems(items) };
  };
  return { ...shop, cartService, order, state };
}

/** Disables the check after a page change, which would notice changes of other devices before the next click. */
const disableEditCheck = ({ get }: Services) => vi.spyOn(get(OrderEditMode), 'check').mockResolvedValue();

/**
 * Freezes `Date.now` at a later moment instead of letting it run on, so 0 stops the clock as well.
 * Timers are not moved. The cleanup restores the other spies of the test too, which is why it runs
 * only when the test has finished.
 */
function advanceClock(milliseconds: number) {
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + milliseconds);
  onTestFinished(() => void vi.restoreAllMocks());
}

/**
 * Store 205 and delivery both differ from the 312 and pickup of order 7001, so a restore that
 * forgets either one is noticed. `toEqual` treats the undefined `order` like a missing key, while
 * `toMatchObject` in other tests checks it.
 */
const REGULAR_CART = { order: undefined, store: 205, intent: 'delivery', items: ['101 3 Green ones', '401 1 '] };

// The edit starts on this page, so discarding needs no confirmation even though a quantity was
// changed to 9. The double click adds a second click that may arrive while the first is still
// being handled; it must not disturb the restore or the redirect to the order.
test('editing an order replaces cart, store and shopping mode; one click on "Discard Changes" restores them', async () => {
  const { cartService, order, services, state } = await openCart();
  await cartService.enterModifyState(order, false);
  expect(await state()).toMatchObject({ order: 7001, store: 312, intent: 'pickup' });
  expect(services.rootScope.modifyingOrder).toBe(true);
  await screen.findByText(/^Modifying Order #7001: Pickup/);
  await cartService.updateItemQuantity(order.order_items[0]?.store_product as StoreProduct, 9);
  await userEvent.dblClick(screen.getByRole('button', { name: 'Discard Changes' }));
  await screen.findByRole('heading', { name: 'Order 7001', level: 1 });
  expect(await state()).toEqual(REGULAR_CART);
  expect(screen.queryByText(/^Modifying Order/)).toBeNull();
  expect(services.legacyStorage.getItem('preModifyCart')).toBeNull();
});

// The page has seen one timeslot, then a direct request reserves a different one. The second must
// come back after the edit, so restoring the reservation that the page remembers from before would
// fail.
test('the timeslot of the regular cart, which another device has reserved, is reserved again after an edit', async () => {
  const { services } = startServices('/404', { shopper: { ...shopper, hasTimeslot: true } });
  const { cartService, get, http, reservationService } = services;
  await waitFor(() => expect(reservationService.reservation && cartService.cart).toBeTruthy());
  const seen = reservationService.reservation as Reservation;
  const query = { fulfillment_type: seen.timeslot.fulfillment_type };
  const { items } = await http.request<{ items: TimeslotEntry[] }>('GET', ['timeslots'], { query });
  // Excluding the slot already seen is essential: with the same id, a restore from outdated page
  // data would pass unnoticed.
  const other = items.find(({ timeslot }) => !timeslot.unavailable && timeslot.id !== seen.timeslot.id);
  const { timeslot } = await http.request<Reservation>('POST', ['cart', 'reservation'], { body: other });
  await cartService.enterModifyState(await get(Orders).fetch(7001), false);
  expect(reservationService.reservation?.timeslot.id).not.toBe(timeslot.id);
  await cartService.cancelOrderModification();
  await waitFor(() => expect(reservationService.reservation?.timeslot.id).toBe(timeslot.id));
  expect((await reservationService.fetch())?.timeslot.id).toBe(timeslot.id);
});

// The direct DELETE ends the first edit without the page knowing, so the second start happens
// while the page still believes in the first. What was remembered about the regular cart must
// survive that second start, or the final cancel has no timeslot to reserve.
test('the timeslot of the regular cart is reserved again if a new edit follows one that another device has ended', async () => {
  const { services } = startServices('/404', { shopper: { ...shopper, hasTimeslot: true } });
  const { cartService, get, http, reservationService } = services;
  await waitFor(() => expect(reservationService.reservation && cartService.cart).toBeTruthy());
  const { timeslot } = reservationService.reservation as Reservation;
  const order = await get(Orders).fetch(7001);
  await cartService.enterModifyState(order, false);
  await http.request('DELETE', ['cart', 'modify_order']);
  await cartService.enterModifyState(order, false);
  await cartService.cancelOrderModification();
  await waitFor(() => expect(reservationService.reservation?.timeslot.id).toBe(timeslot.id));
});

// The route starts failing only after the edit has begun and never recovers, so the restore can't
// depend on a fresh answer from it. `state` can still be called afterwards, since it reads the
// cart and not these routes.
test.each(['GET /orders', 'GET /user'])(
  'discarding an edit restores the regular cart even if %s fails',
  async (route) => {
    const { cartService, order, sandbox, state } = await openCart();
    await cartService.enterModifyState(order, false);
    sandbox.fail(route, 500, Infinity);
    await cartService.cancelOrderModification();
    expect(await state()).toEqual(REGULAR_CART);
  },
);

// The number is how many requests fail; after that the same action has to work.
// `OrderContext.apply` updates the store before the context, so a failure at the context can come
// when the store has already changed. Expecting 312 and pickup after the failed attempt proves
// that the shopper isn't left with the order in the cart and the store of the regular cart.
test.each([
  ['PATCH /user/context', 2],
  ['DELETE /cart/modify_order', 1],
])(
  'if an edit cannot be discarded because %s fails, the shopper sees an error and the order keeps its store',
  async (route, times) => {
    const { cartService, order, sandbox, state } = await openCart();
    await cartService.enterModifyState(order, false);
    sandbox.fail(route, 500, times);
    // Whether the promise rejects is left open here; the visible message and the state afterwards
    // are what count.
    await cartService.cancelOrderModification().catch(() => {});
    await screen.findByText('Something went wrong.');
    expect(await state()).toMatchObject({ order: 7001, store: 312, intent: 'pickup' });
    await cartService.cancelOrderModification();
    expect(await state()).toEqual(REGULAR_CART);
  },
);

// `OrderContext.restore` applies a backup context whenever there is one. A backup that outlived
// the rejected start would therefore replace the newly selected store 118 at the next sync. Both a
// refusal (400) and a server failure (500) must leave nothing behind that does so.
test.each([400, 500])('a store selected after an edit was rejected with %i is kept', async (status) => {
  const { sandbox, services } = startServices('/404', { shopper: { signedIn: 'olivia' } });
  const { auth, cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  sandbox.fail('POST /cart/modify_order', status);
  await cartService.enterModifyState(await get(Orders).fetch(7001), false);
  await auth.update({ store_id: 118 });
  await get(OrderEditMode).sync();
  expect(auth.getStore()).toBe(118);
});

test('after a lost connection, “Retry” starts the edit, before the caller continues', async () => {
  const { cartService, order, sandbox, state } = await openCart();
  sandbox.setOffline();
  // Kept as a pending promise on purpose: it can't settle before “Retry” is clicked, so awaiting
  // it here would block the test. Awaiting it after the click shows that the caller continues only
  // once the edit is in place.
  const isStarted = cartService.enterModifyState(order, false);
  await screen.findByText('Connection Lost');
  sandbox.setOffline(false);
  await clickButton('Retry');
  await isStarted;
  expect(await state()).toMatchObject({ order: 7001, store: 312 });
});

// Losing only the PUT lets the order leave the cart while the regular items can't be written back.
// “Retry” therefore has to finish a half-done restore, not just repeat the whole cancel as if the
// order were still there.
test('after a lost connection, “Retry” restores the regular cart, even if the order has left it already', async () => {
  const { cartService, order, sandbox, services, state } = await openCart();
  await cartService.enterModifyState(order, false);
  sandbox.loseRequest('PUT /cart', Infinity);
  const isEnded = cartService.cancelOrderModification();
  await screen.findByText('Connection Lost');
  sandbox.clear();
  await clickButton('Retry');
  await isEnded;
  expect(await state()).toEqual(REGULAR_CART);
  expect(services.router.globals.current.name).toBe('main.account.orderHistory.order');
});

// Starting the edit by a direct request and then fetching gives the page an order whose edit it
// didn't begin. The loop answers the question both ways in this order, because keeping the edit
// leaves it available for the second round.
test('"Discard Changes" in the order banner asks first if the edit began on another device', async () => {
  const { cartService, order, services, state } = await openCart();
  const { http, rootScope } = services;
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  await cartService.fetch(true);
  await screen.findByText(/^Modifying Order #7001/);
  for (const answer of ['Keep Editing', 'Discard Changes']) {
    await userEvent.dblClick(screen.getByRole('button', { name: 'Discard Changes' }));
    const question = within(await screen.findByRole('dialog', { name: 'Discard Changes' }));
    await userEvent.click(await question.findByRole('button', { name: answer }));
    await waitFor(() => expect(rootScope.modifyingOrder).toBe(answer === 'Keep Editing'));
    // The next round looks for a dialog of the same name, so the old one must be gone or its
    // buttons would be clicked again.
    await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  }
  await waitFor(async () => expect((await state()).items).toEqual(REGULAR_CART.items));
});

// `switchToOrder` copies the address into the context only for delivery orders, hence the changed
// order. On the way back `restore` first spreads empty address fields and then the backup: id 5
// and the street become empty, while postal code 27605 gives way to the shopper's own 27705. The
// result is read from the server, where leftovers of the order would otherwise persist.
test('the address of an edited delivery order is not kept in the restored context', async () => {
  const { cartService, order, services } = await openCart();
  const delivery_address = { id: 5, address1: '9 Elm Street', city: 'Raleigh', province: 'NC', postal_code: '27605' };
  await cartService.enterModifyState({ ...order, fulfillment_type: 'delivery', delivery_address } as Order, false);
  expect(services.auth.getContext()).toMatchObject({ address_id: 5, deliveryPostalCode: '27605' });
  await cartService.cancelOrderModification(null);
  const { context } = await services.userApi.user.get();
  expect(context).toMatchObject({ address_id: '', street_address: '', deliveryPostalCode: '27705' });
});

// Covers both outcomes of `endEditOnLeave`: a successful cancel redirects from the home page to
// the order, and a failed one lets the navigation through. `begin` passes 'main.checkout' as the
// pages of the edit, so going to 'main.home' counts as leaving.
test('leaving the checkout of an edit opens the order and restores the regular cart', async () => {
  const { sandbox, services } = openShop('/checkout/cart', { shopper, profile: 'inAppCheckout' });
  const { cartApi, cartService, get, productsService, router } = services;
  const at = (state: string) => waitFor(() => expect(router.globals.current.name).toBe(state));
  const order = await get(Orders).fetch(7001);
  const begin = async () => {
    await cartService.enterModifyState(order, false, 'main.checkout');
    await router.stateService.go('main.checkout.cartV2');
  };
  // A rejected transition is ignored because the page finally reached, checked by `at`, is the
  // result that matters.
  const leave = () => router.stateService.go('main.home').catch(() => {});
  await at('main.checkout.cartV2');
  await begin();
  await leave();
  await at('main.account.orderHistory.order');
  await cartService.addItem(await productsService.getProduct(201));
  expect(getLinesKey((await cartApi.get()).items)).toBe('101:3,201:1,401:1');

  // A failed request doesn't block the navigation.
  await begin();
  // With the cancel failing, `hasEnded` is false and the hook returns true, so the home page
  // opens. That page lies outside the edit, which marks the edit as expired and schedules a check;
  // about a second later the check ends the edit and opens the order.
  sandbox.fail('DELETE /cart/modify_order', 500);
  await leave();
  await at('main.home');
  await at('main.account.orderHistory.order');
});

// With unsaved changes the hook returns false, which aborts the navigation, and the question
// appears once the transition has been rejected. The home page is therefore not reached with
// either answer: the shopper stays in the checkout or lands on the order.
test('leaving the checkout of an edit with unsaved changes asks first', async () => {
  const { services } = openShop('/checkout/cart', { shopper, profile: 'inAppCheckout' });
  const { cartService, get, rootScope, router } = services;
  const at = (state: string) => waitFor(() => expect(router.globals.current.name).toBe(state));
  await at('main.checkout.cartV2');
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  const [line] = cartService.items;
  await cartService.updateItemQuantity(line?.store_product as StoreProduct, 9);
  for (const [answer, page] of [
    ['Keep Editing', 'main.checkout.cartV2'],
    ['Discard Changes', 'main.account.orderHistory.order'],
  ] as const) {
    // The aborted transition rejects this promise each time, so an unhandled rejection would fail
    // the run without the catch.
    router.stateService.go('main.home').catch(() => {});
    const question = within(await screen.findByRole('dialog', { name: 'Discard Changes' }));
    await userEvent.click(await question.findByRole('button', { name: answer }));
    await at(page);
    await waitFor(() => expect(rootScope.modifyingOrder).toBe(answer === 'Keep Editing'));
  }
});

// The order must be changed in the sandbox before it is fetched, so that the edit begins with
// cash. The checkout then replaces cash with 'auth_capture' without a click, and this difference
// from the order must not count. Only the later update to 'external_auth' is a real choice.
test('a payment that the checkout selects by itself is not an unsaved change', async () => {
  const { sandbox, services } = openShop('/404', {
    shopper: { ...shopper, signedIn: 'emma' },
    profile: 'inAppCheckout',
  });
  const { addressList, cartService, get, router } = services;
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(2));
  const [home] = await addressList.getAddresses();
  // Cash is not accepted for deliveries.
  sandbox.changeOrder(7001, { fulfillment_type: 'delivery', delivery_address: home, payment_type: 'cash' });
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  await router.stateService.go('main.checkout.checkoutPage');
  await waitFor(() => expect(get(OrderChoices).current.payment.payment_type).toBe('auth_capture'));
  expect(get(OrderEditMode).hasUnsavedChanges).toBe(false);
  get(CartPaymentStore).update({ payment_type: 'external_auth' });
  expect(get(OrderEditMode).hasUnsavedChanges).toBe(true);
});

// `now` is laid over `can_modify: false`, so the first row changes nothing else and gets the
// general message, while the second gets the more specific one about the cancellation.
test.each<[what: string, now: Partial<Order>, why: RegExp]>([
  ['that the store has started', {}, /can no longer be modified/],
  ['that was cancelled', { status: 'cancelled' }, /was cancelled/],
])('the edit of an order %s ends with a message', async (_, now, why) => {
  const { cartService, order, sandbox, services, state } = await openCart();
  await cartService.enterModifyState(order, false);
  sandbox.changeOrder(7001, { can_modify: false, ...now });
  // Not awaited, so that the test can answer the dialog even if the check waits for it.
  void services.get(OrderEditMode).check();
  expect((await screen.findByRole('dialog')).textContent).toMatch(why);
  await clickButton('Ok');
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.account.orderHistory.order'));
  expect(await state()).toEqual(REGULAR_CART);
});

// The 'offline' page doesn't belong to 'main.checkout', so it would normally end the edit. Two
// conditions prevent that: the navigation hook lets everything pass while offline, and
// `handlePage` returns before it marks the edit as expired.
test('order edit mode continues after a lost connection', async () => {
  const { sandbox, services } = openShop('/checkout/cart', { shopper, profile: 'inAppCheckout', phone: true });
  const { cartService, get, offline, rootScope, router } = services;
  const at = (state: string) => waitFor(() => expect(router.globals.current.name).toBe(state));
  await at('main.checkout.cartV2');
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  sandbox.setOffline();
  offline.goOffline();
  await at('offline');
  expect(rootScope.isRedirecting).toBe(false);
  sandbox.setOffline(false);
  offline.goOnline();
  await clickButton('Connect');
  await at('main.checkout.cartV2');
  expect(rootScope).toMatchObject({ isTemporaryModifyExpired: false, modifyingOrder: true });
});

test('a page that adds items to an order is not ended by another device', async () => {
  const { order, services } = await openCart();
  await services.cartService.enterModifyState(order, false, 'main.account.orderHistory.order.edit.append');
  const { open } = openBrowser();
  // Removes what this page remembers, so that the newly opened one knows about the edit only from
  // the server, like another device. `Object.keys` returns a separate list, so removing entries
  // during the loop skips none.
  for (const key of Object.keys(localStorage)) if (key.startsWith('ls.')) localStorage.removeItem(key);
  sessionStorage.clear();
  const { cartStoreService, get, rootScope } = (await open()).services;
  await waitFor(() => expect(cartStoreService.fields?.order?.id).toBe(7001));
  // Set by hand to create the condition under which a check might end the edit. The order must
  // stay in the cart nevertheless, because items are being added to it elsewhere.
  rootScope.isTemporaryModifyExpired = true;
  await get(OrderEditMode).check();
  expect(cartStoreService.fields?.order?.id).toBe(7001);
});

// `modifyOrder` changes only the cart here, so the direct requests set the store and context that
// a full start of the edit would have set. The redirect is mocked to keep the test on the page.
test("the checkout ends another device's page that adds items to an order, and gets the regular cart", async () => {
  const { order, services, state } = await openCart();
  const { cartApi, get, http } = services;
  const redirectToPBT = vi.spyOn(get(OneCartService), 'redirectToPBT').mockResolvedValue(undefined);
  await cartApi.modifyOrder(order);
  await http.request('PATCH', ['user'], { body: { store_id: 312 } });
  await http.request('PATCH', ['user', 'context'], { body: { intent: 'pickup', isTemporaryModify: APPEND_STATE } });
  await goToCheckout(services);
  expect(redirectToPBT).toHaveBeenCalledOnce();
  // `state` takes store and intent from `auth`, so these have to be fresh before the comparison.
  await services.auth.fetch();
  expect(await state()).toEqual(REGULAR_CART);
});

// The page still shows the regular cart when the click comes, so the change belongs there and not
// in the order. First the order's lines must equal `before`; once the edit has ended, the product
// appears with quantity 9 beside 101:3 and 401:1.
test.each([
  ['is being edited', null, 0],
  ['has been edited for a while', null, 10_000],
  ['is having items added', APPEND_STATE, 0],
])(
  'an item added before the page knows of an order that %s on another device is moved to the regular cart',
  async (_, pages, milliseconds) => {
    const { cartService, order, services } = await openCart();
    const { cartApi, http } = services;
    const getCartLines = async () => getLinesKey((await cartApi.get(true)).items);
    const [line] = order.order_items;
    const product = line?.store_product as StoreProduct;
    await http.request('POST', ['cart', 'modify_order'], { body: { order } });
    await http.request('PATCH', ['user', 'context'], { body: { isTemporaryModify: pages } });
    const items = order.order_items.map((item) => ({ ...item, quantity: 0 }));
    // An edit that only adds items starts without the ordered lines, which quantity 0 removes.
    // `before` has to be read after this.
    if (pages) await http.request('PUT', ['cart'], { body: { items } });
    const before = await getCartLines();
    advanceClock(milliseconds);
    await cartService.updateItemQuantity(product, 9);
    await screen.findByText(/comes into your own cart/);
    expect(await getCartLines()).toBe(before);
    await http.request('DELETE', ['cart', 'modify_order']);
    await cartService.fetch(true);
    await waitFor(async () => expect(await getCartLines()).toBe(`101:3,${product.id}:9,401:1`));
  },
);

// The two requests cancel each other out, but the page has seen neither. Its comment was meant for
// the regular cart, which is back in place, so it must be sent and not dropped as belonging to
// another cart.
test('a comment for the regular cart is saved if another device has edited an order in between', async () => {
  const { cartService, order, services } = await openCart();
  const { cartApi, http } = services;
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  await http.request('DELETE', ['cart', 'modify_order']);
  cartService.updateFields({ comment: 'Ring twice' });
  await cartService.sync();
  expect(await cartApi.get(true)).toMatchObject({ comment: 'Ring twice' });
});

test("tip and comment for the regular cart don't change an order that another device is editing", async () => {
  const { cartService, order, services } = await openCart();
  const { cartApi, http } = services;
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  // Read after the edit has begun, so these are the values of the order. Both server and page must
  // still show them after the sync, which also proves that the page takes back its own 15 percent.
  const { comment, tip_percent } = await cartApi.get(true);
  advanceClock(10_000);
  cartService.updateFields({ comment: 'At the side door', tip_percent: 15 });
  await cartService.sync();
  expect(await cartApi.get(true)).toMatchObject({ order: { id: 7001 }, comment, tip_percent });
  expect(cartService.cart).toMatchObject({ order: { id: 7001 }, comment, tip_percent });
});

// Additions are amounts on top of the cart: 3 apples plus 2 set aside give 101:5, and bread stays
// at 1. The unknown product 999999 is refused, yet it must not drag the apples down with it.
test('of the items set aside for the regular cart, only rejected ones are dropped, with a message', async () => {
  const { cartService, services } = await openCart();
  const [apples] = cartService.items as [CartItem, CartItem];
  const gone = { ...apples, store_product: { ...apples.store_product, id: 999_999, name: 'Salt' } as StoreProduct };
  services.get(SetAsideChanges).add([gone, { ...apples, quantity: 2 }].map(getAddition));
  await services.get(OrderEditMode).sync();
  await cartService.sync();
  await screen.findByText(/Salt$/);
  expect(getLinesKey((await services.cartApi.get()).items)).toBe('101:5,401:1');
});

// The failed request must leave both additions set aside. Removing the apples then also discards
// their addition, through the reaction to unsent items in `syncWithOtherPages`; otherwise they
// would return as 101:2. Bread ends at 1 + 1 = 2.
test('items set aside for the regular cart are sent again after a failed request, except for removed ones', async () => {
  const { cartService, sandbox, services } = await openCart();
  const [apples, bread] = cartService.items as [CartItem, CartItem];
  services.get(SetAsideChanges).add([{ ...apples, quantity: 2 }, bread].map(getAddition));
  sandbox.fail('PUT /cart', 503);
  await services.get(OrderEditMode).sync();
  await cartService.removeItem(apples);
  await services.get(OrderEditMode).sync();
  expect(getLinesKey((await services.cartApi.get()).items)).toBe('401:2');
});

// The newer quantity 4 is final: adding the 2 set aside would give 6. Bread wasn't touched in the
// meantime, so its addition still applies and gives 2.
test("items set aside for the regular cart don't overwrite newer changes", async () => {
  const { cartService, services } = await openCart();
  const [apples, bread] = cartService.items as [CartItem, CartItem];
  services.get(SetAsideChanges).add([{ ...apples, quantity: 2 }, bread].map(getAddition));
  await cartService.updateItemQuantity(apples.store_product as StoreProduct, 4);
  await services.get(OrderEditMode).sync();
  expect(getLinesKey((await services.cartApi.get()).items)).toBe('101:4,401:2');
});

// The page believes that it is still editing, while the server already holds the regular cart
// again. The quantity 9 was meant for the order, so it is dropped with a message and must not turn
// up as a new line.
test("a change to an order whose edit has ended on another device doesn't affect the regular cart", async () => {
  const { cartService, order, services, state } = await openCart();
  disableEditCheck(services);
  await cartService.enterModifyState(order, false);
  await services.http.request('DELETE', ['cart', 'modify_order']);
  await cartService.updateItemQuantity(order.order_items[0]?.store_product as StoreProduct, 9);
  await screen.findByText(/^Your last change isn't in the order/);
  await waitFor(async () => expect(await state()).toEqual(REGULAR_CART));
});

// Here the page only watches an edit that began elsewhere. After that edit has ended, one more of
// product 101 raises the regular 3 to 4, and the comment on the line is kept.
test.each([0, 10_000])(
  '"Add to Order" changes the regular cart, without a message, %i ms after another device has ended the edit',
  async (milliseconds) => {
    const { cartService, order, services, state } = await openCart();
    disableEditCheck(services);
    const { auth, errorModalService, get, http } = services;
    await http.request('POST', ['cart', 'modify_order'], { body: { order } });
    await http.request('PATCH', ['user', 'context'], { body: { isTemporaryModify: APPEND_STATE } });
    // Must be taken before the fetch below, while the page still shows the regular cart. These
    // lines are later written back the way the other device would restore them.
    const { items } = cartService;
    await http.request('PUT', ['cart'], {
      body: { items: order.order_items.map((item) => ({ ...item, quantity: 0 })) },
    });
    await Promise.all([cartService.fetch(true), auth.fetch()]);
    await get(OrderEditMode).sync();
    await http.request('DELETE', ['cart', 'modify_order']);
    await http.request('PUT', ['cart'], { body: { items } });
    await http.request('PATCH', ['user', 'context'], { body: { isTemporaryModify: null } });
    const showMessage = vi.spyOn(errorModalService, 'showMessage');
    advanceClock(milliseconds);
    await cartService.incrementItem(await services.productsService.getProduct(101));
    await waitFor(async () => expect((await state()).items).toEqual(['101 4 Green ones', '401 1 ']));
    // One more sync gives a late message the chance to appear before its absence is asserted.
    await get(OrderEditMode).sync();
    expect(showMessage).not.toHaveBeenCalled();
  },
);

// Both devices hold the same order, so the order id alone doesn't reveal the difference. The
// second start has set the ordered lines to 0, and sending the quantity 9 would add as a new item
// what was meant as a change of an ordered one.
test('a change to an order is dropped if another device has started adding items to it', async () => {
  const { cartService, order, services } = await openCart();
  disableEditCheck(services);
  const { cartApi, http } = services;
  await cartService.enterModifyState(order, false);
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  await http.request('PATCH', ['user', 'context'], { body: { isTemporaryModify: APPEND_STATE } });
  const items = order.order_items.map((item) => ({ ...item, quantity: 0 }));
  await http.request('PUT', ['cart'], { body: { items } });
  await cartService.updateItemQuantity(order.order_items[0]?.store_product as StoreProduct, 9);
  await screen.findByText(/^Your last change isn't in the order/);
  expect(getLinesKey((await cartApi.get(true)).items)).toBe('');
});

// The click must count as one more and not as the total the page would show. With 40 in the
// outdated cart, the next cart gets 0 + 1 = 1 or 4 + 1 = 5, never 41. The extra sync before the
// count catches a repeated message.
test.each([
  ['just now', 0, 0, 1],
  ['a while ago', 10_000, 4, 5],
])(
  'a click in a cart that another device has ordered %s changes the next cart and shows one message',
  async (_, milliseconds, quantity, expected) => {
    const { cartApi, cartService, errorModalService, get, http } = openShop('/404', {
      shopper: { signedIn: 'noah', hasTimeslot: true, cart: [{ id: 101, quantity: 40 }] },
    }).services;
    await waitFor(() => expect(cartService.items).toHaveLength(1));
    const [line] = cartService.items as [CartItem];
    const showMessage = vi.spyOn(errorModalService, 'showMessage');
    await http.request('POST', ['orders'], { body: { payment_type: 'cash' } });
    await http.request('PUT', ['cart'], { body: { items: [{ ...line, quantity }] } });
    advanceClock(milliseconds);
    await cartService.incrementItem(line.store_product as StoreProduct);
    await screen.findByText(/has been ordered on another device/);
    await get(OrderEditMode).sync();
    expect(showMessage).toHaveBeenCalledOnce();
    expect(getLinesKey((await cartApi.get()).items)).toBe(`101:${expected}`);
  },
);

test('the regular cart survives if one edit ends while the next one starts', async () => {
  const { cartService, order, services, state } = await openCart();
  await cartService.enterModifyState(order, false);
  // Ends the first edit in the middle of starting the second, at the moment the orders are
  // requested. The replacement applies to one call; later ones reach the real method. The regular
  // cart must still be known after this, though the page never ended the first edit itself.
  vi.spyOn(services.get(Orders), 'fetchLatest').mockImplementationOnce(async () => {
    await services.http.request('DELETE', ['cart', 'modify_order']);
    return [];
  });
  await cartService.enterModifyState(order, false);
  await cartService.cancelOrderModification();
  expect(await state()).toEqual(REGULAR_CART);
});

test("saving the order on its own page doesn't change the regular cart if the edit ends at the same time", async () => {
  const { cartService, order, sandbox, services, state } = await openCart();
  const { order_items } = await services.get(Orders).fetch(order.id);
  await cartService.enterModifyState(order, false);
  // The delay keeps the order's update under way while the cancel runs. Awaiting `updated` before
  // the comparison makes sure that a late write to the regular cart would be seen.
  sandbox.delay('PUT /cart', 300);
  const lines = order_items.map((line) => ({ ...line, quantity: line.quantity + 1 }));
  const updated = updateEditedCart(services, order.id, order_items, lines);
  await cartService.cancelOrderModification();
  await updated;
  expect(await state()).toEqual(REGULAR_CART);
});

// This page never started an edit, so it has to restore from what it knew of the cart before the
// other device's start. The preferences are synced first so that they are part of that cart, and
// they must return along with the items.
test('discarding an edit that another device has started restores the regular cart', async () => {
  const { cartService, order, services, state } = await openCart();
  const preferences = { comment: '', leave_unattended: false, promo_codes: ['WELCOME5'] };
  cartService.updateFields(preferences);
  await cartService.sync();
  await services.http.request('POST', ['cart', 'modify_order'], { body: { order } });
  await cartService.fetch(true);
  expect(await state()).toMatchObject({ order: 7001 });
  await cartService.cancelOrderModification();
  expect(await state()).toMatchObject({ order: undefined, items: REGULAR_CART.items });
  expect(cartService.fields).toMatchObject(preferences);
});

// The regular cart had “Ring twice” and 15 percent before the edit. In the first row the other
// device has since saved a new comment and a fixed tip, which win, and the old percentage must not
// return beside the fixed tip. In the second row no newer tip exists, so the earlier one comes
// back; it is sent as a number and returned as the string '15'.
test.each([
  [
    { comment: 'Mind the cat', tip_total: '3.00' },
    { comment: 'Mind the cat', tip_percent: null, tip_total: '3.00' },
  ],
  [{ comment: '' }, { comment: 'Ring twice', tip_percent: '15' }],
])('restoring the regular cart keeps newer preferences of another device (%o)', async (body, kept) => {
  const { cartService, order, services } = await openCart();
  const { cartApi, get, http } = services;
  cartService.updateFields({ comment: 'Ring twice', tip_percent: 15 });
  await cartService.sync();
  await cartService.enterModifyState(order, false);
  await http.request('DELETE', ['cart', 'modify_order']);
  await http.request('PUT', ['cart'], { body });
  await get(OrderEditMode).sync();
  expect(await cartApi.get(true)).toMatchObject(kept);
});

// Two edits follow each other without a return to the regular cart in between. The context to go
// back to is the one from before the first edit, store 205, and the second start must not replace
// it with that of an order.
test('editing an order after an edit on another device restores the original store', async () => {
  const { cartService, order, services } = await openCart();
  const { get, http, userApi } = services;
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  await userApi.user.updateContext({ isTemporaryModify: 'main.checkout' });
  await get(OrderEditMode).sync();
  await cartService.enterModifyState(await get(Orders).fetch(7002), false);
  await http.request('DELETE', ['cart', 'modify_order']);
  await get(OrderEditMode).sync();
  expect((await userApi.user.get()).store?.id).toBe(205);
});

// In `handlePage`, an object would count as a prefix that no page name contains, so every page
// except the confirmation would mark the edit as expired. Returning null means that there is no
// such edit.
test('a stored state name of a wrong type is ignored', () => {
  const { services } = startServices();
  services.legacyStorage.setItem('isTemporaryModify', {});
  expect(services.get(OrderEditTab).statePrefix).toBeNull();
});

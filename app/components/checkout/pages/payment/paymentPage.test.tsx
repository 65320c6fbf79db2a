/*
 * Drives the payment page in a shop with a sandbox server, from opening `/checkout/payment` to the
 * page or message that the shopper ends up with. `openPaymentShop` sets up the shopper, cart and
 * timeslot, and the tests then act through the rendered page or the services. A bare
 * `http.request` changes the server without telling the client's services, which is how the tests
 * play another device or a stale page. `sandbox.fail` and `sandbox.respondWith` prepare the
 * server's answers, so they have to come before the action that triggers the request.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Order } from '../../../../shared/records/order';
import type { Reservation } from '../../../../shared/records/store';
import { clickButton } from '../../../../testing';
import { Orders } from '../../../account/orders/orders';
import { openPaymentShop } from '../../../payment/testing';
import { CheckoutService } from '../../core/checkoutService';

/**
 * The same cards are stored in the order and expected in the request that places it, so number and
 * amount both have to survive the edit.
 */
const CARDS = ['6006491234567890', '6006499999999999'].map((card_number) => ({ card_number, amount: '5.00' }));

// Covers both halves of the rule on one page: the first order attempt has to send the stored
// payment, and the cards go only when they are removed one by one.
test('an edited order keeps its payment, except for gift cards that the shopper removes', async () => {
  const { sandbox, services, store } = await openPaymentShop({ signedIn: 'emma', hasTimeslot: true });
  const { cartService, get, getHistory, http, reservationService } = services;
  sandbox.changeOrder(7001, { gift_cards: CARDS, payment_type: 'cash' });
  const order = await http.request<Order>('GET', ['orders', 7001]);
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  // The edit mode was started by a bare request, so the cart and the reservation have to be
  // fetched before the page opens.
  await Promise.all([cartService.fetch(), reservationService.fetch()]);
  // The spy only records calls and still lets them through, so the failure prepared below reaches
  // the page.
  const place = vi.spyOn(get(Orders), 'place');
  getHistory().push('/checkout/payment');
  await screen.findByText(/from gift card #6006491234567890/);
  await screen.findByText(/from gift card #6006499999999999/);
  // The refusal keeps the shopper on the payment page, which the second half needs in order to
  // remove the cards.
  sandbox.fail('POST /orders', 402);
  const [button] = screen.getAllByRole('button', { name: 'Place Order' });
  // The page may still be busy after the cards have appeared, so the click waits until the button
  // is idle.
  await waitFor(() => expect(button?.getAttribute('aria-busy')).toBeNull());
  if (button) await userEvent.click(button);
  await clickButton('Ok');
  // The outer array also fixes the number of calls: a second attempt to place the order would fail
  // here.
  expect(place.mock.calls).toMatchObject([[{ payment_type: 'cash', gift_cards: CARDS }]]);

  for (const { card_number } of CARDS) await clickButton(`Remove gift card ${card_number}`);
  await waitFor(() => expect(screen.queryByText(/from gift card/)).toBeNull());
  // Fetching the record again shows that the removal was saved, and not just hidden on the page.
  await store.fetch();
  expect(store.payment?.gift_cards).toEqual([]);
});

// Here the page is already open when the edit begins, so the payment loaded on entry is out of
// date. The page has to notice the new subject of the order choices and fetch the payment again.
test('the payment page shows the payment of an order that another device has started to edit', async () => {
  const { sandbox, services } = await openPaymentShop({
    signedIn: 'emma',
    hasTimeslot: true,
    cart: [{ id: 1204, quantity: 2 }],
  });
  const { cartService, getHistory, http } = services;
  sandbox.changeOrder(7001, { gift_cards: CARDS });
  getHistory().push('/checkout/payment');
  await screen.findAllByRole('button', { name: 'Place Order' });
  await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  // Brings the edit mode to this client. Until then only the server knows of it, and the page has
  // nothing to react to.
  await cartService.fetch();
  await screen.findByText(/from gift card #6006491234567890/);
});

// The order button follows the completeness of the typed address: clearing the city disables it,
// and typing a city enables it again without anything being saved yet.
test('the order requires a complete billing address, which is saved first', async () => {
  const { sandbox, services } = await openPaymentShop({
    signedIn: 'emma',
    hasTimeslot: true,
    cart: [{ id: 1204, quantity: 2 }],
  });
  services.getHistory().push('/checkout/payment');
  const [place] = await screen.findAllByRole<HTMLButtonElement>('button', { name: 'Place Order' });
  const city = await screen.findByRole('textbox', { name: /City/ });
  await userEvent.clear(city);
  await waitFor(() => expect(place?.disabled).toBe(true));
  await userEvent.type(city, 'Chapel Hills');
  await waitFor(() => expect(place?.disabled).toBe(false));

  // The address is saved before the order is placed, so a refused profile has to stop the order
  // and show the server's message.
  sandbox.fail('PATCH /user/profile', 400, 1, { message: 'No such city.' });
  if (place) await userEvent.click(place);
  await screen.findByText('No such city.');
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  // The second click succeeds with the address still in the form, which shows that the failure
  // neither cleared it nor left the page stuck.
  if (place) await userEvent.click(place);
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.checkout.confirmation'));
  // The city reached the profile, so the address was saved and not just used for this order.
  expect(services.auth.user?.billing_address?.city).toBe('Chapel Hills');
});

// The date is asked for on the payment page itself, before the checkout starts. The confirmation
// page can therefore only follow once the dialog has been completed.
test('an order with alcohol requires the date of birth, also if a login has cleared it', async () => {
  const { services } = await openPaymentShop({
    signedIn: 'emma',
    hasTimeslot: true,
    cart: [{ id: 1101, quantity: 2 }],
  });
  services.getHistory().push('/checkout/payment');
  const [place] = await screen.findAllByRole<HTMLButtonElement>('button', { name: 'Place Order' });
  // Both values are compared in one wait, so that the button is enabled and idle at the same
  // moment.
  await waitFor(() => expect([place?.disabled, place?.getAttribute('aria-busy')]).toEqual([false, null]));
  if (place) await userEvent.click(place);
  await userEvent.type(await screen.findByRole('textbox', { name: 'Date of birth' }), '05061990');
  await clickButton('Continue');
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.checkout.confirmation'));
});

// A page restored from the back/forward cache keeps its JavaScript state, so a button that was
// busy when the shopper left would stay busy unless the page resets it.
test('the payment page works again after a return from PayPal through the back/forward cache', async () => {
  const { services } = await openPaymentShop({
    signedIn: 'noah',
    hasTimeslot: true,
    cart: [{ id: 1204, quantity: 2 }],
  });
  services.getHistory().push('/checkout/payment');
  await userEvent.click(await screen.findByRole('button', { name: /Paypal$/ }));
  const [place] = screen.getAllByRole('button', { name: 'Place Order' });
  if (place) await userEvent.click(place);
  // The stored route shows that the redirect to PayPal has got under way. Only then is the busy
  // state below the one that the shopper leaves behind.
  await waitFor(() => expect(services.legacyStorage.getItem('paypalErrorRedirect')).toBe('main.checkout.payment'));
  expect(place?.getAttribute('aria-busy')).toBe('true');
  // A plain `Event` has no `persisted` property, so it is added by hand. The value true is what
  // marks a page as restored and not newly loaded.
  window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }));
  await waitFor(() => expect(place?.getAttribute('aria-busy')).toBeNull());
  expect(services.rootScope.isAppLoading).toBe(false);
});

// Runs once for a new order and once for an edited one, whose own delivery address must not win
// over a later choice in the header.
test.each(['the order', 'an edited order'])(
  '%s uses the address selected in the header and the name of the profile',
  async (what) => {
    const { sandbox, services } = await openPaymentShop({
      signedIn: 'olivia',
      intent: 'delivery',
      hasTimeslot: true,
      cart: [{ id: 1204, quantity: 2 }],
    });
    const { addressList, auth, cartService, get, getHistory } = services;
    const [home = {}] = await addressList.getAddresses();
    // Does what choosing an address in the header does: it turns the address into a context and
    // sets that.
    const choose = (address: typeof home) => auth.setContext(auth.getContextFromAddress(address));
    await choose(home);
    if (what !== 'the order') {
      sandbox.changeOrder(7001, { fulfillment_type: 'delivery', delivery_address: home });
      await cartService.enterModifyState(await get(Orders).fetch(7001), false);
    }
    getHistory().push('/checkout/payment');
    // Waits for the first address, so that the check at the end proves a change and not just the
    // initial load.
    await waitFor(() => expect(get(CheckoutService).deliveryAddress?.address1).toBe(home.address1));
    // Without an id the address is saved as a new one. The names are blank, so the expected
    // "Olivia" can only come from the profile.
    const next = { ...home, id: undefined, address1: '9 Second Street', first_name: '', last_name: '' };
    await choose(await addressList.saveAddress(next));
    await waitFor(() =>
      expect(get(CheckoutService).deliveryAddress).toMatchObject({ address1: '9 Second Street', first_name: 'Olivia' }),
    );
  },
);

// The client still holds the reservation when the button is clicked, so the page has no reason to
// leave before that. The loss is found out while the order is being placed.
test('a missing reservation is reported, and the page for choosing a timeslot opens', async () => {
  const { services } = await openPaymentShop({
    signedIn: 'noah',
    hasTimeslot: true,
    cart: [{ id: 1204, quantity: 2 }],
  });
  const { getHistory, http, router } = services;
  getHistory().push('/checkout/payment');
  await userEvent.click(await screen.findByRole('button', { name: /Cash/ }));
  await http.request('DELETE', ['cart', 'reservation']);
  const [place] = screen.getAllByRole('button', { name: 'Place Order' });
  if (place) await userEvent.click(place);
  await screen.findByText(/because the time changed meanwhile/);
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.reservation.confirmation'));
});

// The first message comes from the validation that runs when the page opens, the second from the
// click. Closing the second one must not start another validation, which would show the same
// reason again.
test('a cart that the server rejects shows the reason once per click on "Place Order"', async () => {
  const { services } = await openPaymentShop({
    signedIn: 'noah',
    hasTimeslot: true,
    cart: [{ id: 101, quantity: 1 }],
  });
  const { cartService, getHistory, reservationService } = services;
  getHistory().push('/checkout/payment');
  await screen.findByText(/to reach the order minimum/);
  await clickButton(/^ok$/i);
  await userEvent.click(await screen.findByRole('button', { name: /Cash/ }));
  const refetch = vi.spyOn(reservationService, 'fetch');
  const [place] = screen.getAllByRole('button', { name: 'Place Order' });
  if (place) await userEvent.click(place);
  await screen.findByText(/to reach the order minimum/);
  // Forgets the calls made so far, so that the wait below is met only by the fetch that follows
  // the closed message.
  refetch.mockClear();
  await clickButton(/^ok$/i);
  await waitFor(() => expect(refetch).toHaveBeenCalled());
  // After a failure the page decides about validating before it fetches the reservation. Once that
  // fetch has been seen, a repeated validation would already be running here.
  expect(cartService.isValidatingCart).toBeUndefined();
});

test.each(['still has', 'has dropped'])(
  'an expired reservation is reported before the timeslot page opens, if the server %s it',
  async (how) => {
    // Has to come before the shop opens, so that intervals started from then on can be moved
    // forward by hand. Timeouts, promises and dates stay real.
    vi.useFakeTimers({ toFake: ['setInterval'] });
    // Restores the timers even if an assertion fails, so that later tests don't run with a frozen
    // `setInterval`.
    onTestFinished(() => void vi.useRealTimers());
    const { sandbox, services } = await openPaymentShop({
      signedIn: 'noah',
      hasTimeslot: true,
      cart: [{ id: 1204, quantity: 2 }],
    });
    const { getHistory, reservationService, router } = services;
    getHistory().push('/checkout/payment');
    await screen.findAllByRole('button', { name: 'Place Order' });
    const over = { ...(reservationService.reservation as Reservation), expiration: '2026-01-01T00:00:00' };
    // Fetching again either returns the expired reservation or none at all, and the shopper has to
    // read the same message in both cases.
    sandbox.respondWith('GET /cart/reservation', () => Response.json(how === 'still has' ? over : null), 9);
    reservationService.reservation = over;
    // The spy is set before time moves, so that a navigation that came ahead of the message would
    // be caught.
    const go = vi.spyOn(router.stateService, 'go');
    vi.advanceTimersByTime(30_000);
    await screen.findByText(/Your reservation has expired/);
    // The open message holds the page back: it may leave only after the shopper has confirmed.
    expect(go).not.toHaveBeenCalled();
    await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
    await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.reservation.confirmation'));
  },
);

// The client believes that it is editing order 7001 while the server has ended the edit. Placing
// must not create a new order from that cart, but lead to the order itself.
test('placing an order whose edit has ended on another device opens that order', async () => {
  const { services } = await openPaymentShop({ signedIn: 'emma', cart: [{ id: 1204, quantity: 2 }] });
  const { cartService, get, getHistory, http, router } = services;
  await cartService.enterModifyState(await get(Orders).fetch(7001), false);
  getHistory().push('/checkout/payment');
  const [place] = await screen.findAllByRole<HTMLButtonElement>('button', { name: 'Place Order' });
  await waitFor(() => expect(cartService.cartFinalTotal).toBeTruthy());
  await waitFor(() => expect([place?.disabled, place?.getAttribute('aria-busy')]).toEqual([false, null]));
  // Ends the edit on the server only, after the page has settled, so the client finds out through
  // the click.
  await http.request('DELETE', ['cart', 'modify_order']);
  if (place) await userEvent.click(place);
  await clickButton('Ok');
  await waitFor(() => expect(router.globals.current.name).toBe('main.account.orderHistory.order'));
});

// The last column completes the name of the expected state: `address` leads to
// `main.checkout.reservation.address`, where a street is missing, and `confirmation` to the step
// for the reservation.
test.each([
  ['a zip code', undefined, 'address'],
  ['an address elsewhere', '9 Second Street', 'confirmation'],
])('%s selected in the header leads back to the step with missing data', async (_, address1, step) => {
  const { services } = await openPaymentShop({
    signedIn: 'olivia',
    intent: 'delivery',
    hasTimeslot: true,
    cart: [{ id: 1204, quantity: 2 }],
  });
  const { addressList, auth, getHistory, router } = services;
  const [home = {}] = await addressList.getAddresses();
  // Starts from a complete address, so that the page opens normally and only the later choice
  // sends the shopper back.
  await auth.setContext(auth.getContextFromAddress(home));
  getHistory().push('/checkout/payment');
  await screen.findAllByRole('button', { name: 'Place Order' });
  const place = { postal_code: '27514' };
  // With a street, a full address is saved as a new one under the other postal code. Without one,
  // the context gets the postal code alone.
  const chosen = address1 ? await addressList.saveAddress({ ...home, ...place, id: undefined, address1 }) : place;
  await auth.setContext(auth.getContextFromAddress(chosen));
  await waitFor(() => expect(router.globals.current.name).toBe(`main.checkout.reservation.${step}`));
});

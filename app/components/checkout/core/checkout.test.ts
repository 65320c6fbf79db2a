/*
 * Runs the checkout against a sandboxed shop and checks routing, cart refreshes, analytics,
 * contact defaults, restored choices and cart validation. A test usually gets its services from
 * `openCheckout`, acts through the router or a service, and then reads the resulting state or a
 * spy. Effects that finish after a navigation are polled with `waitFor`. Leaving for a payment
 * site is imitated by a `pagehide` event, so those tests depend on the order of their calls.
 */
import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { Reservation } from '../../../shared/records/store';
import type { ShopOptions } from '../../../testing';
import { handleExpiredReservation } from '../../context/reservation/expiry';
// Preloads the chunk: on a busy machine loading takes longer than the `waitFor` timeout.
import '../review/reviewPages';
import { OrderChoices } from '../../cart/order/orderChoices';
import { createOrderSnapshot } from '../../cart/order/orderSnapshot';
import { openCheckout, PAPER, reserve } from '../testing';
import { CheckoutService } from './checkoutService';
import { CheckoutVisit } from './checkoutVisit';

// Each row names the address to open and the state expected once the redirects have settled. Rows
// without options run with the defaults of `openCheckout`.
test.each<[case_: string, from: string, to: string, options?: ShopOptions]>([
  ['`/checkout/cart` redirects to the new cart page', '/checkout/cart', 'main.checkout.cartV2'],
  [
    '`/checkout/v2/cart` redirects to the old cart page',
    '/checkout/v2/cart',
    'main.checkout.cart',
    { profile: 'olderCheckout' },
  ],
  ['`/checkout` redirects to the cart', '/checkout', 'main.checkout.cartV2'],
  [
    'the checkout page redirects to the cart if it is empty',
    '/checkout/v2/review',
    'main.checkout.cartV2',
    { shopper: { cart: [] } },
  ],
  [
    'the payment page redirects to the cart if it is empty',
    '/checkout/payment',
    'main.checkout.cart',
    { profile: 'olderCheckout', shopper: { cart: [] } },
  ],
  [
    'the payment page redirects to the address page without a reservation',
    '/checkout/payment',
    'main.checkout.reservation.address',
    { profile: 'olderCheckout' },
  ],
  [
    'the cart page redirects to the list if the shopping mode is in-store',
    '/checkout/cart',
    'main.inStoreList.review',
    { shopper: { intent: 'instore' } },
  ],
])('%s', async (_, from, to, options) => {
  const { page } = await openCheckout(options, from);
  expect(page()).toBe(to);
});

// The last two columns are the cart at the start and the ids expected after the return.
test.each([
  ['filled', 'main.checkout.confirmation', [], [PAPER.id]],
  ['emptied', 'main.checkout.checkoutPage', [PAPER], []],
])('a cart that was %s on another device is re-fetched when the shopper returns to it', async (_, from, cart, ids) => {
  const { services } = await openCheckout({ shopper: { signedIn: 'emma', cart } });
  const { cartService, http, router } = services;
  // One body serves both rows: `ids.length` is 1 for the filled cart and 0 for the emptied one,
  // where a quantity of 0 removes the item.
  const items = [{ item_type: 'store_product', store_product: PAPER, quantity: ids.length, product_config: null }];
  await router.stateService.go(from, { orderId: 7001 });
  // Sent past `cartService`, so the page doesn't learn of the change until it fetches the cart
  // again.
  await http.request('PUT', ['cart'], { body: { items } });
  await router.stateService.go('main.checkout.cart');
  // The page doesn't show an empty cart before the re-fetch.
  if (ids.length) expect(cartService.getItems()).toHaveLength(1);
  await waitFor(() => expect(cartService.getItems().map(({ id }) => id)).toEqual(ids));
});

test('the exit is tracked only when the shopper leaves the checkout', async () => {
  const { services } = await openCheckout();
  const exit = vi.spyOn(services.get(CheckoutAnalytics), 'exitCheckoutFlow');
  await services.router.stateService.go('main.checkout.checkoutPage');
  await new Promise((resolve) => setTimeout(resolve, 20));
  // Drops the calls recorded so far, including those during the pause, so that the count below
  // covers the move to the FAQ page.
  exit.mockClear();
  await services.router.stateService.go('main.faq');
  await waitFor(() => expect(exit).toHaveBeenCalledOnce());
});

test.each([
  { profile: 'inAppCheckout', address: 'main.checkout.cart', views: 1 },
  { profile: 'olderCheckout', address: 'main.checkout.cart', views: 1 },
  { profile: 'olderCheckout', address: 'main.checkout.cartV2', views: 0 },
] as const)('$profile: opening $address is tracked as $views cart views', async ({ profile, address, views }) => {
  const { services } = await openCheckout({ profile }, '/faq');
  const analytics = services.get(CheckoutAnalytics);
  const view = vi.spyOn(analytics, 'cartView');
  const exit = vi.spyOn(analytics, 'exitCheckoutFlow');
  await services.router.stateService.go(address);
  // An expected count of 0 can't be waited for, so the test waits for another tracking call first
  // and counts the views after it.
  await waitFor(() => expect(exit).toHaveBeenCalled());
  expect(view).toHaveBeenCalledTimes(views);
});

test('the progress bar has an additional segment if the store suggests products', async () => {
  const { services } = await openCheckout({
    profile: { config: { oneCart: { enabled: false }, enableCheckoutManualUpsell: true } },
  });
  const { progressSegments } = services.get(CheckoutVisit);
  // The comparison covers the order as well: the extra segment has to sit between cart and
  // reservation.
  expect(progressSegments.map(({ id }) => id.replace('checkout-', ''))).toEqual([
    'cart',
    'manual-upsell',
    'reservation',
    'payment',
    'confirmation',
  ]);
});

const JO = { first_name: 'Jo', last_name: 'Lee', phone_number: '9195550100' };
const ELM = { address1: '1 Elm St', postal_code: '27514', ...JO };

test('the pickup contact defaults to the data of the profile', async () => {
  const { services } = await openCheckout({ shopper: { signedIn: 'olivia', intent: 'pickup' } });
  const checkout = services.get(CheckoutService);
  expect(checkout.contact).toMatchObject({ first_name: 'Olivia', last_name: 'Reyes', phone_number: '9195550177' });
  // No contact was entered, so `contact` is still derived from the user and follows this change
  // without a call to the checkout. With the work number emptied, the expected number is the one
  // in the address.
  services.auth.updateLocalUser({ delivery_address: ELM, work_phone_number: '' });
  expect(checkout.contact).toMatchObject(JO);
});

test('choices are restored after paying on another site, but only if the shopper returns to the checkout', async () => {
  const { services } = await openCheckout();
  const { get, rootScope } = services;
  get(OrderChoices).update({ contact: JO, payment: { payment_type: 'cash' } });
  // Imitates leaving the site and loading it again: the date of birth held in memory is wiped, and
  // a new `OrderChoices` starts without the choices of the shared instance. Resolves to what it
  // holds after the navigation.
  const returnToCheckout = (page: string) => {
    window.dispatchEvent(new Event('pagehide'));
    services.cartService.dateOfBirth = undefined;
    const next = new OrderChoices(services);
    next.start();
    return services.router.stateService.go(page).then(() => next.current);
  };
  get(OrderChoices).startOrdering(createOrderSnapshot(services));
  // The helper clears this value, so finding it again below shows that it was restored.
  services.cartService.dateOfBirth = '03041990';
  await expect(returnToCheckout('main.checkout.cart')).resolves.toMatchObject({ contact: JO, payment: {} });
  expect(services.cartService.dateOfBirth).toBe('03041990');
  await expect(returnToCheckout('main.faq')).resolves.toMatchObject({ contact: null });
  get(OrderChoices).update({ contact: JO });
  // After a logout even a return to the checkout must not bring the contact back.
  rootScope.broadcast('auth', 'userLoggingOut');
  await expect(returnToCheckout('main.checkout.cart')).resolves.toMatchObject({ contact: null });
});

test('a reservation that expires during a PayPal payment is kept until the shopper returns', async () => {
  const { services } = await openCheckout();
  const { get, reservationService, router } = services;
  reservationService.reservation = { id: 1, expiration: '2026-01-01T00:00:00' } as Reservation;
  get(OrderChoices).startOrdering(createOrderSnapshot(services));
  // `pagehide` has to fire while the order is still pending; ending and starting afterwards stands
  // for the return to the site.
  window.dispatchEvent(new Event('pagehide'));
  get(OrderChoices).endOrdering();
  get(OrderChoices).start();
  await router.stateService.go('main.checkout.paypal');
  // Called directly instead of waiting for the expiry. The PayPal page is the current state at
  // this point.
  handleExpiredReservation(services);
  expect(reservationService.reservation).not.toBeNull();
});

test('the cart is validated once the data is complete; a failed request shows an error until the next success', async () => {
  const { sandbox, services } = await openCheckout();
  const checkout = services.get(CheckoutService);
  checkout.setContact(JO);
  // Without a reservation the payload has no timeslot, so the method resolves to `false` before
  // sending a request and sets no error.
  await expect(checkout.validateCart()).resolves.toBe(false);
  await reserve(services);
  sandbox.fail('POST /cart/validate', 502, 2);
  // The 502 is a failure without a verdict on the cart, which is why the flag and the error text
  // are set along with the rejection.
  await expect(checkout.validateCart(true)).rejects.toMatchObject({ status: 502 });
  expect(checkout).toMatchObject({
    isCartValidated: false,
    hasValidationRequestFailed: true,
    error: 'Something went wrong.',
  });
  // Success removes the error because the previous attempt had set `hasValidationRequestFailed`.
  // It also resets `validateWithFees`, as the fees are now up to date.
  await expect(checkout.validateCart(true)).resolves.toBe(true);
  expect(checkout).toMatchObject({
    isCartValidated: true,
    hasValidationRequestFailed: false,
    validateWithFees: false,
    error: null,
  });
  // Passing `true` revokes the validation and asks for new fees; without it the method would
  // return early and leave both flags as they are.
  checkout.handleCartCompareChange(true);
  expect(checkout).toMatchObject({ isCartValidated: false, validateWithFees: true });
});

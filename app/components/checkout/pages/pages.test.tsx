import { act, render, renderHook, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactNode } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Order } from '../../../shared/records/order';
import type { PaymentType } from '../../../shared/records/payment';
import type { Reservation } from '../../../shared/records/store';
import { type Services, ServicesContext } from '../../../shell/services';
import { clickButton, openShop, type Shopper, startServices } from '../../../testing';
import { Orders } from '../../account/orders/orders';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { CheckoutService } from '../core/checkoutService';
import { OrderSubmission } from '../placing/orderSubmission';
import { ConfirmationPage } from './ConfirmationPage';
import { confirmDeliveryAddress } from './reservation/confirmDeliveryAddress';
import { goToPayment } from './reservation/goToPayment';
import { useExpiry } from './reservation/useExpiry';
import { Terms } from './Terms';

const BANANAS = [{ id: 112, quantity: 48 }];

const createWrapper = (services: Services) =>
  function Shop({ children }: { children: ReactNode }) {
    return <ServicesContext value={services}>{children}</ServicesContext>;
  };

/** Accepts or dismisses the dialogs in order. Returns the beginning of their messages. */
async function answerDialogs(services: Services, answers: readonly boolean[]) {
  const messages: string[] = [];
  for (const isYes of answers) {
    await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
    const [dialog] = services.modals.dialogs;
    messages.push(String((dialog?.props as { message?: string } | undefined)?.message).slice(0, 12));
    if (isYes) dialog?.close(undefined);
    else dialog?.dismiss('no');
    await waitFor(() => expect(services.modals.dialogs).not.toContain(dialog));
  }
  return messages;
}

const [CONFIRM_ADDRESS, OTHER_STORE, NO_STORE] = ['Please confi', 'Sorry! The s', "We're sorry,"];

test.each<
  [case_: string, zip: string, isChanged: boolean, answers: boolean[], messages: string[], store: number | null]
>([
  ['accepts the address of the context', '27705', false, [], [], 205],
  ['asks for a confirmation of another address', '27701', true, [true], [CONFIRM_ADDRESS], 205],
  ['rejects an address that the shopper doesn’t confirm', '27701', true, [false], [CONFIRM_ADDRESS], null],
  [
    'switches to another store if only that one delivers to the address',
    '27514',
    true,
    [true, true],
    [CONFIRM_ADDRESS, OTHER_STORE],
    312,
  ],
  [
    'changes nothing if the shopper declines the other store',
    '27514',
    true,
    [true, false],
    [CONFIRM_ADDRESS, OTHER_STORE],
    null,
  ],
  ['rejects an address that no store delivers to', '99999', true, [true], [NO_STORE], null],
])('`confirmDeliveryAddress` %s', async (_, postal_code, isChanged, answers, messages, store) => {
  const { services } = startServices('/404', {
    profile: 'olderCheckout',
    shopper: { signedIn: 'olivia', intent: 'delivery', cart: BANANAS },
  });
  await waitFor(() => expect(services.cartService.cart).toBeDefined());
  const address = { address1: '1 Elm Street', city: 'Durham', province: 'NC', postal_code };
  const confirming = confirmDeliveryAddress(services, address, { isChanged, needsConfirmation: isChanged });
  expect(await answerDialogs(services, answers)).toEqual(messages);
  expect(await confirming).toBe(store !== null);
  expect(services.auth.getStore()).toBe(store ?? 205);
});

test('without an address book the delivery address has no id', async () => {
  const profile = { config: { enableMultipleDeliveryAddresses: false } };
  const shopper = { signedIn: 'emma', intent: 'delivery', hasTimeslot: true } as const;
  const { services } = startServices('/404', { profile, shopper });
  const { auth, compareCartService, config, get, reservationService } = services;
  await auth.ready();
  await Promise.all([auth.getProfile(), reservationService.fetch()]);
  config.gigya = { ...config.gigya, enabled: false };
  vi.spyOn(compareCartService, 'compareCart').mockResolvedValue({} as never);
  const chosen = vi.spyOn(get(CheckoutService), 'setDeliveryAddress');
  await goToPayment(services, { id: 77, address1: '9 New Road' });
  expect(chosen.mock.calls[0]?.[0]).toEqual({ address1: '9 New Road' });
});

test('the dialog for confirming an address shows both address lines', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'delivery', storeId: 205 } });
  await services.auth.ready();
  const open = vi.spyOn(services.errorModalService, 'open').mockRejectedValue('no');
  const address = { address1: '1 Elm Street', address2: 'Apt 4', city: 'Durham', province: 'NC', postal_code: '27701' };
  await confirmDeliveryAddress(services, address, { isChanged: true, needsConfirmation: true });
  expect(open.mock.calls[0]?.[0]).toMatch(/1 Elm Street, Apt 4<br \/>Durham, NC 27701$/);
});

test('changing the address of an edited order in the old checkout releases its reservation', async () => {
  const { sandbox, services } = startServices('/404', { profile: 'olderCheckout', shopper: { signedIn: 'emma' } });
  const { addressList, cartService, get, reservationService } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home, office = {}] = await addressList.getAddresses();
  sandbox.changeOrder(7001, { fulfillment_type: 'delivery', delivery_address: home });
  await cartService.enterModifyState(await get(Orders).fetch(7001), false);
  expect(reservationService.reservation).toBeTruthy();
  await confirmDeliveryAddress(services, office, { isChanged: true, needsConfirmation: false });
  expect(reservationService.reservation).toBeNull();
});

test.each<[left: number, label: string, isExpired: boolean]>([
  [61 * 60 + 30, '1 hours 1 minutes', false],
  [60 * 60, 'Your time slot will expire in 60 minutes and 0 seconds', false],
  [59 * 60 + 5, 'Your time slot will expire in 59 minutes and 5 seconds', false],
  [-5, 'Your time slot is expired', true],
])('expiry label of a reservation that expires in %i seconds', async (left, label, isExpired) => {
  const { services } = startServices('/404', { profile: 'olderCheckout' });
  onTestFinished(() => void vi.useRealTimers());
  vi.useFakeTimers({ now: Date.parse('2026-01-01T12:00:00Z') });
  const expiration = new Date(Date.now() + left * 1000).toISOString().slice(0, 19);
  services.reservationService.reservation = { id: 1, expiration } as Reservation;
  vi.spyOn(services.reservationService, 'fetch').mockResolvedValue(null);
  vi.spyOn(services.reservationService, 'deleteReservation').mockImplementation(async () => {
    services.reservationService.reservation = null;
  });
  const open = vi.spyOn(services.shoppingSelectorService, 'open').mockResolvedValue(undefined);
  const { result } = renderHook(useExpiry, { wrapper: createWrapper(services) });
  expect(result.current).toEqual({ isExpired, expiryLabel: label });
  await vi.advanceTimersByTimeAsync(3000);
  expect(open.mock.calls.filter(([stage]) => stage === 'timeslot')).toHaveLength(isExpired ? 1 : 0);
  if (isExpired) expect(result.current).toEqual({ isExpired, expiryLabel: label });
});

test('an expired reservation is not released if another device has made a new one', async () => {
  const { services } = startServices('/404', { profile: 'olderCheckout' });
  const { reservationService } = services;
  onTestFinished(() => void vi.useRealTimers());
  vi.useFakeTimers({ now: Date.parse('2026-01-01T12:00:00Z') });
  reservationService.reservation = { id: 1, expiration: '2026-01-01T11:59:59' } as Reservation;
  vi.spyOn(reservationService, 'fetch').mockResolvedValue({ id: 2, expiration: '2026-01-01T13:00:00' } as Reservation);
  const deleteReservation = vi.spyOn(reservationService, 'deleteReservation');
  renderHook(useExpiry, { wrapper: createWrapper(services) });
  await vi.advanceTimersByTimeAsync(3000);
  expect(deleteReservation).not.toHaveBeenCalled();
});

test.each([
  ['the countdown', 0],
  ['the regular check', 29_000],
])('a reservation that expires in the background is handled once if %s runs first', async (_, time) => {
  vi.useFakeTimers({ toFake: ['setInterval'] });
  onTestFinished(() => void vi.useRealTimers());
  const shopper = { signedIn: 'emma', intent: 'pickup', hasTimeslot: true, cart: BANANAS } as const;
  const { sandbox, services } = openShop('/checkout/reservation/confirmation', { profile: 'olderCheckout', shopper });
  const { reservationService, shoppingSelectorService } = services;
  await screen.findByRole('button', { name: 'Modify your time slot' });
  vi.advanceTimersByTime(time);
  const expired = { ...reservationService.reservation, expiration: '2026-01-01T08:00:00' } as Reservation;
  sandbox.respondWith('GET /cart/reservation', () => Response.json(expired), 2);
  act(() => {
    reservationService.reservation = expired;
  });
  vi.advanceTimersByTime(30_000 - time);
  if (time) {
    await screen.findByRole('dialog', { name: 'Reservation Expired.' });
    await clickButton('Ok');
  }
  await waitFor(() => expect(shoppingSelectorService.isShowing()).toBe(true), { timeout: 5000 });
  expect(screen.queryByRole('dialog', { name: 'Reservation Expired.' })).toBeNull();
});

test.each<[type: PaymentType, isDeferred: boolean, notice: string]>([
  ['auth_capture', false, 'Your card is authorized for'],
  ['auth_capture', true, 'Your card will be authorized for'],
  ['cash', false, ''],
])(
  'card notice in the terms for the payment type %s (deferred: %s)',
  async (payment_type, full_auth_will_defer, notice) => {
    const { services } = startServices('/404', {
      profile: 'inAppCheckout',
      shopper: { signedIn: 'olivia', intent: 'delivery', cart: BANANAS },
    });
    await waitFor(() => expect(services.cartService.cart).toBeDefined());
    services.reservationService.reservation = { full_auth_will_defer } as Reservation;
    services.get(CheckoutService).setCartValidated(true);
    services.get(CartPaymentStore).startEmpty(1);
    services.get(CartPaymentStore).update({ payment_type });
    const { container } = render(<Terms />, { wrapper: createWrapper(services) });
    await screen.findByRole('link', { name: 'Privacy Policy' });
    expect(container.textContent?.split('Privacy Policy. ')[1]?.split(' $')[0]).toBe(notice);
  },
);

test('the confirmation page offers to order the other cart', async () => {
  const { services } = startServices('/404', {
    profile: 'inAppCheckout',
    shopper: { signedIn: 'emma', intent: 'delivery', cart: BANANAS },
  });
  await waitFor(() => expect(services.auth.user).toBeDefined());
  const [latest] = await services.get(Orders).fetchLatest();
  const order = (await services.get(Orders).fetch(latest?.id ?? 0)) as Order;
  const onConfirmation = vi.fn();
  services.rootScope.on('orderConfirmation', onConfirmation);
  render(<ConfirmationPage order={{ ...order, ext_data: { source_cart_type: 'catering' } }} />, {
    wrapper: createWrapper(services),
  });
  expect(onConfirmation.mock.lastCall?.[0].id).toBe(order.id);
  await userEvent.click(await screen.findByRole('button', { name: 'Place Grocery Order' }));
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.checkout.checkoutPage'));
  expect(services.auth.intent.pickup()).toBe(true);
});

test.each([
  ['the cart page', 'inAppCheckout', '/checkout/cart', '.fulfillment-list'],
  ['the old address page', 'olderCheckout', '/checkout/reservation/address', '[data-selected]'],
] as const)('%s updates when another address is selected in the header', async (_, profile, page, place) => {
  const { services } = openShop(page, { profile, shopper: { signedIn: 'emma', intent: 'delivery', cart: BANANAS } });
  const { addressList, auth, router } = services;
  await waitFor(() => expect(addressList.hasAddressItems).toBe(true));
  // Waits for the initial page, because entering the checkout without an address opens a dialog.
  await waitFor(() => expect(router.globals.current.name).toBeTruthy());
  const { id: _id, ...home } = addressList.getDefault() ?? {};
  await addressList.saveAddress({ ...home, address1: '9 Second Street' });
  for (const address of addressList.addressItems) {
    await auth.setContext({ ...auth.getContextFromAddress(address), intent: 'delivery' });
    await waitFor(() => expect(document.querySelector(place)?.textContent).toContain(address.address1));
  }
});

test.each([
  ['inAppCheckout', /^Your order will be ready for pickup/],
  ['olderCheckout', 'Your Order Has Been Submitted'],
] as const)('the confirmation page of a cancelled order says that it is cancelled (%s)', async (profile, heading) => {
  const { services } = openShop('/404', { profile, shopper: { signedIn: 'emma', intent: 'pickup' } });
  const { get, router } = services;
  await waitFor(() => expect(services.auth.user).toBeDefined());
  const order = await get(Orders).fetch(7001);
  await get(OrderSubmission).showConfirmation(order);
  await screen.findByRole('heading', { name: heading });
  await router.stateService.go('main.faq');
  await services.http.request('DELETE', ['orders', 7001]);
  await router.stateService.go('main.checkout.confirmation', { orderId: 7001 });
  await screen.findByRole('heading', { name: 'Your order was cancelled' });
});

test.each(['inAppCheckout', 'olderCheckout'] as const)(
  'the confirmation lists what another device has changed while the order was being placed (%s)',
  async (profile) => {
    const shopper = { signedIn: 'emma', intent: 'pickup', storeId: 205, hasTimeslot: true, cart: BANANAS } as const;
    const { sandbox, services } = openShop('/checkout/cart', { profile, shopper });
    const { cartService, get, http, reservationService } = services;
    await waitFor(() => expect(cartService.cart).toBeDefined());
    await reservationService.fetch();
    await cartService.validateCart({ with_fees: true });
    const order = { cart_id: cartService.getCartId() ?? 0, payment_type: 'cash' } as const;
    const release = sandbox.holdRequest('POST /orders');
    const place = vi.spyOn(get(Orders), 'place');
    void get(CheckoutService).performCheckout(order, get(PaymentGateway).getService('cash'), order);
    await waitFor(() => expect(place).toHaveBeenCalled());
    const cola = { item_type: 'store_product', store_product: { id: 801 }, quantity: 2, product_config: null };
    await http.request('PUT', ['cart'], { body: { items: [cola] } });
    release();
    const notice = await screen.findByRole('alert');
    expect(notice.textContent).toMatch(/: 2 instead of 0Total: \$\d+\.\d\d instead of \$12\.\d\d/);

    await services.router.stateService.go('main.checkout.confirmation', { orderId: 7001 });
    await waitFor(() => expect(screen.queryByRole('alert')).toBeNull());
  },
);

test('the confirmation page offers to refund the delivery fee only if a membership covers it', async () => {
  const { services } = openShop('/404', { profile: 'membership', shopper: { signedIn: 'emma', intent: 'delivery' } });
  const { auth, get, router } = services;
  await waitFor(() => expect(auth.user).toBeDefined());
  const order = { ...(await get(Orders).fetch(7001)), fulfillment_type: 'delivery' };
  const show = (delivery_fee: string, pre_discount_product_total: string) =>
    get(OrderSubmission).showConfirmation({
      ...order,
      estimated_totals: { delivery_fee, pre_discount_product_total },
    } as Order);
  await show('3.99', '35.00');
  await screen.findByRole('heading', { name: 'Want $3.99 back on the order you just placed?' });
  for (const [fee, total] of [
    ['0.00', '35.00'],
    ['3.99', '34.99'],
  ] as const) {
    await router.stateService.go('main.faq');
    await show(fee, total);
    await screen.findByRole('heading', { name: /^Your order will be delivered/ });
    expect(screen.queryByRole('heading', { name: /back on the order/ })).toBeNull();
  }
});

test('the confirmation of a catering order shows name and address of the store', async () => {
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper: { signedIn: 'emma', intent: 'pickup' } });
  const { get, http } = services;
  const { items } = await http.request<{ items: Order[] }>('GET', ['orders']);
  const catering = items.find(({ fulfillment_type }) => fulfillment_type === 'catering_pickup') as Order;
  await get(OrderSubmission).showConfirmation(await get(Orders).fetch(catering.id));
  const place = await screen.findByRole('heading', { name: 'Pickup Store' });
  expect(place.parentElement?.textContent).toMatch(/Pickup Store.*Dunmore.*\d+ \w+ .*, \w[\w ]*, NC \d{5}/);
});

test('in the old checkout a saved address without a name is complete if the profile has one', async () => {
  const shopper = { signedIn: 'emma', intent: 'delivery', cart: BANANAS } as const;
  const { services } = openShop('/404', { profile: 'olderCheckout', shopper });
  const { addressList, auth, router } = services;
  await waitFor(() => expect(addressList.hasAddressItems).toBe(true));
  const { id: _id, ...home } = addressList.getDefault() ?? {};
  const plain = { ...home, first_name: '', last_name: '', address1: '9 Second Street' };
  const saved = await addressList.saveAddress(plain);
  await auth.setContext({ ...auth.getContextFromAddress(saved), intent: 'delivery' });
  await router.stateService.go('main.checkout.reservation.address');
  await waitFor(() => expect(document.querySelector('[data-selected]')?.textContent).toContain('9 Second Street'));
  expect(screen.queryByRole('textbox', { name: /^Address 1/ })).toBeNull();
});

test('the old checkout focuses a missing contact field, and keeps an address that was changed on another device', async () => {
  const shopper = { signedIn: 'emma', intent: 'pickup', cart: BANANAS } as const;
  const { services } = openShop('/404', { profile: 'olderCheckout', shopper });
  const { auth, cartService, router, userApi } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  await router.stateService.go('main.checkout.reservation.address');
  const name = await screen.findByRole('textbox', { name: /^First name/i });
  await userApi.user.updateProfile({ delivery_address: { address1: '12 Elm Street' } });
  const [continueButton] = screen.getAllByRole('button', { name: /Continue/ });
  await userEvent.clear(name);
  await userEvent.click(continueButton as HTMLElement);
  await waitFor(() => expect(document.activeElement).toBe(name));
  await userEvent.type(name, 'Jo');
  await userEvent.click(continueButton as HTMLElement);
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.reservation.confirmation'));
  expect(auth.user?.delivery_address).toMatchObject({ first_name: 'Jo', address1: '12 Elm Street' });
});

test('the old checkout accepts a contact whose preferred phone number is not shown', async () => {
  const shopper = { signedIn: 'olivia', intent: 'pickup', hasTimeslot: true, cart: BANANAS } as const;
  const { services } = openShop('/404', { profile: 'olderCheckout', shopper });
  const { auth, cartService, router } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const delivery_address = { first_name: 'Olivia', last_name: 'Reyes' };
  await auth.updateProfile({ delivery_address, mobile_phone_number: '9195550100' });
  expect(auth.user?.primary_number_key).toBe('work_phone_number');
  await router.stateService.go('main.checkout.reservation.address');
  await userEvent.click(screen.getAllByRole('button', { name: /Continue/ })[0] as HTMLElement);
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.reservation.confirmation'));
  await userEvent.click(await screen.findByRole('button', { name: /Continue/ }));
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.payment'));
});

test('`/checkout/reservation` redirects to the address page', async () => {
  const { services } = openShop('/checkout/reservation', {
    profile: 'olderCheckout',
    shopper: { signedIn: 'emma', intent: 'pickup', cart: BANANAS },
  });
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.checkout.reservation.address'));
});

test('the old checkout reports that the cart was ordered on another device', async () => {
  const { services } = openShop('/checkout/reservation/address', {
    profile: 'olderCheckout',
    shopper: { signedIn: 'emma', intent: 'pickup', hasTimeslot: true, cart: BANANAS },
  });
  await screen.findAllByRole('button', { name: 'Continue' });
  void services.shoppingSelectorService.open('timeslot').catch(() => {});
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  await services.http.request('POST', ['orders'], { body: { payment_type: 'cash' } });
  await services.cartService.fetch();
  await screen.findByText(/^Your cart has been ordered on another device/);
});

test.each([false, true])(
  'the old payment page shows the fees before an order can be placed (validation failed: %s)',
  async (isLost) => {
    const { sandbox, services } = openShop('/404', {
      profile: 'olderCheckout',
      shopper: { signedIn: 'emma', intent: 'pickup', storeId: 205, hasTimeslot: true, cart: BANANAS },
    });
    await waitFor(() => expect(services.auth.user).toBeDefined());
    sandbox.delay('POST /cart/validate', 300);
    if (isLost) sandbox.fail('POST /cart/validate', 502, 2);
    await services.router.stateService.go('main.checkout.payment');
    const [place] = await screen.findAllByRole('button', { name: 'Place Order' });
    expect(place?.getAttribute('aria-busy')).toBe('true');
    await clickButton(/Cash/);
    await waitFor(() => expect(place?.hasAttribute('aria-busy')).toBe(false));
    if (isLost) {
      expect(screen.queryByText('Tax')).toBeNull();
      place?.click();
      await screen.findByText(/^Your order hasn't been sent yet, because the total changed/);
      await clickButton('Ok');
    }
    await screen.findByText('Tax');
  },
);

test('a validation rejected after the promo code dialog shows a message with a retry button', async () => {
  const { sandbox } = openShop('/checkout/v2/review', {
    profile: 'inAppCheckout',
    shopper: { signedIn: 'emma', intent: 'pickup', storeId: 205, hasTimeslot: true, cart: BANANAS },
  });
  const isDisabled = () => {
    const [place] = screen.getAllByRole<HTMLButtonElement>('button', { name: 'Place Order' });
    return !place || place.disabled || place.hasAttribute('aria-busy');
  };
  await waitFor(() => expect(isDisabled()).toBe(false));
  sandbox.fail('POST /cart/validate', 400, 1, { message: 'Too much for one bag.' });
  await clickButton('Add promo code');
  await screen.findByRole('dialog', { name: 'Promo Code' });
  await userEvent.keyboard('{Escape}');
  await screen.findByText('Too much for one bag.');
  await clickButton('OK');
  await screen.findByText(/^The store can’t take this order as it is/);
  await waitFor(() => expect(isDisabled()).toBe(true));
  await clickButton('Try Again');
  await waitFor(() => expect(isDisabled()).toBe(false));
});

test('after a reconnect the timeslot step does not open again', async () => {
  const { services } = openShop('/', { profile: 'inAppCheckout', shopper: { signedIn: 'emma' }, phone: true });
  const { cartService, get, offline, router } = services;
  await waitFor(() => expect(services.auth.user).toBeDefined());
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  await router.stateService.go('main.checkout.checkoutPage', { initialStep: 'schedule' });
  await clickButton(/^Select 9:00AM/);
  await waitFor(() =>
    expect(screen.getByRole<HTMLButtonElement>('button', { name: 'Update Order' }).disabled).toBe(false),
  );
  offline.goOffline();
  await waitFor(() => expect(router.globals.current.name).toBe('offline'));
  offline.goOnline();
  await clickButton('Connect');
  await screen.findByRole('button', { name: 'Update Order' });
  expect(router.globals.params.initialStep).toBeNull();
});

test('leaving the checkout of an edited order does not open dialogs for the regular cart', async () => {
  const shopper: Shopper = { signedIn: 'olivia', cart: [{ id: 1101, quantity: 2 }] };
  const { services } = openShop('/account/order-history/order/7001', { profile: 'inAppCheckout', shopper });
  const { modals, router } = services;
  await clickButton('Reschedule');
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.checkoutPage'));
  const open = vi.spyOn(modals, 'open');
  router.stateService.go('main.home').catch(() => {});
  await waitFor(() => expect(router.globals.current.name).toBe('main.account.orderHistory.order'));
  expect(open).not.toHaveBeenCalled();
});

test.each([
  ['/checkout/v2/cart', 'inAppCheckout'],
  ['/checkout/v2/review', 'inAppCheckout'],
  ['/checkout/reservation', 'olderCheckout'],
] as const)('switching to an in-store list in another tab redirects %s to the list', async (url, profile) => {
  const shopper = { signedIn: 'emma', intent: 'pickup', storeId: 312, cart: BANANAS } as const;
  const { services } = openShop(url, { profile, shopper });
  const { auth, http, router } = services;
  await waitFor(() => expect(router.globals.current.name).toMatch(/^main.checkout/));
  await http.request('PATCH', ['user', 'context'], { body: { intent: 'instore', shopping_mode: 'instore' } });
  await auth.fetch();
  await waitFor(() => expect(router.globals.current.name).toBe('main.inStoreList.review'));
});

test('the confirmation of an edited order opens although the shopping mode is in-store again', async () => {
  const shopper = { signedIn: 'emma', intent: 'pickup', storeId: 312, cart: BANANAS } as const;
  const { services } = openShop('/checkout/v2/review', { profile: 'inAppCheckout', shopper });
  const { auth, router } = services;
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.checkoutPage'));
  const showing = router.stateService.go('main.checkout.confirmation', { orderId: 7001 });
  auth.updateLocalUser({ context: { ...auth.getContext(), intent: 'instore' } });
  await showing;
  expect(router.globals.current.name).toBe('main.checkout.confirmation');
});

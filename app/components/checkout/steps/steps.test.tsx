import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import type { Store } from '../../../shared/records/store';
import type { UserAddress } from '../../../shared/records/user';
import { deferred } from '../../../shell/rootScope';
import { type Services, ServicesContext } from '../../../shell/services';
import { clickButton, openShop, type Shopper, startServices } from '../../../testing';
import { Orders } from '../../account/orders/orders';
import type { CartCompareResult } from '../../context/compare/compareCartService';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway, type PaymentGatewayService } from '../../payment/core/paymentGateway';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import { OrderStopped } from '../core/orderSnapshot';
import { OrderSubmission } from '../core/orderSubmission';
import type { CheckoutStepName } from '../core/steps';
import { confirmDeliveryAddress } from '../pages/reservation/confirmDeliveryAddress';
import { ContactForm } from './ContactForm';
import { CheckoutFlow } from './checkoutFlow';
import { DeliveryForm } from './DeliveryForm';
import { DeliveryInstructionsForm } from './DeliveryInstructionsForm';
import { applyAddressNote, applyCartNote } from './deliveryNote';
import { changePickupStore } from './fulfillmentChanges';
import { checkDeliveryArea } from './loadSteps';
import { PickupForm } from './PickupForm';
import { getOrderedSteps, type NoteOptions } from './stepOrder';
import type { StepsState } from './stepsState';
import { watchEditedOrder } from './watchEditedOrder';

const ignore = () => {};

const SHOPPERS: Record<'pickup' | 'delivery', Shopper> = {
  pickup: { signedIn: 'emma', intent: 'pickup', storeId: 205, cart: [{ id: 112, quantity: 48 }] },
  delivery: { signedIn: 'olivia', intent: 'delivery', cart: [{ id: 112, quantity: 48 }] },
};

test.each<[case_: string, configured: Parameters<typeof getOrderedSteps>[0], names: string[]]>([
  [
    '"reservation" stands for several, and makes room for them',
    [
      { name: 'contact', order: 2 },
      { name: 'cart', order: 1 },
      { name: 'reservation', order: 1 },
    ],
    ['cart', 'pickup', 'delivery', 'banner', 'schedule', 'contact'],
  ],
  [
    'without it there are just the configured ones, but none that nobody knows',
    [
      { name: 'payment', order: 2 },
      { name: 'giftCards', order: 3 },
      { name: 'schedule', order: 1 },
    ],
    ['schedule', 'payment'],
  ],
])('steps: %s', (_, configured, names) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(getOrderedSteps(configured).map(({ name }) => name)).toEqual(names);
  expect(warn.mock.calls.flat()).toEqual(names.length === 2 ? ['Unknown checkout step from config: giftCards'] : []);
  warn.mockRestore();
});

/** Starts the checkout for a shopper who pays cash. */
async function openFlow(way: keyof typeof SHOPPERS, initialStep?: CheckoutStepName) {
  const shop = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS[way] });
  const { services } = shop;
  await waitFor(() => expect(services.cartService.cart).toBeDefined());
  services.get(CartPaymentStore).update({ payment_type: 'cash' });
  const flow = new CheckoutFlow(services, initialStep);
  onTestFinished(flow.start());
  await waitFor(() => expect(flow.steps.open).not.toBeNull());
  const checkout = services.get(CheckoutService);
  const reserve = async (hasAlcohol = true) => {
    const { items } = await services.http.request<{
      items: Parameters<typeof services.reservationService.makeReservation>[0][];
    }>('GET', ['timeslots'], { query: { fulfillment_type: way } });
    const free = items.find(({ timeslot }) => !timeslot.unavailable && timeslot.allow_alcohol === hasAlcohol);
    if (free) await services.reservationService.makeReservation(free);
    flow.saveTime();
  };
  return { ...shop, checkout, flow, reserve };
}

test('the total is an estimate until the server has answered, and a lost answer is made up for', async () => {
  const { checkout, flow, reserve, sandbox } = await openFlow('pickup');
  expect(flow.steps.open).toBe('schedule');
  sandbox.fail('POST /cart/validate', 502);
  await reserve();
  await waitFor(() => expect(checkout.hasValidationRequestFailed).toBe(true));
  expect([flow.steps.open, flow.canOrder, checkout.error]).toEqual([null, false, 'Something went wrong.']);
  window.dispatchEvent(new Event('online'));
  await waitFor(() => expect(flow.canOrder).toBe(true));
  expect(checkout.error).toBeNull();
});

test('who changes his cart elsewhere has its total worked out anew', async () => {
  const { checkout, flow, reserve, services } = await openFlow('pickup');
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  const [item] = services.cartService.items;
  const before = Number(services.cartService.getCartFinalTotal());
  if (item?.store_product) void services.cartService.addItem(item.store_product, 96);
  // The controls next to the total stay visible.
  expect([flow.canOrder, checkout.isCartValidated]).toEqual([false, true]);
  await waitFor(() => expect(flow.canOrder).toBe(true));
  expect(Number(services.cartService.getCartFinalTotal())).toBeGreaterThan(before + 10);
});

test('a tip and a promo code that come from another device are in the total', async () => {
  const { checkout, flow, reserve, services } = await openFlow('delivery');
  const { addressList, cartApi, cartService } = services;
  const [item] = cartService.items;
  if (item?.store_product) void cartService.addItem(item.store_product, 96);
  const [home] = await addressList.getAddresses();
  await flow.saveAddress({ ...home }, false);
  await reserve();
  const isChecked = () => checkout.isCartValidated && !flow.validator.isRunning && !cartService.syncing;
  await waitFor(() => expect(isChecked()).toBe(true));
  for (const change of [{ tip_total: '5.00' }, { promo_codes: ['WELCOME5'] }]) {
    const before = Number(cartService.getCartFinalTotal());
    await cartApi.update(change);
    await cartService.fetch();
    await waitFor(() => expect(Math.abs(Number(cartService.getCartFinalTotal()) - before)).toBeGreaterThan(4));
  }
});

test('a tip that grows with the cart needs no check of its own: a refusal is told once', async () => {
  const { flow, reserve, sandbox, services } = await openFlow('delivery');
  const { addressList, cartApi, cartService } = services;
  const [home] = await addressList.getAddresses();
  await flow.saveAddress({ ...home }, false);
  await cartApi.update({ tip_percent: '10' });
  await cartService.fetch();
  await reserve();
  await waitFor(() => expect([flow.validator.isRunning, cartService.syncing]).toEqual([false, false]));
  sandbox.fail('POST /cart/validate', 400, 2, { message: 'Too much for one bag.' });
  const check = vi.spyOn(cartApi, 'validateCart');
  const tip = cartService.cart?.tip_total;
  const [item] = cartService.items;
  if (item?.store_product) await cartService.addItem(item.store_product, 96);
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  services.modals.dismissAll();
  await waitFor(() => expect(flow.validator.isRunning).toBe(false));
  expect(cartService.cart?.tip_total).not.toBe(tip);
  expect(check).toHaveBeenCalledTimes(1);
});

test('what the server refuses can only be ordered once it has taken it', async () => {
  const { flow, reserve, sandbox, services } = await openFlow('pickup');
  sandbox.fail('POST /cart/validate', 400, 1, { message: 'Too much for one bag.' });
  await reserve();
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  services.modals.dismissAll();
  await waitFor(() => expect(flow.validator.isRejected).toBe(true));
  expect(flow.canOrder).toBe(false);
  await flow.validator.run();
  expect(flow.canOrder).toBe(true);

  sandbox.fail('POST /cart/validate', 400, 1, { message: 'Too much for one bag.' });
  const refused = flow.validator.run();
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  const next = flow.validator.run();
  services.modals.dismissAll();
  await Promise.all([refused, next]);
  expect([flow.validator.isRejected, flow.canOrder]).toEqual([false, true]);
});

test('a time that is taken by then has to be chosen anew', async () => {
  const { flow, reserve, sandbox, services } = await openFlow('pickup');
  sandbox.fail('POST /cart/validate', 400, 1, { error: 40308, message: 'This time is taken.' });
  sandbox.respondWith('GET /cart/reservation', () => Response.json(null));
  await reserve();
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  services.modals.dismissAll();
  await waitFor(() => expect(flow.steps.open).toBe('schedule'));
  await waitFor(() => expect(services.reservationService.reservation).toBeNull());
});

test('wine from another device asks for the date of birth, and for a time at which it can be had', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  const { cartApi, cartService, get, modals, productsService } = services;
  await reserve(false);
  await waitFor(() => expect(flow.canOrder).toBe(true));
  const wine = { id: 1101, quantity: 1, store_product: await productsService.getProduct(1101) };
  await cartApi.update({ items: [...cartService.items, wine as CartItem] });
  await cartService.fetch();
  await waitFor(() => expect(modals.dialogs).toHaveLength(1));
  get(AlcoholValidation).setDateOfBirth('01011980');
  modals.dialogs[0]?.close(undefined);
  await waitFor(() =>
    expect(modals.dialogs[0]?.props).toEqual({ reason: 'Alcohol cannot be handed over at this time.' }),
  );
  modals.dismissAll();
  await waitFor(() => expect(flow.steps.open).toBe('schedule'));
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
});

test('a card that was ready for a delivery needs a billing address for a pickup', async () => {
  const { services } = startServices('/404', { profile: 'fullPayment', shopper: SHOPPERS.delivery });
  const { auth, cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  await get(CartPaymentStore).fetch();
  get(CartPaymentStore).update({ payment_type: 'auth_capture' });
  Object.assign(get(PaymentGateway).getService('auth_capture').status, { ready: true });
  const { steps } = new CheckoutFlow(services);
  expect(steps.isDone.payment).toBe(true);
  await auth.setContext({ intent: 'pickup' });
  expect(steps.isDone.payment).toBe(false);
  // An edited order keeps its card.
  services.config.modifyOrder = { ...services.config.modifyOrder, readOnlyPayment: true };
  vi.spyOn(cartService, 'getCartOrder').mockReturnValue({ id: 7001 } as never);
  expect(steps.isDone.payment).toBe(true);
});

test('an error above the steps goes with its reason', async () => {
  const { checkout, flow } = await openFlow('pickup');
  flow.showError('Please enter a valid billing address.');
  flow.savePayment({ isAutomatic: true });
  expect(checkout.error).toBe('Please enter a valid billing address.');
  flow.savePayment({ isAutomatic: false });
  expect(checkout.error).toBeNull();
});

test('after an order that could not be placed the step opens whose time is gone elsewhere', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  await services.http.request('DELETE', ['cart', 'reservation']);
  await flow.reload();
  expect([flow.steps.open, flow.canOrder]).toEqual(['schedule', false]);
});

test('a page that comes while an order fails to be placed works its total out anew', async () => {
  const { checkout, flow, reserve, services } = await openFlow('pickup');
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  const refusal = deferred();
  const gateway: Partial<PaymentGatewayService> = {
    verifyPayment: () => refusal.promise.then(() => Promise.reject(new OrderStopped(''))),
  };
  const placing = checkout.performCheckout({ payment_type: 'cash', cart_id: 1 }, gateway as PaymentGatewayService, {
    cart_id: 1,
  });
  const next = new CheckoutFlow(services);
  onTestFinished(next.start());
  await waitFor(() => expect(next.steps.isInitialized).toBe(true));
  const validate = vi.spyOn(checkout, 'validateCart');
  refusal.resolve();
  await expect(placing).rejects.toThrow();
  await waitFor(() => expect(validate).toHaveBeenCalled());
});

/** Starts or ends order edit mode on another device. */
async function changeElsewhere({ cartService, http }: Services, method: 'POST' | 'DELETE') {
  await waitFor(() => expect(cartService.cart).toBeDefined());
  await http.request(method, ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  await cartService.fetch(true);
}

test('a shopper is told when the checkout is about another order, and led to the one that he has come for', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.pickup });
  const { cartService, errorModalService, router } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const tell = vi.spyOn(errorModalService, 'open').mockReturnValue(Promise.resolve() as never);
  const go = vi.spyOn(router.stateService, 'go');
  const leave = watchEditedOrder(services);
  await changeElsewhere(services, 'POST');
  expect(tell).toHaveBeenLastCalledWith(expect.stringMatching(/being changed/), 'Ok');
  await changeElsewhere(services, 'DELETE');
  expect(tell).toHaveBeenCalledOnce();
  leave();

  for (const method of ['DELETE', 'POST'] as const) {
    await changeElsewhere(services, 'POST');
    tell.mockClear();
    const leave = watchEditedOrder(services);
    await changeElsewhere(services, method);
    expect(tell).toHaveBeenLastCalledWith(expect.stringMatching(/has ended/), 'Ok');
    leave();
  }
  await waitFor(() => expect(go).toHaveBeenCalledWith('main.account.orderHistory.order', { id: 7001 }));
});

test('he reads it also where nothing is left to check out', async () => {
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.pickup });
  const { globals, stateService } = services.router;
  await changeElsewhere(services, 'POST');
  await stateService.go('main.checkout.checkoutPage');
  await screen.findAllByRole('button', { name: 'Update Order' });
  await changeElsewhere(services, 'DELETE');
  await waitFor(() => expect(globals.current.name).toBe('main.checkout.cartV2'));
  await clickButton('Ok');
  await waitFor(() => expect(globals.current.name).toBe('main.account.orderHistory.order'));
});

test('a time chosen for the own cart isn’t that of an order which another device has begun to change', async () => {
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.pickup });
  const { get, http, reservationService, router } = services;
  await waitFor(() => expect(router.globals.current.name).toBeTruthy());
  await router.stateService.go('main.checkout.checkoutPage');
  const [time] = await screen.findAllByRole('button', { name: /^Select \d/ });
  const order = await get(Orders).fetch(7001);
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  await userEvent.click(time as HTMLElement);
  await screen.findByText(/is being changed/);
  await clickButton('Ok');
  await screen.findAllByRole('button', { name: 'Update Order' });
  expect(await reservationService.fetch()).toMatchObject({ timeslot: { id: order.timeslot?.id } });
});

test.each<[string, choose: (services: Services) => unknown, path: string[], kept: object]>([
  ['store', (services) => changePickupStore(services, { id: 118 } as Store), ['user'], { store: { id: 205 } }],
  [
    'zip code',
    (services) =>
      confirmDeliveryAddress(services, { postal_code: '27705' }, { isChanged: true, needsConfirmation: false }),
    ['user'],
    { context: { deliveryPostalCode: '' } },
  ],
  [
    'gift card',
    ({ get }) => get(CartPaymentStore).changeGiftCards(() => [{ card_number: '6011222233334444', amount: '5' }]),
    ['cart', 'payment'],
    { gift_cards: [] },
  ],
])('a %s chosen for the own cart isn’t that of an order which another device has begun to change', async (...row) => {
  const [, choose, path, kept] = row;
  const { services } = startServices('/404', { profile: 'fullPayment', shopper: SHOPPERS.pickup });
  const { cartService, get, http } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  await get(CartPaymentStore).fetch();
  await http.request('POST', ['cart', 'modify_order'], { body: { order: await get(Orders).fetch(7001) } });
  await choose(services);
  expect(await http.request('GET', path)).toMatchObject(kept);
});

test('nobody fills in steps for a cart that another device has ordered or emptied by then', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.pickup });
  const { cartService, http, router } = services;
  await waitFor(() => expect(cartService.countItems()).toBe(48));
  await http.request('DELETE', ['cart']);
  const go = vi.spyOn(router.stateService, 'go');
  onTestFinished(new CheckoutFlow(services).start());
  await waitFor(() => expect(go.mock.lastCall?.[0]).toBe('main.checkout.cart'));
});

test('whoever goes on in the checkout with a cart that another device has ordered is led to the cart as it is', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  await services.http.request('POST', ['orders'], { body: { payment_type: 'cash' } });
  const go = vi.spyOn(services.router.stateService, 'go');
  void flow.validator.run(true);
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  services.modals.dismissAll();
  await waitFor(() => expect(go.mock.lastCall?.[0]).toBe('main.checkout.cart'));
});

test('who finds his cart ordered while he fills in the steps reads that', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  const placing = services.get(OrderSubmission);
  placing.latestOrderId = placing.fetchLatestOrderId();
  const [line] = services.cartService.items;
  await services.http.request('PUT', ['cart'], { body: { items: [{ ...line, quantity: 96 }] } });
  await services.http.request('POST', ['cart', 'promo_codes'], { body: { promo_code: 'WELCOME5' } });
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  await services.http.request('POST', ['orders'], { body: { payment_type: 'cash' } });
  const tell = vi.spyOn(services.errorModalService, 'showMessage');
  await services.cartService.fetch();
  await waitFor(() => expect(tell).toHaveBeenCalledWith(expect.stringMatching(/ordered on another device/)));
});

test('an order isn’t left at the door once another page has the cart say so', async () => {
  const { checkout, services } = await openFlow('delivery');
  const { cartService, http } = services;
  await cartService.updateOrderDeliveryInstruction('', true);
  checkout.setOrderDeliveryInstructions(true);
  await http.request('PUT', ['cart'], { body: { leave_unattended: false } });
  await cartService.fetch();
  await waitFor(() => expect(checkout.leaveUnattended).toBe(false));
});

test('who came to choose a time is asked for it once', async () => {
  const { flow, reserve } = await openFlow('pickup', 'schedule');
  vi.useFakeTimers({ shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  expect(flow.steps.open).toBe('schedule');
  await reserve();
  await vi.advanceTimersByTimeAsync(5000);
  expect(flow.steps.open).toBeNull();
});

test.each([
  ['his name and number with the address', ['address1', 'city', 'postal_code', 'province']],
  ['an address within the zip code', ['postal_code']],
] as const)('who gives %s that he shops for keeps his time', async (_, known) => {
  const { checkout, flow, reserve, services } = await openFlow('delivery');
  const [home = {}] = await services.addressList.getAddresses();
  checkout.setDeliveryAddress({ id: '', ...Object.fromEntries(known.map((field) => [field, home[field]])) });
  await reserve();
  const { reservation } = services.reservationService;
  await flow.saveAddress({ ...home, address2: '' }, false);
  expect(reservation).toBeTruthy();
  expect(services.reservationService.reservation).toBe(reservation);
});

test('the same address keeps the time, another one needs a new one', async () => {
  const { checkout, flow, reserve, services } = await openFlow('delivery');
  const [home] = await services.addressList.getAddresses();
  const save = (changes: UserAddress = {}) => flow.saveAddress({ ...home, ...changes }, false);
  await save();
  expect(flow.steps.open).toBe('schedule');
  await reserve();
  const { reservation } = services.reservationService;
  await save();
  expect(services.reservationService.reservation).toBe(reservation);
  await save({ address1: '7 Elm Street' });
  expect(services.reservationService.reservation).toBeNull();
  expect([flow.steps.open, checkout.isCartValidated]).toEqual(['schedule', false]);
});

/** Instructions stored with one of Emma's addresses. */
const SIDE_DOOR = 'Please ring at the side door.';

test.each<[case_: string, options: NoteOptions, address: UserAddress, written: string | null, note: unknown[]]>([
  ['says everything', { autoSaveInitially: true }, { instructions: 'Ring twice' }, null, ['Ring twice', false]],
  ['says nothing', { autoSaveInitially: true, initialUnattendedDelivery: true }, {}, null, ['', null]],
  ['counts no more once the shopper has written a note', {}, { instructions: 'Ring twice' }, 'Knock', ['Knock', true]],
  [
    'counts always where it is kept in step',
    { syncSelectedAddress: true },
    { instructions: 'Ring' },
    'Knock',
    ['Ring', null],
  ],
  [
    'takes the place of what stands with another',
    { autoSaveInitially: true },
    { instructions: 'Ring twice' },
    SIDE_DOOR,
    ['Ring twice', false],
  ],
  ['says nothing in place of what another says', { autoSaveInitially: true }, {}, SIDE_DOOR, ['', null]],
])('what stands with an address %s', async (_, options, address, written, [comment, leaveUnattended]) => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  await addressList.getAddresses();
  const checkout = get(CheckoutService);
  cartService.updateFields({ comment: written });
  checkout.setOrderDeliveryInstructions(true);
  applyAddressNote(services, { id: 1, ...address }, options);
  expect(cartService.fields?.comment).toBe(comment);
  expect(cartService.fields?.leave_unattended).not.toBe(true);
  expect(checkout.orderDeliveryInstructions).toEqual({ leaveUnattended });
});

test('the driver is told what stands with the address by now: after a correction, and back from another one', async () => {
  const { flow, services } = await openFlow('delivery');
  const [home] = await services.addressList.getAddresses();
  const elm = { id: 2, address1: '7 Elm Street' };
  for (const [changes, note] of [
    [{ instructions: 'Ring twice' }, 'Ring twice'],
    [{ instructions: 'Gate 5' }, 'Gate 5'],
    [elm, ''],
    [{ instructions: 'Gate 5' }, 'Gate 5'],
  ] as const) {
    await flow.saveAddress({ ...home, instructions: undefined, ...changes }, false);
    await waitFor(() => expect(services.cartService.fields?.comment).toBe(note));
  }
});

test('who chooses another address between two visits to the checkout has its note told to the driver', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home, office] = await addressList.getAddresses();
  for (const [address, note] of [
    [office, ''],
    [home, SIDE_DOOR],
  ] as const) {
    await auth.setContext({ intent: 'delivery', address_id: address?.id, deliveryPostalCode: address?.postal_code });
    const leave = new CheckoutFlow(services).start();
    await waitFor(() => expect(get(CheckoutService).deliveryAddress?.id).toBe(address?.id));
    await waitFor(() => expect(cartService.fields?.comment).toBe(note));
    leave();
  }
});

test('what another device has written for the driver stays when the address is chosen after it', async () => {
  const { flow, services } = await openFlow('delivery');
  const [home] = await services.addressList.getAddresses();
  await services.http.request('PUT', ['cart'], { body: { comment: 'Mind the cat' } });
  await flow.saveAddress({ ...home, instructions: 'Ring twice' }, false);
  await services.cartService.sync();
  expect(await services.cartApi.get(true)).toMatchObject({ comment: 'Mind the cat' });
});

test('who has his order left at the door keeps what another device has written for the driver, and corrected', async () => {
  const { checkout, services } = await openFlow('delivery');
  const { addressList, cartApi, http } = services;
  const [home = {}] = await addressList.getAddresses();
  checkout.setDeliveryAddress(home);
  const onSave = vi.fn();
  const form = (
    <DeliveryInstructionsForm editMode edit={ignore} options={{ syncSelectedAddress: true }} onSave={onSave} />
  );
  render(<ServicesContext value={services}>{form}</ServicesContext>);
  await http.request('PUT', ['cart'], { body: { comment: 'Mind the cat' } });
  await http.request('PUT', ['user_addresses', home.id ?? 0], { body: { ...home, address1: '481 Elm Street' } });
  await userEvent.click(screen.getByRole('checkbox', { name: 'Leave my order at my door' }));
  await clickButton('Save');
  await waitFor(() => expect(addressList.addressItems[0]?.instructions).toBe('Mind the cat'));
  expect(addressList.addressItems[0]?.address1).toBe('481 Elm Street');
  expect(onSave).toHaveBeenCalledExactlyOnceWith(true);
  expect(await cartApi.get()).toMatchObject({ comment: 'Mind the cat', leave_unattended: true });
});

test('what stands in the own cart for the driver is there again after the change of an order', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartApi, cartService, get, router } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home] = await addressList.getAddresses();
  await auth.setContext({ ...auth.getContextFromAddress(home ?? {}), intent: 'delivery' });
  await cartService.updateOrderDeliveryInstruction('Mind the cat');
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  await router.stateService.go('main.checkout.checkoutPage');
  await screen.findAllByRole('button', { name: 'Update Order' });
  await cartService.cancelOrderModification();
  await cartService.sync();
  expect(await cartApi.get(true)).toMatchObject({ comment: 'Mind the cat' });
});

test('a pickup that another device has begun to change has no note of the address of the own cart', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartApi, cartService, get, http } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home] = await addressList.getAddresses();
  await auth.setContext({ ...auth.getContextFromAddress(home ?? {}), intent: 'delivery' });
  await http.request('POST', ['cart', 'modify_order'], { body: { order: await get(Orders).fetch(7001) } });
  await http.request('PATCH', ['user', 'context'], { body: { intent: 'pickup', shopping_mode: 'pickup' } });
  await cartService.fetch(true);
  const flow = new CheckoutFlow(services);
  onTestFinished(flow.start());
  await waitFor(() => expect(flow.steps.isInitialized).toBe(true));
  await cartService.sync();
  expect(await cartApi.get(true)).toMatchObject({ comment: null });
});

test.each(['pickup', 'delivery'])(
  'a %s that is being changed goes to the address that is chosen meanwhile',
  async (way) => {
    const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
    const { sandbox, services } = startServices('/404', { profile: 'inAppCheckout', shopper });
    const { addressList, auth, cartService, get } = services;
    await waitFor(() => expect(cartService.cart).toBeDefined());
    const [home, office] = await addressList.getAddresses();
    if (way === 'delivery') sandbox.changeOrder(7001, { fulfillment_type: way, delivery_address: home });
    await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
    for (const address of [home, office]) {
      if (way === 'pickup' || address === office)
        await auth.setContext({ ...auth.getContextFromAddress(address ?? {}), intent: 'delivery' });
      const leave = new CheckoutFlow(services).start();
      await waitFor(() => expect(get(CheckoutService).deliveryAddress?.address1).toBe(address?.address1));
      leave();
    }
  },
);

test('nothing goes to an address that has been deleted until the shopper says so', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartService } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home] = await addressList.getAddresses();
  await auth.setContext({ ...auth.getContextFromAddress(home ?? {}), intent: 'delivery', address_id: home?.id });
  const steps = async () => {
    const flow = new CheckoutFlow(services);
    const leave = flow.start();
    await waitFor(() => expect(flow.steps.open).not.toBeNull());
    leave();
    return flow.steps.open;
  };
  expect(await steps()).toBe('schedule');
  await addressList.deleteAddress(home?.id ?? '');
  expect(await steps()).toBe('delivery');
});

test('an address that is deleted in the checkout gets no order, and its note goes to no other one', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma', hasTimeslot: true } as const;
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartApi, cartService, get, router } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home] = await addressList.getAddresses();
  await auth.setContext({ ...auth.getContextFromAddress(home ?? {}), intent: 'delivery' });
  await router.stateService.go('main.checkout.checkoutPage');
  await waitFor(() => expect(get(CheckoutService).isCartValidated).toBe(true));
  expect(cartService.fields?.comment).toBe(SIDE_DOOR);
  await clickButton('Expand Section: Delivery Address');
  await clickButton(/^Delete 418/);
  await clickButton('Yes');
  const office = await screen.findByRole('radio', { name: /200 East/ });
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Close: Delivery Address' })).toBeNull());
  await userEvent.click(office);
  await clickButton('Save');
  await waitFor(() => expect(auth.getContext().street_address).toMatch(/^200 East/));
  await cartService.sync();
  expect((await cartApi.get(true)).comment).toBeFalsy();
});

test('after a reload a shopper is only asked again about his door if he has not answered', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.delivery });
  const { cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  await cartService.updateOrderDeliveryInstruction('Knock', true);
  const flow = new CheckoutFlow(services);
  onTestFinished(flow.start());
  await waitFor(() => expect(flow.steps.open).not.toBeNull());
  const checkout = get(CheckoutService);
  expect(checkout.orderDeliveryInstructions).toEqual({ leaveUnattended: true });
  checkout.clearOrderDeliveryInstructions();
  applyCartNote(services);
  expect(checkout.orderDeliveryInstructions).toEqual({ leaveUnattended: null });
});

test('what a shopper has answered about his door holds while his own cart is on its way back', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.delivery });
  const { cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  get(CheckoutService).setOrderDeliveryInstructions(true);
  void cartService.clearItems();
  applyCartNote(services);
  expect(get(CheckoutService).orderDeliveryInstructions).toEqual({ leaveUnattended: true });
});

test('a time that runs out opens its step; the shopper comes back to where he was', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  await reserve();
  flow.steps.edit('contact');
  services.reservationService.reservation = null;
  expect(flow.steps.open).toBe('schedule');
  await reserve();
  expect(flow.steps.open).toBe('contact');
});

test('who has chosen his time before a cake that takes longer is asked once whether he wants both', async () => {
  const shopper = { ...SHOPPERS.pickup, hasTimeslot: true, cart: [{ id: 421, quantity: 1 }] };
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper });
  await waitFor(() => expect(services.cartService.cart).toBeDefined());
  services.get(CartPaymentStore).update({ payment_type: 'cash' });
  const visit = async (answer?: string) => {
    const flow = new CheckoutFlow(services);
    const leave = flow.start();
    if (answer) await clickButton(answer);
    await waitFor(() => expect(flow.steps.isInitialized).toBe(true));
    leave();
    return flow.steps.isDone.schedule;
  };
  expect([await visit('Continue Anyway'), await visit()]).toEqual([true, true]);
  await services.cartService.addItem(await services.productsService.getProduct(422));
  expect(await visit('Cancel')).toBe(false);
});

test('the checkout doesn’t compare the reserved timeslot if no product has a lead time', async () => {
  const { sandbox, services } = startServices('/404', {
    profile: 'inAppCheckout',
    shopper: { ...SHOPPERS.pickup, hasTimeslot: true },
  });
  const { cartService, get, modals, reservationService } = services;
  await waitFor(() => expect([cartService.cart, reservationService.reservation]).not.toContainEqual(undefined));
  get(CartPaymentStore).update({ payment_type: 'cash' });
  const compare = vi.fn(() => Response.json({ product_pricing: [{ id: 112, new_price: 0.3, old_price: 0.25 }] }));
  sandbox.respondWith('POST /cart/compare/timeslot', compare);
  const flow = new CheckoutFlow(services);
  onTestFinished(flow.start());
  await waitFor(() => expect(flow.steps.isInitialized || modals.dialogs.length > 0).toBe(true));
  expect([flow.steps.isDone.schedule, compare.mock.calls]).toEqual([true, []]);
});

test('what is typed for a step stays until the shopper opens it anew', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout' });
  const edit = vi.fn();
  const contact = { first_name: 'Emma', last_name: 'Carter', phone_number: '9195550142' };
  const form = (editMode: boolean) => (
    <ServicesContext value={services}>
      <ContactForm {...{ editMode, edit, contact }} onSave={() => {}} onError={() => {}} />
    </ServicesContext>
  );
  const { rerender } = render(form(true));
  const name = screen.getByRole('textbox', { name: /^First name/ });
  await userEvent.type(name, ' Grace');
  rerender(form(false));
  rerender(form(true));
  expect(name).toHaveProperty('value', 'Emma Grace');
  rerender(form(false));
  await userEvent.click(screen.getByRole('button', { name: 'Expand Section: Contact Information' }));
  expect(name).toHaveProperty('value', 'Emma');
  expect(edit).toHaveBeenCalledWith({ step: 'contact' });
});

test('another contact replaces the one before; the profile keeps the address that it has by now', async () => {
  const { services } = startServices('/404', {
    profile: { config: { oneCart: { enabled: false }, profile: { disabledNameFields: false } } },
    shopper: { signedIn: 'emma', intent: 'pickup' },
  });
  const { auth, userApi } = services;
  await waitFor(() => expect(auth.user?.delivery_address).toBeDefined());
  await userApi.user.updateProfile({ delivery_address: { address1: '12 Elm Street' } });
  const named = { first_name: 'Jo', last_name: 'Park', phone_number: '9195550111', address1: '418 Westwood Drive' };
  const onSave = vi.fn();
  const form = (contact: typeof named | null) => (
    <ServicesContext value={services}>
      <ContactForm editMode edit={ignore} contact={contact} onSave={onSave} onError={ignore} />
    </ServicesContext>
  );
  const { rerender } = render(form(named));
  const phone = await screen.findByRole<HTMLInputElement>('textbox', { name: /^Phone/ });
  await userEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(onSave).toHaveBeenCalledOnce());
  expect(auth.user?.delivery_address).toMatchObject({ first_name: 'Jo', address1: '12 Elm Street' });
  rerender(form(null));
  await waitFor(() => expect(phone.value).toBe(''));
});

test('the brand of the shopper’s store brings his order, whichever did so before', async () => {
  const { services } = startServices('/404', { profile: 'banners', shopper: { intent: 'delivery', storeId: 205 } });
  await services.auth.ready();
  await services.auth.setContext({ retailer_slug: 'another' });
  const steps = {} as StepsState;
  await checkDeliveryArea(services, steps, { postal_code: '27705' });
  expect(steps.addressError).toBeUndefined();
});

test('no time of the store before is checked with a cart that the next one has changed', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  const { cartService, compareCartService, errorModalService, productsService, storesService } = services;
  await cartService.addItem(await productsService.getProduct(618));
  await reserve();
  const tell = vi.spyOn(errorModalService, 'open');
  vi.spyOn(compareCartService, 'compareCart').mockResolvedValue({ shouldRecalculateFees: true } as CartCompareResult);
  const raleigh = (await storesService.fetch({ show_pickup: true })).find(({ id }) => id === 118);
  if (raleigh) await flow.saveStore(raleigh);
  expect(cartService.items).toHaveLength(1);
  await waitFor(() => expect([flow.validator.isRunning, flow.steps.open]).toEqual([false, 'schedule']));
  expect(tell).not.toHaveBeenCalled();
});

test('the store that is being saved stays marked, and the shopper is told when it can’t be saved', async () => {
  const { checkout, flow, sandbox, services } = await openFlow('pickup');
  const save = vi.spyOn(flow, 'saveStore');
  render(
    <ServicesContext value={services}>
      <PickupForm editMode edit={ignore} onSave={(store) => flow.saveStore(store)} />
    </ServicesContext>,
  );
  const mark = async (name: string) => userEvent.click(await screen.findByRole('radio', { name }));
  services.auth.updateUser({ has_changed_store: false });
  sandbox.fail('PATCH /user', 500);
  const goOn = sandbox.holdRequest('PATCH /user');
  await mark('Dunmore Ninth Street');
  await userEvent.click(screen.getByRole('button', { name: 'Choose pickup location' }));
  await mark('Dunmore Waverly Place');
  expect(screen.getByRole('radio', { name: 'Dunmore Ninth Street' })).toHaveProperty('checked', true);
  goOn();
  await save.mock.results[0]?.value;
  expect(checkout.error).toBe('Something went wrong.');
});

test.each([
  ['noah', true],
  ['emma', false],
] as const)('the first address of %s asks for a name: %s', async (signedIn, isAsked) => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: { signedIn, intent: 'delivery' } });
  await services.auth.ready();
  await services.auth.getProfile();
  render(
    <ServicesContext value={services}>
      <DeliveryForm editMode address={null} edit={ignore} onSave={async () => {}} onError={ignore} onCancel={ignore} />
    </ServicesContext>,
  );
  if (!isAsked) await userEvent.click(await screen.findByRole('button', { name: '+ Add New Address' }));
  await screen.findByRole('textbox', { name: /^City/ });
  expect(screen.queryAllByRole('textbox', { name: /^First name/ })).toHaveLength(isAsked ? 1 : 0);
});

test('the step that is done names the flat too', async () => {
  const { services } = startServices('/404');
  const address = { address1: '5 Elm Street', address2: 'Apt 4', city: 'Durham', province: 'NC', postal_code: '27705' };
  const given = { editMode: false, address, edit: ignore, onSave: async () => {}, onError: ignore, onCancel: ignore };
  render(
    <ServicesContext value={services}>
      <DeliveryForm {...given} />
    </ServicesContext>,
  );
  await screen.findByText(/5 Elm Street, Apt 4/);
});

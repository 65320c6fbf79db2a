/*
 * Tests the checkout steps as a whole: which step is open, when the cart may be ordered, and how
 * the checkout reacts to changes made by other devices. Most tests start a `CheckoutFlow` on the
 * services of a sandbox shop, without rendering anything, and read `flow.steps` and
 * `flow.canOrder`. A change by another device is simulated by a direct request to the server, of
 * which the client's stores know nothing until they fetch. Forms are rendered alone, and the tests
 * that need real navigation open the entire shop.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import type { Store } from '../../../shared/records/store';
import type { UserAddress } from '../../../shared/records/user';
import { deferred } from '../../../shared/util/deferred';
import { type Services, ServicesContext } from '../../../shell/services';
import { clickButton, openShop, type Shopper, startServices } from '../../../testing';
import { Orders } from '../../account/orders/orders';
import { OrderChoices } from '../../cart/order/orderChoices';
import type { CartCompareResult } from '../../context/compare/compareCartService';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway, type PaymentGatewayService } from '../../payment/core/paymentGateway';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import type { CheckoutStepName } from '../core/steps';
import { confirmDeliveryAddress } from '../pages/reservation/confirmDeliveryAddress';
import { OrderStopped } from '../placing/orderStopped';
import { OrderSubmission } from '../placing/orderSubmission';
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

const noop = () => {};

/**
 * Both carts have 48 pieces of one product. Tests rely on this: some raise the quantity to 96 to
 * change the total, and one waits for a count of exactly 48.
 */
const SHOPPERS: Record<'pickup' | 'delivery', Shopper> = {
  pickup: { signedIn: 'emma', intent: 'pickup', storeId: 205, cart: [{ id: 112, quantity: 48 }] },
  delivery: { signedIn: 'olivia', intent: 'delivery', cart: [{ id: 112, quantity: 48 }] },
};

// In the first row "reservation" shares order 1 with the cart, which stays in front of the
// inserted steps, and contact moves behind them. The second row has a step that the code doesn't
// know.
test.each<[case_: string, configured: Parameters<typeof getOrderedSteps>[0], names: string[]]>([
  [
    'replaces "reservation" with its steps and moves later steps back',
    [
      { name: 'contact', order: 2 },
      { name: 'cart', order: 1 },
      { name: 'reservation', order: 1 },
    ],
    ['cart', 'pickup', 'delivery', 'banner', 'schedule', 'contact'],
  ],
  [
    'ignores unknown steps',
    [
      { name: 'payment', order: 2 },
      { name: 'giftCards', order: 3 },
      { name: 'schedule', order: 1 },
    ],
    ['schedule', 'payment'],
  ],
])('`getOrderedSteps` %s', (_, configured, names) => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(getOrderedSteps(configured).map(({ name }) => name)).toEqual(names);
  // The row with two expected names is the one with the unknown step, so a warning is expected
  // there and nowhere else.
  expect(warn.mock.calls.flat()).toEqual(names.length === 2 ? ['Unknown checkout step from config: giftCards'] : []);
  warn.mockRestore();
});

/** Starts the checkout for a shopper who pays cash. */
async function openFlow(mode: keyof typeof SHOPPERS, initialStep?: CheckoutStepName) {
  const shop = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS[mode] });
  const { services } = shop;
  await waitFor(() => expect(services.cartService.cart).toBeDefined());
  // Cash needs no card or billing address, so the payment step is complete and the tests can
  // concentrate on the other steps.
  services.get(CartPaymentStore).update({ payment_type: 'cash' });
  const flow = new CheckoutFlow(services, initialStep);
  // `start` returns the function that stops the flow. Registering it before the first wait makes
  // sure that it also runs if a later expectation fails.
  onTestFinished(flow.start());
  await waitFor(() => expect(flow.steps.open).not.toBeNull());
  const checkout = services.get(CheckoutService);
  // Takes the first free timeslot whose alcohol flag matches exactly: `reserve(false)` finds one
  // without alcohol, not just any. If there is none, nothing is reserved, but the step is still
  // saved.
  const reserve = async (hasAlcohol = true) => {
    const { items } = await services.http.request<{
      items: Parameters<typeof services.reservationService.makeReservation>[0][];
    }>('GET', ['timeslots'], { query: { fulfillment_type: mode } });
    const free = items.find(({ timeslot }) => !timeslot.unavailable && timeslot.allow_alcohol === hasAlcohol);
    if (free) await services.reservationService.makeReservation(free);
    flow.saveTime();
  };
  return { ...shop, checkout, flow, reserve };
}

test('the total is an estimate until a validation succeeds; a failed request is retried', async () => {
  const { checkout, flow, reserve, sandbox } = await openFlow('pickup');
  expect(flow.steps.open).toBe('schedule');
  sandbox.fail('POST /cart/validate', 502, 2);
  await reserve();
  // The failed request has its own flag, apart from a rejection of the cart. No step opens, since
  // the shopper has nothing to correct, but ordering is blocked.
  await waitFor(() => expect(checkout.hasValidationRequestFailed).toBe(true));
  expect([flow.steps.open, flow.canOrder, checkout.error]).toEqual([null, false, 'Something went wrong.']);
  // The browser fires this event when the connection returns. The test clicks nothing, so the
  // event alone has to start the next validation.
  window.dispatchEvent(new Event('online'));
  await waitFor(() => expect(flow.canOrder).toBe(true));
  expect(checkout.error).toBeNull();
});

test('adding an item validates the cart again', async () => {
  const { checkout, flow, reserve, services } = await openFlow('pickup');
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  const [item] = services.cartService.items;
  const before = Number(services.cartService.getCartFinalTotal());
  // The call isn't awaited, because the next expectation is about the moment right after the
  // change: ordering is blocked while the cart still counts as validated.
  if (item?.store_product) void services.cartService.addItem(item.store_product, 96);
  // The controls next to the total stay visible.
  expect([flow.canOrder, checkout.isCartValidated]).toEqual([false, true]);
  await waitFor(() => expect(flow.canOrder).toBe(true));
  // The comparison with the old total shows that `canOrder` came back with the new quantity and
  // not with the previous result.
  expect(Number(services.cartService.getCartFinalTotal())).toBeGreaterThan(before + 10);
});

test('a tip and a promo code from another device are included in the total', async () => {
  const { checkout, flow, reserve, services } = await openFlow('delivery');
  const { addressList, cartApi, cartService } = services;
  const [item] = cartService.items;
  if (item?.store_product) void cartService.addItem(item.store_product, 96);
  const [home] = await addressList.getAddresses();
  await flow.saveAddress({ ...home }, false);
  await reserve();
  // All three conditions are needed. A cart may still count as validated while a new validation is
  // running or while changes wait to be sent.
  const isChecked = () => checkout.isCartValidated && !flow.validator.isRunning && !cartService.syncing;
  await waitFor(() => expect(isChecked()).toBe(true));
  for (const change of [{ tip_total: '5.00' }, { promo_codes: ['WELCOME5'] }]) {
    const before = Number(cartService.getCartFinalTotal());
    await cartApi.update(change);
    await cartService.fetch();
    // The tip raises the total by 5 and the promo code lowers it, hence the absolute difference.
    // The margin of 4 leaves room for small changes of other amounts.
    await waitFor(() => expect(Math.abs(Number(cartService.getCartFinalTotal()) - before)).toBeGreaterThan(4));
  }
});

test('a percentage tip that changes with the items causes no additional validation', async () => {
  const { flow, reserve, sandbox, services } = await openFlow('delivery');
  const { addressList, cartApi, cartService } = services;
  const [home] = await addressList.getAddresses();
  await flow.saveAddress({ ...home }, false);
  await cartApi.update({ tip_percent: '10' });
  await cartService.fetch();
  await reserve();
  await waitFor(() => expect([flow.validator.isRunning, cartService.syncing]).toEqual([false, false]));
  // The rejection opens a dialog, which gives the test a definite sign that the validation after
  // adding the item has taken place.
  sandbox.fail('POST /cart/validate', 400, 2, { message: 'Too much for one bag.' });
  // The spy starts after the first validations have finished, so it counts just those caused by
  // the added item.
  const check = vi.spyOn(cartApi, 'validateCart');
  const tip = cartService.cart?.tip_total;
  const [item] = cartService.items;
  if (item?.store_product) await cartService.addItem(item.store_product, 96);
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  services.modals.dismissAll();
  await waitFor(() => expect(flow.validator.isRunning).toBe(false));
  // The tip did change with the items. Together with the single validation this shows that the new
  // tip didn't start a second one.
  expect(cartService.cart?.tip_total).not.toBe(tip);
  expect(check).toHaveBeenCalledTimes(1);
});

test('a rejected cart can’t be ordered until a validation succeeds', async () => {
  const { flow, reserve, sandbox, services } = await openFlow('pickup');
  sandbox.fail('POST /cart/validate', 400, 1, { message: 'Too much for one bag.' });
  await reserve();
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  services.modals.dismissAll();
  await waitFor(() => expect(flow.validator.isRejected).toBe(true));
  expect(flow.canOrder).toBe(false);
  // Unlike the validations before, this one is started and awaited directly, so the result can be
  // checked without waiting.
  await flow.validator.run();
  expect(flow.canOrder).toBe(true);

  sandbox.fail('POST /cart/validate', 400, 1, { message: 'Too much for one bag.' });
  const rejected = flow.validator.run();
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  // The second run starts while the dialog of the rejected one is still open. Its success is the
  // newer result and must win, although the first run ends after the dialog.
  const next = flow.validator.run();
  services.modals.dismissAll();
  await Promise.all([rejected, next]);
  expect([flow.validator.isRejected, flow.canOrder]).toEqual([false, true]);
});

test('if the reserved timeslot is no longer available, the timeslot step opens', async () => {
  const { flow, reserve, sandbox, services } = await openFlow('pickup');
  sandbox.fail('POST /cart/validate', 400, 1, { error: 40308, message: 'This time is taken.' });
  // The server answers that there is no reservation any more, so the client has to drop its own
  // copy as well and not just open the step.
  sandbox.respondWith('GET /cart/reservation', () => Response.json(null));
  await reserve();
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  services.modals.dismissAll();
  await waitFor(() => expect(flow.steps.open).toBe('schedule'));
  await waitFor(() => expect(services.reservationService.reservation).toBeNull());
});

test('alcohol added on another device requires the date of birth and a suitable timeslot', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  const { cartApi, cartService, get, modals, productsService } = services;
  // This timeslot doesn't allow alcohol. That is fine for the cart as it is, so ordering is
  // possible until the wine appears.
  await reserve(false);
  await waitFor(() => expect(flow.canOrder).toBe(true));
  // The product is loaded first, since the item is sent to the server together with its
  // `store_product`.
  const wine = { id: 1101, quantity: 1, store_product: await productsService.getProduct(1101) };
  await cartApi.update({ items: [...cartService.items, wine as CartItem] });
  await cartService.fetch();
  await waitFor(() => expect(modals.dialogs).toHaveLength(1));
  get(AlcoholValidation).setDateOfBirth('01011980');
  // Closing the first dialog after the date of birth was set lets the check go on. The next dialog
  // is about the timeslot, which shows that both conditions are checked in turn.
  modals.dialogs[0]?.close(undefined);
  await waitFor(() =>
    expect(modals.dialogs[0]?.props).toEqual({ reason: 'Alcohol cannot be handed over at this time.' }),
  );
  modals.dismissAll();
  await waitFor(() => expect(flow.steps.open).toBe('schedule'));
  // The default asks for a timeslot that allows alcohol, which removes the last obstacle. The date
  // of birth isn't requested again.
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
});

test('switching from delivery to pickup requires a billing address for the card', async () => {
  const { services } = startServices('/404', { profile: 'fullPayment', shopper: SHOPPERS.delivery });
  const { auth, cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  await get(CartPaymentStore).fetch();
  get(CartPaymentStore).update({ payment_type: 'auth_capture' });
  // The gateway is marked as ready directly, so that the stored card can't be the reason for an
  // incomplete step.
  Object.assign(get(PaymentGateway).getService('auth_capture').status, { ready: true });
  const { steps } = new CheckoutFlow(services);
  expect(steps.isDone.payment).toBe(true);
  // For pickup there is no delivery address that could serve as billing address, so the same
  // payment is no longer complete.
  await auth.setContext({ intent: 'pickup' });
  expect(steps.isDone.payment).toBe(false);
  // An edited order keeps its card.
  services.config.modifyOrder = { ...services.config.modifyOrder, readOnlyPayment: true };
  // With an order being edited and its payment read-only, the missing address doesn't matter, and
  // the step is complete without a change to the payment.
  vi.spyOn(cartService, 'getCartOrder').mockReturnValue({ id: 7001 } as never);
  expect(steps.isDone.payment).toBe(true);
});

test('an edited order needs no card from Braintree’s form until the shopper selects another one', async () => {
  const { services } = startServices('/404', { profile: 'braintree', shopper: SHOPPERS.pickup });
  const { cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  await get(CartPaymentStore).fetch();
  // The digits of the order's card are what makes the step complete, as nothing was entered in the
  // gateway's form.
  const order = { payment_type: 'auth_capture', payment_instruments: [{ last_four_digits: '1111' }] };
  vi.spyOn(cartService, 'getCartOrder').mockReturnValue(order as never);
  const { steps } = new CheckoutFlow(services);
  expect(steps.isDone.payment).toBe(true);
  // An instrument without digits replaces the order's card, as `usePaymentForm` does on a manual
  // save. From then on the form has to provide the card.
  get(CartPaymentStore).update({ auth_capture: { payment_instrument: {} } });
  expect(steps.isDone.payment).toBe(false);
});

test('a card selected in Braintree’s form has to be selected again if the checkout is reopened', async () => {
  const { services } = startServices('/404', { profile: 'braintree', shopper: SHOPPERS.pickup });
  const { cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const payments = get(CartPaymentStore);
  await payments.fetch();
  Object.assign(get(PaymentGateway).getService('auth_capture').status, { loaded: true, ready: true });
  // The update has the same content both times. It counts as a new selection because it is made,
  // not because a value differs.
  const select = () => payments.update({ payment_type: 'auth_capture', auth_capture: { payment_instrument: {} } });
  const { steps } = new CheckoutFlow(services);
  select();
  expect(steps.isDone.payment).toBe(true);
  // A second flow on the same services stands for leaving and reopening the checkout. The store
  // and the gateway's status still look complete, but the new flow has not seen a selection.
  const { steps: reopened } = new CheckoutFlow(services);
  expect(reopened.isDone.payment).toBe(false);
  select();
  expect(reopened.isDone.payment).toBe(true);
});

test('the error above the steps is kept after an automatic save and cleared by the shopper’s', async () => {
  const { checkout, flow } = await openFlow('pickup');
  flow.showError('Please enter a valid billing address.');
  // An automatic save says nothing about whether the shopper has read the message, so it must
  // leave the error in place.
  flow.savePayment({ isAutomatic: true });
  expect(checkout.error).toBe('Please enter a valid billing address.');
  flow.savePayment({ isAutomatic: false });
  expect(checkout.error).toBeNull();
});

test('after a failed order the step with missing data opens', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  // The reservation is deleted on the server alone. The client still believes in it until `reload`
  // fetches the current state.
  await services.http.request('DELETE', ['cart', 'reservation']);
  await flow.reload();
  expect([flow.steps.open, flow.canOrder]).toEqual(['schedule', false]);
});

test('after a declined payment the payment step opens', async () => {
  const { flow, reserve } = await openFlow('pickup');
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  // All steps have their data, so no missing step explains the opening: the status 402 alone leads
  // to payment.
  await flow.reload({ status: 402 });
  expect(flow.steps.open).toBe('payment');
});

test('a checkout page opened during a failing order validates the cart afterwards', async () => {
  const { checkout, flow, reserve, services } = await openFlow('pickup');
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  const rejection = deferred();
  const gateway: Partial<PaymentGatewayService> = {
    // The order hangs in this call until the test resolves `rejection`, and then fails. This
    // leaves time to open another checkout page in between.
    verifyPayment: () => rejection.promise.then(() => Promise.reject(new OrderStopped(''))),
  };
  const placing = checkout.performCheckout({ payment_type: 'cash', cart_id: 1 }, gateway as PaymentGatewayService, {
    cart_id: 1,
  });
  const next = new CheckoutFlow(services);
  onTestFinished(next.start());
  await waitFor(() => expect(next.steps.isInitialized).toBe(true));
  // The spy is set once the new flow has initialized, so it records a validation that follows the
  // end of the order and not one from the start.
  const validate = vi.spyOn(checkout, 'validateCart');
  rejection.resolve();
  // The expectation has to be attached to `placing`, or its rejection would go unhandled and fail
  // the test run.
  await expect(placing).rejects.toThrow();
  await waitFor(() => expect(validate).toHaveBeenCalled());
});

/** Starts or ends order edit mode on another device. */
async function toggleOrderEditElsewhere({ cartService, http }: Services, method: 'POST' | 'DELETE') {
  await waitFor(() => expect(cartService.cart).toBeDefined());
  await http.request(method, ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  await cartService.fetch(true);
}

test('order edit mode starting or ending on another device shows a message and opens the order that was edited', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.pickup });
  const { cartService, errorModalService, router } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const dialogSpy = vi.spyOn(errorModalService, 'open').mockReturnValue(Promise.resolve() as never);
  const go = vi.spyOn(router.stateService, 'go');
  // This watcher starts while the regular cart is active. The start of an edit is reported, but
  // its end brings no second message, as `toHaveBeenCalledOnce` shows.
  const stop = watchEditedOrder(services);
  await toggleOrderEditElsewhere(services, 'POST');
  expect(dialogSpy).toHaveBeenLastCalledWith(expect.stringMatching(/being changed/), 'Ok');
  await toggleOrderEditElsewhere(services, 'DELETE');
  expect(dialogSpy).toHaveBeenCalledOnce();
  stop();

  // Here the watcher starts during an edit. Both ending the edit and starting it again from
  // elsewhere must be reported as the end of the one being watched.
  for (const method of ['DELETE', 'POST'] as const) {
    await toggleOrderEditElsewhere(services, 'POST');
    // The spy keeps its calls over the whole test, so those of the setup are removed before the
    // watched change.
    dialogSpy.mockClear();
    const stop = watchEditedOrder(services);
    await toggleOrderEditElsewhere(services, method);
    expect(dialogSpy).toHaveBeenLastCalledWith(expect.stringMatching(/has ended/), 'Ok');
    stop();
  }
  await waitFor(() => expect(go).toHaveBeenCalledWith('main.account.orderHistory.order', { id: 7001 }));
});

test('the end of order edit mode on another device is reported even if the regular cart is empty', async () => {
  // The whole shop is opened instead of the services alone, since the test depends on real pages
  // and their redirects.
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.pickup });
  const { globals, stateService } = services.router;
  await toggleOrderEditElsewhere(services, 'POST');
  await stateService.go('main.checkout.checkoutPage');
  await screen.findAllByRole('button', { name: 'Update Order' });
  await toggleOrderEditElsewhere(services, 'DELETE');
  // The checkout goes to the cart while the message is open. The order page follows only after the
  // click on Ok.
  await waitFor(() => expect(globals.current.name).toBe('main.checkout.cartV2'));
  await clickButton('Ok');
  await waitFor(() => expect(globals.current.name).toBe('main.account.orderHistory.order'));
});

test('a timeslot selected for the regular cart is not reserved for an order that another device has started to edit', async () => {
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.pickup });
  const { get, http, reservationService, router } = services;
  await waitFor(() => expect(router.globals.current.name).toBeTruthy());
  await router.stateService.go('main.checkout.checkoutPage');
  // The button is picked while the page still shows the regular cart, and clicked after the edit
  // has begun on the server. The page therefore acts on outdated knowledge.
  const [time] = await screen.findAllByRole('button', { name: /^Select \d/ });
  const order = await get(Orders).fetch(7001);
  await http.request('POST', ['cart', 'modify_order'], { body: { order } });
  await userEvent.click(time as HTMLElement);
  await screen.findByText(/is being changed/);
  await clickButton('Ok');
  await screen.findAllByRole('button', { name: 'Update Order' });
  // The fetch asks the server what is reserved. It has to be the timeslot of the edited order, not
  // the one that was clicked.
  expect(await reservationService.fetch()).toMatchObject({ timeslot: { id: order.timeslot?.id } });
});

// Each row has the choice to make, the resource to read afterwards and the part of it that must be
// unchanged: store 205 instead of 118, an empty zip code instead of 27705, and no gift card.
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
])(
  'a %s selected for the regular cart is not applied to an order that another device has started to edit',
  async (...row) => {
    const [, choose, path, expected] = row;
    const { services } = startServices('/404', { profile: 'fullPayment', shopper: SHOPPERS.pickup });
    const { cartService, get, http } = services;
    await waitFor(() => expect(cartService.cart).toBeDefined());
    await get(CartPaymentStore).fetch();
    // The edit is started by a direct request and not followed by a fetch, so the services still
    // take the cart for the regular one when the choice is made.
    await http.request('POST', ['cart', 'modify_order'], { body: { order: await get(Orders).fetch(7001) } });
    await choose(services);
    expect(await http.request('GET', path)).toMatchObject(expected);
  },
);

test('the checkout redirects to the cart if another device has ordered or emptied it', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.pickup });
  const { cartService, http, router } = services;
  // Waiting for 48 items makes sure that the cart was full in the client before it is deleted on
  // the server.
  await waitFor(() => expect(cartService.countItems()).toBe(48));
  await http.request('DELETE', ['cart']);
  const go = vi.spyOn(router.stateService, 'go');
  onTestFinished(new CheckoutFlow(services).start());
  await waitFor(() => expect(go.mock.lastCall?.[0]).toBe('main.checkout.cart'));
});

test('the checkout redirects to the cart if a validation finds that another device has ordered it', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  await services.http.request('POST', ['orders'], { body: { payment_type: 'cash' } });
  const go = vi.spyOn(services.router.stateService, 'go');
  // The run isn't awaited, because it can stay pending until the dialog is dismissed below.
  void flow.validator.run(true);
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(1));
  services.modals.dismissAll();
  await waitFor(() => expect(go.mock.lastCall?.[0]).toBe('main.checkout.cart'));
});

test('an order placed on another device is reported while the steps are open', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  const submission = services.get(OrderSubmission);
  // The latest order has to be noted before the other device orders. Otherwise the new order would
  // already be the known one and there would be nothing to report.
  submission.latestOrderId = submission.fetchLatestOrderId();
  const [line] = services.cartService.items;
  await services.http.request('PUT', ['cart'], { body: { items: [{ ...line, quantity: 96 }] } });
  await services.http.request('POST', ['cart', 'promo_codes'], { body: { promo_code: 'WELCOME5' } });
  await reserve();
  await waitFor(() => expect(flow.canOrder).toBe(true));
  await services.http.request('POST', ['orders'], { body: { payment_type: 'cash' } });
  const dialogSpy = vi.spyOn(services.errorModalService, 'showMessage');
  // No validation is started by the test: fetching the cart, which is empty after the order, is
  // enough to bring up the message.
  await services.cartService.fetch();
  await waitFor(() => expect(dialogSpy).toHaveBeenCalledWith(expect.stringMatching(/ordered on another device/)));
});

test('disabling "leave at door" on another device updates the checkout', async () => {
  const { checkout, services } = await openFlow('delivery');
  const { cartService, http } = services;
  // Cart and checkout both start with the option enabled, so the false at the end can only come
  // from the fetched cart.
  await cartService.updateOrderDeliveryInstruction('', true);
  checkout.setOrderDeliveryInstructions(true);
  await http.request('PUT', ['cart'], { body: { leave_unattended: false } });
  await cartService.fetch();
  await waitFor(() => expect(checkout.leaveUnattended).toBe(false));
});

test('a step requested by `initialStep` opens only once', async () => {
  const { flow, reserve } = await openFlow('pickup', 'schedule');
  // Time is faked but keeps advancing, since `waitFor` and the sandbox still need running timers.
  // The test can then skip five seconds in which the step might open again.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  expect(flow.steps.open).toBe('schedule');
  await reserve();
  await vi.advanceTimersByTimeAsync(5000);
  expect(flow.steps.open).toBeNull();
});

test.each([
  ['a contact to the address', ['address1', 'city', 'postal_code', 'province']],
  ['an address within the zip code', ['postal_code']],
] as const)('the reservation is kept when the shopper adds %s', async (_, fields) => {
  const { checkout, flow, reserve, services } = await openFlow('delivery');
  const [home = {}] = await services.addressList.getAddresses();
  // Starts from an incomplete address without an id, in one row just the zip code. The full
  // address saved later has the same values in these fields.
  checkout.setDeliveryAddress({ id: '', ...Object.fromEntries(fields.map((field) => [field, home[field]])) });
  await reserve();
  const { reservation } = services.reservationService;
  await flow.saveAddress({ ...home, address2: '' }, false);
  expect(reservation).toBeTruthy();
  // `toBe` compares identity, so releasing the timeslot and reserving an equal one would fail the
  // test.
  expect(services.reservationService.reservation).toBe(reservation);
});

test('saving the same address keeps the reservation, another address releases it', async () => {
  const { checkout, flow, reserve, services } = await openFlow('delivery');
  const [home] = await services.addressList.getAddresses();
  // Without an argument this saves the stored address unchanged; a single changed field is enough
  // to make it another address.
  const save = (changes: UserAddress = {}) => flow.saveAddress({ ...home, ...changes }, false);
  await save();
  expect(flow.steps.open).toBe('schedule');
  await reserve();
  const { reservation } = services.reservationService;
  await save();
  expect(services.reservationService.reservation).toBe(reservation);
  await save({ address1: '7 Elm Street' });
  expect(services.reservationService.reservation).toBeNull();
  // Losing the timeslot also invalidates the earlier validation, so the total is an estimate
  // again.
  expect([flow.steps.open, checkout.isCartValidated]).toEqual(['schedule', false]);
});

/** Instructions stored with one of Emma's addresses. */
const SIDE_DOOR = 'Please ring at the side door.';

// `written` is the note in the cart beforehand, with null for none, and `note` lists the expected
// comment and the expected answer to "leave at door". SIDE_DOOR is a stored instruction of another
// address, so it may be replaced, while 'Knock' can only be from the shopper and stays unless both
// are synchronized.
test.each<[case_: string, options: NoteOptions, address: UserAddress, written: string | null, note: unknown[]]>([
  ['are saved for the order', { autoSaveInitially: true }, { instructions: 'Ring twice' }, null, ['Ring twice', false]],
  [
    'leave the step incomplete if they are empty',
    { autoSaveInitially: true, initialUnattendedDelivery: true },
    {},
    null,
    ['', null],
  ],
  ['don’t replace a note of the shopper', {}, { instructions: 'Ring twice' }, 'Knock', ['Knock', true]],
  [
    'replace a note of the shopper if both are synchronized',
    { syncSelectedAddress: true },
    { instructions: 'Ring' },
    'Knock',
    ['Ring', null],
  ],
  [
    'replace those of another address',
    { autoSaveInitially: true },
    { instructions: 'Ring twice' },
    SIDE_DOOR,
    ['Ring twice', false],
  ],
  ['replace those of another address even if they are empty', { autoSaveInitially: true }, {}, SIDE_DOOR, ['', null]],
])('the instructions of an address %s', async (_, options, address, written, [comment, leaveUnattended]) => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  // The addresses have to be loaded first: a note is recognized as the text of another address by
  // comparing it with the stored ones.
  await addressList.getAddresses();
  const checkout = get(CheckoutService);
  cartService.updateFields({ comment: written });
  // Starting with true makes a reset visible. The rows expect false or null where the note is
  // replaced, and true where the shopper's note is kept.
  checkout.setOrderDeliveryInstructions(true);
  applyAddressNote(services, { id: 1, ...address }, options);
  expect(cartService.fields?.comment).toBe(comment);
  expect(cartService.fields?.leave_unattended).not.toBe(true);
  expect(checkout.orderDeliveryInstructions).toEqual({ leaveUnattended });
});

test('changing the address or its instructions updates the note for the driver', async () => {
  const { flow, services } = await openFlow('delivery');
  const [home] = await services.addressList.getAddresses();
  const elm = { id: 2, address1: '7 Elm Street' };
  // The steps build on each other: a note is set, changed, removed by an address without
  // instructions, and set again. The third step fails if the old note sticks to the new address.
  for (const [changes, note] of [
    [{ instructions: 'Ring twice' }, 'Ring twice'],
    [{ instructions: 'Gate 5' }, 'Gate 5'],
    [elm, ''],
    [{ instructions: 'Gate 5' }, 'Gate 5'],
  ] as const) {
    // The stored instructions are cleared before the changes are applied, so the text comes from
    // the row alone.
    await flow.saveAddress({ ...home, instructions: undefined, ...changes }, false);
    await waitFor(() => expect(services.cartService.fields?.comment).toBe(note));
  }
});

test('an address or pickup selected between two visits to the checkout updates the note for the driver', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home, office] = await addressList.getAddresses();
  // The office has no instructions and the home address has some, so the two visits show that a
  // note is removed as well as added.
  for (const [address, note] of [
    [office, ''],
    [home, SIDE_DOOR],
  ] as const) {
    await auth.setContext({ intent: 'delivery', address_id: address?.id, deliveryPostalCode: address?.postal_code });
    const stop = new CheckoutFlow(services).start();
    await waitFor(() => expect(get(CheckoutService).deliveryAddress?.id).toBe(address?.id));
    await waitFor(() => expect(cartService.fields?.comment).toBe(note));
    // Stopping the flow ends the visit. The next address is selected while no flow is running, so
    // the following one has to notice the difference when it starts.
    stop();
  }
  await auth.setContext({ intent: 'pickup' });
  onTestFinished(new CheckoutFlow(services).start());
  // For pickup the comment is null, not an empty text: there is no driver who could read it.
  await waitFor(() => expect(cartService.fields?.comment).toBeNull());
});

test('a note written on another device is kept when an address is selected', async () => {
  const { flow, services } = await openFlow('delivery');
  const [home] = await services.addressList.getAddresses();
  // The client isn't told about this note. Its own cart still has none when the address with 'Ring
  // twice' is saved, so the conflict is only seen when the two are synchronized.
  await services.http.request('PUT', ['cart'], { body: { comment: 'Mind the cat' } });
  await flow.saveAddress({ ...home, instructions: 'Ring twice' }, false);
  await services.cartService.sync();
  // The cart is read from the server, since the client's fields could show the right note without
  // having kept it there.
  expect(await services.cartApi.get(true)).toMatchObject({ comment: 'Mind the cat' });
});

test('saving "leave at door" keeps the note and the address that another device has changed', async () => {
  const { checkout, services } = await openFlow('delivery');
  const { addressList, cartApi, http } = services;
  const [home = {}] = await addressList.getAddresses();
  checkout.setDeliveryAddress(home);
  const onSave = vi.fn();
  const form = (
    <DeliveryInstructionsForm editMode edit={noop} options={{ syncSelectedAddress: true }} onSave={onSave} />
  );
  // The form is rendered before the two requests, so it holds an outdated note and an outdated
  // address when the shopper saves.
  render(<ServicesContext value={services}>{form}</ServicesContext>);
  await http.request('PUT', ['cart'], { body: { comment: 'Mind the cat' } });
  await http.request('PUT', ['user_addresses', home.id ?? 0], { body: { ...home, address1: '481 Elm Street' } });
  await userEvent.click(screen.getByRole('checkbox', { name: 'Leave my order at my door' }));
  await clickButton('Save');
  // With `syncSelectedAddress` the note is copied to the address. It must be the other device's
  // text, as the shopper has only ticked the checkbox.
  await waitFor(() => expect(addressList.addressItems[0]?.instructions).toBe('Mind the cat'));
  // Writing the whole address as the form knew it would undo the new street, so just the
  // instructions may change.
  expect(addressList.addressItems[0]?.address1).toBe('481 Elm Street');
  expect(onSave).toHaveBeenCalledExactlyOnceWith(true);
  expect(await cartApi.get()).toMatchObject({ comment: 'Mind the cat', leave_unattended: true });
});

test('the error of a delivery note disappears once the note is saved after a reconnect', async () => {
  const { sandbox, services } = await openFlow('delivery');
  const form = <DeliveryInstructionsForm editMode edit={noop} onSave={noop} />;
  render(<ServicesContext value={services}>{form}</ServicesContext>);
  await userEvent.type(screen.getByRole('textbox'), 'Blue gate');
  // The shop goes offline after typing, so the save fails with a message while the note remains
  // waiting in the client.
  sandbox.setOffline();
  await clickButton('Save');
  await screen.findByText(/something went wrong saving/);
  sandbox.setOffline(false);
  // The waiting note is sent by the synchronization, without another click on Save. The message
  // has to follow the state of the note and not the result of that one click.
  await services.cartService.sync();
  expect(await services.cartApi.get()).toMatchObject({ comment: 'Blue gate' });
  await waitFor(() => expect(screen.queryByText(/something went wrong saving/)).toBeNull());
});

test('the note of the regular cart is restored after order edit mode', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartApi, cartService, get, router } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home] = await addressList.getAddresses();
  await auth.setContext({ ...auth.getContextFromAddress(home ?? {}), intent: 'delivery' });
  // This note belongs to the regular cart and differs from the instructions of the home address,
  // so it can't be mistaken for them at the end.
  await cartService.updateOrderDeliveryInstruction('Mind the cat');
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  // The checkout page is opened during the edit, because its steps are what could overwrite the
  // note.
  await router.stateService.go('main.checkout.checkoutPage');
  await screen.findAllByRole('button', { name: 'Update Order' });
  await cartService.cancelOrderModification();
  // Changes that are still waiting are sent before the server's cart is read. Otherwise a wrong
  // note could arrive after the check.
  await cartService.sync();
  expect(await cartApi.get(true)).toMatchObject({ comment: 'Mind the cat' });
});

test('a pickup order edited on another device doesn’t get the note of the regular cart’s address', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartApi, cartService, get, http } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home] = await addressList.getAddresses();
  await auth.setContext({ ...auth.getContextFromAddress(home ?? {}), intent: 'delivery' });
  await http.request('POST', ['cart', 'modify_order'], { body: { order: await get(Orders).fetch(7001) } });
  // The context becomes pickup on the server only. The client still holds the delivery context
  // with the home address when the fetch brings in the edited order.
  await http.request('PATCH', ['user', 'context'], { body: { intent: 'pickup', shopping_mode: 'pickup' } });
  await cartService.fetch(true);
  const flow = new CheckoutFlow(services);
  onTestFinished(flow.start());
  await waitFor(() => expect(flow.steps.isInitialized).toBe(true));
  await cartService.sync();
  // Both the initialization and the synchronization are over at this point, so a note that was
  // applied by mistake would have reached the server.
  expect(await cartApi.get(true)).toMatchObject({ comment: null });
});

test.each(['pickup', 'delivery'])('an edited %s order uses the address that is selected afterwards', async (mode) => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { sandbox, services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home, office] = await addressList.getAddresses();
  // The delivery order starts with the home address, the pickup order with none.
  if (mode === 'delivery') sandbox.changeOrder(7001, { fulfillment_type: mode, delivery_address: home });
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  for (const address of [home, office]) {
    // The delivery order needs no selection in the first round, as it must show its own address.
    // For the pickup order, and for the office in both cases, the shopper selects the address.
    if (mode === 'pickup' || address === office)
      await auth.setContext({ ...auth.getContextFromAddress(address ?? {}), intent: 'delivery' });
    const stop = new CheckoutFlow(services).start();
    await waitFor(() => expect(get(CheckoutService).deliveryAddress?.address1).toBe(address?.address1));
    // Each round ends its flow, so the address is found by a new checkout and not by one that
    // followed the change.
    stop();
  }
});

test('an edited delivery order without a note doesn’t get the note of its address', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { sandbox, services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home] = await addressList.getAddresses();
  // Guards the setup: if the address had no instructions, the test would pass without showing
  // anything.
  expect(home?.instructions).toBe(SIDE_DOOR);
  sandbox.changeOrder(7001, { fulfillment_type: 'delivery', delivery_address: home });
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  const flow = new CheckoutFlow(services);
  onTestFinished(flow.start());
  await waitFor(() => expect(flow.steps.isInitialized).toBe(true));
  // The step is complete although the order has no note. A missing note is the shopper's earlier
  // decision and isn't asked for again.
  expect(flow.steps.isDone.orderDeliveryInstructions).toBe(true);
  expect(cartService.fields?.comment ?? '').toBe('');
});

test('after the selected address was deleted the delivery step opens', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma' } as const;
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartService } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home] = await addressList.getAddresses();
  await auth.setContext({ ...auth.getContextFromAddress(home ?? {}), intent: 'delivery', address_id: home?.id });
  // Runs a short visit to the checkout and returns the step that opens first. The flow is stopped
  // before the result is used, so the address is deleted while no checkout is active.
  const steps = async () => {
    const flow = new CheckoutFlow(services);
    const stop = flow.start();
    await waitFor(() => expect(flow.steps.open).not.toBeNull());
    stop();
    return flow.steps.open;
  };
  expect(await steps()).toBe('schedule');
  await addressList.deleteAddress(home?.id ?? '');
  // The context still refers to the deleted address. Its id must not count as a valid selection,
  // or the checkout would go on with the timeslot as before.
  expect(await steps()).toBe('delivery');
});

test('deleting the address in the checkout also removes its note from the order', async () => {
  const shopper = { ...SHOPPERS.delivery, signedIn: 'emma', hasTimeslot: true } as const;
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper });
  const { addressList, auth, cartApi, cartService, get, router } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  const [home] = await addressList.getAddresses();
  await auth.setContext({ ...auth.getContextFromAddress(home ?? {}), intent: 'delivery' });
  await router.stateService.go('main.checkout.checkoutPage');
  await waitFor(() => expect(get(CheckoutService).isCartValidated).toBe(true));
  // Confirms that the instructions of the address were copied to the order, which is what has to
  // be undone below.
  expect(cartService.fields?.comment).toBe(SIDE_DOOR);
  await clickButton('Expand Section: Delivery Address');
  await clickButton(/^Delete 418/);
  await clickButton('Yes');
  const office = await screen.findByRole('radio', { name: /200 East/ });
  // The button for closing disappears because the step can't be left without an address. Waiting
  // for it makes sure that the deletion has been processed before another address is chosen.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Close: Delivery Address' })).toBeNull());
  await userEvent.click(office);
  await clickButton('Save');
  await waitFor(() => expect(auth.getContext().street_address).toMatch(/^200 East/));
  await cartService.sync();
  // The office has no instructions of its own, so a remaining text would be the note of the
  // deleted address.
  expect((await cartApi.get(true)).comment).toBeFalsy();
});

test('"leave at door" is restored after a reload and stays open if it was not answered', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.delivery });
  const { cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  // The answer is saved in the cart but not set in the checkout service. The flow therefore has to
  // restore it from the cart.
  await cartService.updateOrderDeliveryInstruction('Knock', true);
  const flow = new CheckoutFlow(services);
  onTestFinished(flow.start());
  await waitFor(() => expect(flow.steps.open).not.toBeNull());
  const checkout = get(CheckoutService);
  expect(checkout.orderDeliveryInstructions).toEqual({ leaveUnattended: true });
  checkout.clearOrderDeliveryInstructions();
  applyCartNote(services);
  // After the answer is cleared, applying the note alone gives null, the unanswered state, and not
  // the true that was saved before.
  expect(checkout.orderDeliveryInstructions).toEqual({ leaveUnattended: null });
});

test('"leave at door" is kept while the cart is temporarily empty', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.delivery });
  const { cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  get(CheckoutService).setOrderDeliveryInstructions(true);
  // The call isn't awaited, so the note is applied at the moment when the cart has no items.
  // Taking that cart for a new one would lose the answer.
  void cartService.clearItems();
  applyCartNote(services);
  expect(get(CheckoutService).orderDeliveryInstructions).toEqual({ leaveUnattended: true });
});

test('an expired reservation opens the timeslot step, and then the previous step again', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  await reserve();
  flow.steps.edit('contact');
  // Clearing the reservation directly stands for its expiry. The open step changes at once,
  // without an event or a wait, because it follows from the current state.
  services.reservationService.reservation = null;
  expect(flow.steps.open).toBe('schedule');
  await reserve();
  // The contact step was left open by the shopper, not completed, so it comes back once the
  // timeslot is there again.
  expect(flow.steps.open).toBe('contact');
});

test('a step that the shopper opens while another one is being saved stays open unless data is missing before it', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  flow.steps.edit('schedule');
  // The promise is kept instead of awaited, so that another step can be opened while the
  // reservation is still under way.
  const saved = reserve();
  flow.steps.edit('pickup');
  await saved;
  expect(flow.steps.open).toBe('pickup');
  const { store } = services.auth.user ?? {};
  if (store) await flow.saveStore(store);
  // With the store saved, no step lacks data and none was opened by the shopper, so all are
  // closed.
  expect(flow.steps.open).toBeNull();
  flow.steps.edit('payment');
  // An empty contact is missing data in a step before payment. Saving the timeslot then leads
  // there, although the shopper had opened payment.
  services.get(CheckoutService).setContact({ first_name: '', last_name: '', phone_number: '' });
  flow.saveTime();
  expect(flow.steps.open).toBe('contact');
});

test('a product whose lead time is too long for the reserved timeslot has to be confirmed once', async () => {
  const shopper = { ...SHOPPERS.pickup, hasTimeslot: true, cart: [{ id: 421, quantity: 1 }] };
  const { services } = openShop('/404', { profile: 'inAppCheckout', shopper });
  await waitFor(() => expect(services.cartService.cart).toBeDefined());
  services.get(CartPaymentStore).update({ payment_type: 'cash' });
  // Simulates one visit and answers its dialog if a button is named. Without a button, a repeated
  // question would keep the flow from initializing, and the wait would fail.
  const visit = async (button?: string) => {
    const flow = new CheckoutFlow(services);
    const stop = flow.start();
    if (button) await clickButton(button);
    await waitFor(() => expect(flow.steps.isInitialized).toBe(true));
    stop();
    return flow.steps.isDone.schedule;
  };
  expect([await visit('Continue Anyway'), await visit()]).toEqual([true, true]);
  // A second product with a lead time makes the earlier confirmation insufficient. The shopper is
  // asked again, and Cancel leaves the timeslot step incomplete.
  await services.cartService.addItem(await services.productsService.getProduct(422));
  expect(await visit('Cancel')).toBe(false);
});

test('the checkout doesn’t compare the reserved timeslot if no product has a lead time', async () => {
  const { sandbox, services } = startServices('/404', {
    profile: 'inAppCheckout',
    shopper: { ...SHOPPERS.pickup, hasTimeslot: true },
  });
  const { cartService, get, modals, reservationService } = services;
  // Undefined means not loaded yet. Cart and reservation must both have arrived, or the flow would
  // start without a timeslot to compare.
  await waitFor(() => expect([cartService.cart, reservationService.reservation]).not.toContainEqual(undefined));
  get(CartPaymentStore).update({ payment_type: 'cash' });
  // The answer contains a price change, so a comparison would have visible consequences. The mock
  // also records its calls, which have to be none.
  const compare = vi.fn(() => Response.json({ product_pricing: [{ id: 112, new_price: 0.3, old_price: 0.25 }] }));
  sandbox.respondWith('POST /cart/compare/timeslot', compare);
  const flow = new CheckoutFlow(services);
  onTestFinished(flow.start());
  // Waiting for a dialog as an alternative lets the test go on to a clear comparison of the
  // results, instead of timing out when the flow is held up.
  await waitFor(() => expect(flow.steps.isInitialized || modals.dialogs.length > 0).toBe(true));
  expect([flow.steps.isDone.schedule, compare.mock.calls]).toEqual([true, []]);
});

test('input in a step is kept until the shopper opens the step again', async () => {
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
  // Typing appends to the existing value, which makes 'Emma Grace' out of 'Emma'.
  await userEvent.type(name, ' Grace');
  // Closing and opening through the prop is what the checkout does when another step needs
  // attention, so the input stays.
  rerender(form(false));
  rerender(form(true));
  expect(name).toHaveProperty('value', 'Emma Grace');
  rerender(form(false));
  await userEvent.click(screen.getByRole('button', { name: 'Expand Section: Contact Information' }));
  // A click on the header is the shopper's own decision to start over, and the field returns to
  // the contact's value. The prop is still false here, since `edit` is a mock.
  expect(name).toHaveProperty('value', 'Emma');
  expect(edit).toHaveBeenCalledWith({ step: 'contact' });
});

test('the focus stays in a contact field that is corrected immediately after a rejected attempt to save', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout' });
  render(
    <ServicesContext value={services}>
      <ContactForm editMode edit={noop} contact={null} onSave={noop} onError={noop} />
    </ServicesContext>,
  );
  // Just `setTimeout` is faked, so a delayed change of focus can be triggered at a chosen moment
  // while promises run normally.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const name = screen.getByRole('textbox', { name: /^First name/ });
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'Save' })));
  screen.getByText('Please enter your first name');
  expect(document.activeElement).toBe(name);
  await act(async () => fireEvent.change(name, { target: { value: 'Jo' } }));
  // After the correction the first name is valid and the last name is the first field with an
  // error. A timer left over from the rejected save must not move the focus there.
  await vi.advanceTimersByTimeAsync(100);
  expect(document.activeElement).toBe(name);
});

test('the contact form shows a replaced contact; saving keeps the current address of the profile', async () => {
  const { services } = startServices('/404', {
    profile: { config: { oneCart: { enabled: false }, profile: { disabledNameFields: false } } },
    shopper: { signedIn: 'emma', intent: 'pickup' },
  });
  const { auth, userApi } = services;
  await waitFor(() => expect(auth.user?.delivery_address).toBeDefined());
  // The address is changed through the API, so the client's profile is outdated. The contact
  // brings a third address, 418 Westwood Drive, which must not be saved either.
  await userApi.user.updateProfile({ delivery_address: { address1: '12 Elm Street' } });
  const newContact = {
    first_name: 'Jo',
    last_name: 'Park',
    phone_number: '9195550111',
    address1: '418 Westwood Drive',
  };
  const onSave = vi.fn();
  const form = (contact: typeof newContact | null) => (
    <ServicesContext value={services}>
      <ContactForm editMode edit={noop} contact={contact} onSave={onSave} onError={noop} />
    </ServicesContext>
  );
  const { rerender } = render(form(newContact));
  const phone = await screen.findByRole<HTMLInputElement>('textbox', { name: /^Phone/ });
  await userEvent.click(screen.getByRole('button', { name: 'Save' }));
  await waitFor(() => expect(onSave).toHaveBeenCalledOnce());
  // The name comes from the form and the street from the server, which shows that the two were
  // merged and not overwritten.
  expect(auth.user?.delivery_address).toMatchObject({ first_name: 'Jo', address1: '12 Elm Street' });
  // Removing the contact has to empty the fields as well; keeping the old phone number would
  // attach it to the next contact.
  rerender(form(null));
  await waitFor(() => expect(phone.value).toBe(''));
});

test('the delivery area is checked for the banner of the current store', async () => {
  const { services } = startServices('/404', { profile: 'banners', shopper: { intent: 'delivery', storeId: 205 } });
  await services.auth.ready();
  await services.auth.setContext({ retailer_slug: 'another' });
  // An empty object is enough, because the check reports its result in `addressError`. It stays
  // undefined if the area is accepted.
  const steps = {} as StepsState;
  await checkDeliveryArea(services, steps, { postal_code: '27705' });
  expect(steps.addressError).toBeUndefined();
});

test('changing the store releases the reservation before the cart is validated', async () => {
  const { flow, reserve, services } = await openFlow('pickup');
  const { cartService, compareCartService, errorModalService, productsService, storesService } = services;
  await cartService.addItem(await productsService.getProduct(618));
  await reserve();
  const dialogSpy = vi.spyOn(errorModalService, 'open');
  // The comparison reports changed fees and no other differences, so the new store is accepted
  // without a question to the shopper.
  vi.spyOn(compareCartService, 'compareCart').mockResolvedValue({ shouldRecalculateFees: true } as CartCompareResult);
  const raleigh = (await storesService.fetch({ show_pickup: true })).find(({ id }) => id === 118);
  if (raleigh) await flow.saveStore(raleigh);
  // The cart had two products before the change and has one left, so its content did change with
  // the store.
  expect(cartService.items).toHaveLength(1);
  await waitFor(() => expect([flow.validator.isRunning, flow.steps.open]).toEqual([false, 'schedule']));
  // A validation with the old store's timeslot would be rejected and open a dialog. None may
  // appear, which proves the order of the steps.
  expect(dialogSpy).not.toHaveBeenCalled();
});

test('the default store has to be confirmed once, not again after a reload', async () => {
  const { services } = startServices('/404', {
    profile: 'inAppCheckout',
    shopper: { ...SHOPPERS.pickup, storeId: 312 },
  });
  // The first page removes stored choices.
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.404'));
  services.auth.updateLocalUser({ has_changed_store: true });
  const flow = new CheckoutFlow(services);
  // A store that was assigned, not chosen, leaves the pickup step incomplete, even though the
  // shopper has one.
  expect(flow.steps.missing).toBe('pickup');
  await flow.saveStore(services.auth.user?.store as Store);
  expect(flow.steps.missing).toBe('schedule');
  // The event is fired when a page is left and is the moment to store the choices. `start` then
  // reads them back, as on the next page load.
  window.dispatchEvent(new Event('pagehide'));
  services.get(OrderChoices).start();
  expect(new CheckoutFlow(services).steps.missing).toBe('schedule');
});

test('the selection can’t change while the store is being saved; a failure shows an error', async () => {
  const { checkout, flow, sandbox, services } = await openFlow('pickup');
  const save = vi.spyOn(flow, 'saveStore');
  render(
    <ServicesContext value={services}>
      <PickupForm editMode edit={noop} onSave={(store) => flow.saveStore(store)} />
    </ServicesContext>,
  );
  const selectStore = async (name: string) => userEvent.click(await screen.findByRole('radio', { name }));
  // Resets the flag for a confirmed store, so that the form doesn't treat the current store as
  // already chosen.
  services.auth.updateLocalUser({ has_changed_store: false });
  sandbox.fail('PATCH /user', 500, 2);
  // The request stays unanswered until `release` is called. In the meantime the test can try to
  // select another store.
  const release = sandbox.holdRequest('PATCH /user');
  await selectStore('Dunmore Ninth Street');
  await userEvent.click(screen.getByRole('button', { name: 'Choose pickup location' }));
  await selectStore('Dunmore Waverly Place');
  // The click on Waverly Place had no effect: the radio buttons must show the store that is being
  // saved.
  expect(screen.getByRole('radio', { name: 'Dunmore Ninth Street' })).toHaveProperty('checked', true);
  release();
  // The spy keeps the promise returned by `saveStore`. Awaiting it makes sure that the failure was
  // handled before the error is read.
  await save.mock.results[0]?.value;
  expect(checkout.error).toBe('Something went wrong.');
});

test('the pickup step can load the stores again, and sorts them by a search text without the map service', async () => {
  const { sandbox, services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.pickup });
  await services.auth.ready();
  // Returns the function that ends the failure, so the test decides when the server works again.
  const recover = sandbox.respondWith('GET /stores', () => new Response(null, { status: 500 }), 9);
  render(
    <ServicesContext value={services}>
      <PickupForm editMode edit={noop} onSave={async () => {}} />
    </ServicesContext>,
  );
  const retry = await screen.findByRole('button', { name: 'Try Again' });
  recover();
  await userEvent.click(retry);
  await screen.findByRole('radio', { name: 'Dunmore Ninth Street' });
  // Without coordinates the stores can't be sorted by distance, and the text itself has to bring
  // the match forward.
  vi.spyOn(services.storesService, 'getAddressCoordinates').mockRejectedValue(new Error());
  await userEvent.type(screen.getByRole('searchbox'), 'Waverly{Enter}');
  const waverly = screen.getByRole('radio', { name: 'Dunmore Waverly Place' });
  // The current store stays the first one.
  await waitFor(() => expect(screen.getAllByRole('radio')[1]).toBe(waverly));
});

test.each([
  ['noah', true],
  ['emma', false],
] as const)('the form for a new address of %s asks for a name: %s', async (signedIn, asksForName) => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: { signedIn, intent: 'delivery' } });
  await services.auth.ready();
  // The profile is loaded explicitly, because the form asks for a name only if the profile has
  // none. Rendering it earlier could show the field to both shoppers.
  await services.auth.getProfile();
  render(
    <ServicesContext value={services}>
      <DeliveryForm editMode address={null} edit={noop} onSave={async () => {}} onError={noop} onCancel={noop} />
    </ServicesContext>,
  );
  // Emma has stored addresses and has to ask for the form. For Noah it is there from the start.
  if (!asksForName) await userEvent.click(await screen.findByRole('button', { name: '+ Add New Address' }));
  await screen.findByRole('textbox', { name: /^City/ });
  expect(screen.queryAllByRole('textbox', { name: /^First name/ })).toHaveLength(asksForName ? 1 : 0);
});

test('an unfinished address is kept while another page is open, until it is cancelled', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.delivery });
  await services.auth.ready();
  const [home] = await services.addressList.fetchAddresses();
  // The address has no id, so the form has to find the stored one by its content.
  const address = { ...home, id: undefined, instructions: undefined };
  const onSave = vi.fn().mockResolvedValue(undefined);
  const props = { editMode: true, address, edit: noop, onSave, onError: noop, onCancel: noop };
  const getField = (name: string) => screen.findByRole<HTMLInputElement>('textbox', { name: new RegExp(`^${name}`) });
  // Mounts the form, runs the given actions and unmounts it, which is how the form goes away when
  // another page is opened. State inside the component is lost between two visits.
  const visitPage = async (change: () => Promise<void>) => {
    const { unmount } = render(
      <ServicesContext value={services}>
        <DeliveryForm {...props} />
      </ServicesContext>,
    );
    await change();
    unmount();
  };
  const enter = async (name: string, text: string) => {
    // Clearing first is needed because the field may still have the text of an earlier visit. The
    // text is pasted at once instead of typed key by key.
    await userEvent.clear(await getField(name));
    if (text) await userEvent.paste(text);
  };
  await visitPage(async () => {
    await clickButton('+ Add New Address');
    await enter('City', 'Nome');
  });
  await visitPage(() => enter('Address 1', '5 Elm Street'));
  await visitPage(async () => {
    // The city is from the first visit and the street from the second, so the draft is extended
    // and not replaced.
    expect([(await getField('City')).value, (await getField('Address 1')).value]).toEqual(['Nome', '5 Elm Street']);
    await clickButton('Cancel');
  });
  await visitPage(async () => {
    await screen.findByRole('radio', { checked: true });
    await clickButton('Save');
    // After Cancel the list is back with the stored address selected. Saving passes `home` with
    // its id, and nothing of the draft.
    await waitFor(() => expect(onSave.mock.calls).toEqual([[home, false]]));
  });
});

test('the delivery step is focused and replaces its message if the address from its form can’t be delivered to', async () => {
  const { services } = startServices('/404', { profile: 'inAppCheckout', shopper: SHOPPERS.delivery });
  await services.auth.ready();
  const onError = vi.fn();
  const props = { editMode: true, address: null, edit: noop, onSave: async () => {}, onError, onCancel: noop };
  render(
    <ServicesContext value={services}>
      <DeliveryForm {...props} error="Old" />
    </ServicesContext>,
  );
  await userEvent.click((await screen.findAllByRole('button', { name: /^Edit/ }))[0] as HTMLElement);
  const zipCode = await screen.findByRole('textbox', { name: /^Zip code/ });
  await userEvent.clear(zipCode);
  await userEvent.type(zipCode, '90210');
  await clickButton('Save');
  // The first call clears the old message when the save starts, and the second brings the new one.
  // The pattern accepts whatever isn't empty, so the wording may change.
  await waitFor(() => expect(onError.mock.calls).toEqual([[''], [expect.stringMatching(/./)]]));
  // The focus moves to the whole step, so that the new message is noticed although the form may
  // have scrolled it out of view.
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('region', { name: 'Delivery Address' })));
});

test('the summary of the delivery step shows both address lines', async () => {
  const { services } = startServices('/404');
  const address = { address1: '5 Elm Street', address2: 'Apt 4', city: 'Durham', province: 'NC', postal_code: '27705' };
  // With `editMode` false the step shows its summary instead of the form, and an address without
  // an id is enough for that.
  const props = { editMode: false, address, edit: noop, onSave: async () => {}, onError: noop, onCancel: noop };
  render(
    <ServicesContext value={services}>
      <DeliveryForm {...props} />
    </ServicesContext>,
  );
  await screen.findByText(/5 Elm Street, Apt 4/);
});

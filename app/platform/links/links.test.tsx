/*
 * Checks link handling at two levels. Tables cover how a request resolves to a change of the user
 * and how a context parameter is parsed; the later tests open a whole shop and drive it by
 * address, navigation or host message. Effects of a link arrive asynchronously, so the tests poll
 * for them, and spies stand in for the shopper's answers and for leaving the shop.
 */
import { expect, test, vi } from 'vitest';
import type { OrderItem } from '../../shared/records/order';
import type { StoreProduct } from '../../shared/records/product';
import { openShop, putOrderInCart } from '../../testing';
import { EventType } from '../comm/eventType';
import { OneCartService } from '../session/oneCartService';
import { parseKeyValueParam } from './contextParams';
import { determineOverride } from './determineOverride';

const pickup = { intent: 'pickup', shopping_mode: 'pickup' };
const delivery = { intent: 'delivery', shopping_mode: 'delivery' };

// An empty payload means that the link changes nothing, as when a pickup shopper of store 312 asks
// for store 312. `null` clears a value: going from delivery at 527 to pickup drops the store and
// leaves the `storeSelector` step. `toString` is a name that plain objects inherit, so it must not
// pass as a mode.
test.each([
  // store, mode, request of the link, expected payload, expected selector step
  [312, 'pickup', { newStoreId: '205' }, { store_id: '205' }],
  [312, 'pickup', { newStoreId: '312' }, {}],
  [312, 'pickup', { newContext: 'catering' }, {}],
  [312, 'pickup', { newContext: 'delivery' }, { context: { ...delivery, deliveryPostalCode: '27514' } }],
  [
    312,
    'pickup',
    { newStoreId: 527 },
    { store_id: 527, context: { intent: null, deliveryPostalCode: '27514' } },
    'shoppingContext',
  ],
  [
    527,
    'delivery',
    { newContext: 'pickup' },
    { store_id: null, context: { ...pickup, deliveryPostalCode: '27408' } },
    'storeSelector',
  ],
  [
    205,
    'pickup',
    { newContext: 'delivery', newZip: '28801' },
    { store_id: 702, context: { ...delivery, deliveryPostalCode: '28801' } },
  ],
  [
    205,
    'pickup',
    { newContext: 'delivery', newStoreId: 702 },
    { store_id: 702, context: { ...delivery, deliveryPostalCode: null } },
    'storeSelector',
  ],
  [205, 'pickup', { newContext: 'delivery', newStoreId: 431 }, 'rejected'],
  [205, 'pickup', { newContext: 'delivery', newStoreId: 702, newZip: '27701' }, 'rejected'],
  [205, 'pickup', { newZip: '27701' }, 'rejected'],
  [205, 'pickup', { newContext: 'instore' }, 'rejected'],
  [205, 'pickup', { newContext: 'toString' }, 'rejected'],
  [205, 'pickup', { newStoreId: '../user' }, 'rejected'],
] as const)(
  '`determineOverride` for store %i and %s with %o',
  async (storeId, intent, request, payload, step?: string) => {
    const { services } = openShop('/no-such-page', { shopper: { storeId, intent } });
    // The user is passed by value below, so it has to be loaded first.
    await expect.poll(() => services.auth.user).toBeTruthy();
    const determined = determineOverride(services, request, services.auth.user);
    // `toEqual` ignores undefined properties, so rows without a fifth entry expect no selector
    // step.
    if (payload === 'rejected') await expect(determined).rejects.toThrow();
    else await expect(determined).resolves.toEqual({ overridePayload: payload, shoppingSelectorStep: step });
  },
);

// The last of repeated keys wins and a trailing comma is harmless. Unknown keys give an empty
// object, while malformed text gives `undefined`; the callers treat these differently, because an
// empty object is truthy and replaces earlier overrides.
test.each([
  ['mode:delivery,dismissInitialModals:true', { mode: 'delivery', dismissInitialModals: true }],
  ['mode:pickup,mode:delivery,', { mode: 'delivery' }],
  ['dismissInitialModals:0', { dismissInitialModals: false }],
  ['foo:bar', {}],
  ['mode', undefined],
  ['mode:', undefined],
  ['mode:"pickup"', undefined],
  ['', undefined],
])('`parseKeyValueParam` parses "%s"', (context, expected) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(parseKeyValueParam({ context }, 'context')).toEqual(expected);
});

test('a link to another store asks for confirmation, and opens the selector for missing data', async () => {
  const { services } = openShop('/no-such-page?store=527&hide_cart_compare_on_arrival=1', {
    shopper: { intent: 'pickup', storeId: 205 },
  });
  // The first page must be settled before the spies are set, so that they record just the links
  // followed below.
  await expect.poll(() => services.router.globals.current.name).toBe('main.404');
  const open = vi.spyOn(services.shoppingSelectorService, 'open');
  // A falsy result means that the shopper declined the cart comparison, which ends the update
  // before `auth.update`.
  const compare = vi.spyOn(services.compareCartService, 'compareCart').mockResolvedValue(undefined);
  const { stateService } = services.router;

  // Store 527 has no pickup: after confirming, the shopper would have to select a mode.
  await stateService.go('main.404', { store_id: '527' });
  // The id is the number 527, although the link carries text, because `parseOverrideParams`
  // converts it.
  await expect.poll(() => compare.mock.calls).toContainEqual(['store', { store_id: 527 }]);
  // Declining leaves `openToStoreSelectorStep` undefined, so one more page load must not open the
  // selector either.
  await services.rootScope.reloadState();
  expect(services.auth.user?.store?.id).toBe(205);
  expect(open).not.toHaveBeenCalled();

  // Skipping the comparison keeps the mocked refusal out of play, so this link does change the
  // user.
  const confirm = { hide_cart_compare_on_arrival: '1', confirm_context: 'true' };
  await stateService.go('main.404', { store_id: '312', shopping_context: 'catering', ...confirm });
  // The selector opens after the pending update has settled, which is why the store can be
  // asserted next without polling.
  await expect.poll(() => open.mock.calls).toContainEqual(['shoppingContext']);
  expect(services.auth.user?.store?.id).toBe(312);
  expect(window.location.search).toBe('');
  // In this shop catering behaves as pickup.
  expect(services.eComLightService.inEComLightMode).toBe(false);
});

test('links and host pages cannot change store or mode in order edit mode', async () => {
  const { services } = openShop('/404', { shopper: { signedIn: true, intent: 'pickup', storeId: 312 } });
  const { auth, cartService, kovraCommService, rootScope, router, userOverridesService } = services;
  await expect.poll(() => cartService.cart).toBeTruthy();
  putOrderInCart(services);
  // With the comparison skipped, a declined dialog cannot be what preserves the store; the check
  // of `modifyingOrder` has to do it.
  const change = { store_id: '205', shopping_context: 'delivery', hide_cart_compare_on_arrival: '1' };
  await router.stateService.go('main.404', change);
  // Nothing is expected to change, so the assertions mean something only after the update has
  // settled.
  await userOverridesService.updating;
  // Listening starts before the message is sent, or the answer could be missed.
  const loggedIn = new Promise((resolve) => kovraCommService.listen(EventType.LOGGEDIN, resolve));
  kovraCommService.send({ eventType: EventType.UPDATESTORE, payload: { store_id: 205 } });
  await loggedIn;
  expect(rootScope.modifyingOrder).toBe(true);
  expect([auth.getStore(), auth.getContext().intent]).toEqual([312, 'pickup']);
});

test('a context parameter opens the selector and suppresses the initial dialogs', async () => {
  const { services } = openShop('/404?context_trial=mode:delivery,dismissInitialModals:true', {
    shopper: { intent: 'pickup' },
  });
  const welcome = vi.spyOn(services.shoppingSelectorService, 'homeStateContextHandler');
  const open = vi.spyOn(services.shoppingSelectorService, 'open').mockResolvedValue(undefined);
  // The exact list also proves that the selector was opened once, not again for later `auth`
  // events.
  await expect.poll(() => open.mock.calls).toEqual([['shoppingContext']]);
  // `dismissInitialModals` is removed once applied, while the mode stays available to be read.
  expect(services.modeOverrides.getCurrent()).toEqual({ mode: 'delivery' });
  expect(welcome).not.toHaveBeenCalled();
});

test('a link to an order opens one dialog per configurable product, then the checkout', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { signedIn: true } });
  const { cartService, get, http, modals, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  // The promise never settles, as if the browser were leaving the page, so no code waiting for the
  // redirect goes on.
  const redirectToPBT = vi.fn().mockReturnValue(new Promise(() => {}));
  get(OneCartService).redirectToPBT = redirectToPBT;
  const [apple, ham] = await Promise.all(
    [101, 301].map((id) => http.request<StoreProduct>('GET', ['store_products', id])),
  );
  const line = { quantity: 2, product_config: null };
  // Product 302 is a copy of 301 under another id, which gives two products to configure beside
  // the plain 101.
  const order_items = [apple, ham, { ...ham, id: 302 }].map((store_product) => ({ ...line, store_product }));
  sandbox.changeOrder(7001, { order_items: order_items as OrderItem[] });

  await router.stateService.go('main.404', { 'load-order': '7001' });
  for (const id of [301, 302]) {
    // A list of exactly one dialog shows that 302 waits until the dialog of 301 is closed.
    await expect
      .poll(() => modals.dialogs.map(({ props }) => props))
      .toEqual([expect.objectContaining({ productId: id })]);
    // While a dialog is open there is no redirect yet, and `load-order` has already left the
    // address.
    expect([redirectToPBT.mock.calls.length, window.location.search]).toEqual([0, '']);
    modals.dismissAll();
  }
  await expect.poll(() => redirectToPBT.mock.calls.length).toBe(1);
  // Both dialogs were dismissed without a choice, so just product 101 reaches the cart, with the
  // order's quantity of 2.
  expect(cartService.getItems().map(({ id, quantity }) => [id, quantity])).toEqual([[101, 2]]);
});

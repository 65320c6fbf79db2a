/*
 * Plays scenarios in which two devices of one account change, order and edit the same cart in
 * turn, and checks what the server holds at the end. Each table row names its actions as "he" or
 * "she" plus a key of `steps`, followed by the expected cart lines, store and order in the cart.
 * The test opens one tab per device against a shared sandbox, runs the actions strictly one after
 * the other and lets both pages finish their pending work. The result is read through a third
 * client, so no page's own view of the cart can hide a wrong server state.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { User } from '../../../shared/records/user';
import { startServices } from '../../../testing';
import { newDevice, openBrowser, type Tab } from '../../../testingTabs';
import type { OrderEdit } from '../../account/orders/edit/orderEdit';
import { Orders } from '../../account/orders/orders';
import { CheckoutService } from '../../checkout/core/checkoutService';
import { OrderStopped } from '../../checkout/placing/orderStopped';
import { verifyOrder } from '../../checkout/placing/verifyOrder';
import { createOrderSnapshot, getLinesKey } from '../order/orderSnapshot';
import '../../checkout/pages/orderPages';
import '../../checkout/review/reviewPages';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { AddingItems, APPEND_STATE } from '../addOn/addingItems';
import { OrderEditMode } from './orderEditMode';

/**
 * Not among the lines of order 7001, so milk in the final cart comes from the regular cart and not
 * from that order.
 */
const MILK = 1204;
/**
 * Order 7001 also contains this product, with quantity 2. Bread added to that order by mistake
 * would make it 3 and fail the check against `ORDERED`.
 */
const BREAD = 401;
/** Lines of order 7001, which both devices edit. */
const ORDERED = '1026:1,112:6,401:2,502:1';
/**
 * Both devices sign in as this shopper. Store 205 is also the default of the expected store, so a
 * row without a store demands that an edit leaves the shopper's own store in place.
 */
const shopper = { signedIn: 'olivia', intent: 'pickup', storeId: 205 } as const;

/**
 * The quantity is the new total, not an increment: with 2 milk in the cart, "sets the milk to 3"
 * is expected to give 3, not 5. "adds a milk" uses `incrementItem` instead.
 */
const addProduct = async ({ services: { cartService, productsService } }: Tab, id: number, quantity = 1) =>
  cartService.addItem((await productsService.getProduct(id)) as StoreProduct, quantity);
const removeProduct = async ({ services: { cartService, productsService } }: Tab, id: number) =>
  cartService.updateItemQuantity((await productsService.getProduct(id)) as StoreProduct, 0);
/**
 * Fetches the order first, since `enterModifyState` takes the order itself and not its ID.
 */
const change = async ({ cartService, get }: Tab['services'], id: number | string) =>
  cartService.enterModifyState(await get(Orders).fetch(id), false, 'main.checkout');

/**
 * Reads the `edit` resolve of the last successful transition, so it depends on the page the tab is
 * on at the moment of the call. It returns undefined before the first transition, hence the `?.`
 * after each await.
 */
const editorOf = ({ router }: Tab['services']): Promise<OrderEdit> | undefined =>
  router.globals.successfulTransitions.peekTail()?.injector().getAsync('edit');

/** Actions of the two shoppers. */
const steps = {
  reschedules: ({ services }: Tab) => change(services, 7001),
  'reschedules the new order': async ({ services }: Tab) => {
    // The first entry of the list is taken as the new order, so an order must have been placed
    // earlier in the scenario.
    const [latest] = await services.get(Orders).fetchLatest();
    await change(services, latest?.id ?? 0);
  },
  'cancels the new order': async ({ services: { get } }: Tab) => {
    const [latest] = await get(Orders).fetchLatest();
    await get(Orders).cancel(await get(Orders).fetch(latest?.id ?? 0));
  },
  'reschedules order 7002': ({ services }: Tab) => change(services, 7002),
  'starts adding items': async ({ services }: Tab) => {
    const { get, router } = services;
    // The editor exists only as a resolve of this page, so the navigation has to finish before
    // `editorOf` is called.
    await router.stateService.go('main.account.orderHistory.order.edit', { id: 7001 });
    (await editorOf(services))?.addItemsToOrder();
    // `addItemsToOrder` isn't awaited. Its navigation must have arrived before the added items are
    // opened.
    await vi.waitFor(() => expect(router.globals.current.name).toBe(APPEND_STATE), 20_000);
    await new AddingItems(services, await get(Orders).fetch(7001)).open();
  },
  'saves the added items': async ({ services }: Tab) => {
    await new AddingItems(services, await services.get(Orders).fetch(7001)).saveAndExit();
    // The editor is looked up only after `saveAndExit`, because the lookup uses whichever
    // transition is the latest by then.
    await (await editorOf(services))?.saveOrderModifications();
  },
  'leaves the checkout': async ({ services: { get, router } }: Tab) => {
    await router.stateService.go('main.account.orderHistory');
    // Awaited explicitly, so that the step doesn't end before the check that follows leaving the
    // checkout.
    await get(OrderEditMode).check();
  },
  'empties the cart': ({ services: { cartService } }: Tab) => cartService.clear(),
  'confirms a stale order': ({ services }: Tab) => verifyOrder(services, createOrderSnapshot(services)).catch(() => {}),
  'goes to the hosted checkout': async ({ services: { get } }: Tab) =>
    void (await get(OrderEditMode).prepareCheckout()),
  discards: ({ services: { cartService } }: Tab) => cartService.cancelOrderModification(),
  // The page at the hosted checkout is closed after the order.
  'orders and closes the page': ({ services: { http } }: Tab) => http.request('DELETE', ['cart', 'modify_order']),
  refreshes: async ({ services: { auth, cartService } }: Tab) => {
    // The cart comes before the user, so its response can be handled while `auth` still holds the
    // earlier store and shopping mode. `RegularCart.update` allows for that gap.
    await cartService.fetch(true);
    await auth.fetch();
  },
  // Until the page has handled the changes of the other device.
  waits: async () => {
    // Gives callbacks that are already queued a turn, so that they can request the lock before the
    // next line does.
    await new Promise(setImmediate);
    // Web Locks are exclusive by default and granted in order of request. This empty request
    // therefore resolves only after earlier holders and waiters of the same lock have finished.
    await navigator.locks.request('kovra-order-change', () => {});
  },
  'loads a list with bread': async ({ services: { cartService, productsService } }: Tab) => {
    const bread = (await productsService.getProduct(BREAD)) as StoreProduct;
    await cartService.loadListToCart([{ store_product: bread, quantity: 1, product_config: null }]);
  },
  'adds bread': (tab: Tab) => addProduct(tab, BREAD),
  'removes the milk': (tab: Tab) => removeProduct(tab, MILK),
  'removes the bread': (tab: Tab) => removeProduct(tab, BREAD),
  'sets the milk to 3': (tab: Tab) => addProduct(tab, MILK, 3),
  'sets the milk to 1': (tab: Tab) => addProduct(tab, MILK, 1),
  'adds a milk': async ({ services: { cartService, productsService } }: Tab) =>
    cartService.incrementItem(await productsService.getProduct(MILK)),
  'waits 10 seconds': () => {
    // The argument is evaluated while the spy still passes through, so the clock jumps 10 seconds
    // ahead and then stands still. A second use in the same scenario would add another 10 seconds.
    vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 10_000);
    // Without this, the stopped clock would carry over into the next row.
    onTestFinished(() => void vi.restoreAllMocks());
  },
  'changes the store': ({ services: { auth } }: Tab) => auth.update({ store_id: 118 }),
  orders: async ({ services }: Tab) => {
    const { cartService, get, http, reservationService } = services;
    const query = { fulfillment_type: 'pickup' };
    const { items } = await http.request<{ items: TimeslotEntry[] }>('GET', ['timeslots'], { query });
    // The first available timeslot will do. If there is none, the order is attempted without a
    // reservation.
    const free = items.find(({ timeslot }) => !timeslot.unavailable);
    if (free) await reservationService.makeReservation(free);
    await Promise.all([get(CartPaymentStore).fetch(), get(CheckoutService).fetchContact()]);
    // Read only now, after the requests above, so that the checkout gets the cart ID known at this
    // moment.
    const cart_id = cartService.getCartId() ?? 0;
    const cash = get(PaymentGateway).getService('cash');
    const placing = get(CheckoutService).performCheckout({ cart_id, payment_type: 'cash' }, cash, { cart_id });
    // A stopped order is a valid outcome and the scenario goes on: one row has "he orders" as its
    // last step and still expects order 7001 in the cart. Other failures fail the test.
    await placing.catch((failure) => {
      if (!(failure instanceof OrderStopped)) throw failure;
    });
  },
};
/**
 * Used in the type of the table, so a misspelt action is a type error. `reloads` is added
 * separately because it replaces the tab in `devices`, which a step can't do: it only receives the
 * tab.
 */
type Step = keyof typeof steps;

test.each<[way: `${'he' | 'she'} ${Step | 'reloads'}`[], cart: string, store?: number, order?: number]>([
  [['he orders', 'she sets the milk to 3'], `${MILK}:1`],
  [['he orders', 'he sets the milk to 1', 'she waits 10 seconds', 'she adds a milk'], `${MILK}:2`],
  [['he orders', 'he cancels the new order', 'she sets the milk to 3'], `${MILK}:3`],
  [['he sets the milk to 1', 'he reschedules', 'she adds a milk', 'he discards', 'she refreshes'], `${MILK}:2`],
  [['he reschedules', 'he discards', 'she sets the milk to 3'], `${MILK}:3`],
  [['he reschedules', 'she sets the milk to 3', 'he discards', 'she refreshes'], `${MILK}:3`],
  [['he reschedules', 'she loads a list with bread', 'he discards', 'she refreshes'], `${MILK}:2,${BREAD}:1`],
  [['he orders', 'he reschedules', 'she sets the milk to 3', 'he discards', 'she refreshes'], `${MILK}:1`],
  [
    ['she reschedules', 'he reschedules order 7002', 'she refreshes', 'she leaves the checkout'],
    expect.stringContaining('211:2'),
    312,
    7002,
  ],
  [['she reschedules', 'he refreshes', 'he discards', 'he orders', 'he cancels the new order', 'she refreshes'], ''],
  [['she reschedules', 'he refreshes', 'he discards', 'he adds bread', 'he orders', 'she discards'], ''],
  [['she orders', 'she reschedules the new order', 'he refreshes', 'he discards'], ''],
  [['she orders', 'she reschedules the new order', 'he reschedules order 7002', 'he discards'], ''],
  [
    [
      'he reschedules',
      'she refreshes',
      'she discards',
      'she orders',
      'she reschedules the new order',
      'he refreshes',
      'she discards',
      'he refreshes',
    ],
    '',
  ],
  [['she reschedules', 'he refreshes', 'he orders'], `${MILK}:2`],
  [['she reschedules', 'he refreshes', 'she orders and closes the page', 'he refreshes'], `${MILK}:2`],
  [['she reschedules', 'he reloads', 'she orders and closes the page', 'he refreshes'], `${MILK}:2`],
  [['she reschedules', 'he refreshes', 'he waits', 'she orders and closes the page', 'he adds bread'], `${MILK}:2`],
  [['she reschedules', 'she orders and closes the page', 'he refreshes'], `${MILK}:2`],
  [['she reschedules', 'she orders and closes the page', 'he adds bread'], `${MILK}:2,${BREAD}:1`],
  [['she reschedules', 'she orders and closes the page', 'he reloads'], `${MILK}:2`],
  [['she empties the cart', 'he adds bread'], `${BREAD}:1`],
  [['he adds bread', 'she empties the cart'], `${MILK}:2,${BREAD}:1`],
  [['he orders', 'he adds bread', 'she empties the cart'], `${BREAD}:1`],
  [['he orders', 'he sets the milk to 3', 'she empties the cart'], `${MILK}:3`],
  [['she orders', 'she reschedules', 'she orders and closes the page', 'he refreshes'], ''],
  [
    ['she adds bread', 'she removes the milk', 'she reschedules', 'he refreshes', 'she discards', 'he refreshes'],
    `${BREAD}:1`,
  ],
  [
    [
      'he adds bread',
      'she refreshes',
      'she reschedules',
      'he refreshes',
      'she discards',
      'she removes the milk',
      'he refreshes',
    ],
    `${BREAD}:1`,
  ],
  [
    [
      'he adds bread',
      'she refreshes',
      'she reschedules',
      'he refreshes',
      'he waits',
      'she discards',
      'she removes the bread',
      'she orders',
      'he refreshes',
    ],
    '',
  ],
  [['he orders', 'he reschedules the new order', 'he reschedules', 'he orders'], ''],
  [['she reschedules', 'he reschedules', 'he discards'], `${MILK}:2`],
  [['she reschedules', 'he reloads', 'he discards'], `${MILK}:2`],
  [['she reschedules', 'he refreshes', 'he discards', 'he changes the store', 'she refreshes'], `${MILK}:2`, 118],
  [
    [
      'he changes the store',
      'he orders',
      'he reschedules the new order',
      'she refreshes',
      'he discards',
      'she refreshes',
    ],
    '',
    118,
  ],
  [['he reschedules', 'she empties the cart', 'he discards'], `${MILK}:2`],
  [['she reschedules', 'she empties the cart', 'she leaves the checkout'], `${MILK}:2`],
  [['he reschedules', 'she refreshes', 'he discards', 'she empties the cart'], `${MILK}:2`],
  [['he reschedules', 'she confirms a stale order', 'she discards'], `${MILK}:2`],
  [
    [
      'he adds bread',
      'he removes the milk',
      'he reschedules',
      'she goes to the hosted checkout',
      'he discards',
      'she refreshes',
    ],
    `${BREAD}:1`,
  ],
  [['she starts adding items', 'he reschedules', 'she saves the added items'], ORDERED, 312, 7001],
  [
    ['he reschedules', 'she starts adding items', 'she sets the milk to 3', 'he refreshes', 'he orders'],
    `${MILK}:3`,
    312,
    7001,
  ],
  [['she reschedules', 'he reschedules', 'she leaves the checkout'], ORDERED, 312, 7001],
])(
  'two devices of one account, %s: the cart contains everything that is not ordered',
  async (scenario, cart, store = 205, order) => {
    // The regular cart starts with 2 milk on the server. These `services` belong to neither device
    // and serve only the final check.
    const { sandbox, services } = startServices('/404', {
      profile: 'inAppCheckout',
      shopper: { ...shopper, cart: [{ id: MILK, quantity: 2 }] },
    });
    const { act, close, open } = openBrowser();
    // The default value is evaluated at each call: without an argument, a new device of the same
    // account is created. A reload passes the existing device instead.
    async function start(device = newDevice(sandbox.newShopper(shopper))) {
      const tab = await open(device);
      // Actions must not start before the page has its cart, as the scenarios assume that both
      // devices have seen the 2 milk.
      await vi.waitFor(() => expect(tab.services.cartService.cart).toBeTruthy(), 20_000);
      // Messages count as answered at once, since nobody is there to close them. A reload creates
      // new services, so the mock is set for each tab.
      vi.spyOn(tab.services.errorModalService, 'open').mockResolvedValue(undefined as never);
      return tab;
    }
    const devices = { he: await start(), she: await start() };
    // The cart's response arrives after the user's.
    if (scenario.includes('she confirms a stale order')) sandbox.delay('GET /cart', 100, 9);
    // Disables the check after a page change, which would notice her changes before his next action.
    if (scenario.includes('he waits')) vi.spyOn(devices.he.services.get(OrderEditMode), 'check').mockResolvedValue();
    for (const action of scenario) {
      // "she orders and closes the page" becomes `she` and the step "orders and closes the page".
      const [who, ...words] = action.split(' ') as ['he' | 'she', ...string[]];
      const step = words.join(' ') as Step | 'reloads';
      if (step !== 'reloads') await act(devices[who], () => steps[step](devices[who]));
      // After "orders and closes the page" the closed tab stays in `devices`, so a row must not
      // give that person another action.
      if (step === 'reloads' || step === 'orders and closes the page') await close(devices[who]);
      if (step === 'reloads') devices[who] = await start(devices[who].device);
    }
    // `waitFor` below ends at the first attempt that matches. Letting the open pages finish first
    // keeps it from accepting a state that they are about to change.
    for (const tab of Object.values(devices)) if (!tab.isClosed) await act(tab, steps.waits);
    await vi.waitFor(async () => {
      const serverCart = await services.cartApi.get(true);
      const user = await services.http.request<User>('GET', ['user']);
      // Rows without an order expect `undefined` here, so an edit left in the cart fails them.
      // `toEqual` also accepts the `stringContaining` matcher that one row uses for its lines.
      expect([getLinesKey(serverCart.items), serverCart.order?.id, user.store?.id]).toEqual([cart, order, store]);
      // Holds for all rows, also those that place order 7001 again: goods of the regular cart must
      // never end up in it.
      expect(getLinesKey((await services.get(Orders).fetch(7001)).order_items)).toBe(ORDERED);
    }, 20_000);
  },
);

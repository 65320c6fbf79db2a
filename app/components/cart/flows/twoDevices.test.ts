import { expect, test, vi } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { User } from '../../../shared/records/user';
import { startServices } from '../../../testing';
import { newDevice, openBrowser, type Tab } from '../../../testingTabs';
import type { OrderEdit } from '../../account/orders/edit/orderEdit';
import { Orders } from '../../account/orders/orders';
import { CheckoutService } from '../../checkout/core/checkoutService';
import { verifyOrder } from '../../checkout/core/verifyOrder';
import { getLinesKey, OrderStopped, createOrderSnapshot } from '../../checkout/core/orderSnapshot';
import '../../checkout/pages/orderPages';
import '../../checkout/review/reviewPages';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { PaymentGateway } from '../../payment/core/paymentGateway';
import { AddingItems, APPEND_STATE } from '../addOn/addingItems';
import { OrderEditMode } from './orderEditMode';

const MILK = 1204;
const BREAD = 401;
/** The goods of the order that they change. */
const ORDERED = '1026:1,112:6,401:2,502:1';
const shopper = { signedIn: 'olivia', intent: 'pickup', storeId: 205 } as const;

const put = async ({ services: { cartService, productsService } }: Tab, id: number, quantity = 1) =>
  cartService.addItem((await productsService.getProduct(id)) as StoreProduct, quantity);
const takeOut = async ({ services: { cartService, productsService } }: Tab, id: number) =>
  cartService.updateItemQuantity((await productsService.getProduct(id)) as StoreProduct, 0);
const change = async ({ cartService, get }: Tab['services'], id: number | string) =>
  cartService.enterModifyState(await get(Orders).fetch(id), false, 'main.checkout');

const editorOf = ({ router }: Tab['services']): Promise<OrderEdit> | undefined =>
  router.globals.successfulTransitions.peekTail()?.injector().getAsync('edit');

/** What people do on their devices. */
const steps = {
  reschedules: ({ services }: Tab) => change(services, 7001),
  'reschedules the new order': async ({ services }: Tab) => {
    const [latest] = await services.get(Orders).fetchLatest();
    await change(services, latest?.id ?? 0);
  },
  'reschedules another': ({ services }: Tab) => change(services, 7002),
  'looks for more goods': async ({ services }: Tab) => {
    const { get, router } = services;
    await router.stateService.go('main.account.orderHistory.order.edit', { id: 7001 });
    (await editorOf(services))?.addItemsToOrder();
    await vi.waitFor(() => expect(router.globals.current.name).toBe(APPEND_STATE), 20_000);
    await new AddingItems(services, await get(Orders).fetch(7001)).open();
  },
  'adds them to the order': async ({ services }: Tab) => {
    await new AddingItems(services, await services.get(Orders).fetch(7001)).saveAndExit();
    await (await editorOf(services))?.saveOrderModifications();
  },
  'leaves the checkout': async ({ services: { get, router } }: Tab) => {
    await router.stateService.go('main.account.orderHistory');
    await get(OrderEditMode).check();
  },
  'empties the cart': ({ services: { cartService } }: Tab) => cartService.clear(),
  'presses too late': ({ services }: Tab) => verifyOrder(services, createOrderSnapshot(services)).catch(() => {}),
  'goes to the hosted checkout': async ({ services: { get } }: Tab) => void (await get(OrderEditMode).prepareCheckout()),
  discards: ({ services: { cartService } }: Tab) => cartService.cancelOrderModification(),
  // Her page at the hosted checkout is closed after it.
  'orders and goes': ({ services: { http } }: Tab) => http.request('DELETE', ['cart', 'modify_order']),
  looks: async ({ services: { auth, cartService } }: Tab) => {
    await cartService.fetch(true);
    await auth.fetch();
  },
  // Until the page has done what it does about the others by itself.
  waits: async () => {
    await new Promise(setImmediate);
    await navigator.locks.request('kovra-order-change', () => {});
  },
  'takes a list with bread': async ({ services: { cartService, productsService } }: Tab) => {
    const bread = (await productsService.getProduct(BREAD)) as StoreProduct;
    await cartService.loadListToCart([{ store_product: bread, quantity: 1, product_config: null }]);
  },
  'takes bread': (tab: Tab) => put(tab, BREAD),
  'takes out the milk': (tab: Tab) => takeOut(tab, MILK),
  'takes out the bread': (tab: Tab) => takeOut(tab, BREAD),
  'takes a third milk': (tab: Tab) => put(tab, MILK, 3),
  moves: ({ services: { auth } }: Tab) => auth.update({ store_id: 118 }),
  orders: async ({ services }: Tab) => {
    const { cartService, get, http, reservationService } = services;
    const query = { fulfillment_type: 'pickup' };
    const { items } = await http.request<{ items: TimeslotEntry[] }>('GET', ['timeslots'], { query });
    const free = items.find(({ timeslot }) => !timeslot.unavailable);
    if (free) await reservationService.makeReservation(free);
    await Promise.all([get(CartPaymentStore).fetch(), get(CheckoutService).fetchContact()]);
    const cart_id = cartService.getCartId() ?? 0;
    const cash = get(PaymentGateway).getService('cash');
    const placing = get(CheckoutService).performCheckout({ cart_id, payment_type: 'cash' }, cash, { cart_id });
    await placing.catch((failure) => {
      if (!(failure instanceof OrderStopped)) throw failure;
    });
  },
};
type Step = keyof typeof steps;

test.each<[way: `${'he' | 'she'} ${Step | 'reloads'}`[], cart: string, store?: number, order?: number]>([
  [['he orders', 'she takes a third milk'], `${MILK}:1`],
  [['he reschedules', 'he discards', 'she takes a third milk'], `${MILK}:3`],
  [['he reschedules', 'she takes a third milk', 'he discards', 'she looks'], `${MILK}:3`],
  [['he reschedules', 'she takes a list with bread', 'he discards', 'she looks'], `${MILK}:2,${BREAD}:1`],
  [['he orders', 'he reschedules', 'she takes a third milk', 'he discards', 'she looks'], `${MILK}:1`],
  [
    ['she reschedules', 'he reschedules another', 'she looks', 'she leaves the checkout'],
    expect.stringContaining('211:2'),
    312,
    7002,
  ],
  [['she reschedules', 'he looks', 'he discards', 'he orders', 'she looks'], ''],
  [['she reschedules', 'he looks', 'he discards', 'he takes bread', 'he orders', 'she discards'], ''],
  [['she orders', 'she reschedules the new order', 'he looks', 'he discards'], ''],
  [
    [
      'he reschedules',
      'she looks',
      'she discards',
      'she orders',
      'she reschedules the new order',
      'he looks',
      'she discards',
      'he looks',
    ],
    '',
  ],
  [['she reschedules', 'he looks', 'he orders'], `${MILK}:2`],
  [['she reschedules', 'he looks', 'she orders and goes', 'he looks'], `${MILK}:2`],
  [['she reschedules', 'he reloads', 'she orders and goes', 'he looks'], `${MILK}:2`],
  [['she reschedules', 'he looks', 'he waits', 'she orders and goes', 'he takes bread'], `${MILK}:2`],
  [['she reschedules', 'she orders and goes', 'he looks'], `${MILK}:2`],
  [['she reschedules', 'she orders and goes', 'he takes bread'], `${MILK}:2,${BREAD}:1`],
  [['she reschedules', 'she orders and goes', 'he reloads'], `${MILK}:2`],
  [['she empties the cart', 'he takes bread'], `${BREAD}:1`],
  [['he takes bread', 'she empties the cart'], `${MILK}:2,${BREAD}:1`],
  [['he orders', 'he takes bread', 'she empties the cart'], `${BREAD}:1`],
  [['he orders', 'he takes a third milk', 'she empties the cart'], `${MILK}:3`],
  [['she orders', 'she reschedules', 'she orders and goes', 'he looks'], ''],
  [
    ['she takes bread', 'she takes out the milk', 'she reschedules', 'he looks', 'she discards', 'he looks'],
    `${BREAD}:1`,
  ],
  [
    [
      'he takes bread',
      'she looks',
      'she reschedules',
      'he looks',
      'she discards',
      'she takes out the milk',
      'he looks',
    ],
    `${BREAD}:1`,
  ],
  [
    [
      'he takes bread',
      'she looks',
      'she reschedules',
      'he looks',
      'he waits',
      'she discards',
      'she takes out the bread',
      'she orders',
      'he looks',
    ],
    '',
  ],
  [['he orders', 'he reschedules the new order', 'he reschedules', 'he orders'], ''],
  [['she reschedules', 'he reschedules', 'he discards'], `${MILK}:2`],
  [['she reschedules', 'he reloads', 'he discards'], `${MILK}:2`],
  [['she reschedules', 'he looks', 'he discards', 'he moves', 'she looks'], `${MILK}:2`, 118],
  [['he moves', 'he orders', 'he reschedules the new order', 'she looks', 'he discards', 'she looks'], '', 118],
  [['he reschedules', 'she empties the cart', 'he discards'], `${MILK}:2`],
  [['she reschedules', 'she empties the cart', 'she leaves the checkout'], `${MILK}:2`],
  [['he reschedules', 'she looks', 'he discards', 'she empties the cart'], `${MILK}:2`],
  [['he reschedules', 'she presses too late', 'she discards'], `${MILK}:2`],
  [
    [
      'he takes bread',
      'he takes out the milk',
      'he reschedules',
      'she goes to the hosted checkout',
      'he discards',
      'she looks',
    ],
    `${BREAD}:1`,
  ],
  [['she looks for more goods', 'he reschedules', 'she adds them to the order'], ORDERED, 312, 7001],
  [
    ['he reschedules', 'she looks for more goods', 'she takes a third milk', 'he looks', 'he orders'],
    `${MILK}:3`,
    312,
    7001,
  ],
  [['she reschedules', 'he reschedules', 'she leaves the checkout'], ORDERED, 312, 7001],
])(
  'of two who shop together, %s: the cart is theirs, without what is ordered',
  async (way, cart, store = 205, order) => {
    const { sandbox, services } = startServices('/404', {
      profile: 'inAppCheckout',
      shopper: { ...shopper, cart: [{ id: MILK, quantity: 2 }] },
    });
    const { act, close, open } = openBrowser();
    async function start(device = newDevice(sandbox.newShopper(shopper))) {
      const tab = await open(device);
      await vi.waitFor(() => expect(tab.services.cartService.cart).toBeTruthy(), 20_000);
      vi.spyOn(tab.services.errorModalService, 'open').mockResolvedValue(undefined as never);
      return tab;
    }
    const devices = { he: await start(), she: await start() };
    // The cart's answer comes after the user's.
    if (way.includes('she presses too late')) sandbox.delay('GET /cart', 100, 9);
    // A moment after it has opened his page would look by itself, and know what she does before he presses.
    if (way.includes('he waits')) vi.spyOn(devices.he.services.get(OrderEditMode), 'check').mockResolvedValue();
    for (const one of way) {
      const [who, ...words] = one.split(' ') as ['he' | 'she', ...string[]];
      const step = words.join(' ') as Step | 'reloads';
      if (step !== 'reloads') await act(devices[who], () => steps[step](devices[who]));
      if (step === 'reloads' || step === 'orders and goes') await close(devices[who]);
      if (step === 'reloads') devices[who] = await start(devices[who].device);
    }
    for (const tab of Object.values(devices)) if (!tab.isClosed) await act(tab, steps.waits);
    await vi.waitFor(async () => {
      const held = await services.cartApi.get(true);
      const user = await services.http.request<User>('GET', ['user']);
      expect([getLinesKey(held.items), held.order?.id, user.store?.id]).toEqual([cart, order, store]);
      expect(getLinesKey((await services.get(Orders).fetch(7001)).order_items)).toBe(ORDERED);
    }, 20_000);
  },
);

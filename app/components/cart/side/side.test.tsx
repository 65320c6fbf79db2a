/*
 * Exercises the side cart and the way from it to the checkout: messages, saving of pending
 * changes, removal of lines, focus and menus. The tests either build services around a given cart
 * with `withCart` or open the shop with `openShop`, whose sandbox can fail, delay or cut off
 * requests. Requests sent directly through `http` or `cartApi` bypass `cartService` and so play
 * the part of another device. Where a test would leave for the hosted checkout, a mock takes the
 * call and shows whether and when the shopper would have left.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { openShop } from '../../../testing';
import { APPEND_STATE } from '../addOn/addingItems';
import { getListSortOptions } from '../core/listSorts';
import { OrderEditMode } from '../flows/orderEditMode';
import { RegularCart } from '../flows/regularCart';
import { getMinCartAlertMessage, goToCheckout } from './sideCartCheckout';
import { SideCartSortModalService } from './sideCartSortModalService';

/** Services with the given cart. */
function withCart(items: Partial<CartItem>[], total: string, config: object = {}) {
  // Set before the services are created, so that they start with the given configuration in place.
  window.__KOVRA_FRONTEND_CONFIG__ = config as never;
  const services = createServices();
  services.cartService.currentListStore = services.cartStoreService;
  // Puts the cart in as if the server had sent it, so these tests need no request. Both totals are
  // equal, which means a cart without discounts.
  services.cartStoreService.applyServerState({
    id: 1,
    items,
    pre_discount_product_total: total,
    product_total: total,
  } as never);
  return services;
}

const peas = { id: 1, quantity: 1, item_type: 'store_product', store_product: { id: 1 } as StoreProduct } as const;
const ebtPeas = { ...peas, store_product: { id: 1, usa_snap_eligible: true } as StoreProduct };

// With a minimum of $10.00, a total of 6.00 lacks 10.00 − 6.00 = 4.00, the amount in the message.
// The EBT and prescription cases without a message use the same total, so it is the card together
// with the item, or the item type, that silences it, and not the amount.
test.each<[string, Partial<CartItem>, string, boolean, string | undefined]>([
  [
    'returns the missing amount below the minimum',
    peas,
    '6.00',
    false,
    'Add at least <b>$4.00</b> to reach the order minimum of <b>$10.00</b>',
  ],
  ['returns nothing at the minimum', peas, '10.00', false, undefined],
  ['returns nothing for an EBT card and an EBT item', ebtPeas, '6.00', true, undefined],
  ['returns the missing amount for an EBT card and another item', peas, '6.00', true, expect.stringContaining('$4.00')],
  ['returns nothing for a prescription', { ...peas, item_type: 'rx_product' }, '6.00', false, undefined],
])('`getMinCartAlertMessage` %s', async (_, item, total, hasCard, message) => {
  const services = withCart([item], total);
  services.ebtCardService.userHasEbtCard = hasCard;
  expect(getMinCartAlertMessage(services)).toEqual(message);
});

test('the checkout opens only after pending changes have been sent', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { cartService } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const redirectToPBT = vi.fn().mockResolvedValue(undefined);
  // Works because `get` hands out one shared instance, so the mock is also what the checkout
  // calls.
  services.get(OneCartService).redirectToPBT = redirectToPBT;
  const apple = await services.productsService.getProduct(101);
  // With two failing updates, the apple is still unsent at the first attempt, which therefore must
  // not leave. The second attempt gets the change through and may go on.
  sandbox.fail('PUT /cart', 500, 2);
  await cartService.addItem(apple);
  await goToCheckout(services);
  expect(redirectToPBT).not.toHaveBeenCalled();
  await goToCheckout(services);
  expect(redirectToPBT).toHaveBeenCalledExactlyOnceWith(
    expect.stringContaining('/checkout/'),
    expect.any(String),
    'checkout',
  );
  // Asks the server itself, because the local cart would contain the apple even if the update had
  // been lost.
  expect(await services.http.request('GET', ['cart'])).toMatchObject({ items: [{ id: 101, quantity: 1 }] });

  // If the code for leaving can't be loaded, the shopper has to see a message rather than a button
  // that does nothing.
  redirectToPBT.mockRejectedValue(new TypeError('Failed to fetch dynamically imported module'));
  void goToCheckout(services);
  await screen.findByText('Failed to load module.');
});

test('after a login with the storefront’s own form the checkout opens, but not before the shopper has read a message', async () => {
  const { sandbox, services } = openShop('/no-such-page', {
    profile: { config: { auth: { serviceName: '' }, googleRecaptcha: { enabled: false } } },
    shopper: { intent: 'pickup', storeId: 205, cart: [{ id: 101, quantity: 1 }] },
  });
  const ONLY_IN_STORE_312 = 538;
  // The account has another store and another cart than the guest, so the login itself brings up
  // the message about unavailable products.
  sandbox.newShopper({ signedIn: 'noah', storeId: 312, cart: [{ id: ONLY_IN_STORE_312, quantity: 1 }] });
  const { cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const redirectToPBT = vi.spyOn(get(OneCartService), 'redirectToPBT').mockResolvedValue(undefined);
  // Stays pending through the login and the message, and is awaited only after the last click.
  const checkout = goToCheckout(services);
  await userEvent.type(await screen.findByRole('textbox', { name: 'Email' }), 'noah@example.com');
  await userEvent.type(screen.getByLabelText(/^Password/, { selector: 'input' }), 'groceries1{Enter}');
  await screen.findByText(/^These products in your cart aren’t available at Dunmore Ninth Street/);
  // Waits for the cart to arrive, so that the next check can't pass merely because the cart was
  // still loading.
  await cartService.cartFetchPromise;
  expect(redirectToPBT).not.toHaveBeenCalled();
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  await checkout;
  expect(redirectToPBT).toHaveBeenCalledOnce();
});

// Each row holds the words expected in the message, followed by the arguments of the request that
// makes the change. Starting to edit an order replaces the cart as well as its contents, so the
// last message names both.
test.each<[what: string, ...change: Parameters<Services['http']['request']>]>([
  ['the store', 'PATCH', ['user'], { body: { store_id: 205 } }],
  ['the items', 'PUT', ['cart'], { body: { items: [{ store_product: { id: 101 }, quantity: 1 }] } }],
  ['your cart and the items', 'POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } }],
])('the checkout shows a message first if another device has changed %s', async (what, ...change) => {
  const { services } = openShop('/no-such-page', {
    shopper: { intent: 'pickup', signedIn: true, cart: [{ id: 101, quantity: 2 }] },
  });
  const { cartService, http } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const redirectToPBT = vi.fn().mockResolvedValue(undefined);
  services.get(OneCartService).redirectToPBT = redirectToPBT;
  // The open shop does not learn of this request, so it still holds the old state when the
  // checkout starts.
  await http.request(...change);
  const checkout = goToCheckout(services);
  await screen.findByText(`Please look at your cart again, because ${what} changed meanwhile.`);
  expect(redirectToPBT).not.toHaveBeenCalled();
  await userEvent.click(screen.getByRole('button', { name: 'Ok' }));
  await checkout;
  await goToCheckout(services);
  // The count covers both attempts: after the message has been confirmed, trying again must lead
  // to the checkout without asking once more, and the shopper leaves once in total.
  expect(redirectToPBT).toHaveBeenCalledOnce();
});

test('the checkout opens although another device is adding items to the cart', async () => {
  const { services } = openShop('/no-such-page', {
    shopper: { intent: 'pickup', signedIn: true, cart: [{ id: 101, quantity: 1 }] },
  });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  const redirectToPBT = vi.spyOn(services.get(OneCartService), 'redirectToPBT').mockResolvedValue(undefined);
  // Nothing is taken away here: product 101 goes from 1 to 2 and 401 is new. In the test above,
  // 101 fell from 2 to 1, which does call for a message.
  const items = [101, 401].map((id) => ({ store_product: { id }, quantity: 2 }));
  await services.http.request('PUT', ['cart'], { body: { items } });
  await goToCheckout(services);
  expect(redirectToPBT).toHaveBeenCalledOnce();
});

test('the checkout brings back the regular cart if another device is adding items to an order', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { cartService, cartStoreService, get, http } = services;
  await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  await http.request('PATCH', ['user', 'context'], { body: { isTemporaryModify: APPEND_STATE } });
  await cartService.fetch(true);
  // Guards the setup: unless the local cart belongs to the order at this point, the message about
  // the shopper's own cart would prove nothing.
  expect(cartStoreService.fields?.order?.id).toBe(7001);
  const redirectToPBT = vi.spyOn(get(OneCartService), 'redirectToPBT').mockResolvedValue(undefined);
  void goToCheckout(services);
  await screen.findByText(/^This is your own cart again/);
  expect(redirectToPBT).not.toHaveBeenCalled();
});

test.each<[string, (services: Services) => unknown]>([
  ['as a panel', ({ sideCartService }) => sideCartService.openSideCart()],
  ['as a page', ({ router }) => router.stateService.go('main.sideCart')],
])('the side cart that opens %s shows items added on another device', async (_, open) => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { cartApi, cartService, productsService } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const store_product = await productsService.getProduct(101);
  // Changes the cart on the server only, so the count can reach 2 just by a fetch that the opening
  // causes. If the local cart is empty, `items[0]` is undefined and spreading it adds no
  // properties.
  await cartApi.update({ items: [{ ...cartService.items[0], store_product, quantity: 2 } as CartItem] });
  open(services);
  await waitFor(() => expect(cartService.countItems()).toBe(2));
});

test.each<[string, (services: Services) => unknown]>([
  ['is opened', ({ sideCartService }) => sideCartService.openSideCart()],
  ['is taken to the checkout', goToCheckout],
  ['is emptied', ({ cartService }) => cartService.clearItems()],
])('a message says that another device has ordered the cart when it %s', async (_, action) => {
  const { services } = openShop('/no-such-page', {
    shopper: { intent: 'pickup', signedIn: true, hasTimeslot: true, cart: [{ id: 101, quantity: 20 }] },
  });
  await waitFor(() => expect(services.cartService.countItems()).toBe(20));
  // Places the order without going through `cartService`, which still counts 20 items when the
  // action starts.
  await services.http.request('POST', ['orders'], { body: { payment_type: 'cash' } });
  void action(services);
  await screen.findByText(/^Your cart has been ordered on another device/);
  // One message is enough, even if more than one request finds out that the cart has been ordered.
  expect(services.modals.dialogs).toHaveLength(1);
});

test.each<[string, (services: Services) => unknown]>([
  ['the cart', goToCheckout],
  ['a link', ({ router }) => router.stateService.go('main.checkout.cart').catch(() => {})],
])('an order at the hosted checkout, opened from %s, shows no message after the return', async (_, leave) => {
  // Keeps the form that leads to the hosted checkout from being submitted for real. The patch is
  // on the prototype and would reach other tests, so it is undone at the end.
  const submit = vi.spyOn(HTMLFormElement.prototype, 'submit').mockReturnValue();
  onTestFinished(() => submit.mockRestore());
  const { services } = openShop('/no-such-page', {
    shopper: { intent: 'pickup', signedIn: true, hasTimeslot: true, cart: [{ id: 101, quantity: 20 }] },
  });
  const { cartService, get, http, modals } = services;
  await waitFor(() => expect(cartService.countItems()).toBe(20));
  await leave(services);
  // Announces that the page is being left, as a browser would when the form navigates away. The
  // mocked submission doesn't cause this event.
  window.dispatchEvent(new Event('pagehide'));
  // In the phone app the page stays active behind the checkout.
  await cartService.fetch(true);
  // The order is placed between two fetches, so the second is the first to see its result. Because
  // the shopper left for the checkout from here, the order is expected and needs no message.
  await http.request('POST', ['orders'], { body: { payment_type: 'cash' } });
  await cartService.fetch(true);
  await get(OrderEditMode).sync();
  expect(modals.dialogs).toHaveLength(0);
});

test('emptying the next cart shows no message about an order', async () => {
  const cart = [{ id: 101, quantity: 20 }];
  const { services } = openShop('/no-such-page', {
    shopper: { intent: 'pickup', signedIn: true, hasTimeslot: true, cart },
  });
  const { cartApi, cartService, get, http, modals } = services;
  await waitFor(() => expect(cartService.countItems()).toBe(20));
  // Kept from before the order, to fill the next cart with the same items.
  const { items } = await cartApi.get(true);
  // Has to come before the order: it marks the end of the cart as caused here, so that it isn't
  // taken for the work of another device.
  get(RegularCart).markEndedHere();
  await http.request('POST', ['orders'], { body: { payment_type: 'cash' } });
  await cartApi.update({ items });
  await cartService.fetch(true);
  // Synchronizes once before and once after the emptying, since a message could come up at either
  // point. The mark set for the first cart must not confuse what happens to the next one.
  await get(OrderEditMode).sync();
  await cartService.clearItems();
  await get(OrderEditMode).sync();
  expect([cartService.countItems(), modals.dialogs.length]).toEqual([0, 0]);
});

test('the open side cart says that its items belong to an order edited on another device', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  await services.http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  services.sideCartService.openSideCart();
  // The search is limited to the panel, because the notice can appear elsewhere on the page too.
  // The next test finds it twice.
  const panel = await screen.findByRole('dialog', { name: 'Cart' });
  await within(panel).findByText('Modifying Order #7001');
  within(panel).getByText('Your own cart comes back after that');
});

test("the side cart doesn't suggest the checkout while another page adds items to the order", async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { auth, cartService, http, sideCartService } = services;
  // Changes the flag on the server and then fetches the session, so that the shop learns of it.
  // Null ends the state in which another page adds items.
  const begin = async (isTemporaryModify: string | null) => {
    await http.request('PATCH', ['user', 'context'], { body: { isTemporaryModify } });
    await auth.fetch();
  };
  await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  await begin(APPEND_STATE);
  await cartService.fetch(true);
  sideCartService.openSideCart();
  // The notice stands in two places, and both have to agree. `getAllByText` throws as long as it
  // finds nothing, so `waitFor` tries again until both are there.
  await waitFor(() => expect(screen.getAllByText(/^Modifying Order #7001/)).toHaveLength(2));
  expect(screen.queryByText('Complete checkout to update your order')).toBeNull();
  expect(screen.getAllByText(/^Another device or page is adding items/)).toHaveLength(2);
  await begin(null);
  await waitFor(() => expect(screen.getAllByText('Complete checkout to update your order')).toHaveLength(2));
  // The link would leave the checkout and thereby end the edit.
  expect(screen.queryByRole('link', { name: /Complete checkout/ })).toBeNull();
});

test('a lost cart update shows a message after three seconds, once per interruption, and again at the checkout', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { cartService, http, modals } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const apple = await http.request<StoreProduct>('GET', ['store_products', 101]);
  // Fakes only the two timer functions and lets their clock run on by itself, so that `waitFor`
  // and the requests keep working while the test skips whole seconds.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  // Goes online again, then waits until the server has the expected quantity and `cartService` has
  // finished syncing, so that no request of one step runs into the next.
  async function reconnect(quantity: number) {
    sandbox.setOffline(false);
    window.dispatchEvent(new Event('online'));
    await waitFor(async () => expect((await services.cartApi.get()).items).toMatchObject([{ id: 101, quantity }]));
    await waitFor(() => expect(cartService.syncing).toBe(false));
  }
  sandbox.setOffline();
  await cartService.addItem(apple);
  // The answer is held back, so the retry is still running after three seconds. A slow update
  // isn't a lost one and must not show the message.
  const respond = sandbox.holdRequest('PUT /cart');
  const isReconnected = reconnect(1);
  await vi.advanceTimersByTimeAsync(3000);
  expect(modals.dialogs, 'during a slow retry').toHaveLength(0);
  respond();
  await isReconnected;

  sandbox.setOffline();
  await cartService.addItem(apple, 2);
  await vi.advanceTimersByTimeAsync(3000);
  expect(modals.dialogs).toHaveLength(1);
  await reconnect(2);
  // The message goes away by itself once the change has been saved, without a click.
  await waitFor(() => expect(modals.dialogs).toHaveLength(0));

  sandbox.setOffline();
  const dialogCounts: number[] = [];
  // All three actions fall into one interruption. The first change shows the message, the second
  // stays silent after it was dismissed, and the checkout shows it again, hence 1, 0, 1.
  for (const action of [
    () => cartService.addItem(apple, 3),
    () => cartService.addItem(apple, 4),
    () => goToCheckout(services),
  ]) {
    await action();
    await vi.advanceTimersByTimeAsync(3000);
    dialogCounts.push(modals.dialogs.length);
    // Clears the dialogs after each step, so that the next count starts at zero.
    modals.dismissAll();
    await waitFor(() => expect(modals.dialogs).toHaveLength(0));
  }
  expect(dialogCounts).toEqual([1, 0, 1]);
});

test.each([
  ['click', 'amount', { quantity: 40 }],
  ['click', 'note', { comment: 'Ripe ones' }],
  ['click', 'apple', { quantity: 31 }],
  ['key press', 'amount', { quantity: 40 }],
  ['key press', 'note', { comment: 'Ripe ones' }],
])('one %s opens the checkout after saving the last change: %s', async (how, last, sent) => {
  const { sandbox, services } = openShop('/side-cart', {
    phone: true,
    shopper: { intent: 'pickup', signedIn: true, cart: [{ id: 101, quantity: 30 }] },
  });
  const redirectToPBT = vi.fn().mockResolvedValue(undefined);
  services.get(OneCartService).redirectToPBT = redirectToPBT;
  const checkout = await screen.findByRole('button', { name: /Go to Checkout/ });
  // Makes the update slow, so that a checkout that doesn't wait for it would open before the
  // server has the change.
  sandbox.delay('PUT /cart', 300);
  if (last === 'note') await userEvent.click(screen.getByRole('button', { name: /^Add Note/ }));
  // For the apple this click is itself the last change, from 30 to 31. In the other cases the text
  // is typed but the field keeps the focus, so the change is still open when the checkout button
  // is used.
  if (last === 'apple') await userEvent.click(screen.getByRole('button', { name: /^Add item/ }));
  else {
    const field = screen.getByRole('textbox', { name: last === 'note' ? 'Item notes' : /Item quantity/ });
    await userEvent.clear(field);
    // The first value of `sent` serves twice: `{ quantity: 40 }` makes the test type "40" and
    // later expect 40 on the server.
    await userEvent.type(field, String(Object.values(sent)[0]));
  }
  if (how === 'click') await userEvent.click(checkout);
  else {
    // Moving the focus first takes it from the field, as the Tab key would, before Enter presses
    // the button.
    act(() => checkout.focus());
    await userEvent.keyboard('{Enter}');
  }
  await waitFor(() => expect(redirectToPBT).toHaveBeenCalledOnce());
  expect((await services.cartApi.get()).items).toMatchObject([{ id: 101, ...sent }]);
});

test('"Continue Ordering" opens the shop even if the quantity typed last reaches the minimum', async () => {
  const { services } = openShop('/side-cart', {
    phone: true,
    shopper: { intent: 'pickup', signedIn: true, cart: [{ id: 101, quantity: 1 }] },
  });
  const continueButton = await screen.findByRole('button', { name: 'Continue Ordering' });
  const logEvent = vi.spyOn(services.analytics, 'logEvent');
  const amount = screen.getByRole('textbox', { name: /Item quantity/ });
  await userEvent.clear(amount);
  await userEvent.type(amount, '40');
  // The click also takes the focus from the field, which saves 40 and lifts the cart over the
  // minimum. The shopper must still get what the button said when it was clicked.
  await userEvent.click(continueButton);
  await waitFor(() => expect(services.router.globals.current.name).toMatch(/^main.shop/));
  // The pattern covers events for continuing and for the checkout alike, so a click logged as both
  // would fail here.
  expect(logEvent.mock.calls.filter(([category]) => /continue|checkout/.test(category))).toHaveLength(1);
  await waitFor(async () => expect((await services.cartApi.get()).items).toMatchObject([{ id: 101, quantity: 40 }]));
});

test('without the hosted checkout, removing a line asks for confirmation', async () => {
  const { services } = openShop('/no-such-page', {
    profile: 'inAppCheckout',
    shopper: {
      intent: 'pickup',
      cart: [
        { id: 101, quantity: 1 },
        { id: 201, quantity: 1 },
      ],
    },
  });
  const panel = within(await screen.findByRole('region', { name: 'Cart' }));
  // Both ways out of the confirmation must keep the line and return the focus to the button that
  // asked for it.
  const leave = [
    () => userEvent.click(panel.getByRole('button', { name: 'Cancel' })),
    () => userEvent.keyboard('{Escape}'),
  ];
  for (const step of leave) {
    await userEvent.click(await panel.findByRole('button', { name: 'Remove item Gala Apples each' }));
    await step();
    await waitFor(() =>
      expect(panel.getByRole('button', { name: 'Remove item Gala Apples each' })).toBe(document.activeElement),
    );
  }
  expect(services.cartService.countItems()).toBe(2);
  await userEvent.click(panel.getByRole('button', { name: 'Remove Gala Apples each from my cart' }));
  await userEvent.click(panel.getByRole('button', { name: 'Remove' }));
  expect(services.cartService.countItems()).toBe(1);
  panel.getByText('Gala Apples each was removed');
  // The removed line takes the focused button with it, so the focus has to move to the line that
  // is left instead of getting lost.
  await waitFor(() =>
    expect(panel.getByRole('button', { name: /^Remove .* from my cart$/ })).toBe(document.activeElement),
  );
  // A product added again must get an ordinary line, not one that still shows the confirmation or
  // the notice of its removal.
  await services.cartService.addItem(await services.productsService.getProduct(101));
  await panel.findByRole('button', { name: 'Remove item Gala Apples each' });
});

test('with the hosted checkout, "-" at quantity 1 removes the line and announces it', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 1 }] } });
  await waitFor(() => expect(services.cartService.items).toHaveLength(1));
  // `act` lets React finish the updates caused by the broadcast before the test goes on.
  act(() => services.rootScope.broadcast('sideCart', 'open'));
  const panel = within(await screen.findByRole('dialog', { name: 'Cart' }));
  // One click is enough here, in contrast to the test above, where the line waits for a
  // confirmation.
  await userEvent.click(await panel.findByRole('button', { name: 'Remove item Gala Apples each' }));
  panel.getByText('Gala Apples each was removed');
  expect(services.cartService.countItems()).toBe(0);
});

test('the in-store list supports free-text items, checking and another sort order', async () => {
  const { services } = openShop('/side-cart', {
    profile: { config: { disableAisles: false } } as never,
    phone: true,
    shopper: { intent: 'instore', cart: [], signedIn: 'emma', membership: 'year' },
  });
  // The item has to exist and be checked before the menu is opened, because the last two of the
  // four entries appear only with a checked item.
  await userEvent.click(await screen.findByRole('button', { name: 'Add a custom item' }));
  await userEvent.type(screen.getByRole('textbox', { name: 'Type in an item' }), 'Candles{Enter}');
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Candles' }));
  expect(screen.queryByText(/retrieve your balance/)).toBeNull();
  await userEvent.click(screen.getByRole('button', { name: 'Open modal for cart actions' }));
  const menu = within(screen.getByRole('dialog', { name: 'Cart Actions' }));
  // Compares the whole menu, so an extra entry fails too. Sharing is absent because the menu
  // doesn't count this page as a list page.
  expect(menu.getAllByRole('listitem').map(({ textContent }) => textContent)).toEqual([
    'Sort By: Department',
    'Empty List',
    'Uncheck All Items',
    'Delete Checked Items (1)',
  ]);
  await userEvent.click(menu.getByRole('button', { name: 'Uncheck All Items' }));
  await waitFor(() => expect(services.cartService.getCheckedItemsCount()).toBe(0));
});

test('the panel announces added and removed free-text items, and focuses the next one after a removal', async () => {
  const { services } = openShop('/no-such-page', {
    profile: 'inStoreList',
    shopper: { intent: 'instore', storeId: 312 },
  });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  act(() => services.rootScope.broadcast('sideCart', 'open'));
  const panel = within(await screen.findByRole('dialog', { name: 'In-Store List' }));
  // Enter adds the item and leaves the field empty and focused, so both items can be typed in one
  // go.
  await userEvent.type(await panel.findByRole('textbox', { name: 'Type in an item' }), 'Candles{Enter}Napkins{Enter}');
  panel.getByText('Napkins was added');
  await userEvent.click(panel.getByRole('button', { name: 'Remove Candles from my cart' }));
  panel.getByText('Candles was removed');
  // The focus goes to the same button of the next line, so that someone using the keyboard can go
  // on removing items.
  const next = panel.getByRole('button', { name: 'Remove Napkins from my cart' });
  await waitFor(() => expect(document.activeElement).toBe(next));
});

test.each([
  { intent: 'pickup', config: {}, opens: true },
  { intent: 'instore', config: {}, leadsTo: 'main.inStoreList.review' },
  { intent: 'pickup', config: { oneCart: { enabled: false } }, leadsTo: 'main.checkout.cart' },
] as const)('the cart button for $intent opens the panel or a page', async ({ intent, config, ...expected }) => {
  const services = withCart([], '0', config);
  // Replaced so that no page change takes place and only the requested state is recorded.
  const go = vi.spyOn(services.router.stateService, 'go').mockImplementation((() => {}) as never);
  services.auth.replaceUser({ context: { intent } } as never);
  services.sideCartService.goToNextStep();
  // Each row has either `opens` or `leadsTo`, so the presence of the key tells what to expect. A
  // row without `leadsTo` allows no navigation at all.
  await waitFor(() => expect(services.rootScope.isSideCartOpen).toBe('opens' in expected));
  expect(go.mock.calls).toEqual('leadsTo' in expected ? [[expected.leadsTo]] : []);
});

test('choosing a sort order closes the dialog', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  const sideCartSortModalService = services.get(SideCartSortModalService);
  // The promise settles when the dialog closes, so it is kept here and awaited after the choice.
  const chosen = sideCartSortModalService.open({ sortOptions: getListSortOptions(), sort: 'aisle' });
  // This option is already checked, so the click must leave the dialog open. Otherwise the next
  // label would be missing.
  await userEvent.click(await screen.findByLabelText('Aisle'));
  await userEvent.click(screen.getByLabelText('Department'));
  expect(await chosen).toEqual({ sort: 'category' });
});

test('the side cart reaches to the lower edge of the window, even after a page without it', async () => {
  const { services } = openShop('/checkout/v2/cart', {
    profile: 'inAppCheckout',
    shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 9 }] },
  });
  // On this first page the cart is in the document but hidden, so its height can't be settled
  // until the next page shows it.
  await waitFor(() => expect(document.querySelector('.side-cart:not(.show)')).toBeTruthy());
  const panel = document.querySelector<HTMLElement>('.side-cart') as HTMLElement;
  // Supplies the layout by hand: the panel starts 200 pixels below the top, in a parent 5000
  // pixels high. In a window of 768 pixels the height has to be 768 − 200 = 568, whatever the
  // height of the parent.
  vi.spyOn(panel, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 200));
  vi.spyOn(panel.parentElement as HTMLElement, 'getBoundingClientRect').mockReturnValue(new DOMRect(0, 0, 0, 5000));
  services.router.urlService.url('/no-such-page');
  await waitFor(() => expect(panel.className).toContain('show'));
  expect(panel.style.height).toBe(`${window.innerHeight - 200}px`);
});

/*
 * Runs the cart service inside a whole storefront against the sandbox server of the test helpers,
 * and compares what the shopper sees with what that server has saved. Most tests open a shop with
 * `openCart`, change the cart through the service, and then read the server's copy directly
 * through an API service. Changes by another device are imitated by writing to those APIs behind
 * the cart service's back, usually followed by a jump of the clock. Failures are planned on the
 * sandbox before the action that is to meet them, so the order of these calls matters.
 */
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { EventType } from '../../../platform/comm/eventType';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { Storefront } from '../../../shell/Storefront';
import { startStorefront } from '../../../shell/start';
import { openShop, type ShopOptions } from '../../../testing';
import type { CartService } from './cartService';
import { applyRemoteChanges } from './refreshCart';

/** Waits for the cart; records its updates (`sent`) and its events (`received`). */
async function openCart({ shopper, ...options }: ShopOptions = {}) {
  // The default shopping mode comes before the spread, so a test can replace it with `intent:
  // 'instore'` without losing the other shopper options.
  const shop = openShop('/404', { ...options, shopper: { intent: 'pickup', ...shopper } });
  const { cartService, http, rootScope } = shop.services;
  // The listener below is added only after the first cart has arrived, so events from loading it
  // are not in `received`.
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const sent: { items: CartItem[] }[] = [];
  const send = globalThis.fetch;
  globalThis.fetch = (input, init) => {
    // An update is recorded before it is passed on, so rejected and lost ones count as well. All
    // PUT requests are recorded, whatever their address.
    if (init?.method === 'PUT') sent.push(JSON.parse(String(init.body)));
    return send(input, init);
  };
  const received = vi.fn();
  rootScope.on('cartService', received);
  const product = (id: number) => http.request<StoreProduct>('GET', ['store_products', id]);
  // `lines` and `sentLines` are functions because they must read the state at the moment of each
  // check. Both reduce a line to a pair, such as `[101, 2]` for two pieces of product 101.
  const lines = () => cartService.getItems().map(({ id, quantity }) => [id, quantity]);
  const sentLines = () => sent.map(({ items }) => items.map(({ id, quantity }) => [id, quantity]));
  return { ...shop, cartService, product, lines, sentLines, sent, received };
}

/** Makes the fetched cart stale. */
function later() {
  // The argument is evaluated once, before the mock answers, so the clock stands still at ten
  // seconds from now. Timers are not affected and keep running in real time.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 10_000);
  onTestFinished(() => void vi.restoreAllMocks());
}

/** Runs the action, then triggers only those automatic retries that are due within the given time. */
async function runWithFakeTimers(action: () => Promise<unknown>, milliseconds = 0) {
  // Only `setTimeout` is replaced, so promises and the clock work as usual and the action can be
  // awaited. Timers that the action sets wait on the fake clock.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  await action();
  // With the default of 0, a retry that is due later never runs: it stays on the fake clock, which
  // is given up in the next step. A test can thus look at the state between a failure and its
  // retry.
  vi.advanceTimersByTime(milliseconds);
  vi.useRealTimers();
}

// An update carries only the changed lines: product 104 is in the cart from the start but appears
// in neither request.
test('two quick adds send one update each, and broadcast after their own response', async () => {
  const { cartService, received, lines, product, sentLines } = await openCart({
    shopper: { cart: [{ id: 104, quantity: 1 }] },
  });
  const [apple, banana] = [await product(101), await product(102)];
  // Neither call is awaited, so the following checks see the cart before any response. Both
  // products must already be shown, and the count is 1 + 1 + 3 = 5.
  const adds = [cartService.addItem(apple), cartService.addItem(banana, 3)];
  expect(lines()).toEqual([
    [104, 1],
    [101, 1],
    [102, 3],
  ]);
  expect(cartService.countItems()).toBe(5);
  expect(cartService.syncing).toBe(true);
  await adds[0];
  // The second add is already visible in the cart at this point, but its event must not be sent
  // until its own response is there.
  expect(received.mock.calls).toEqual([['add', expect.objectContaining({ id: 101, quantity: 1 }), 1]]);
  await adds[1];
  expect(sentLines()).toEqual([[[101, 1]], [[102, 3]]]);
  expect(received).toHaveBeenCalledTimes(2);
  expect(cartService.syncing).toBe(false);
  await cartService.removeItem(apple);
  expect(lines()).toEqual([
    [104, 1],
    [102, 3],
  ]);
  // The removed line is passed on with quantity 0, so listeners still learn which product it was.
  expect(received).toHaveBeenLastCalledWith('remove', expect.objectContaining({ id: 101, quantity: 0 }));
});

test('changes of a rejected update are sent with the next one', async () => {
  const { cartService, received, product, sandbox, sentLines, services } = await openCart();
  const [apple, banana] = [await product(101), await product(102)];
  sandbox.fail('PUT /cart', 400);
  // No time passes on the fake clock, so no delayed retry can send the apple. Only the next add
  // can, and its request must therefore contain both products.
  await runWithFakeTimers(() => cartService.addItem(apple));
  // The event is sent although the server has rejected the update, because the change is kept and
  // still shown.
  expect(received).toHaveBeenCalledWith('add', expect.anything(), 1);
  expect(services.modals.dialogs).toHaveLength(0);
  await cartService.addItem(banana);
  expect(sentLines()).toEqual([
    [[101, 1]],
    [
      [101, 1],
      [102, 1],
    ],
  ]);
  expect(await services.cartApi.get()).toMatchObject({ items: [{ id: 101 }, { id: 102 }] });
});

// One failure is repaired silently by the automatic retry, whatever the status. The message
// appears if the retry fails too, as with two failures of status 500. For status 400 the row plans
// four failures.
test.each([
  { status: 400, times: 1, messageCount: 0 },
  { status: 400, times: 4, messageCount: 1 },
  { status: 429, times: 1, messageCount: 0 },
  { status: 500, times: 1, messageCount: 0 },
  { status: 500, times: 2, messageCount: 1 },
])('an add that fails $times times with $status is retried and shows $messageCount errors', async (row) => {
  const { status, times, messageCount } = row;
  const { cartService, product, sandbox, services } = await openCart();
  const apple = await product(101);
  sandbox.fail('PUT /cart', status, times);
  // Moves the fake clock on by two seconds, which must be enough for the first automatic retry to
  // become due.
  await runWithFakeTimers(() => cartService.addItem(apple), 2000);
  // The retry has only just been started here, and its response is not there yet. This is why the
  // message is awaited below instead of being checked at once.
  expect(services.modals.dialogs).toHaveLength(0);
  if (messageCount) {
    await waitFor(() => expect(services.modals.dialogs).toHaveLength(messageCount));
    // Sends the change that the failed retry has left pending. Afterwards the product must be on
    // the server and the message must have closed by itself.
    await cartService.sync();
  }
  await waitFor(async () => expect((await services.cartApi.get()).items).toMatchObject([{ id: 101 }]));
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(0));
});

// The buttons change the quantity by one, starting from the server's number and not from the one
// on the screen: with 1 shown and 4 on the server, "+" gives 5. A typed number is absolute, so 2
// stays 2 even if the server has 5.
test.each<
  [
    action: string,
    shown: number,
    onServer: number,
    expected: number,
    change: (cart: CartService, item: CartItem) => unknown,
  ]
>([
  ['Add to Cart', 0, 5, 6, (cart, { store_product }) => cart.incrementItem(store_product as StoreProduct)],
  ['+', 1, 4, 5, (cart, { store_product }) => cart.incrementItem(store_product as StoreProduct)],
  ['−', 1, 5, 4, (cart, { store_product }) => cart.decrementItem(store_product as StoreProduct)],
  ['a number', 1, 5, 2, (cart, { store_product }) => cart.updateItemQuantity(store_product as StoreProduct, 2)],
])(
  '%s applies to the quantity of another device and keeps its comment',
  async (_, shown, onServer, expected, change) => {
    const shopper = { signedIn: true, cart: [{ id: 104, quantity: shown }] };
    const { cartService, lines, product, services } = await openCart({ shopper });
    const item = { item_type: 'store_product', store_product: await product(104), product_config: null };
    // Writes past the cart service, as another device would. The service still holds the quantity
    // `shown` and knows nothing of the comment.
    await services.cartApi.update({ items: [{ ...item, quantity: onServer, comment: 'Ripe ones' }] } as never);
    // Without a stale cart the service could rely on the copy it has, and the new quantity and
    // comment would go unnoticed.
    later();
    await change(cartService, item as never);
    expect(lines()).toEqual([[104, expected]]);
    expect((await services.cartApi.get()).items).toMatchObject([{ quantity: expected, comment: 'Ripe ones' }]);
  },
);

test('a failed fetch before an update is retried without an error message', async () => {
  const { cartService, product, sandbox, services } = await openCart({ shopper: { signedIn: true } });
  const apple = await product(101);
  later();
  // Only the first fetch fails. The stale cart makes the add fetch before it sends, so the add
  // meets this failure and has to get past it.
  sandbox.fail('GET /cart', 500);
  await cartService.incrementItem(apple);
  expect(services.modals.dialogs).toHaveLength(0);
  expect((await services.cartApi.get()).items).toMatchObject([{ id: 101, quantity: 1 }]);
});

test('a comment keeps the quantity that another device has set', async () => {
  const shopper = { signedIn: true, cart: [{ id: 104, quantity: 1 }] };
  const { cartService, lines, services } = await openCart({ shopper });
  // This line is read before the other device's change and so still has quantity 1. If the comment
  // were sent together with that quantity, the 3 on the server would be overwritten.
  const [line] = cartService.items as [CartItem];
  await services.cartApi.update({ items: [{ ...line, quantity: 3 }] });
  later();
  cartService.currentListStore?.updateItemComment(line, 'Ripe ones');
  await cartService.sync();
  expect([lines(), cartService.items[0]?.comment]).toEqual([[[104, 3]], 'Ripe ones']);
});

test('checking items keeps quantities and removals by another device', async () => {
  const shopper = { signedIn: true, intent: 'instore' } as const;
  const { cartService, lines, product, services } = await openCart({ shopper });
  for (const id of [104, 105]) await cartService.addItem(await product(id));
  // A copy of the list before the other device changes it: both lines are unchecked and have
  // quantity 1.
  const ticked = [...cartService.items];
  // The other device raises product 104 to 3 and removes 105, since quantity 0 deletes a line.
  await services.defaultListApi.update({
    items: ticked.map((line) => ({ ...line, quantity: line.id === 104 ? 3 : 0 })),
  });
  later();
  // Both lines are checked from the outdated copy. The check mark must reach 104 without resetting
  // its quantity to 1, and must not bring 105 back.
  for (const line of ticked) services.userListStoreService.updateItemChecked(line, true);
  await cartService.sync();
  expect(lines()).toEqual([[104, 3]]);
  expect((await services.defaultListApi.get()).items).toMatchObject([{ id: 104, quantity: 3, checked: true }]);
});

test('a message shows the quantity if the server reduces it', async () => {
  const { cartService, lines, product, services } = await openCart();
  const { items } = await services.http.request<{ items: StoreProduct[] }>('GET', ['store_products'], {
    query: { search_term: 'Spiral Ham' },
  });
  // The id is looked up by name in the search result. If the product were missing, the id would be
  // undefined and the test would fail in the following steps.
  const ham = await product(items.find(({ name }) => name.includes('Spiral Ham'))?.id as number);
  await cartService.addItem(ham, 24);
  // 24 were asked for and the server allows 16. The cart must take over the server's number, and
  // the message names it.
  expect(lines()).toEqual([[ham.id, 16]]);
  await screen.findByText(/^You can order 16 lb of .*Spiral Ham/);
});

test('after a second rejection only the invalid line is discarded', async () => {
  const { cartService, lines, product, services } = await openCart({ shopper: { cart: [{ id: 104, quantity: 1 }] } });
  const { cartApi, cartStoreService: store } = services;
  const [apple, banana] = [await product(101), await product(102)];
  store.updateItemQuantity(apple, 2);
  // A product id that the server does not know. It sits between two valid changes, so the test
  // also shows that the lines before and after it survive.
  store.updateItemQuantity({ ...apple, id: 999_999, name: 'Salt & Pepper' });
  store.updateItemQuantity(banana);
  cartService.updateFields({ comment: 'Ring twice' });
  await cartService.sync();
  // The first rejection discards nothing. The cart still has 104, 101, the invalid line and 102.
  expect(lines()).toHaveLength(4);
  // The message about the first rejection is closed before the second attempt, which then has to
  // name the product it gives up.
  await userEvent.click(await screen.findByRole('button', { name: 'Ok' }));
  await cartService.sync();
  await screen.findByText("We couldn't save your changes to: Salt & Pepper");
  const remaining = [
    [104, 1],
    [101, 2],
    [102, 1],
  ];
  expect(lines()).toEqual(remaining);
  const saved = await cartApi.get();
  expect(saved.items.map(({ id, quantity }) => [id, quantity])).toEqual(remaining);
  // The comment on the cart was pending together with the rejected line and must be saved all the
  // same.
  expect([saved.comment, cartService.cart?.comment]).toEqual(['Ring twice', 'Ring twice']);
  // If the discarded line still counted as unsent, later updates would carry it again and be
  // rejected again.
  expect(store.hasUnsentChanges).toBe(false);
});

test('no changes are discarded if the server rejects every update', async () => {
  const { cartService, lines, product, sandbox, sent, services } = await openCart();
  const [apple, banana] = [await product(101), await product(102)];
  sandbox.fail('PUT /cart', 409, 6);
  await cartService.addItem(apple);
  await cartService.addItem(banana);
  // The two adds use up exactly the six planned rejections. The `sync` below is therefore the
  // first update that the server accepts, and it must still contain both products.
  expect(sent).toHaveLength(6);
  expect(lines()).toHaveLength(2);
  await cartService.sync();
  expect(await services.cartApi.get()).toMatchObject({ items: [{ id: 101 }, { id: 102 }] });
});

// With a lost request the server has saved nothing, with a lost response it has saved everything.
// The client cannot tell these apart, so repeating the update must be harmless: the quantity has
// to end at 2, not 4.
test.each([
  ['request', 'loseRequest'],
  ['response', 'loseResponse'],
] as const)('a cart update whose %s is lost is repeated at once, without a message', async (_, lose) => {
  const { cartService, product, sandbox, services } = await openCart();
  sandbox[lose]('PUT /cart');
  await cartService.addItem(await product(101), 2);
  expect(await cartService.updateOrderDeliveryInstruction('Ring twice')).toBeTruthy();
  expect(await services.cartApi.get()).toMatchObject({ comment: 'Ring twice', items: [{ id: 101, quantity: 2 }] });
  expect(services.modals.dialogs).toEqual([]);
});

test('the message about a lost update stays until the change is saved, even if the cart can be fetched', async () => {
  const { cartService, product, sandbox } = await openCart();
  // The answer has status 200 but is a web page instead of a cart, so it must not count as saved.
  // It is given to all updates until `restore` is called, while fetches still work.
  const restore = sandbox.respondWith('PUT /cart', () => new Response('<html></html>'), Infinity);
  await cartService.addItem(await product(101));
  await screen.findByText('Connection Lost');
  // This fetch succeeds, which proves the connection but not that the change has been saved. The
  // message must therefore stay, also after the quiet update that fails again.
  await cartService.fetch();
  await cartService.sync({ quiet: true });
  expect(screen.queryByText('Connection Lost')).toBeTruthy();
  restore();
  await cartService.sync();
  await waitFor(() => expect(screen.queryByText('Connection Lost')).toBeNull());
});

test('pending changes are sent after a reload', async () => {
  const { cartService, product, sandbox, services } = await openCart();
  const apple = await product(101);
  sandbox.setOffline();
  await cartService.addItem(apple, 2);
  // The page is not really left in a test, so the event that a browser fires on leaving is sent by
  // hand.
  window.dispatchEvent(new Event('pagehide'));
  sandbox.setOffline(false);
  // A second set of services in the same page stands for the reloaded shop. It knows of the
  // offline change only through what the first one has left in the browser's storage.
  const reloaded = startStorefront();
  reloaded.router.start();
  const page = render(<Storefront services={reloaded} />);
  onTestFinished(() => {
    page.unmount();
    reloaded.router.dispose();
  });
  await waitFor(() => expect(reloaded.cartService.getItem(apple)?.quantity).toBe(2));
  await waitFor(async () => expect((await services.cartApi.get()).items).toMatchObject([{ id: 101, quantity: 2 }]));
  // Once the server has the change, the stored copy has to go, or another start could send it
  // again.
  await waitFor(() => expect(Object.keys(localStorage).filter((key) => key.includes('waiting'))).toEqual([]));
});

test('clearing the cart discards earlier changes and keeps those made while the request is pending', async () => {
  const { cartService, received, lines, product, sandbox, services } = await openCart({
    shopper: { cart: [{ id: 104, quantity: 1 }] },
  });
  const [apple, banana] = [await product(101), await product(102)];
  // Neither add is awaited, so both may still be under way when the cart is cleared. Their three
  // apples must not reappear afterwards.
  void cartService.addItem(apple);
  void cartService.addItem(apple, 2);
  // The delays keep the requests for clearing open long enough for the next add to fall into that
  // time.
  sandbox.delay('GET /cart', 50);
  sandbox.delay('DELETE /cart', 50);
  const cleared = cartService.clear();
  await userEvent.click(await screen.findByRole('button', { name: 'OK' }));
  // Made after the confirmation, so it belongs to the new cart: of products 104, 101 and 102 only
  // the last remains.
  await cartService.addItem(banana);
  await cleared;
  expect(lines()).toEqual([[102, 1]]);
  expect(await services.cartApi.get()).toMatchObject({ items: [{ id: 102 }] });
  expect(received.mock.calls.map(([event]) => event)).toContain('clearConfirm');
});

test('confirming to clear the in-store list does not clear the cart after a switch in another tab', async () => {
  const shopper: ShopOptions['shopper'] = { intent: 'instore', cart: [{ id: 104, quantity: 1 }] };
  const { cartService, lines, services } = await openCart({ profile: 'inStoreList', shopper });
  const cleared = cartService.clear();
  const ok = await screen.findByRole('button', { name: 'OK' });
  // The mode changes while the question about the in-store list is still open. The cart with
  // product 104 now takes the list's place.
  await services.auth.setIntent('pickup');
  await waitFor(() => expect(lines()).toEqual([[104, 1]]));
  await userEvent.click(ok);
  await cleared;
  // The confirmation was given for another list, so it clears nothing, and a message asks the
  // shopper to look again.
  await screen.findByText(/^Please look at your cart again/);
  expect(lines()).toEqual([[104, 1]]);
});

// What counts is whether the deletion reached the server. If only the request is lost, the line
// comes back with a message. In the other three cases the cart ends up empty and no message is
// needed.
test.each([
  { lost: 'response', isEmptied: true, messageCount: 0 },
  { lost: 'request', isEmptied: false, messageCount: 1 },
  { lost: 'session', isEmptied: true, messageCount: 0 },
  { lost: 'response to the preceding fetch', isEmptied: true, messageCount: 0 },
])(
  'after clearing the cart with a lost $lost, the cart shows the server state',
  async ({ lost, isEmptied, messageCount }) => {
    const { cartService, lines, sandbox, services } = await openCart({ shopper: { cart: [{ id: 104, quantity: 1 }] } });
    const send = globalThis.fetch;
    globalThis.fetch = async (input, init) => {
      if (init?.method !== 'DELETE' || !['response', 'request'].includes(lost)) return send(input, init);
      // For a lost response the server carries out the deletion before the error is thrown. For a
      // lost request it never hears of it. The caller gets the same error in both cases.
      if (lost === 'response') await send(input, init);
      throw new TypeError('Failed to fetch');
    };
    if (lost === 'session') await services.sessionToken.setToken('ended');
    if (lost.includes('fetch')) sandbox.loseResponse('GET /cart');
    const emptied = cartService.clearItems();
    // The cart is shown as empty at once, before any response. In the case of the lost request
    // this has to be taken back later.
    expect(lines()).toEqual([]);
    await emptied;
    expect(lines()).toEqual(isEmptied ? [] : [[104, 1]]);
    expect(services.modals.dialogs).toHaveLength(messageCount);
  },
);

test('an add after clearing the cart is kept while an earlier update is pending', async () => {
  const { cartService, lines, product, sandbox, services } = await openCart();
  const [apples, pears] = [await product(101), await product(102)];
  sandbox.loseResponse('PUT /cart');
  await cartService.addItem(apples);
  // After a lost response the next update fetches the cart first.
  sandbox.delay('GET /cart', 50);
  // All three calls start before the delayed fetch is answered. Clearing has to drop both the
  // apples that may already be saved and the two that are still waiting, but not the pears that
  // were added after it.
  const changes = [cartService.addItem(apples, 2), cartService.clearItems(), cartService.addItem(pears)];
  await Promise.all(changes);
  await cartService.sync();
  expect(lines()).toEqual([[102, 1]]);
  expect(await services.cartApi.get()).toMatchObject({ items: [{ id: 102 }] });
});

test('an item that is added again after clearing the cart has no old comment', async () => {
  const { cartService, product, sandbox, services } = await openCart({ shopper: { cart: [{ id: 101, quantity: 3 }] } });
  const [apples, [line]] = [await product(101), cartService.items];
  sandbox.delay('PUT /cart', 50);
  cartService.currentListStore?.updateItemComment(line as CartItem, 'Green ones');
  // The comment is on its way in a delayed update when the cart is cleared and the same product is
  // added again. The new line must start afresh, with quantity 1 instead of 3 + 1 and without the
  // comment.
  await Promise.all([cartService.sync(), cartService.clearItems(), cartService.addItem(apples)]);
  const [saved] = (await services.cartApi.get()).items;
  expect([saved?.quantity, saved?.comment || '']).toEqual([1, '']);
});

test.each([
  { change: 'removed', lines: [] },
  { change: 'checked', lines: [{ checked: true }] },
])('an item that was $change offline stays so after a reload with an older offline copy', async ({ change, lines }) => {
  const { cartService, sandbox, services } = await openCart({ shopper: { intent: 'instore' } });
  const { defaultListApi } = services;
  // Taken before the item is added, so this copy is older than both the item and the offline
  // change to it.
  const copy = await defaultListApi.get();
  await cartService.addItem('Candles');
  sandbox.setOffline();
  if (change === 'checked') services.userListStoreService.updateItemChecked(cartService.items[0] as CartItem, true);
  else await cartService.removeItem('Candles');
  window.dispatchEvent(new Event('pagehide'));
  const { auth, userListStoreService } = startStorefront();
  auth.replaceUser(services.auth.user);
  // The older copy is restored over the services that start after the reload. The change that was
  // made offline is newer and must win when the list is updated.
  await userListStoreService.restoreCopy(copy);
  sandbox.setOffline(false);
  await userListStoreService.updateShoppingList();
  expect(auth.user).toBeTruthy();
  const { items } = await defaultListApi.get();
  expect(items).toHaveLength(lines.length);
  expect(items).toMatchObject(lines);
});

test('an item whose response was lost is not duplicated after an offline reload', async () => {
  const { cartService, sandbox, services } = await openCart({ shopper: { intent: 'instore' } });
  const copy = await services.defaultListApi.get();
  // The server handles the requests, but their answers get lost. It therefore has the item, while
  // the client must assume that it does not.
  for (const method of ['PUT', 'GET']) sandbox.loseResponse(`${method} /user_lists/default`, 5);
  services.userListStoreService.updateItemQuantity('Candles', undefined, null, 1);
  // The update may fail here, which is expected and must not end the test.
  await cartService.sync().catch(() => {});
  sandbox.setOffline();
  window.dispatchEvent(new Event('pagehide'));
  const { auth, userListStoreService } = startStorefront();
  auth.replaceUser(services.auth.user);
  await userListStoreService.restoreCopy(copy);
  sandbox.setOffline(false);
  // Some of the planned losses may be left over, so the update is repeated until it succeeds.
  await vi.waitFor(() => userListStoreService.updateShoppingList());
  // The item is sent again after the reload. The server must recognise it: neither a second line
  // nor quantity 2 is right.
  expect((await services.defaultListApi.get()).items).toMatchObject([{ quantity: 1 }]);
});

test('the in-store list has the same order of departments if it is opened offline', async () => {
  const { cartService, product, sandbox, services } = await openCart({ phone: true, shopper: { intent: 'instore' } });
  for (const id of [1204, 401, 101]) void cartService.addItem(await product(id));
  await cartService.sync();
  const { orderedCategories } = await cartService.getCategorizedProductsAndCategories();
  const getCopy = () => services.shoppingListCache.getCache();
  // The copy is saved in the background. Going offline before it contains the order of departments
  // would test an incomplete copy.
  await waitFor(async () =>
    expect((await getCopy()).categorizedProductsAndCategories?.orderedCategories).toEqual(orderedCategories),
  );
  sandbox.setOffline();
  const offlineShop = startStorefront();
  await offlineShop.shoppingListCache.restore();
  // This order is worked out from the restored copy alone, without the server, and has to equal
  // the one that was fetched online.
  expect(offlineShop.userListStoreService.categorizeProducts().orderedCategories).toEqual(orderedCategories);
});

test('the offline copy of the list is up to date once the page is hidden', async () => {
  const { cartService, product, services } = await openCart({ phone: true, shopper: { intent: 'instore' } });
  await cartService.addItem(await product(101));
  await cartService.getCategorizedProductsAndCategories();
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden');
  onTestFinished(() => void vi.restoreAllMocks());
  document.dispatchEvent(new Event('visibilitychange'));
  // Waits for a single turn of the event loop only. A hidden page may be closed at any time, so
  // the copy must be written without a delay.
  await new Promise(setImmediate);
  const copy = await services.storage.getItem('cached-shopping-list');
  expect(copy).toMatchObject({ cart: { items: [{ id: 101 }] } });
});

test('the in-store list is separate from the cart and supports custom and checked items', async () => {
  const { cartService, lines, product, services } = await openCart({ shopper: { cart: [{ id: 104, quantity: 1 }] } });
  await services.auth.setIntent('instore');
  // The list is loaded separately from the change of mode. The check for an empty list is
  // meaningful only after that.
  await cartService.cartFetchPromise;
  expect(lines()).toEqual([]);
  await cartService.addItem('Candles', 1);
  await cartService.addItem(await product(101));
  const [candles] = cartService.getCustomItems() as [CartItem];
  services.userListStoreService.updateItemChecked(candles, true);
  await cartService.sync();
  const saved = await services.defaultListApi.get();
  expect(saved.items).toMatchObject([
    { pseudo_product: { name: 'Candles' }, checked: true },
    { id: 101, checked: false },
  ]);
  const counts = () => [cartService.countItems(), cartService.countCustomItems(), cartService.getCheckedItemsCount()];
  // The three numbers are products, custom items and checked items. "Candles" counts as a custom
  // item only, so the first number stays at 1 for product 101.
  expect(counts()).toEqual([1, 1, 1]);
  await cartService.addItem('Candles', 1);
  // Adding the checked item again unchecks it, because it is needed once more. It stays a single
  // custom item.
  expect(counts()).toEqual([1, 1, 0]);
  await cartService.removeItems([candles]);
  expect(lines()).toEqual([[101, 1]]);
  await services.auth.setIntent('pickup');
  // The cart still has its own line: nothing that was done to the in-store list has reached it.
  expect(lines()).toEqual([[104, 1]]);
});

test('the cart is re-fetched when store or shopping mode changes', async () => {
  const { cartService, services } = await openCart({ shopper: { storeId: 312, cart: [{ id: 102, quantity: 1 }] } });
  expect(cartService.getItems()).toMatchObject([{ unit_price: '4.99' }]);
  // The same line costs 4.99 in one store and 5.09 in the other, so the new price shows that the
  // cart was fetched again.
  await services.auth.update({ store_id: 205 });
  await cartService.cartFetchPromise;
  expect(cartService.getItems()).toMatchObject([{ unit_price: '5.09' }]);
  await services.auth.setIntent('delivery');
  await waitFor(() => expect(cartService.cart?.delivery_fee).toBe('3.99'));
});

test.each(['main.404', 'main.checkout.cartV2'])(
  '%s re-fetches cart and store when the tab becomes visible after a while',
  async (page) => {
    const { services, product } = await openCart({ profile: 'inAppCheckout' });
    await services.router.stateService.go(page);
    // The cart and the store are changed on the server only. The open page can learn of both in no
    // other way than by fetching them.
    await services.cartApi.update({ items: [{ store_product: await product(101), quantity: 3 }] } as never);
    await services.http.request('PATCH', ['user'], { body: { store_id: 205 } });
    const state = vi.spyOn(document, 'visibilityState', 'get');
    onTestFinished(() => void vi.restoreAllMocks());
    // Read before the clock is mocked, so that both moments below are measured from the same
    // start.
    const now = Date.now();
    const setVisibility = (value: DocumentVisibilityState, at: number) => {
      state.mockReturnValue(value);
      vi.spyOn(Date, 'now').mockReturnValue(now + at);
      document.dispatchEvent(new Event('visibilitychange'));
    };
    setVisibility('hidden', 0);
    // The tab was hidden for 120,000 ms, that is two minutes.
    setVisibility('visible', 120_000);
    await waitFor(() => expect(services.cartService.items).toMatchObject([{ id: 101, quantity: 3 }]));
    await waitFor(() => expect(services.auth.getStore()).toBe(205));
  },
);

test('an add after a while re-fetches the store, which another device may have changed', async () => {
  const { cartService, product, services } = await openCart();
  await services.http.request('PATCH', ['user'], { body: { store_id: 205 } });
  const apple = await product(101);
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 120_000);
  onTestFinished(() => void vi.restoreAllMocks());
  // No tab or page change happens here, so the add itself has to cause the new fetch of the store.
  await cartService.addItem(apple);
  await waitFor(() => expect(services.auth.getStore()).toBe(205));
});

test('a page change after a while shows items that another device has added, but not an order that it edits', async () => {
  const { cartService, product, services } = await openCart({ shopper: { signedIn: 'emma' } });
  const items = [{ id: 101, quantity: 3 }];
  await services.cartApi.update({ items: [{ store_product: await product(101), quantity: 3 }] } as never);
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 120_000);
  onTestFinished(() => void vi.restoreAllMocks());
  // Only the page change can trigger the fetch here, as the tab stays visible and the cart is not
  // touched.
  await services.router.stateService.go('main.forgotPassword');
  await waitFor(() => expect(cartService.items).toMatchObject(items));

  const order = await services.http.request('GET', ['orders', 7001]);
  // Puts the order into the server's cart for editing, without telling the services. The changes
  // are then applied directly, and the shopper must still see the three pieces of product 101.
  await services.http.request('POST', ['cart', 'modify_order'], { body: { order } });
  await applyRemoteChanges(services);
  expect(cartService.items).toMatchObject(items);
});

test('adding a product that the store selected on another device doesn’t sell shows a message and the new store', async () => {
  const { cartService, lines, product, services } = await openCart({ shopper: { storeId: 312 } });
  // Loaded while the first store is still selected, so the page has no reason to refuse the
  // product. The store changes on the server just before the add.
  const yogurt = await product(538);
  await services.http.request('PATCH', ['user'], { body: { store_id: 205 } });
  await cartService.addItem(yogurt);
  await screen.findByText(/^We couldn't add: .*Blueberry/);
  expect(lines()).toEqual([]);
  await waitFor(() => expect(services.auth.getStore()).toBe(205));
});

test('a login logs the cart merge and opens the selector for another shopping mode once', async () => {
  const { cartService, product, services } = await openCart();
  const log = vi.spyOn(services.analytics, 'logSegmentEvent');
  const open = vi.spyOn(services.shoppingSelectorService, 'open');
  await cartService.addItem(await product(101));
  // Noted before the login, after which another cart may be current. The merge event has to name
  // both.
  const guestCart = cartService.cart?.cart_instance_id;
  // Differs from the mode "pickup" in which the shop was opened. This difference is what makes the
  // selector open after the login.
  services.legacyStorage.setItem('trialCartIntent', 'delivery');
  await services.auth.login('emma@example.com', 'groceries1');
  await cartService.fetch();
  // A second fetch sees the same state again. It must neither log the merge nor open the selector
  // another time.
  await cartService.fetch();
  expect(log.mock.calls.filter(([name]) => name === 'cart.merge')).toMatchObject([
    ['cart.merge', { source_cart_id: guestCart, target_cart_id: cartService.cart?.cart_instance_id, success: true }],
  ]);
  expect(open.mock.calls.filter(([stage]) => stage === 'shoppingContext')).toHaveLength(1);
});

test('a login in order edit mode does not open the shopping mode selector', async () => {
  const { cartService, services } = await openCart();
  const { auth, legacyStorage, shoppingSelectorService } = services;
  await auth.login('emma@example.com', 'groceries1');
  await auth.setContext({ intent: 'delivery', isTemporaryModify: 'main.checkout' });
  const open = vi.spyOn(shoppingSelectorService, 'open');
  // The stored mode differs from the "delivery" of the order being edited, which would normally
  // call for the selector.
  legacyStorage.setItem('trialCartIntent', 'pickup');
  await cartService.fetch();
  // Editing ends, and the current mode now equals the stored one, so there is still nothing to
  // ask.
  await auth.setContext({ intent: 'pickup', isTemporaryModify: null });
  await cartService.fetch();
  expect(open).not.toHaveBeenCalled();
});

test('`addToCart` opens the product details of a configurable product', async () => {
  const { services } = openShop('/faq?addToCart=421', { shopper: { intent: 'pickup' } });
  await screen.findByRole('dialog', { name: 'Product Details' });
  // The options have to be chosen first, so the link must not put the product into the cart by
  // itself.
  expect(services.cartService.items).toHaveLength(0);
});

test('`addToCart` adds products that are not in the cart, and host pages get the cart', async () => {
  const { services } = openShop('/faq?addToCart=102', {
    shopper: { intent: 'pickup', cart: [{ id: 102, quantity: 2 }] },
  });
  const { cartService, getHistory, kovraCommService, router } = services;
  // The second link is opened only after the first has led to its page, so that the two are
  // handled one after the other.
  await waitFor(() => expect(router.globals.current.name).toBe('main.faq'));
  getHistory().push('/terms?addToCart=101');
  // Product 102 was already there with quantity 2 and is not increased by the first link. The
  // second link adds one piece of 101, which makes 3.
  await waitFor(() => expect(cartService.countItems()).toBe(3));
  // The total is compared below, so no update may still be pending that could change it.
  await waitFor(() => expect(cartService.syncing).toBe(false));
  const received = vi.fn();
  kovraCommService.listen(EventType.CART, ({ data }) => received(data.payload));
  kovraCommService.send({ eventType: EventType.GETCART });
  await waitFor(() => expect(received).toHaveBeenCalled());
  expect(received).toHaveBeenCalledWith({ cart: { total: Number(cartService.cart?.product_total), count: 3 } });

  // A link to the current page.
  getHistory().push('/terms?addToCart=104');
  // The page stays the same and only the query differs, yet the product must be added: 3 + 1 = 4.
  await waitFor(() => expect(cartService.countItems()).toBe(4));
});

/*
 * Exercises the transfer between cart and in-store list, first through `CartListTransferService`
 * and then through its page. The service tests call `initializeTransfer` before `transferItems`,
 * because the first creates the promise that the second settles. They then compare the quantities
 * in both places. The page tests enter through the router or a URL and check what the shopper
 * reads and where he ends up. Where a test needs the cart, it waits for `cartService.cart` first,
 * since the cart loads after the start.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import type { Order } from '../../../shared/records/order';
import { clickButton, openShop, startServices } from '../../../testing';
import { CartListTransferService } from './cartListTransferService';

/**
 * Serves both as the cart that the shop starts with and as the source of the ids that the page
 * test reports as unavailable.
 */
const cart = [101, 502].map((id) => ({ id, quantity: 2 }));
const shopper = { intent: 'pickup', storeId: 312, cart } as const;
/**
 * Skips lines with quantity 0, because a transfer removes items by setting their quantity to 0.
 */
const ids = (items: readonly CartItem[]) => items.filter(({ quantity }) => quantity).map(({ id }) => id);

// The list is written before the cart. If the first request fails, the list stays empty. If the
// second fails, both places hold 101 and 502, so nothing is lost in either case.
test.each([
  ['before the first change', 'PUT /user_lists/default', []],
  ['between the two changes', 'PUT /cart', [101, 502]],
])(
  'a transfer to the in-store list that fails %s loses no items and can be repeated',
  async (_, route, transferred) => {
    const { sandbox, services } = startServices('/404', { shopper, profile: 'inStoreList' });
    const { cartService, cartStoreService, modals, userListStoreService } = services;
    const transfer = services.get(CartListTransferService);
    await waitFor(() => expect(cartService.cart).toBeTruthy());
    await userListStoreService.getShoppingList();
    const transferableProducts = [...cartService.items];
    const transferData = { numCustom: 0, numTotal: 2, numTransferable: 2, transferableProducts };
    // Stays pending after the failed attempt, because `transferItems` returns from its error
    // branch without completing or cancelling. The same promise can therefore be resolved by the
    // repetition.
    const choice = transfer.initializeTransfer({ initialContext: 'pickup', updatedContext: 'instore', transferData });
    sandbox.fail(route, 500);
    await transfer.transferItems();
    expect([ids(cartStoreService.items), ids(userListStoreService.items)]).toEqual([[101, 502], transferred]);
    // The failure must end the progress state, or the page would stay busy, and must open one
    // error dialog.
    expect([transfer.transferStatus.inProgress, modals.dialogs.length]).toEqual([false, 1]);

    // After a failed `PUT /cart` the list already has 2 of each item. The repetition writes max(2,
    // 2) = 2, so quantities aren't doubled, and then empties the cart.
    await transfer.transferItems();
    await choice;
    expect([ids(cartStoreService.items), ids(userListStoreService.items)]).toEqual([[], [101, 502]]);
  },
);

test('a transfer uses the current quantities and keeps larger ones in the new list', async () => {
  const { services } = startServices('/404', { shopper: { ...shopper, signedIn: 'emma' }, profile: 'inStoreList' });
  const { cartApi, cartService, userListStoreService } = services;
  const transfer = services.get(CartListTransferService);
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // This snapshot has quantity 2 for both items. The changes below make it outdated, as would
  // happen if another device changed the items while the question is open.
  const transferableProducts = [...cartService.items] as [CartItem, CartItem];
  const [first, second] = transferableProducts;
  const transferData = { numCustom: 0, numTotal: 2, numTransferable: 2, transferableProducts };
  const choice = transfer.initializeTransfer({ initialContext: 'pickup', updatedContext: 'instore', transferData });
  // The first item has 2 in the cart and 9 in the list, so max(2, 9) = 9 is kept. The second rises
  // to 5 in the cart and is missing in the list, so max(5, 0) = 5 is written instead of the
  // outdated 2.
  await userListStoreService.moveItemsHere([{ ...first, quantity: 9 }]);
  await cartApi.update({ items: [{ ...second, quantity: 5 }] });
  await transfer.transferItems();
  await choice;
  expect(userListStoreService.items.map(({ quantity }) => quantity)).toEqual([9, 5]);
});

test.each(['instore', 'pickup'] as const)(
  'a transfer from %s mode is cancelled while another device edits a placed order',
  async (intent) => {
    const { services } = startServices('/404', {
      shopper: { signedIn: 'emma', storeId: 312, intent },
      profile: 'inStoreList',
    });
    const { cartApi, cartService, http, userListStoreService } = services;
    const transfer = services.get(CartListTransferService);
    await waitFor(() => expect(cartService.cart).toBeTruthy());
    const order = await http.request<Order>('GET', ['orders', 7001]);
    const [line] = order.order_items as [CartItem];
    // Puts the order's line into the list too, so that there is something to lose in both
    // directions.
    await userListStoreService.moveItemsHere([line]);
    await http.request('POST', ['cart', 'modify_order'], { body: { order } });
    // Reverses the direction for each mode. The check for an edited order comes before any item is
    // moved, whichever side is the source.
    const updatedContext = intent === 'instore' ? 'pickup' : 'instore';
    const transferData = {
      numCustom: 0,
      numTotal: 1,
      numTransferable: 1,
      transferableProducts: [{ ...line, quantity: 50 }],
    };
    const choice = transfer.initializeTransfer({ initialContext: intent, updatedContext, transferData });
    // Not awaited, so that `expect` below handles the rejection of `choice` before the
    // cancellation happens.
    void transfer.transferItems();
    await expect(choice).rejects.toThrow();
    // Neither side may have changed: a transfer would have set the line's quantity to 0 in the old
    // place.
    const quantities = [await cartApi.get(), userListStoreService].map(
      ({ items }) => items.find(({ id }) => id === line.id)?.quantity,
    );
    expect(quantities).toEqual([line.quantity, line.quantity]);
  },
);

// In the first row one product can move and a custom item stays behind. In the second every
// product is unavailable in the new mode, so the page only announces the change.
test.each([
  ['some items', 'instore', 'delivery', 'Transfer 1 product from your In-Store List?', /custom items\) will remain/],
  ['no items', 'pickup', 'instore', 'Now leaving Pickup context', 'The 2 products in your Shopping Cart will remain'],
])('the page asks about the transfer of %s', async (_, from, to, title, followUp) => {
  const { sandbox, services } = openShop('/404', {
    shopper: { ...shopper, intent: from as 'pickup' },
    profile: 'inStoreList',
  });
  const { cartService, router } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // In in-store mode the items must be in the list. One product of the cart is moved there, which
  // gives the "1 product" of the title, and "Candles" is the custom item that remains.
  if (from === 'instore') {
    const { items } = await services.http.request<{ items: CartItem[] }>('GET', ['cart']);
    await services.userListStoreService.moveItemsHere(items.slice(0, 1));
    await cartService.addItem('Candles');
  }
  const product_blackout = cart.map(({ id }) => ({ id, message: 'Not sold there' }));
  // Despite its name, `fail` is used here to answer with status 200 and a body that lists both
  // products as unavailable.
  if (to === 'instore') sandbox.fail('POST /cart/compare/:change', 200, 1, { product_blackout });
  void router.stateService.go('cartListTransfer', { initialContext: from, updatedContext: to });
  await screen.findByRole('heading', { name: title });
  expect(screen.getByText(followUp, { exact: false })).toBeTruthy();
  await userEvent.click(screen.getByRole('button', { name: 'Cancel' }));
  await waitFor(() => expect(router.globals.current.name).toBe('main.home'));
});

test('an unknown shopping mode in the URL is ignored', async () => {
  // Only `updatedContext` is unknown here, so the redirect can't come from the initial mode.
  const { services } = openShop('/cart_transfer?initialContext=pickup&updatedContext=teleport', { shopper });
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.home'));
  expect(services.auth.getContext().intent).toBe('pickup');
});

test("the page doesn't change the shopping mode in order edit mode", async () => {
  const { services } = openShop('/404', { shopper: { ...shopper, signedIn: 'emma' }, profile: 'inStoreList' });
  const { cartService, http, router, userApi } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  void router.stateService.go('cartListTransfer', { initialContext: 'pickup', updatedContext: 'instore' });
  await screen.findByText(/One of your orders is being changed/);
  await clickButton('Ok');
  await waitFor(() => expect(router.globals.current.name).toBe('main.home'));
  // Asks the API instead of the local state, so that a mode saved there would be noticed as well.
  expect((await userApi.user.get()).context?.intent).toBe('pickup');
});

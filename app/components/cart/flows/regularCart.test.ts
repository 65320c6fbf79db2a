/*
 * Checks when the regular cart is backed up, restored or left alone around the edit of an order.
 * The tests differ in who causes the change: this page, another tab of the same device, or another
 * device, which the services from `startServices` often play through direct requests. Tabs opened
 * with the same `device` stand for one browser, and `act` runs code on behalf of a given tab.
 * `OrderEditMode.sync` is mostly the step that makes a page notice what has happened, so its
 * position among the requests decides what a page can know.
 */
import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Order } from '../../../shared/records/order';
import type { StoreProduct } from '../../../shared/records/product';
import { loadActionsQuietly } from '../../../shell/lazyLoading';
import { startServices } from '../../../testing';
import { newDevice, openBrowser, type Tab } from '../../../testingTabs';
import { OrderEditMode } from './orderEditMode';
import { RegularCart } from './regularCart';

test('the backup of a shopper is ignored for others, and available after he logs in again', async () => {
  const { sandbox, services } = startServices('/404', {
    shopper: { signedIn: 'emma', cart: [{ id: 101, quantity: 3 }] },
  });
  const { auth, cartService, get, productsService, sessionToken } = services;
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(1));
  const regularCart = get(RegularCart);
  regularCart.backUp();
  // From here on another shopper uses the same browser, while Emma's backup stays in its storage.
  await sessionToken.setToken(sandbox.newShopper());
  await auth.fetch();
  expect(regularCart.state).toBe('current');
  await get(OrderEditMode).sync();
  // Set after the first `sync`, so that only calls caused by the added item would be counted.
  const sync = vi.spyOn(get(OrderEditMode), 'sync');
  await cartService.addItem(await productsService.getProduct(201));
  await cartService.sync();
  await loadActionsQuietly();
  expect(sync).not.toHaveBeenCalled();
  await sessionToken.setToken(sandbox.newShopper({ signedIn: 'emma' }));
  await auth.fetch();
  // The backup was neither deleted nor overwritten while the other shopper added an item.
  expect(regularCart.backupItems).toHaveLength(1);
});

test('a backup is ignored if an earlier version has stored it before an order replaced the cart', async () => {
  const { services } = startServices('/404', { shopper: { signedIn: 'emma', cart: [{ id: 101, quantity: 3 }] } });
  const { auth, cartService, get, legacyStorage } = services;
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(1));
  // Written straight to storage, in a form that names no cart. Nothing in it shows whether an
  // order has replaced the cart.
  legacyStorage.setItem('preModifyCart', { shopper: auth.user?.id, at: 0, fields: {} });
  legacyStorage.setItem('preModifyCartItems', cartService.items);
  // The shopper empties the cart himself. If the stored items were taken for a valid backup,
  // `sync` would bring the 3 pieces back.
  await cartService.clearItems();
  await get(OrderEditMode).sync();
  expect(cartService.items).toEqual([]);
});

test("the snapshot keeps its shopping mode while the context is still that of another device's edit", async () => {
  const { services } = startServices('/404', {
    shopper: { signedIn: 'emma', intent: 'pickup', cart: [{ id: 101, quantity: 3 }] },
  });
  const { auth, cartService, get, userApi } = services;
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(1));
  await userApi.user.updateContext({ intent: 'delivery', isTemporaryModify: 'main.checkout' });
  await auth.fetch();
  // Only the server learns of the end of the edit here. `auth` isn't fetched again, so the
  // snapshot can't rely on the context that the page has.
  await userApi.user.updateContext({ intent: 'pickup', isTemporaryModify: null });
  await cartService.fetch(true);
  expect(get(RegularCart).snapshot?.context.intent).toBe('pickup');
});

test("an emptied cart is not restored on a device that was opened during another device's edit", async () => {
  const { sandbox, services } = startServices('/404', { shopper: { signedIn: 'emma' } });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  // The mark of the edit is set before the device opens, so that its first look at the cart
  // already comes with a context that isn't the shopper's own.
  await services.userApi.user.updateContext({ isTemporaryModify: 'main.checkout' });
  const { act, open } = openBrowser();
  const device = newDevice(sandbox.newShopper({ signedIn: 'emma', cart: [{ id: 101, quantity: 3 }] }));
  const tab = await open(device);
  const { cartService, get } = tab.services;
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(1));
  await act(tab, () => cartService.clearItems());
  // The empty cart is the shopper's own doing and must not be taken for one that an order has
  // replaced.
  await act(tab, () => get(OrderEditMode).sync());
  expect(cartService.items).toEqual([]);
});

test("items removed after another device's edit are not restored in the next tab", async () => {
  const { sandbox, services } = startServices('/404', {
    shopper: { signedIn: 'olivia', cart: [{ id: 101, quantity: 3 }] },
  });
  const { cartApi, http } = services;
  const { act, open } = openBrowser();
  const device = newDevice(sandbox.newShopper({ signedIn: 'olivia' }));
  async function openTab() {
    const tab = await open(device);
    await waitFor(() => expect(tab.services.cartService.cart).toBeTruthy());
    return { ...tab.services, sync: () => act(tab, () => tab.services.get(OrderEditMode).sync()) };
  }
  const { sync } = await openTab();
  // Kept in order to put the same items back after the edit, as the other device does.
  const { items } = await cartApi.get(true);
  await http.request('POST', ['cart', 'modify_order'], {
    body: { order: await http.request('GET', ['orders', 7001]) },
  });
  // Lets this tab see the order in the cart, so that the device notes that its own cart was
  // replaced.
  await sync();
  await http.request('DELETE', ['cart', 'modify_order']);
  await cartApi.update({ items });
  // The cart is back by now, so the note about its replacement has served its purpose and must not
  // have an effect later.
  await sync();
  // Quantity 0 removes the items. The new tab shares the device's storage and must not restore the
  // 3 pieces from there.
  await http.request('PUT', ['cart'], { body: { items: items.map((item) => ({ ...item, quantity: 0 })) } });
  const next = await openTab();
  await next.sync();
  expect(next.cartService.items).toEqual([]);
});

test.each(['in the back/forward cache', 'open'])(
  'a page that was %s restores the cart if another tab has noted its replacement',
  async (how) => {
    const { sandbox, services } = startServices('/404', {
      shopper: { signedIn: 'olivia', cart: [{ id: 101, quantity: 3 }] },
    });
    const { http } = services;
    const { act, close, open } = openBrowser();
    const device = newDevice(sandbox.newShopper({ signedIn: 'olivia' }));
    async function openTab() {
      const tab = await open(device);
      await waitFor(() => expect(tab.services.cartService.countItems()).toBe(3));
      return tab;
    }
    const first = await openTab();
    // On `pagehide` the page stores the cart it saw last, but it isn't closed and can go on later.
    // In the other case it stores nothing at this point.
    if (how === 'in the back/forward cache') act(first, () => first.events.dispatchEvent(new Event('pagehide')));
    const second = await openTab();
    const order = await http.request('GET', ['orders', 7001]);
    await http.request('POST', ['cart', 'modify_order'], { body: { order } });
    // Only the second tab sees the order in the cart. After it has closed, the first one can learn
    // of that only from the shared storage.
    await act(second, () => second.services.get(OrderEditMode).sync());
    await close(second);
    // The edit ends without a request that puts the items back, so the first tab has to restore
    // them itself.
    await http.request('DELETE', ['cart', 'modify_order']);
    await act(first, () => first.services.get(OrderEditMode).sync());
    expect(first.services.cartService.countItems()).toBe(3);
  },
);

test("the tab that edits an order restores its own last cart, not another tab's older one, after lost responses", async () => {
  const { sandbox, services } = startServices('/404', {
    shopper: { signedIn: 'olivia', cart: [{ id: 101, quantity: 3 }] },
  });
  const order = await services.http.request<Order>('GET', ['orders', 7001]);
  let offlineTab: Tab | undefined;
  // Number of cart responses still to be dropped.
  let lostResponses = 0;
  const { act, open } = openBrowser(async ({ init, tab, url, send }) => {
    if (tab && tab === offlineTab) throw new TypeError('Failed to fetch');
    const reply = await send();
    // The count includes this response: it goes from 2 to 1 here and to 0 with the next cart
    // request. The server has handled both, but the page sees two failures.
    if (init?.method === 'POST' && url.endsWith('/cart/modify_order')) lostResponses = 2;
    if (!/\/cart(\/modify_order)?$/.test(url) || lostResponses <= 0) return reply;
    lostResponses -= 1;
    throw new TypeError('Failed to fetch');
  });
  const device = newDevice(sandbox.newShopper({ signedIn: 'olivia' }));
  const [first, second] = [await open(device), await open(device)];
  const { cartService } = first.services;
  for (const { services } of [first, second]) await waitFor(() => expect(services.cartService.countItems()).toBe(3));
  // Its requests fail from here on, so the second tab can't fetch the quantity 5 and its own view
  // stays at 3.
  offlineTab = second;
  await act(first, () => cartService.updateItemQuantity(cartService.items[0]?.store_product as StoreProduct, 5));
  await act(first, () => cartService.enterModifyState(order, false));
  // Now the second tab is the first to see the order, and may note its older cart with 3 pieces as
  // the one replaced.
  offlineTab = first;
  await act(second, () => second.services.get(OrderEditMode).sync());
  offlineTab = undefined;
  await act(first, () => first.services.get(OrderEditMode).sync());
  await services.http.request('DELETE', ['cart', 'modify_order']);
  await act(first, () => first.services.get(OrderEditMode).sync());
  // 3 would mean that the note of the second tab had won over the cart from which the edit was
  // started.
  expect(cartService.countItems()).toBe(5);
});

test('a page that closes while another tab replaces the cart sends no changes to the new one', async () => {
  const { sandbox, services } = startServices('/404', {
    shopper: { signedIn: 'olivia', cart: [{ id: 101, quantity: 3 }] },
  });
  const { act, close, open } = openBrowser();
  const device = newDevice(sandbox.newShopper({ signedIn: 'olivia' }));
  const [first, second] = [await open(device), await open(device)];
  const { cartService, cartStoreService } = second.services;
  await waitFor(() => expect(cartService.countItems()).toBe(3));
  // Runs while the first tab is replacing the cart. The other page makes a change and closes in
  // the middle of it, then the cart is read from the server.
  const replace = async () => {
    const product = cartService.items[0]?.store_product as StoreProduct;
    act(second, () => cartStoreService.updateItemQuantity(product, 9));
    await close(second);
    return services.cartApi.get(true);
  };
  const { items } = await act(first, () => first.services.cartStoreService.replaceCart(replace));
  // 9 would mean that the closing page had sent its change into the new cart.
  expect(items).toMatchObject([{ quantity: 3 }]);
});

test('a change that a page could not send before another tab started an edit is in the regular cart afterwards', async () => {
  const { sandbox, services } = startServices('/404', {
    shopper: { signedIn: 'olivia', cart: [{ id: 101, quantity: 3 }] },
  });
  const order = await services.http.request<Order>('GET', ['orders', 7001]);
  let offlineTab: Tab | undefined;
  const { act, close, open } = openBrowser(({ tab, send }) => {
    if (tab && tab === offlineTab) throw new TypeError('Failed to fetch');
    return send();
  });
  const device = newDevice(sandbox.newShopper({ signedIn: 'olivia' }));
  const [first, second] = [await open(device), await open(device)];
  const { cartService } = second.services;
  await waitFor(() => expect(cartService.countItems()).toBe(3));
  // Makes the change to 9 fail to reach the server, so that after closing it can survive only on
  // the device.
  offlineTab = second;
  act(second, () => void cartService.updateItemQuantity(cartService.items[0]?.store_product as StoreProduct, 9));
  await close(second);
  await act(first, () => first.services.cartService.enterModifyState(order, false));
  const next = await open(device);
  // The new tab has to find the order in the cart first. The leftover change belongs to the
  // regular cart and must wait until that is back.
  await waitFor(() => expect(next.services.cartService.cart?.order).toBeTruthy());
  await act(first, () => first.services.cartService.cancelOrderModification(null));
  // Polls the server, because the change may be sent only some time after the edit was cancelled.
  // Without it the quantity would stay 3.
  await waitFor(async () => expect((await services.cartApi.get(true)).items).toMatchObject([{ id: 101, quantity: 9 }]));
});

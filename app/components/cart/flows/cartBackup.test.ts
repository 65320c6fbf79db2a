/*
 * Checks that a cart comes back after an order has taken its place, and that goods removed on
 * purpose don't. The tests play several devices and tabs against one sandbox: requests sent
 * straight through `http`, `cartApi` or `userApi` act behind the back of an open page, which then
 * has to catch up by a fetch or by `OrderEditMode.sync`. The order of these steps is what each
 * test is about, so moving a `sync` changes the case.
 */
import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { loadActionsQuietly } from '../../../shell/lazyLoading';
import { startServices } from '../../../testing';
import { newDevice, openBrowser } from '../../../testingTabs';
import { CartBackup } from './cartBackup';
import { OrderEditMode } from './orderEditMode';
import { LastSeenCart } from './lastSeenCart';

test('a cart that an order has replaced waits for its shopper, who has to sign in again first', async () => {
  const { sandbox, services } = startServices('/404', {
    shopper: { signedIn: 'emma', cart: [{ id: 101, quantity: 3 }] },
  });
  const { auth, cartService, get, productsService, sessionToken } = services;
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(1));
  const earlier = get(CartBackup);
  earlier.store({ isAway: true });
  await sessionToken.setToken(sandbox.newShopper());
  await auth.fetch();
  // The backup is hidden, not deleted: its getters compare the stored shopper with the current one
  // and return null for the guest.
  expect(earlier.items).toBeNull();
  await get(OrderEditMode).sync();
  // The spy starts after the first `sync`, so it counts only calls that the guest's added product
  // sets off.
  const follow = vi.spyOn(get(OrderEditMode), 'sync');
  await cartService.addItem(await productsService.getProduct(201));
  await cartService.sync();
  await loadActionsQuietly();
  expect(follow).not.toHaveBeenCalled();
  await sessionToken.setToken(sandbox.newShopper({ signedIn: 'emma' }));
  await auth.fetch();
  // The same `CartBackup` object finds the item again, because it reads storage at each access and
  // the shopper matches once more.
  expect(earlier.items).toHaveLength(1);
});

test("the own cart keeps its way of shopping while that of another device's order is still known", async () => {
  const { services } = startServices('/404', {
    shopper: { signedIn: 'emma', intent: 'pickup', cart: [{ id: 101, quantity: 3 }] },
  });
  const { auth, cartService, get, userApi } = services;
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(1));
  await userApi.user.updateContext({ intent: 'delivery', isTemporaryModify: 'main.checkout' });
  await auth.fetch();
  await userApi.user.updateContext({ intent: 'pickup', isTemporaryModify: null });
  // The page last heard "delivery" from `auth.fetch`, and the test doesn't call that again after
  // the switch back. The snapshot taken with this cart must say "pickup" nevertheless.
  await cartService.fetch(true);
  expect(get(LastSeenCart).snapshot?.context.intent).toBe('pickup');
});

test('a cart that is emptied stays so on a device that was new when another one had left an order’s change', async () => {
  const { sandbox, services } = startServices('/404', { shopper: { signedIn: 'emma' } });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  // The flag is set and not reset in this test, like an order's change that was broken off
  // elsewhere. The device opened below has no earlier snapshot of its own.
  await services.userApi.user.updateContext({ isTemporaryModify: 'main.checkout' });
  const { act, open } = openBrowser();
  const device = newDevice(sandbox.newShopper({ signedIn: 'emma', cart: [{ id: 101, quantity: 3 }] }));
  const tab = await open(device);
  const { cartService, get } = tab.services;
  await waitFor(() => expect(cartService.cart?.items).toHaveLength(1));
  await act(tab, () => cartService.clearItems());
  // This `sync` comes after the clearing, when a backup made from the 3 pieces would put them
  // back.
  await act(tab, () => get(OrderEditMode).sync());
  expect(cartService.items).toEqual([]);
});

test('goods that are taken out after another device has changed an order don’t come back with the next tab', async () => {
  const { sandbox, services } = startServices('/404', {
    shopper: { signedIn: 'olivia', cart: [{ id: 101, quantity: 3 }] },
  });
  const { cartApi, http } = services;
  const { act, open } = openBrowser();
  const device = newDevice(sandbox.newShopper({ signedIn: 'olivia' }));
  async function openTab() {
    const tab = await open(device);
    await waitFor(() => expect(tab.services.cartService.cart).toBeTruthy());
    return { ...tab.services, follow: () => act(tab, () => tab.services.get(OrderEditMode).sync()) };
  }
  const { follow } = await openTab();
  // Read before the order comes in, so that the same lines can be put back by hand further down.
  const { items } = await cartApi.get(true);
  await http.request('POST', ['cart', 'modify_order'], {
    body: { order: await http.request('GET', ['orders', 7001]) },
  });
  await follow();
  await http.request('DELETE', ['cart', 'modify_order']);
  // Plays the other device restoring the cart. The tab follows afterwards and sees the regular
  // goods again.
  await cartApi.update({ items });
  await follow();
  // Quantity 0 takes a line out. The first tab doesn't follow this step, so the next one may find
  // the goods in the device's storage although the shopper has removed them.
  await http.request('PUT', ['cart'], { body: { items: items.map((item) => ({ ...item, quantity: 0 })) } });
  const next = await openTab();
  await next.follow();
  expect(next.cartService.items).toEqual([]);
});

test.each(['kept aside', 'open'])(
  'a page that was %s hears from another one that an order had the cart’s place',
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
    // In this case the page gets `pagehide` before the order arrives; in the other it simply stays
    // open without being told.
    if (how === 'kept aside') act(first, () => first.events.dispatchEvent(new Event('pagehide')));
    const second = await openTab();
    const order = await http.request('GET', ['orders', 7001]);
    await http.request('POST', ['cart', 'modify_order'], { body: { order } });
    // Only the second tab follows while the order is in the cart. It is closed before the order
    // leaves, so the first one depends on what the two share.
    await act(second, () => second.services.get(OrderEditMode).sync());
    await close(second);
    await http.request('DELETE', ['cart', 'modify_order']);
    await act(first, () => first.services.get(OrderEditMode).sync());
    expect(first.services.cartService.countItems()).toBe(3);
  },
);

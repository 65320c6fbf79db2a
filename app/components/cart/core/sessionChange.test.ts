/*
 * Checks that cart changes survive logins, logouts and closed pages, and that they never end up in
 * the wrong cart. `openTabs` simulates a browser with several tabs on one test shop, plus separate
 * services that act as another device. A test sets `next.trouble` to disturb the coming cart
 * update, changes the cart in a tab, often closes it, and then reads with `saved` what the server
 * really has. Changes that were not confirmed have to be completed by the closing page or by the
 * next tab that opens.
 */
import { waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { AuthApi } from '../../../platform/session/authApi';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { mockLocation, type ShopOptions, startServices } from '../../../testing';
import { openBrowser } from '../../../testingTabs';
import { OrderSubmission } from '../../checkout/placing/orderSubmission';
import { captureCart } from './sessionChange';

/** Outcome of the next cart update. 'session expired' also applies to later ones. */
type Trouble = 'response lost' | 'request lost' | 'session expired' | 'request pending' | 'response pending';

/**
 * The services in `first` are started outside the simulated browser, so their requests are not
 * affected by `next.trouble`.
 */
async function openTabs(shopper: ShopOptions['shopper']) {
  const { sandbox, services: first } = startServices('/404', { shopper });
  await waitFor(() => expect(first.cartService.cart).toBeTruthy());
  const apple = await first.http.request<StoreProduct>('GET', ['store_products', 101]);
  // An object instead of a plain variable, because the request handler and the tests share it and
  // both change it.
  const next: { trouble?: Trouble } = {};
  const browser = openBrowser(async ({ url, init, send }) => {
    const { trouble } = next;
    // Only updates of the cart itself are disturbed. Reading it and all other requests, such as a
    // login, go through.
    if (!trouble || (init?.method ?? 'GET') === 'GET' || !/\/cart$/.test(url)) return send();
    // This one is not reset, as an expired session rejects later updates too. A test has to clear
    // it by itself.
    if (trouble === 'session expired') return Response.json({ error: 40102, message: 'Over.' }, { status: 401 });
    // Reset before anything else happens, so a test can wait for `undefined` to know that the
    // update is under way.
    next.trouble = undefined;
    if (trouble === 'request pending') return new Promise(() => {});
    // The server has applied the update in both of these cases, and just the tab doesn't learn of
    // it. With 'request lost' and 'request pending' the server never sees it.
    if (trouble.startsWith('response')) await send();
    if (trouble === 'response pending') return new Promise(() => {});
    // The same type of error that `fetch` throws if the network fails.
    throw new TypeError('Failed to fetch');
  });
  const open = async () => {
    const tab = await browser.open();
    await waitFor(() => expect(tab.services.cartService.cart).toBeTruthy());
    return tab;
  };
  return { ...browser, apple, first, next, open, sandbox };
}

const saved = async ({ cartApi }: Services) =>
  (await cartApi.get(true)).items.map(({ id, quantity }) => [id, quantity]);

test.each(['session expired', 'request lost'] as const)(
  '%s: the last change before a logout is in the cart after the next login',
  async (trouble) => {
    mockLocation('reload');
    onTestFinished(() => void vi.unstubAllGlobals());
    const { act, apple, close, next, open } = await openTabs({ signedIn: 'emma' });
    const tab = await open();
    // Set only after the tab has its cart, so that it hits the update of the add.
    next.trouble = trouble;
    await act(tab, () => tab.services.cartService.addItem(apple, 7));
    await act(tab, () => tab.services.auth.logout());
    await close(tab);
    next.trouble = undefined;
    const guest = await open();
    expect(guest.services.auth.user?.status).toBe('trial');
    // The change belongs to the account, so the guest who follows must not see it. It has to wait
    // for the next login of that account.
    expect(guest.services.cartService.items).toEqual([]);
    await act(guest, () => guest.services.auth.login('emma@example.com', 'groceries1'));
    await waitFor(async () => expect(await saved(guest.services)).toContainEqual([101, 7]));
  },
);

test("after a login in another tab, a guest's pending change is added to the account's quantity", async () => {
  mockLocation('reload');
  onTestFinished(() => void vi.unstubAllGlobals());
  const { act, apple, close, next, open, sandbox } = await openTabs({ intent: 'pickup' });
  sandbox.newShopper({ signedIn: 'emma', cart: [{ id: 101, quantity: 3 }] });
  const [tab, other] = [await open(), await open()];
  next.trouble = 'request pending';
  act(tab, () => void tab.services.cartService.updateItemQuantity(apple, 1));
  // The first update has to be under way, so that the increment becomes a separate change behind
  // it.
  await waitFor(() => expect(next.trouble).toBeUndefined());
  act(tab, () => void tab.services.cartService.incrementItem(apple));
  await act(other, () => other.services.auth.login('emma@example.com', 'groceries1'));
  await close(tab);
  const { services } = await open();
  // The account has 3 and the pending change adds 1, which makes 4. Saving the guest's quantity as
  // it is would overwrite the 3.
  await waitFor(async () => expect(await saved(services)).toEqual([[101, 4]]));
});

test('a logout does not wait for a pending cart update', async () => {
  mockLocation('reload');
  onTestFinished(() => void vi.unstubAllGlobals());
  const { act, apple, next, open } = await openTabs({ signedIn: 'emma' });
  const tab = await open();
  next.trouble = 'request pending';
  // Neither this call nor the logout is awaited, since the update never gets an answer.
  void act(tab, () => tab.services.cartService.addItem(apple, 7));
  const logOut = vi.spyOn(tab.services.get(AuthApi), 'logout');
  void act(tab, () => tab.services.auth.logout());
  await vi.waitFor(() => expect(logOut).toHaveBeenCalled(), 4000);
});

// The order is placed once with a bare request and once through `OrderSubmission`, which the
// second case needs the current cart id for.
test.each([
  { by: 'device', order: ({ http }: Services) => http.request('POST', ['orders'], { body: { payment_type: 'cash' } }) },
  {
    by: 'tab',
    order: (services: Services) =>
      services.get(OrderSubmission).place({ payment_type: 'cash', cart_id: Number(services.cartService.getCartId()) }),
  },
])(
  'after another $by has ordered the cart, a change with a lost response is not added to the next cart',
  async ({ order }) => {
    const { act, apple, first, next, open } = await openTabs({ signedIn: 'noah', hasTimeslot: true });
    const tab = await open();
    // The server has the 40 apples, but for the tab the add has failed, and it would normally be
    // tried again.
    next.trouble = 'response lost';
    await act(tab, () => tab.services.cartService.addItem(apple, 40));
    // Fetches the cart including the 40 apples, so that the order is placed with its current state
    // and id.
    await first.cartService.fetch();
    await order(first);
    await act(tab, () => tab.services.cartService.sync());
    // The apples were part of the order. Repeating the add would put 40 more into the new cart.
    expect(await saved(first)).toEqual([]);
    expect(tab.services.cartService.countItems()).toBe(0);
  },
);

test('clearing the cart is completed when the page closes, and other tabs show the empty cart', async () => {
  const { act, close, first, next, open } = await openTabs({ intent: 'pickup', cart: [{ id: 101, quantity: 3 }] });
  const [tab, other] = [await open(), await open()];
  // The first attempt to clear never reaches the server, so the empty cart can only come from what
  // happens when the page closes.
  next.trouble = 'request pending';
  act(tab, () => void tab.services.cartService.clearItems());
  await close(tab);
  await waitFor(async () => expect(await saved(first)).toEqual([]));
  await waitFor(() => expect(other.services.cartService.countItems()).toBe(0));
});

test('clearing the cart also removes items of a pending update when the page closes', async () => {
  const { act, apple, close, first, next, open } = await openTabs({
    intent: 'pickup',
    cart: [{ id: 102, quantity: 3 }],
  });
  const tab = await open();
  next.trouble = 'response pending';
  act(tab, () => void tab.services.cartService.addItem(apple));
  // Two lines on the server prove that the add was applied, although the tab still waits for the
  // response. Clearing must therefore cover this line too, not only the one that the server has
  // confirmed.
  await waitFor(async () => expect(await saved(first)).toHaveLength(2));
  act(tab, () => void tab.services.cartService.clearItems());
  await close(tab);
  await waitFor(async () => expect(await saved(first)).toEqual([]));
});

test('an add while the cart is being cleared survives closing the page, even with the previous quantity', async () => {
  const { act, apple, close, next, open } = await openTabs({ intent: 'pickup', cart: [{ id: 101, quantity: 3 }] });
  const tab = await open();
  next.trouble = 'response pending';
  act(tab, () => void tab.services.cartService.clearItems());
  await waitFor(() => expect(next.trouble).toBeUndefined());
  // The quantity is 3 again, as before the clearing. A comparison with the last confirmed cart
  // would find no difference and drop the add, while the server's cart is already empty.
  act(tab, () => void tab.services.cartService.addItem(apple, 3));
  // Holds back the next update as well, so that the add has to outlast the page and be saved from
  // the next tab.
  next.trouble = 'request pending';
  await close(tab);
  const { services } = await open();
  await waitFor(async () => expect(await saved(services)).toEqual([[101, 3]]));
});

test('a setting for an item whose add is pending survives closing the page', async () => {
  const { act, apple, close, next, open } = await openTabs({ intent: 'pickup' });
  const tab = await open();
  const { cartService } = tab.services;
  next.trouble = 'response pending';
  act(tab, () => void cartService.addItem(apple));
  await waitFor(() => expect(next.trouble).toBeUndefined());
  // The line exists only in the displayed cart as far as the tab knows, and the setting has to be
  // kept together with the add that is still unanswered.
  const line = cartService.getItem(apple) as CartItem;
  act(tab, () => cartService.currentListStore?.updateItemAllowSubstitutions(line, false));
  next.trouble = 'request pending';
  await close(tab);
  const { cartApi } = (await open()).services;
  await waitFor(async () => expect((await cartApi.get(true)).items).toMatchObject([{ allow_substitutions: false }]));
});

test('a login ignores the stored shopping mode of an earlier guest', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup' } });
  const { auth, cartService, legacyStorage, shoppingSelectorService } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // Stored for the guest's fetch. After the login, the mode of the account has to count, and the
  // selector must not open because of this leftover.
  legacyStorage.setItem('trialCartIntent', 'delivery');
  await cartService.fetch();
  // The spy starts after the guest's fetch, so it sees only calls that follow from the login.
  const open = vi.spyOn(shoppingSelectorService, 'open');
  await auth.login('emma@example.com', 'groceries1');
  await cartService.fetch();
  expect(open).not.toHaveBeenCalled();
});

test('a login of another shopper clears the date of birth', async () => {
  const { services } = startServices('/404', { shopper: { signedIn: 'emma' } });
  await services.auth.ready();
  services.cartService.dateOfBirth = '01011970';
  // There is no logout in between, so the login itself has to clear the value.
  await services.auth.login('olivia@example.com', 'groceries1');
  expect(services.cartService.dateOfBirth).toBeUndefined();
});

test('`captureCart` restores items and comment in the new session of a guest', async () => {
  const { services, sandbox } = startServices('/404', {
    shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 3 }] },
  });
  const { cartService, sessionToken } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  cartService.updateFields({ comment: 'Ring twice' });
  // Must be called before the token changes, because afterwards the services belong to the new
  // session and its empty cart.
  const restoreCart = captureCart(services);
  await sessionToken.setToken(sandbox.newShopper({ intent: 'pickup' }));
  // Shows that the new session starts empty, so whatever is found below was put there by
  // `restoreCart`.
  expect(await saved(services)).toEqual([]);
  await restoreCart();
  expect(await services.cartApi.get()).toMatchObject({ comment: 'Ring twice', items: [{ id: 101, quantity: 3 }] });
});

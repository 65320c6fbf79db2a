import { waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { openServices, type ShopOptions, watchLocation } from '../../../testing';
import { openBrowser } from '../../../testingTabs';
import { OrderPlacing } from '../../checkout/core/orderPlacing';
import { packCart } from './sessionChange';

/** What becomes of the next update of the cart; a session stays over. */
type Trouble = 'answer lost' | 'request lost' | 'session over' | 'on its way' | 'answer on its way';

async function openTabs(shopper: ShopOptions['shopper']) {
  const { services: first } = openServices('/404', { shopper });
  await waitFor(() => expect(first.cartService.cart).toBeTruthy());
  const apple = await first.http.request<StoreProduct>('GET', ['store_products', 101]);
  const next: { trouble?: Trouble } = {};
  const browser = openBrowser(async ({ url, init, send }) => {
    const { trouble } = next;
    if (!trouble || (init?.method ?? 'GET') === 'GET' || !/\/cart$/.test(url)) return send();
    if (trouble === 'session over') return Response.json({ error: 40102, message: 'Over.' }, { status: 401 });
    next.trouble = undefined;
    if (trouble === 'on its way') return new Promise(() => {});
    if (trouble.startsWith('answer')) await send();
    if (trouble === 'answer on its way') return new Promise(() => {});
    throw new TypeError('Failed to fetch');
  });
  const open = async () => {
    const tab = await browser.open();
    await waitFor(() => expect(tab.services.cartService.cart).toBeTruthy());
    return tab;
  };
  return { ...browser, apple, first, next, open };
}

const saved = async ({ cartApi }: Services) =>
  (await cartApi.get(true)).items.map(({ id, quantity }) => [id, quantity]);

test.each(['session over', 'request lost'] as const)(
  '%s: what was pressed last is in the cart when the shopper has signed in again',
  async (trouble) => {
    watchLocation('reload');
    onTestFinished(() => void vi.unstubAllGlobals());
    const { act, apple, close, next, open } = await openTabs({ signedIn: 'emma' });
    const tab = await open();
    next.trouble = trouble;
    await act(tab, () => tab.services.cartService.addItem(apple, 7));
    await act(tab, () => tab.services.auth.logout());
    await close(tab);
    next.trouble = undefined;
    const guest = await open();
    expect(guest.services.auth.user?.status).toBe('trial');
    expect(guest.services.cartService.items).toEqual([]);
    await act(guest, () => guest.services.auth.login('emma@example.com', 'groceries1'));
    await waitFor(async () => expect(await saved(guest.services)).toContainEqual([101, 7]));
  },
);

test('a log-out doesn’t wait long for a slow server', async () => {
  watchLocation('reload');
  onTestFinished(() => void vi.unstubAllGlobals());
  const { act, apple, next, open } = await openTabs({ signedIn: 'emma' });
  const tab = await open();
  next.trouble = 'on its way';
  void act(tab, () => tab.services.cartService.addItem(apple, 7));
  const logOut = vi.spyOn(tab.services.authModule, 'logout');
  void act(tab, () => tab.services.auth.logout());
  await vi.waitFor(() => expect(logOut).toHaveBeenCalled(), 4000);
});

test.each([
  { by: 'device', order: ({ http }: Services) => http.request('POST', ['orders'], { body: { payment_type: 'cash' } }) },
  {
    by: 'tab',
    order: (services: Services) =>
      services.get(OrderPlacing).place({ payment_type: 'cash', cart_id: Number(services.cartService.getCartId()) }),
  },
])(
  'goods that another $by orders don’t come into the next cart from a tab that has missed an answer',
  async ({ order }) => {
    const { act, apple, first, next, open } = await openTabs({ signedIn: 'noah', hasTimeslot: true });
    const tab = await open();
    next.trouble = 'answer lost';
    await act(tab, () => tab.services.cartService.addItem(apple, 40));
    await first.cartService.fetch();
    await order(first);
    await act(tab, () => tab.services.cartService.sync());
    expect(await saved(first)).toEqual([]);
    expect(tab.services.cartService.countItems()).toBe(0);
  },
);

test('a cart that is emptied as its page closes is empty, also in the other tab', async () => {
  const { act, close, first, next, open } = await openTabs({ intent: 'pickup', cart: [{ id: 101, quantity: 3 }] });
  const [tab, other] = [await open(), await open()];
  next.trouble = 'on its way';
  act(tab, () => void tab.services.cartService.clearItems());
  await close(tab);
  await waitFor(async () => expect(await saved(first)).toEqual([]));
  await waitFor(() => expect(other.services.cartService.countItems()).toBe(0));
});

test('an emptied cart has nothing of what was on its way when its page closed', async () => {
  const { act, apple, close, first, next, open } = await openTabs({
    intent: 'pickup',
    cart: [{ id: 102, quantity: 3 }],
  });
  const tab = await open();
  next.trouble = 'answer on its way';
  act(tab, () => void tab.services.cartService.addItem(apple));
  await waitFor(async () => expect(await saved(first)).toHaveLength(2));
  act(tab, () => void tab.services.cartService.clearItems());
  await close(tab);
  await waitFor(async () => expect(await saved(first)).toEqual([]));
});

test('what is chosen while the cart is emptied outlives the page, also when it is as much as before', async () => {
  const { act, apple, close, next, open } = await openTabs({ intent: 'pickup', cart: [{ id: 101, quantity: 3 }] });
  const tab = await open();
  next.trouble = 'answer on its way';
  act(tab, () => void tab.services.cartService.clearItems());
  await waitFor(() => expect(next.trouble).toBeUndefined());
  act(tab, () => void tab.services.cartService.addItem(apple, 3));
  next.trouble = 'on its way';
  await close(tab);
  const { services } = await open();
  await waitFor(async () => expect(await saved(services)).toEqual([[101, 3]]));
});

test('what is chosen for goods that have just come into the cart outlives the page', async () => {
  const { act, apple, close, next, open } = await openTabs({ intent: 'pickup' });
  const tab = await open();
  const { cartService } = tab.services;
  next.trouble = 'answer on its way';
  act(tab, () => void cartService.addItem(apple));
  await waitFor(() => expect(next.trouble).toBeUndefined());
  const line = cartService.getItem(apple) as CartItem;
  act(tab, () => cartService.currentEnterpriseService?.updateItemAllowSubstitutions(line, false));
  next.trouble = 'on its way';
  await close(tab);
  const { cartApi } = (await open()).services;
  await waitFor(async () => expect((await cartApi.get(true)).items).toMatchObject([{ allow_substitutions: false }]));
});

test('who signs in isn’t asked about the cart of a guest before him', async () => {
  const { services } = openServices('/404', { shopper: { intent: 'pickup' } });
  const { auth, cartService, legacyStorage, shoppingSelectorService } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  legacyStorage.setItem('trialCartIntent', 'delivery');
  await cartService.fetch();
  const open = vi.spyOn(shoppingSelectorService, 'open');
  await auth.login('emma@example.com', 'groceries1');
  await cartService.fetch();
  expect(open).not.toHaveBeenCalled();
});

test('nobody orders alcohol with the birthday of the shopper before him', async () => {
  const { services } = openServices('/404', { shopper: { signedIn: 'emma' } });
  await services.auth.ready();
  services.cartService.dateOfBirth = '01011970';
  await services.auth.login('olivia@example.com', 'groceries1');
  expect(services.cartService.dateOfBirth).toBeUndefined();
});

test('a guest’s new session gets what the page has in its cart', async () => {
  const { services, sandbox } = openServices('/404', {
    shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 3 }] },
  });
  const { cartService, sessionToken } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  cartService.updateFields({ comment: 'Ring twice' });
  const unpack = packCart(services);
  await sessionToken.setToken(sandbox.newShopper({ intent: 'pickup' }));
  expect(await saved(services)).toEqual([]);
  await unpack();
  expect(await services.cartApi.get()).toMatchObject({ comment: 'Ring twice', items: [{ id: 101, quantity: 3 }] });
});

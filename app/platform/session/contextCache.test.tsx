/*
 * Runs the whole shop against the sandbox server and checks that a change of shopper, store or
 * shopping mode reloads what depends on it, exactly once. The first test takes several routes to
 * the same result: it starts in store 702, makes the change and waits for the price and
 * departments of store 205. The second covers a login in which the cart's store wins over that of
 * the account.
 */
import { screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { SEED_PASSWORD } from '../../../sandbox/data/shoppers';
import { OrderContext } from '../../components/cart/flows/orderContext';
import { changeStore } from '../../components/nav/context/changeStore';
import type { Store } from '../../shared/records/store';
import { openShop, type ShopOptions } from '../../testing';

type Shop = ReturnType<typeof openShop>;

/** Store 702 sells no wine, and lettuce for ten cents less than store 205. */
const BEFORE = 702;
/**
 * The lettuce costs $2.39 here and $2.29 in store 702, so the price tells which store's data is on
 * the page.
 */
const AFTER = 205;

/** Pages are lazy-loaded. */
const PATIENTLY = { timeout: 20_000 };

/**
 * Takes the first dollar amount in the list item, fieldset or article around each product name; an
 * entry is `undefined` if there is none.
 */
const prices = () =>
  screen
    .queryAllByText('Romaine Lettuce')
    .map((name) => /\$[\d.]+/.exec(name.closest('li, fieldset, article')?.textContent ?? '')?.[0]);

test.each<[string, (shop: Shop) => unknown, ShopOptions?]>([
  [
    'a sign-in',
    ({ sandbox, services }) => {
      sandbox.newShopper({ signedIn: true, storeId: AFTER });
      return services.auth.login('emma@example.com', SEED_PASSWORD);
    },
  ],
  ['a change of brand', ({ services }) => changeStore(services, { id: AFTER } as Store)],
  [
    'groceries after catering',
    async ({ services: { auth, eComLightService, shoppingSelectorService } }) => {
      // Not awaited, because the steps below happen while the selector is open.
      void shoppingSelectorService.open('storeSelector');
      await auth.update({ store_id: AFTER });
      await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27601' });
      eComLightService.requiresRedirect = true;
      shoppingSelectorService.closeModal();
    },
    { profile: 'cateringShop' },
  ],
  [
    'a placed order of another store in the cart',
    ({ services }) =>
      services.get(OrderContext).switchToOrder({ fulfillment_type: 'pickup', store_id: AFTER } as never),
  ],
  [
    'a change in another tab',
    async ({ services: { auth, userApi } }) => {
      // Bypasses `auth`, so the local user still has the old store until `fetch`.
      await userApi.user.update({ store_id: AFTER });
      await auth.fetch();
    },
  ],
])('%s re-fetches products, prices and departments once', async (_, change, options) => {
  // The options come last, so a row can replace the shopper or the profile.
  const shop = openShop('/', { shopper: { intent: 'pickup', storeId: BEFORE }, ...options });
  const { catalogCategoriesService, http } = shop.services;
  const hasWine = () => catalogCategoriesService.selectRootCategories().some(({ name }) => name === 'Beer & Wine');
  await waitFor(() => expect(prices().length).toBeGreaterThan(0), PATIENTLY);
  const before = prices()[0];
  expect(hasWine()).toBe(false);
  // Set up after the first load, so that only requests caused by the change are counted.
  const request = vi.spyOn(http, 'request');
  await change(shop);
  await waitFor(() => expect([before, prices()[0], hasWine()]).toEqual(['$2.29', '$2.39', true]), PATIENTLY);
  const sent = request.mock.calls.map(([method, path]) => `${method} ${[path].flat().join('/')}`);
  // Comparing with a list of one entry fails both if the request is missing and if it is sent
  // twice.
  for (const expected of ['GET categories', 'GET placements/homepage_collections', 'GET collections/2'])
    expect(sent.filter((one) => one === expected)).toEqual([expected]);
});

test('a login with items in the cart keeps the store and re-fetches the page once', async () => {
  const cart = [{ id: 501, quantity: 1 }];
  const { sandbox, services } = openShop('/', { shopper: { intent: 'pickup', storeId: AFTER, cart } });
  await waitFor(() => expect([services.cartService.items.length, prices()[0]]).toEqual([1, '$2.39']), PATIENTLY);
  // The account has store 702, while the guest's cart was filled in store 205.
  sandbox.newShopper({ signedIn: true, storeId: BEFORE });
  // While this request is pending the user has the store of the account.
  sandbox.delay('POST /cart/compare/:change', 300);
  const request = vi.spyOn(services.http, 'request');
  await services.auth.login('emma@example.com', SEED_PASSWORD);
  expect(services.auth.getStore()).toBe(AFTER);
  const paths = request.mock.calls.map(([, path]) => [path].flat().join('/'));
  expect(paths.filter((path) => path === 'placements/homepage_collections')).toHaveLength(1);
});

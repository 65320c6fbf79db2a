/*
 * Runs the home page in a shop with a simulated API, on desktop and on phones, and checks what a
 * shopper sees. `openShop` starts the shop at a path, and `sandbox` makes replies slow, failed or
 * different. Where a reply must be in place before the home page asks for it, the test starts at
 * '/404' and navigates afterwards. Stubbed globals and the mocked clock are restored by
 * `onTestFinished`, so that they don't leak into the next test.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { Order } from '../../../shared/records/order';
import { openShop, startServices } from '../../../testing';

/** A guest with a shopping mode, so that the shopping selector doesn't open. */
const shopper = { intent: 'pickup', storeId: 312 } as const;

/**
 * Cuts everything up to the API version, so that '/api/v2/flyer/preview' becomes '/flyer/preview'
 * and the tests don't depend on the host.
 */
const paths = (fetch: { mock: { calls: unknown[][] } }) =>
  fetch.mock.calls.map(([request]) => String(request).replace(/^.*\/api\/v2/, ''));

test('shows placements and collections, and logs impressions and clicks', async () => {
  const { sandbox } = openShop('/', { shopper });
  const hero = await screen.findByRole('link', { name: /A fresh start/ });
  expect(await screen.findAllByRole('link', { name: /deals – |icing – |save \$5 – |Ripe today/ })).toHaveLength(3);
  const collection = await screen.findByRole('region', { name: /Soup Weather/ });
  expect(within(collection).getByRole('group', { name: 'Product 1 of 10' })).toBeTruthy();
  expect(await screen.findByText('In Season: New Year')).toBeTruthy();
  await userEvent.click(hero);
  // Polled, because the route changes some time after the click.
  await expect.poll(() => window.location.pathname).toBe('/shop/collections/2');
  // Other requests may occur too, so the test requires these two without fixing their number or
  // order.
  expect(sandbox.outsideRequests.map(({ path }) => path)).toEqual(
    expect.arrayContaining(['1/impression', '1/interaction']),
  );
});

test('shows the other content after a short wait for a slow collection', async () => {
  const { sandbox } = openShop('/', { shopper });
  // A minute is far longer than the queries below wait, so they succeed only if the page goes on
  // without this collection.
  sandbox.delay('GET /collections/specials', 60_000);
  expect(await screen.findByRole('heading', { name: 'Soup Weather' })).toBeTruthy();
  // `getByRole` doesn't wait: the departments must be there as soon as the collection is.
  expect(screen.getByRole('heading', { name: 'Shop By Aisle' })).toBeTruthy();
});

test('failed collections are left out without an error message', async () => {
  const { sandbox, services } = openShop('/', { shopper });
  sandbox.fail('GET /collections/specials', 429);
  // The test covers two kinds of failure, an error status and a response that never arrives.
  sandbox.loseResponse('GET /collections/5', 2);
  expect(await screen.findByRole('heading', { name: 'Soup Weather' })).toBeTruthy();
  // Both waits let late failures reach the page first. Otherwise a dialog that opens a moment
  // later would go unnoticed.
  await expect.poll(() => sandbox.getPending()).toEqual([]);
  await expect.poll(() => services.router.globals.transition).toBeNull();
  expect(services.modals.dialogs).toEqual([]);
});

test('a key press renders everything below the visible part, also on later visits of the page', async () => {
  // This observer never reports anything, so no placeholder counts as visible and the key press
  // alone can reveal the rest.
  class Observer {
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal('IntersectionObserver', Observer);
  onTestFinished(() => void vi.unstubAllGlobals());
  const { services } = openShop('/', { shopper });
  await screen.findByRole('link', { name: /A fresh start/ });
  expect([screen.queryByRole('contentinfo'), screen.queryByRole('heading', { name: 'Soup Weather' })]).toEqual([
    null,
    null,
  ]);
  // Tab is a key press that changes nothing but the focus.
  await userEvent.tab();
  expect(await screen.findByRole('contentinfo')).toBeTruthy();
  await screen.findByRole('heading', { name: 'Soup Weather' });
  // Leaving the page unmounts its content. After the return it must appear without another key
  // press, which works because `BelowFold` reads `hasInteracted` from the root scope and not from
  // its own state.
  await act(() => services.router.stateService.go('main.faq'));
  await waitFor(() => expect(screen.queryByRole('heading', { name: 'Soup Weather' })).toBeNull());
  await act(() => services.router.stateService.go('main.home'));
  expect(await screen.findByRole('heading', { name: 'Soup Weather' })).toBeTruthy();
});

test('`getCollection` re-fetches a collection after some hours', async () => {
  const { collectionsService: service } = startServices('/404', { shopper }).services;
  const now = Date.now();
  // The spy alone still returns the real time. It is fixed only by `mockReturnValue` further down.
  const clock = vi.spyOn(Date, 'now');
  onTestFinished(() => clock.mockRestore());
  const first = service.getCollection(2, 10);
  // Compares the promises themselves: a repeated call shortly afterwards gets the same one.
  expect(service.getCollection(2, 10)).toBe(first);
  // 5 * 3,600,000 ms is five hours after `now`.
  clock.mockReturnValue(now + 5 * 3_600_000);
  expect(service.getCollection(2, 10)).not.toBe(first);
});

test('shows the collections that the URL names', async () => {
  // Must be in place before the shop opens, or the first requests would be missed. The spy still
  // passes the calls on.
  const fetch = vi.spyOn(globalThis, 'fetch');
  openShop('/?collections=[9,3]', { profile: 'merchandising', shopper });
  await screen.findByRole('heading', { name: 'Soup Weather' });
  const rows = screen.getAllByRole('region', { name: /carousel$/i }).map((row) => row.getAttribute('aria-label'));
  // The rows must follow the order in the URL, where 9 stands before 3.
  expect(rows).toEqual([expect.stringContaining('Bubbles & Toasts'), expect.stringContaining('Soup Weather')]);
  // The URL replaces the configured collections, so their placements must not be requested.
  expect(paths(fetch)).not.toContain('/placements/homepage_collections');
});

test.each([
  [5, false],
  [6, true],
])('with %i frequent purchases, "Buy It Again" is visible: %s', async (item_count, isShown) => {
  // Starting on another page leaves time to prepare the reply before the home page requests the
  // purchases.
  const { services, sandbox } = openShop('/404', { profile: 'merchandising', shopper });
  await screen.findByRole('heading');
  // Products of another collection serve as purchases, so the two cases differ only in
  // `item_count`: 5 is exactly the limit `TOO_FEW_ITEMS`, and 6 is above it.
  const { items } = await services.collectionsService.getCollection(4, 3);
  sandbox.fail('GET /collections/most_frequent', 200, 9, { id: 'most_frequent', name: 'Often', items, item_count });
  await services.router.stateService.go('main.home');
  await screen.findByRole('heading', { name: 'Soup Weather' });
  // In the hidden case there is no element to wait for. Awaiting the same collection and then an
  // empty `act` lets the component settle, so that a missing heading doesn't just mean that the
  // check came too early.
  await services.collectionsService.getCollection('most_frequent', 10);
  await act(async () => {});
  expect(Boolean(screen.queryByRole('heading', { name: 'Buy It Again' }))).toBe(isShown);
});

test('on phones, guests can log in to open the order history', async () => {
  const { services } = openShop('/', { phone: true, shopper });
  await screen.findByText('Log in to view your orders');
  expect(screen.getByRole('link', { name: 'Quick Link - View Weekly Ad' })).toBeTruthy();
  // Replaces the login dialog by its result, a user with the status 'complete'.
  vi.spyOn(services.registrationService, 'open').mockImplementation(async () =>
    services.auth.updateLocalUser({ status: 'complete' }),
  );
  // The navigation is only recorded. Its promise never settles, so nothing that waits for it
  // continues.
  const go = vi.spyOn(services.router.stateService, 'go').mockReturnValue(new Promise(() => {}) as never);
  await userEvent.click(screen.getByRole('button', { name: 'Login' }));
  await expect.poll(() => go).toHaveBeenCalledWith('main.account.orderHistory');
});

test('re-fetches the orders after a return from the hosted checkout', async () => {
  const { sandbox, services } = openShop('/', { phone: true, shopper: { ...shopper, signedIn: true } });
  await screen.findByText('Total: $18.68');
  // Changes the order on the server only. The page still shows $18.68 and can get the new total
  // only by another request.
  sandbox.changeOrder(7001, { estimated_totals: { total: '31.75' } as Order['estimated_totals'] });
  await services.get(OneCartService).refreshAfterReturn();
  await screen.findByText('Total: $31.75');
});

test.each([false, true])('does not claim that there are no orders if the request failed: phone %s', async (phone) => {
  // The failure has to be set before the home page requests the orders, so the shop starts on a
  // page that doesn't exist.
  const { sandbox, services } = openShop('/404', { phone, shopper: { ...shopper, signedIn: true } });
  await screen.findByRole('heading', { name: 'Page not found' });
  sandbox.fail('GET /orders', 500, 9);
  await act(async () => void services.router.stateService.go('main.home'));
  const orders = (await screen.findByRole('heading', { name: 'My Orders' })).closest('section') as HTMLElement;
  const history = await within(orders).findByRole('link', { name: phone ? 'My Orders' : 'Order History' });
  expect(history.getAttribute('href')).toBe('/account/order-history');
  // The text would also be absent during loading, so the skeletons must be gone before its absence
  // proves anything.
  await waitFor(() => expect(orders.querySelector('.kit-skeleton')).toBeNull());
  expect(within(orders).queryByText('Start Ordering')).toBeNull();
});

// `textContent` joins label and count without a space, which gives 'My Cart1 item'. The in-store
// mode has a list in place of the cart.
test.each([
  ['delivery', 1, ['My Cart1 item', 'Departments', 'Collections', 'Previous Purchases']],
  ['delivery', 2, ['My Cart2 Items', 'Departments', 'Collections', 'Previous Purchases']],
  ['instore', 0, ['My List', 'Departments', 'Collections', 'Previous Purchases']],
] as const)('links on the mobile home page for %s with %i items in the cart', async (intent, quantity, expected) => {
  const cart = quantity ? [{ id: 101, quantity }] : [];
  openShop('/', { phone: true, profile: 'catering', shopper: { intent, storeId: 312, cart } });
  const list = (await screen.findByText('Previous Purchases')).closest('ul');
  // Polled until the cart is loaded. Comparing the whole array also checks the order and that
  // there are no further links.
  await expect.poll(() => [...(list?.children ?? [])].map((item) => item.textContent)).toEqual(expected);
});

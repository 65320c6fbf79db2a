/*
 * Runs the offline mode of phones with the storefront's services and checks retries, the way to
 * the offline page and back, unsaved input and the sync of list changes. A typical test opens a
 * phone on `/404`, breaks `fetch` with `lose(true)` and calls `goOffline`, then undoes both. Both
 * steps are needed: `lose` makes requests fail but doesn't tell `Offline`, and `goOffline` just
 * starts the `offlineBuffer` timer. Tests of a loss during the start call `startServices`
 * directly, since the connection must drop before the first page opens.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { InStoreList } from '../../shared/records/cart';
import { ChunkLoadError } from '../../shell/lazyLoading';
import type { Services } from '../../shell/services';
import { startServices } from '../../testing';

const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

async function openPhone() {
  const { services } = startServices('/404', {
    phone: true,
    profile: { config: { offlineBuffer: 200, offlineRetryDelay: 20, shoppingSelector: { instore: { exists: true } } } },
    shopper: { intent: 'instore', storeId: 312 },
  });
  // Without this wait a test could cut the connection in the middle of the start.
  await expect.poll(() => services.cartService.cart).toBeTruthy();
  // The working `fetch`: `lose(false)` puts it back, and a test can call it during a loss to act
  // as another device.
  const send = globalThis.fetch;
  const lose = (isLost: boolean) => {
    globalThis.fetch = isLost ? () => Promise.reject(new TypeError('Failed to fetch')) : send;
  };
  return { services, send, lose };
}

// With a buffer of 200 ms and a retry delay of 20 ms, a GET that fails during a drop of 10 ms is
// repeated after about 20 ms and gets through. In a drop of 400 ms offline mode begins at 200 ms,
// and `shouldRetry` gives up. A POST isn't idempotent, so its first failure is final.
test.each([
  ['GET', 10, true],
  ['GET', 400, false],
  ['POST', 10, false],
] as const)('a %s during a connection loss of %i ms succeeds: %s', async (method, drop, succeeds) => {
  const { services, lose } = await openPhone();
  const { http, offline } = services;
  expect(window.offlineService).toBe(offline);
  // Faked only after `openPhone`, so that the services start on real timers.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  lose(true);
  offline.goOffline();
  const request = http.request(method, ['user_lists'], { body: method === 'POST' ? {} : undefined, quiet: true });
  // A reply with an error status counts as success too: only status 0 means that no reply came.
  const outcome = request.then(
    () => true,
    ({ status }) => status > 0,
  );
  await vi.advanceTimersByTimeAsync(drop);
  lose(false);
  offline.goOnline();
  await vi.advanceTimersByTimeAsync(100);
  expect(await outcome).toBe(succeeds);
});

test('`waitForReconnect` resolves to true after a loss that ends at once, to false without one', async () => {
  const { offline } = (await openPhone()).services;
  offline.goOffline();
  // The call notes the loss before its first pause, so the `goOnline` right after it can't hide
  // the loss. The second call below finds none in either of its two checks.
  const reconnected = offline.waitForReconnect();
  offline.goOnline();
  expect(await reconnected).toBe(true);
  expect(await offline.waitForReconnect()).toBe(false);
});

test('the storefront starts after a short connection loss during the first load', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // `start` reads this value and calls `goOffline` itself. The buffer of 30 seconds then keeps
  // offline mode from beginning during the test.
  const onLine = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  const { services } = startServices('/faq', { phone: true, profile: { config: { offlineBuffer: 30_000 } } });
  const send = globalThis.fetch;
  const lost = vi.fn().mockRejectedValue(new TypeError('Failed to fetch'));
  globalThis.fetch = lost;
  await expect.poll(() => lost).toHaveBeenCalled();
  // Lets `Offline` see the failure before the connection is back.
  await new Promise((resolve) => setTimeout(resolve));
  onLine.mockRestore();
  globalThis.fetch = send;
  services.offline.goOnline();
  await expect.poll(() => services.router.globals.current.name).toBe('main.faq');
});

test('offline mode redirects to the offline page and returns to the requested page afterwards', async () => {
  const { services, lose } = await openPhone();
  const { offline, redirectService, router } = services;
  lose(true);
  offline.goOffline();
  await expect.poll(() => router.globals.current.name).toBe('offline');
  // The `onBefore` hook redirects this navigation and saves `main.faq` in place of `main.404`,
  // which was saved when offline mode began. So the return below leads to `main.faq` rather than
  // to the `main.home` passed to `loadRedirectUrl`.
  await router.stateService.go('main.faq');
  expect(router.globals.current.name).toBe('offline');
  lose(false);
  offline.goOnline();
  await redirectService.loadRedirectUrl({ state: 'main.home' });
  expect(router.globals.current.name).toBe('main.faq');
  services.getHistory().push('/offline');
  await expect.poll(() => router.globals.current.name).toBe('main.home');
});

test('the offline page redirects to the home page when online', async () => {
  const { router } = startServices('/offline', { phone: true }).services;
  await expect.poll(() => router.globals.current.name).toBe('main.home');
});

/** Simulates that the offline page isn't cached yet. */
const removeOfflinePage = ({ router }: Services) =>
  Object.assign(router.stateRegistry.get('offline'), {
    lazyLoad: () => Promise.reject(new ChunkLoadError('Failed to fetch')),
  });

test('if the offline page cannot be loaded, the current one stays without an error message', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { services, lose } = await openPhone();
  const { modals, offline, router } = services;
  removeOfflinePage(services);
  lose(true);
  offline.goOffline();
  // Waiting for the page name would prove nothing, since `main.404` is also the page before the
  // loss.
  await expect.poll(() => offline.keepsPage).toBe(true);
  expect([router.globals.current.name, modals.dialogs]).toEqual(['main.404', []]);
});

test('if the connection is lost before the first page, this page opens later, even without an offline page', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = startServices('/faq', { phone: true });
  const { offline, router } = services;
  removeOfflinePage(services);
  sandbox.setOffline(true);
  offline.goOffline();
  await expect.poll(() => offline.keepsPage).toBe(true);
  // The empty name shows that no page has opened yet, the case in which `enterOfflineMode` sets
  // `startedOffline`. `goOnline` then calls `openFirstPage`, which makes the router read the
  // address `/faq` again.
  expect(router.globals.current.name).toBe('');
  sandbox.setOffline(false);
  offline.goOnline();
  await expect.poll(() => router.globals.current.name).toBe('main.faq');
});

test('the redirect to the offline page keeps error messages and dismisses confirmations', async () => {
  const { services, lose } = await openPhone();
  const { errorModalService, modals, offline, router } = services;
  lose(true);
  offline.goOffline();
  void errorModalService.showMessage('Your order was not sent.');
  // The `catch` keeps a rejection of the dismissed confirmation from surfacing as an unhandled
  // one.
  void errorModalService.open('Leave this page?', 'Yes', 'No').catch(() => {});
  await expect.poll(() => router.globals.current.name).toBe('offline');
  await expect
    .poll(() => modals.dialogs.map(({ props }) => props))
    .toMatchObject([{ message: 'Your order was not sent.' }]);
});

// Text typed in a form, a dialog or a `textarea` keeps the page. The search field is excluded
// although it is in a form, and a checkbox isn't a text field, so both let the offline page open.
test.each([
  ['<form><input></form>', 'main.404'],
  ['<div role="dialog"><input></div>', 'main.404'],
  ['<textarea></textarea>', 'main.404'],
  ['<search><form><input></form></search>', 'offline'],
  ['<form><input type="checkbox"></form>', 'offline'],
])('after input in %s offline mode shows %s', async (markup, page) => {
  const { services, lose } = await openPhone();
  const { offline, router } = services;
  const place = Object.assign(document.createElement('div'), { innerHTML: markup });
  document.body.append(place);
  onTestFinished(() => place.remove());
  place.querySelector('input, textarea')?.dispatchEvent(new Event('input', { bubbles: true }));
  lose(true);
  offline.goOffline();
  // The page name alone can't tell when to check, because in the first three rows it doesn't
  // change.
  await expect.poll(() => offline.isOffline && !router.globals.transition).toBe(true);
  expect([router.globals.current.name, offline.keepsPage]).toEqual([page, page === 'main.404']);

  // The next navigation leads to the offline page.
  await router.stateService.go('main.faq');
  // The hook looks at `isOffline` and not at `keepsPage`, so unsaved input holds off the offline
  // page only until the shopper navigates.
  expect(router.globals.current.name).toBe('offline');
  lose(false);
  offline.goOnline();
  expect(offline.keepsPage).toBe(false);
});

// The phone sets product 101 to 5 while offline, and the other device sets the product of the row
// to 7, before or after that. For the same product the later change wins; changes of different
// products both survive.
test.each([
  ['keeps the offline change over an older one of another device', 101, 'before', { 101: 5 }],
  ['keeps a newer change of another device', 101, 'after', { 101: 7 }],
  ['merges changes of different lines', 502, 'after', { 101: 5, 502: 7 }],
] as const)('the sync after offline mode %s', async (_, id, moment, expected) => {
  const { services, send, lose } = await openPhone();
  const { cartService, offline, productsService, sessionToken } = services;
  const headers = { Authorization: `Bearer ${await sessionToken.getToken()}` };
  // Uses `send`, so the other device stays connected while the phone's requests fail.
  const requestList = async (body?: object): Promise<InStoreList> =>
    (
      await send('/api/v2/user_lists/default', { method: body ? 'PUT' : 'GET', headers, body: JSON.stringify(body) })
    ).json();
  const changeOnOtherDevice = async () => {
    // The pauses on both sides keep the two devices' changes some milliseconds apart, so that it
    // is clear which one is newer.
    await wait(5);
    await requestList({ items: [{ store_product: { id }, quantity: 7 }] });
    await wait(5);
  };
  const apples = await productsService.getProduct(101);
  await cartService.addItem(apples, 1);

  lose(true);
  offline.goOffline();
  // By now `enterOfflineMode` has marked the stores as offline, so the next update is an offline
  // change.
  await expect.poll(() => services.router.globals.current.name).toBe('offline');
  if (moment === 'before') await changeOnOtherDevice();
  await cartService.updateItemQuantity(apples, 5);
  if (moment === 'after') await changeOnOtherDevice();
  expect(services.modals.dialogs).toHaveLength(0);

  lose(false);
  offline.goOnline();
  // `goOnline` starts the sync without returning a promise, so the check repeats until server and
  // phone agree and nothing is left to send.
  await vi.waitFor(async () => {
    const { items } = await requestList();
    expect(Object.fromEntries(items.map((item) => [item.id, item.quantity]))).toEqual(expected);
    expect(cartService.getItem(apples)?.quantity).toBe(expected[101]);
    expect(cartService.currentListStore?.hasUnsentChanges).toBe(false);
  }, 10_000);
});

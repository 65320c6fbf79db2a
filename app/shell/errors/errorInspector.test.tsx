/*
 * Tests how failed requests, chunks and transitions turn into dialogs, against a whole shop with a
 * sandbox server. The tests let requests fail through the sandbox, then check the number of open
 * dialogs, their texts and the page that the router ends on. Many open the 404 page first, so that
 * the failure under test happens after the first transition.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { clickButton, openShop } from '../../testing';
import { loadForAction, loadOnce } from '../lazyLoading';

type Shop = ReturnType<typeof openShop>;

/**
 * Waits until the router has a current state, because failures during the first page change are
 * handled differently, for example by opening the home page on Escape.
 */
async function openFirstPage(signedIn = false) {
  const shop = openShop('/404', { shopper: { intent: 'pickup', signedIn } });
  await expect.poll(() => shop.services.router.globals.current.name).toBeTruthy();
  return shop;
}

// Status 405 counts as a server error, and an empty message falls back to the default text.
// `/facets` is a background path, so its failure opens no dialog.
test.each([
  ['GET /stores', 504, 'The stores are closed.', 'The stores are closed.'],
  ['GET /stores', 405, '', 'Something went wrong...'],
  ['GET /stores', 404, 'There are no stores.', 'There are no stores.'],
  ['GET /facets', 500, 'The stores are closed.', undefined],
])(
  'two failed requests open one dialog: %s with status %i and message "%s" shows %s',
  async (route, status, message, expectedText) => {
    const { sandbox, services } = await openFirstPage();
    const [, path = ''] = route.split('/');
    // Both requests below fail with the same text, which may be open just once.
    sandbox.fail(route, status, 2, { message });
    await Promise.allSettled([services.http.request('GET', [path]), services.http.request('GET', [path])]);
    expect(services.modals.dialogs).toHaveLength(expectedText ? 1 : 0);
    if (expectedText) expect(await screen.findByText(expectedText)).toBeTruthy();
  },
);

// The failure passes through the HTTP layer and is then given to `showError` by the caller as
// well. The second report must not add a dialog.
test.each([
  ['status 503', 503, { message: 'Not today.' }, 'Not today.'],
  ['an expired session', 401, { error: 40102, message: 'Who are you?' }, 'Who are you?'],
  ['a lost connection', 0, {}, 'Connection lost...'],
])('`showError` opens one dialog for %s', async (_, status, body, expectedText) => {
  const { sandbox, services } = await openFirstPage(true);
  // Status 0 in the table stands for no response at all, which the sandbox produces by going
  // offline.
  if (status) sandbox.fail('PATCH /user/context', status, 2, body);
  else sandbox.setOffline(true);
  await services.auth.setIntent('delivery').catch((failure) => services.errorInspector.showError(failure));
  expect(await screen.findByText(expectedText)).toBeTruthy();
  expect(services.modals.dialogs).toHaveLength(1);
});

// Just the dialog's button may lead to the home page. Escape and a page change also close the
// dialog, but must not trigger that redirect.
test.each([
  ['the button “Back to Home” opens the home page', () => clickButton('Back to Home'), 'main.home'],
  ['Escape keeps the page', () => userEvent.keyboard('{Escape}'), 'main.404'],
  ['another navigation is not redirected', (shop: Shop) => shop.services.getHistory().push('/faq'), 'main.faq'],
])('with a server error, %s', async (_, act, page) => {
  const shop = await openFirstPage();
  const { http, modals, router } = shop.services;
  shop.sandbox.fail('GET /stores', 500);
  await http.request('GET', ['stores']).catch(() => {});
  await screen.findByRole('button', { name: 'Reload' });
  await act(shop);
  await expect.poll(() => [modals.dialogs.length, router.globals.current.name]).toEqual([0, page]);
  // A wrong redirect would start after the dialog closes, so the name is checked again once no
  // transition is running.
  await expect.poll(() => router.globals.transition).toBeNull();
  expect(router.globals.current.name).toBe(page);
});

// Here no page has opened behind the dialog, so staying would leave the screen empty.
test('Escape opens the home page if the server error has prevented the first page', async () => {
  const { sandbox, services } = openShop('/product/101', { shopper: { intent: 'pickup' } });
  sandbox.fail('GET /store_products/101', 500);
  await screen.findByRole('button', { name: 'Reload' });
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
});

test('Escape does not replace a first page that is still loading', async () => {
  const { sandbox, services } = openShop('/product/101', { shopper: { intent: 'pickup' } });
  const { auth, http, modals, router } = services;
  // The first page waits for the settings.
  const sendSettings = sandbox.holdRequest('GET /facts/frontend_configs');
  // `showError` ignores failures while there is neither a user nor a session start, so the dialog
  // needs the user first.
  await expect.poll(() => auth.user).toBeTruthy();
  sandbox.fail('GET /stores', 500);
  await http.request('GET', ['stores']).catch(() => {});
  await expect.poll(() => modals.dialogs.length).toBe(1);
  await userEvent.keyboard('{Escape}');
  // Releases the first page after Escape. Had Escape gone to the home page, the product page would
  // not appear.
  sendSettings();
  await expect.poll(() => router.globals.current.name).toBe('main.product');
});

// Neither request brings its own retry callback, so the dialog falls back to `reloadState`, once
// per dialog and not once per request.
test('a lost connection opens one dialog, and “Retry” reloads the page’s data', async () => {
  const { sandbox, services } = await openFirstPage();
  const reload = vi.spyOn(services.rootScope, 'reloadState').mockResolvedValue();
  const sendRequests = () =>
    Promise.allSettled([services.http.request('GET', ['stores']), services.http.request('GET', ['cart'])]);
  // The second round proves that the closed dialog is forgotten and a new one can open.
  for (const times of [1, 2]) {
    sandbox.setOffline(true);
    await sendRequests();
    expect(services.modals.dialogs).toHaveLength(1);
    sandbox.setOffline(false);
    await userEvent.click(await screen.findByRole('button', { name: 'Retry' }));
    await expect.poll(() => reload).toHaveBeenCalledTimes(times);
  }
});

test('several actions that lose the connection open one dialog, and “Retry” continues each of them once', async () => {
  const { sandbox, services } = await openFirstPage();
  const { http, modals } = services;
  // Fails twice and then succeeds, like the two requests below, which are lost twice each.
  const load = vi
    .fn(async () => 'code')
    .mockRejectedValueOnce(new Error())
    .mockRejectedValueOnce(new Error());
  sandbox.loseRequest('GET /stores', 2);
  sandbox.loseRequest('GET /cart', 2);
  const get = vi.spyOn(globalThis, 'fetch');
  const actions = Promise.all([
    http.request('GET', ['stores'], { waitsForRetry: true }),
    http.request('GET', ['cart'], { waitsForRetry: true }),
    loadForAction(services, loadOnce(load)),
  ]);
  // Two requests with two attempts each make 4 fetches, and the chunk has 2 attempts. All three
  // actions now wait for the same dialog.
  await expect.poll(() => [get.mock.calls.length, load.mock.calls.length]).toEqual([4, 2]);
  await clickButton('Retry');
  await actions;
  // One more attempt for each action: 4 + 2 = 6 fetches and 2 + 1 = 3 chunk loads.
  expect([get.mock.calls.length, load.mock.calls.length, modals.dialogs.length]).toEqual([6, 3, 0]);
});

// Leaving the page closes the dialog without a retry, and the waiting request rejects with its
// original failure.
test('a page change cancels an action that waits for “Retry”, without another message', async () => {
  const { sandbox, services } = await openFirstPage();
  const { errorInspector, http, modals, router } = services;
  sandbox.loseRequest('GET /stores', 2);
  const action = http.request('GET', ['stores'], { waitsForRetry: true }).catch((failure) => failure);
  await screen.findByRole('button', { name: 'Retry' });
  await router.stateService.go('main.faq');
  // The failure must already count as shown, otherwise this call would open the connection dialog
  // again.
  errorInspector.showError(await action);
  expect(modals.dialogs).toEqual([]);
});

test('“Retry” opens the first page after its transition failed offline', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = openShop('/', { shopper: { intent: 'pickup' } });
  const { router } = services;
  // Goes offline on the first call alone, so that the retried transition can load its data.
  const goOfflineOnce = vi.fn().mockImplementationOnce(() => sandbox.setOffline(true));
  const stores = () => {
    goOfflineOnce();
    return services.http.request('GET', ['stores']);
  };
  router.stateRegistry.register({ name: 'main.stores', url: '/stores', resolve: { stores } });
  router.stateService.go('main.stores');
  const retry = await screen.findByRole('button', { name: 'Retry' });
  // With no current page to keep, the 503 page is shown behind the dialog. The retry must still
  // lead to the state that failed.
  expect(router.globals.current.name).toBe('main.503');
  sandbox.setOffline(false);
  await userEvent.click(retry);
  await expect.poll(() => router.globals.current.name).toBe('main.stores');
});

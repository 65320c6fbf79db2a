/*
 * Tests how a session ends: by expiry, for registered shoppers and guests, and by logout. Each
 * test opens a shop against a sandbox server, makes chosen routes fail and then checks dialogs,
 * token, storage and page loads. `location` methods are mocked, so a reload or redirect is only
 * recorded; a test that needs the page after it opens a second shop.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, expect, test, vi } from 'vitest';
import { clickButton, mockLocation, openShop } from '../../testing';
import { OneCartService } from './oneCartService';

// Also runs after a failed test, so that fake timers or a mocked `location` don't leak into the
// next one.
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/**
 * For this code the dialog shows the server's own `message`, so the test can find it by that text.
 */
const EXPIRED = { error: 40102, message: 'You are not signed in any more.' };

test('several requests with an expired session show one message, and OK logs the shopper out', async () => {
  const { sandbox, services } = openShop('/404', { shopper: { signedIn: true } });
  await services.auth.ready();
  sandbox.fail('GET /user', 401, 2, EXPIRED);
  sandbox.fail('GET /stores', 401, 1, EXPIRED);
  // `allSettled` lets the test go on when the calls reject. The first failure sets `isMessageOpen`
  // before anything is awaited, so the others return early and one dialog remains.
  await Promise.allSettled([services.auth.fetch(), services.auth.fetch(), services.http.request('GET', ['stores'])]);
  await screen.findByText(EXPIRED.message);
  expect(services.modals.dialogs).toHaveLength(1);

  // After it was dismissed, the next 401 shows it again.
  await userEvent.keyboard('{Escape}');
  // Wait until the dialog is gone: a failure that arrives while the message counts as open is
  // ignored.
  await expect.poll(() => services.modals.dialogs).toEqual([]);
  sandbox.fail('GET /user/profile', 401, 1, EXPIRED);
  await services.auth.getProfile().catch(() => {});
  await userEvent.click(await screen.findByRole('button', { name: 'OK' }));
  // Only OK leads to `auth.logout`. Escape rejects the dialog's promise and keeps the session.
  await expect.poll(() => services.sessionToken.getToken()).toBeNull();
  expect(services.modals.dialogs).toEqual([]);
});

test.each(['main.account.orderHistory.order', 'main.checkout.cartV2'])(
  'a 40103 during a navigation opens the login after the reload and returns to %s',
  async (state) => {
    // This shop plays the page before the reload. Its return page is the target of the pending
    // transition, not the '/404' page it was opened on.
    const first = openShop('/404', { profile: 'inAppCheckout', shopper: { signedIn: true } });
    const { http, router } = first.services;
    await expect.poll(() => router.globals.current.name).toBeTruthy();
    mockLocation('reload');
    for (const route of ['GET /orders/:id', 'GET /stores']) first.sandbox.fail(route, 401, 1, { error: 40103 });
    // The failed request may reject the navigation, which is not what is tested here.
    await router.stateService.go(state, { id: 7001 }).catch(() => {});
    void http.request('GET', ['stores']).catch(() => {});
    await clickButton('OK');
    // The return page is written after OK and before the logout, so it has to be polled for.
    await expect.poll(() => sessionStorage.getItem('logInAgain')).toBeTruthy();
    // The mocked reload loads nothing, so a second shop plays the reloaded page. Both share
    // `sessionStorage`, from which `reopenLogin` takes the page.
    const { services } = openShop('/');
    const leave = mockLocation('assign');
    // One `assign` shows that the login has sent the browser away. `isRedirecting` is still true
    // below because `reopenLogin` resets it only once the login settles.
    await expect.poll(() => leave.mock.calls.length).toBe(1);
    expect(services.legacyStorage.getItem('redirectUrl')).toMatchObject({ state });
    // No shopping mode selector for the temporary guest.
    expect([services.rootScope.isRedirecting, services.modals.dialogs]).toEqual([true, []]);
  },
);

test('the pending login reopens when another tab causes a reload', async () => {
  // Has to be stored before the shop opens, since `reopenLogin` reads it once at the start and
  // removes it.
  sessionStorage.setItem('logInAgain', JSON.stringify({ state: 'main.account.profile', params: {} }));
  const { auth, legacyStorage } = openShop('/404').services;
  const reload = mockLocation('reload');
  await auth.ready();
  expect(sessionStorage.getItem('logInAgain')).toBeNull();
  legacyStorage.setItem('shopper', 'trial 1');
  // Browsers fire `storage` only in the other tabs, so the test sends the event itself.
  window.dispatchEvent(new StorageEvent('storage', { key: 'ls.shopper' }));
  expect(reload).toHaveBeenCalledOnce();
  // The `reloadPage` listener has put the page back, so the login can open again after the reload.
  expect(sessionStorage.getItem('logInAgain')).toBeTruthy();
});

test('a guest with an expired session gets a new one with the same store, mode and cart, and the request is retried', async () => {
  const { sandbox, services } = openShop('/404', {
    shopper: { intent: 'pickup', storeId: 205, cart: [{ id: 101, quantity: 3 }] },
  });
  const { auth, cartService, cartApi, modals, productsService } = services;
  await expect.poll(() => cartService.getCartId()).toBeTruthy();
  const before = auth.user?.id;
  // Fetched while the token still works, so that this request doesn't cause the renewal.
  const bananas = await productsService.getProduct(102);
  // The sandbox has no session for this token.
  await services.sessionToken.setToken('ended');
  // Two requests meet the ended token at the same time, and both must succeed after the renewal.
  await Promise.all([cartService.addItem(bananas, 2), services.http.request('GET', ['stores'])]);
  await expect
    .poll(async () => (await cartApi.get(true)).items.map(({ id, quantity }) => [id, quantity]))
    .toEqual([
      [101, 3],
      [102, 2],
    ]);
  expect(auth.user).toMatchObject({ status: 'trial', store: { id: 205 }, context: { intent: 'pickup' } });
  // A different id proves that a new guest was created and the old one not merely resumed.
  expect(auth.user?.id).not.toBe(before);
  expect(modals.dialogs).toEqual([]);

  // Renews only once if the new session expires immediately.
  sandbox.fail('GET /stores', 401, 9, { error: 40103 });
  // Nine failures outlast the retry, so the 401 reaches the caller instead of starting another
  // renewal.
  await expect(services.http.request('GET', ['stores'])).rejects.toMatchObject({ status: 401 });
  // A guest has no account to log in with after the reload.
  await clickButton('OK');
  await expect.poll(() => services.sessionToken.getToken()).toBeNull();
  expect(sessionStorage.getItem('logInAgain')).toBeNull();
});

test('a guest’s cart is kept when responses are lost during the session renewal', async () => {
  const { sandbox, services } = openShop('/404', { shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 3 }] } });
  const { cartApi, cartService, http, modals, sessionToken } = services;
  await expect.poll(() => cartService.getCartId()).toBeTruthy();
  await sessionToken.setToken('ended');
  vi.useFakeTimers();
  sandbox.loseResponse('PUT /cart', 2);
  // Not awaited yet: with fake timers, waits inside the renewal end only when the test advances
  // the clock.
  const request = http.request('GET', ['stores']);
  // Stops the clock after 1000 of 9000 ms, so that the fetch below falls into the middle of the
  // renewal.
  await vi.advanceTimersByTimeAsync(1000);
  // Another component fetches the new cart while it is still empty.
  await cartService.fetch();
  await vi.advanceTimersByTimeAsync(8000);
  vi.useRealTimers();
  await request;
  // Checks the server's cart and then the client's copy. The quantity must be 3 and not 6, even if
  // a `PUT` whose response was lost is sent again.
  expect((await cartApi.get(true)).items).toMatchObject([{ id: 101, quantity: 3 }]);
  expect(cartService.items).toMatchObject([{ id: 101, quantity: 3 }]);
  expect(modals.dialogs).toEqual([]);
});

test('with a cookie session a failed logout shows an error', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = openShop('/404', { shopper: { signedIn: true } });
  await services.auth.ready();
  const reload = mockLocation('reload');
  // Without a token the client has nothing to delete that would end the session, so a failed
  // `DELETE /auth` must not look like a logout.
  vi.spyOn(services.sessionToken, 'shouldUseToken').mockReturnValue(false);
  sandbox.fail('DELETE /auth', 503);
  // The server still knows the shopper after the failed request.
  sandbox.respondWith('GET /user', () => Response.json(services.auth.user));
  await services.auth.logout();
  await screen.findByText('Something went wrong...');
  expect(reload).not.toHaveBeenCalled();
});

// Each row gives the title, the route that fails (empty for none) and whether the hosted page
// takes over.
test.each([
  ['redirects to the hosted logout page', '', true],
  ['reloads if there is no hosted logout page', 'GET /trellisco/signout-info', false],
  ['reloads if the request fails', 'DELETE /auth', false],
])('`logout` removes the token and %s', async (_, failing, isHandedOver) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = openShop('/404', { shopper: { signedIn: true } });
  await services.auth.ready();
  const reload = mockLocation('reload');
  const redirectToPBT = vi.fn().mockResolvedValue(undefined);
  // Replaces the method on the instance that `get` returns, so the logout must obtain the service
  // the same way.
  services.get(OneCartService).redirectToPBT = redirectToPBT;
  if (failing) sandbox.fail(failing, 503);
  await services.auth.logout();
  expect(await services.sessionToken.getToken()).toBeNull();
  // Exactly one of the two happens: the first row expects 1 redirect and 0 reloads, the others 0
  // and 1.
  expect(redirectToPBT).toHaveBeenCalledTimes(Number(isHandedOver));
  expect(reload).toHaveBeenCalledTimes(Number(!isHandedOver));
});

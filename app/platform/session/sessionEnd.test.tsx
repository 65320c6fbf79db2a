import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, expect, test, vi } from 'vitest';
import { openShop, press, watchLocation } from '../../testing';
import { OneCartService } from './oneCartService';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

const EXPIRED = { error: 40102, message: 'You are not signed in any more.' };

test('an expired session is told once, whoever notices it, and then the shopper is logged out', async () => {
  const { sandbox, services } = openShop('/404', { shopper: { signedIn: true } });
  await services.auth.ready();
  sandbox.fail('GET /user', 401, 2, EXPIRED);
  sandbox.fail('GET /stores', 401, 1, EXPIRED);
  await Promise.allSettled([services.auth.fetch(), services.auth.fetch(), services.http.request('GET', ['stores'])]);
  await screen.findByText(EXPIRED.message);
  expect(services.modals.windows).toHaveLength(1);

  // Dismissed, it comes back with the next refusal.
  await userEvent.keyboard('{Escape}');
  await expect.poll(() => services.modals.windows).toEqual([]);
  sandbox.fail('GET /user/profile', 401, 1, EXPIRED);
  await services.auth.getProfile().catch(() => {});
  await userEvent.click(await screen.findByRole('button', { name: 'OK' }));
  await expect.poll(() => services.sessionToken.getToken()).toBeNull();
  expect(services.modals.windows).toEqual([]);
});

test.each(['main.account.orderHistory.order', 'main.checkout.cartV2'])(
  'who is told to log in again is asked to at once, and led back to where he was going: %s',
  async (left) => {
    const first = openShop('/404', { profile: 'inAppCheckout', shopper: { signedIn: true } });
    const { http, router } = first.services;
    await expect.poll(() => router.globals.current.name).toBeTruthy();
    watchLocation('reload');
    for (const route of ['GET /orders/:id', 'GET /stores']) first.sandbox.fail(route, 401, 1, { error: 40103 });
    await router.stateService.go(left, { id: 7001 }).catch(() => {});
    void http.request('GET', ['stores']).catch(() => {});
    await press('OK');
    await expect.poll(() => sessionStorage.getItem('logInAgain')).toBeTruthy();
    const { services } = openShop('/');
    const leave = watchLocation('assign');
    await expect.poll(() => leave.mock.calls.length).toBe(1);
    expect(services.legacyStorage.getItem('redirectUrl')).toMatchObject({ state: left });
    // Nothing asks the guest that he is until then how he wants to shop.
    expect([services.rootScope.isLeaving, services.modals.windows]).toEqual([true, []]);
  },
);

test('the question for a sign-in outlasts another tab that has the page loaded anew', async () => {
  sessionStorage.setItem('logInAgain', JSON.stringify({ state: 'main.account.profile', params: {} }));
  const { auth, legacyStorage } = openShop('/404').services;
  const reload = watchLocation('reload');
  await auth.ready();
  expect(sessionStorage.getItem('logInAgain')).toBeNull();
  legacyStorage.setItem('shopper', 'trial 1');
  window.dispatchEvent(new StorageEvent('storage', { key: 'ls.shopper' }));
  expect(reload).toHaveBeenCalledOnce();
  expect(sessionStorage.getItem('logInAgain')).toBeTruthy();
});

test('a guest goes on with a new session: store, way and cart are his, and what he pressed happens', async () => {
  const { sandbox, services } = openShop('/404', {
    shopper: { intent: 'pickup', storeId: 205, cart: [{ id: 101, quantity: 3 }] },
  });
  const { auth, cartService, cartApi, modals, productsService } = services;
  await expect.poll(() => cartService.getCartId()).toBeTruthy();
  const before = auth.user?.id;
  const bananas = await productsService.getProduct(102);
  // Whoever keeps that token finds no session.
  await services.sessionToken.setToken('ended');
  await Promise.all([cartService.addItem(bananas, 2), services.http.request('GET', ['stores'])]);
  await expect
    .poll(async () => (await cartApi.get(true)).items.map(({ id, quantity }) => [id, quantity]))
    .toEqual([
      [101, 3],
      [102, 2],
    ]);
  expect(auth.user).toMatchObject({ status: 'trial', store: { id: 205 }, context: { intent: 'pickup' } });
  expect(auth.user?.id).not.toBe(before);
  expect(modals.windows).toEqual([]);

  // A server that ends each session at once is asked for one more, not for ever.
  sandbox.fail('GET /stores', 401, 9, { error: 40103 });
  await expect(services.http.request('GET', ['stores'])).rejects.toMatchObject({ status: 401 });
  // He has no account that the next page could ask for.
  await press('OK');
  await expect.poll(() => services.sessionToken.getToken()).toBeNull();
  expect(sessionStorage.getItem('logInAgain')).toBeNull();
});

test('a guest’s cart outlasts a connection that goes while he gets his new session', async () => {
  const { sandbox, services } = openShop('/404', { shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 3 }] } });
  const { cartApi, cartService, http, modals, sessionToken } = services;
  await expect.poll(() => cartService.getCartId()).toBeTruthy();
  await sessionToken.setToken('ended');
  vi.useFakeTimers();
  sandbox.lose('PUT /cart', 2);
  const asked = http.request('GET', ['stores']);
  await vi.advanceTimersByTimeAsync(1000);
  // Another part of the page meets the new cart before its goods are there.
  await cartService.fetch();
  await vi.advanceTimersByTimeAsync(8000);
  vi.useRealTimers();
  await asked;
  expect((await cartApi.get(true)).items).toMatchObject([{ id: 101, quantity: 3 }]);
  expect(cartService.items).toMatchObject([{ id: 101, quantity: 3 }]);
  expect(modals.windows).toEqual([]);
});

test('where only the server can end the session, a log-out that fails is told', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = openShop('/404', { shopper: { signedIn: true } });
  await services.auth.ready();
  const reload = watchLocation('reload');
  vi.spyOn(services.sessionToken, 'shouldUseToken').mockReturnValue(false);
  sandbox.fail('DELETE /auth', 503);
  sandbox.answer('GET /user', () => Response.json(services.auth.user));
  await services.auth.logout();
  await screen.findByText('Something went wrong...');
  expect(reload).not.toHaveBeenCalled();
});

test.each([
  ['hands over to the maker’s sign-out page', '', true],
  ['reloads without that page', 'GET /trellisco/signout-info', false],
  ['reloads when the server fails', 'DELETE /auth', false],
])('log-out ends the session here and %s', async (_, failing, isHandedOver) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { sandbox, services } = openShop('/404', { shopper: { signedIn: true } });
  await services.auth.ready();
  const reload = watchLocation('reload');
  const handOver = vi.fn().mockResolvedValue(undefined);
  services.get(OneCartService).redirectToPBT = handOver;
  if (failing) sandbox.fail(failing, 503);
  await services.auth.logout();
  expect(await services.sessionToken.getToken()).toBeNull();
  expect(handOver).toHaveBeenCalledTimes(Number(isHandedOver));
  expect(reload).toHaveBeenCalledTimes(Number(!isHandedOver));
});

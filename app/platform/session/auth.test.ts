/*
 * Runs the session against a sandbox server and checks that local changes, logins and fetches
 * leave the right user behind. Several tests give a guest a store or context, log in and then call
 * `auth.fetch`, so that they compare what the server holds and not just the local copy. Others
 * make the sandbox delay, fail or lose a reply to reach states that a normal login passes too
 * quickly.
 */
import { expect, test, vi } from 'vitest';
import type { StoreProduct } from '../../shared/records/product';
import { startServices } from '../../testing';
import { AuthApi } from './authApi';

test('`setIntent` updates the context before the response and stores catering as its `behaveAs` intent', async () => {
  const { services } = startServices('/', { profile: 'catering' });
  const { auth, rootScope } = services;
  await auth.ready();
  await expect.poll(() => services.router.globals.current.name).toBeTruthy();
  const received = vi.fn();
  rootScope.on('auth', received);
  const saved = auth.setIntent('catering');
  expect(auth.getCurrentShoppingMode()).toBe('catering');
  // The reaction to `user` runs within the local change, while `contextUpdated` waits for the
  // request, so only one event has arrived.
  expect(received.mock.calls.map(([event]) => event)).toEqual(['userUpdated']);
  await saved;
  expect(received).toHaveBeenLastCalledWith('contextUpdated', auth.user);
  // `setContext` sent the intent as `pickup` and kept `catering` as the shopping mode.
  // `getCurrentShoppingMode` needs both values to recognize catering.
  expect(await auth.fetch()).toMatchObject({ context: { intent: 'pickup', shopping_mode: 'catering' } });
});

test('a login during the checkout keeps store, shopping mode and postal code', async () => {
  const { services } = startServices('/', { profile: 'inAppCheckout', shopper: { storeId: 205, intent: 'pickup' } });
  const { auth, router } = services;
  await auth.ready();
  // Differs from the guest's initial `pickup`, so a fall back to the starting values would be
  // noticed.
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27707' });
  await router.stateService.go('main.checkout');
  // The failed attempt comes first to show that it doesn't spoil what the next login has to keep.
  await expect(auth.login('emma@example.com', 'wrong')).rejects.toBe('Your email or password is incorrect.');
  await auth.login('emma@example.com', 'groceries1');
  const context = { intent: 'delivery', deliveryPostalCode: '27707' };
  expect(await auth.fetch()).toMatchObject({ status: 'complete', store: { id: 205 }, context });
  // The cart isn't fetched while this flag is set, so it must be reset once the login is done.
  expect(auth.isLoggingInDuringCheckout).toBe(false);
});

test('a login with items in the cart keeps store and shopping mode', async () => {
  // `as const` keeps the literal type of `intent` but makes `cart` a readonly array, hence the
  // copy below.
  const shopper = { storeId: 205, intent: 'pickup', cart: [{ id: 101, quantity: 2 }] } as const;
  const { services } = startServices('/', {
    profile: 'inAppCheckout',
    shopper: { ...shopper, cart: [...shopper.cart] },
  });
  const { auth, cartService } = services;
  await auth.ready();
  await cartService.fetch();
  await auth.login('emma@example.com', 'groceries1');
  expect(await auth.fetch()).toMatchObject({ status: 'complete', store: { id: 205 }, context: { intent: 'pickup' } });
});

test('a login to an account without context keeps the guest’s context', async () => {
  const { services } = startServices('/', { profile: 'inAppCheckout', shopper: { intent: 'pickup' } });
  const { auth } = services;
  await auth.ready();
  const context = { intent: 'delivery', deliveryPostalCode: '27707' } as const;
  await auth.setContext(context);
  await auth.login('noah@example.com', 'groceries1');
  expect(await auth.fetch()).toMatchObject({ status: 'complete', context });
});

test.each(['POST /auth/jwt', 'PATCH /user/context'])(
  'a login succeeds although %s fails or its response is lost',
  async (route) => {
    const { sandbox, services } = startServices('/', { profile: 'inAppCheckout', shopper: { intent: 'pickup' } });
    const { auth, rootScope } = services;
    await auth.ready();
    const received = vi.fn();
    rootScope.on('auth', received);
    if (route.startsWith('POST')) sandbox.loseResponse(route);
    else sandbox.fail(route, 500);
    await auth.login('noah@example.com', 'groceries1');
    expect(auth.user).toMatchObject({ status: 'complete', email: 'noah@example.com' });
    expect(received).toHaveBeenCalledWith('userLoggedIn');
  },
);

test('pending cart changes of a guest are sent before the login request', async () => {
  const { sandbox, services } = startServices('/', { profile: 'ownLogin', shopper: { intent: 'pickup' } });
  const { auth, cartService, get, http } = services;
  await auth.ready();
  const product = await http.request<StoreProduct>('GET', ['store_products', 101]);
  // The delay keeps the cart change unsent for 100 ms. A login that didn't wait for it would end
  // with `hasUnsentChanges` still true.
  sandbox.delay('PUT /cart', 100);
  void cartService.addItem(product, 3);
  // The rejection ends the login at its request, so no later step can be what sent the changes.
  const login = vi.spyOn(get(AuthApi), 'login').mockRejectedValue(undefined);
  await auth.login('emma@example.com', 'groceries1').catch(() => {});
  expect(login).toHaveBeenCalledOnce();
  expect(cartService.currentListStore?.hasUnsentChanges).toBe(false);
});

test('`fetch` keeps profile fields of the same user that `GET /user` does not return', async () => {
  const { sandbox, services } = startServices('/404', { shopper: { signedIn: true, storeId: 312 } });
  const { auth } = services;
  const { context, id, status } = (await auth.ready()) ?? {};
  const fetchUser = (user: object) => {
    sandbox.respondWith('GET /user', () => Response.json({ status, ...user }));
    return auth.fetch();
  };
  // The first reply sets a context, and `getProfile` then adds name and address. The second reply
  // has the same id but no context: the profile fields stay, the context goes. The third has id
  // 99, so nothing of the former user may remain.
  await fetchUser({ id, context });
  await auth.getProfile();
  await fetchUser({ id });
  expect(auth.user).toMatchObject({ first_name: 'Emma', delivery_address: { city: 'Chapel Hill' } });
  expect(auth.user?.context).toBeUndefined();
  await fetchUser({ id: 99 });
  expect(auth.user).toEqual({ id: 99, status });
});

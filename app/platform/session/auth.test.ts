import { expect, test, vi } from 'vitest';
import type { StoreProduct } from '../../shared/records/product';
import { openServices } from '../../testing';
import { registrationBody } from './registration';

test('a new context shows at once; catering is kept as the way of shopping that it behaves as', async () => {
  const { services } = openServices('/', { profile: 'catering' });
  const { auth, rootScope } = services;
  await auth.ready();
  await expect.poll(() => services.router.globals.current.name).toBeTruthy();
  const heard = vi.fn();
  rootScope.on('auth', heard);
  const saved = auth.setIntent('catering');
  expect(auth.getCurrentShoppingMode()).toBe('catering');
  expect(heard.mock.calls.map(([event]) => event)).toEqual(['userUpdated']);
  await saved;
  expect(heard).toHaveBeenLastCalledWith('contextUpdated', auth.user);
  expect(await auth.fetch()).toMatchObject({ context: { intent: 'pickup', shopping_mode: 'catering' } });
});

test('a shopper who signs in during the checkout keeps store, way of shopping and place', async () => {
  const { services } = openServices('/', { profile: 'inAppCheckout', shopper: { storeId: 205, intent: 'pickup' } });
  const { auth, router } = services;
  await auth.ready();
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27707' });
  await router.stateService.go('main.checkout');
  await expect(auth.login('emma@example.com', 'wrong')).rejects.toBe('Your email or password is incorrect.');
  await auth.login('emma@example.com', 'groceries1');
  const context = { intent: 'delivery', deliveryPostalCode: '27707' };
  expect(await auth.fetch()).toMatchObject({ status: 'complete', store: { id: 205 }, context });
  expect(auth.isLoggingInDuringCheckout).toBe(false);
});

test('who signs in with goods in his cart keeps store and way of shopping', async () => {
  const shopper = { storeId: 205, intent: 'pickup', cart: [{ id: 101, quantity: 2 }] } as const;
  const { services } = openServices('/', {
    profile: 'inAppCheckout',
    shopper: { ...shopper, cart: [...shopper.cart] },
  });
  const { auth, cartService } = services;
  await auth.ready();
  await cartService.fetch();
  await auth.login('emma@example.com', 'groceries1');
  expect(await auth.fetch()).toMatchObject({ status: 'complete', store: { id: 205 }, context: { intent: 'pickup' } });
});

test('who has never shopped keeps the delivery that he has chosen as a guest', async () => {
  const { services } = openServices('/', { profile: 'inAppCheckout', shopper: { intent: 'pickup' } });
  const { auth } = services;
  await auth.ready();
  const context = { intent: 'delivery', deliveryPostalCode: '27707' } as const;
  await auth.setContext(context);
  await auth.login('noah@example.com', 'groceries1');
  expect(await auth.fetch()).toMatchObject({ status: 'complete', context });
});

test.each(['POST /auth/jwt', 'PATCH /user/context'])(
  'who has signed in is greeted, whatever becomes of the answer to %s',
  async (route) => {
    const { sandbox, services } = openServices('/', { profile: 'inAppCheckout', shopper: { intent: 'pickup' } });
    const { auth, rootScope } = services;
    await auth.ready();
    const heard = vi.fn();
    rootScope.on('auth', heard);
    if (route.startsWith('POST')) sandbox.lose(route);
    else sandbox.fail(route, 500);
    await auth.login('noah@example.com', 'groceries1');
    expect(auth.user).toMatchObject({ status: 'complete', email: 'noah@example.com' });
    expect(heard).toHaveBeenCalledWith('userLoggedIn');
  },
);

test('what a guest has put into the cart is sent before he signs in', async () => {
  const { sandbox, services } = openServices('/', { profile: 'ownSignIn', shopper: { intent: 'pickup' } });
  const { auth, authModule, cartService, http } = services;
  await auth.ready();
  const product = await http.request<StoreProduct>('GET', ['store_products', 101]);
  sandbox.delay('PUT /cart', 100);
  void cartService.addItem(product, 3);
  const login = vi.spyOn(authModule, 'login').mockRejectedValue(undefined);
  await auth.login('emma@example.com', 'groceries1').catch(() => {});
  expect(login).toHaveBeenCalledOnce();
  expect(cartService.currentEnterpriseService?.hasUnsentChanges).toBe(false);
});

test('a newer answer about the shopper keeps what only his profile tells', async () => {
  const { sandbox, services } = openServices('/404', { shopper: { signedIn: true, storeId: 312 } });
  const { auth } = services;
  const { context, id, status } = (await auth.ready()) ?? {};
  const tellLess = (user: object) => {
    sandbox.answer('GET /user', () => Response.json({ status, ...user }));
    return auth.fetch();
  };
  await tellLess({ id, context });
  await auth.getProfile();
  await tellLess({ id });
  expect(auth.user).toMatchObject({ first_name: 'Emma', delivery_address: { city: 'Chapel Hill' } });
  expect(auth.user?.context).toBeUndefined();
  await tellLess({ id: 99 });
  expect(auth.user).toEqual({ id: 99, status });
});

test('a registration sends only what was filled in', () => {
  const account = { email: 'ann@example.com', password: 'groceries1' };
  expect(registrationBody({ ...account, zip: '27516', city: '', loyaltyNumber: '400100200300' })).toEqual({
    ...account,
    loyalty_cards: [{ card_number: '400100200300' }],
    delivery_address: { postal_code: '27516' },
  });
});

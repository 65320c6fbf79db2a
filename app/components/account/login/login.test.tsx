import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { ApiFailure } from '../../../platform/http/apiFailure';
import type { ExternalLogin } from '../../../platform/session/authApi';
import { OneCartService } from '../../../platform/session/oneCartService';
import { loadActions } from '../../../shell/lazyLoading';
import { clickButton, mockLocation, openShop } from '../../../testing';
import { hasNativeLogin, logInNatively } from './nativeLogin';
import { RecaptchaService } from './recaptchaService';
import { SocialSignOnService } from './socialSignOnService';

/** The shopper turns back, and the browser shows the page as it was left. */
const turnBack = () => window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }));

afterEach(() => {
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

type Shop = ReturnType<typeof openShop>;

const FAILED = 'Something went wrong...';

test.each<[address: string, provider: string | undefined, text?: string]>([
  ['dunmore_idp?token=abc&rx_session_id=1#end', 'dunmore_idp'],
  ['Dunmore_IDP?token=abc', 'Dunmore_IDP'],
  ['pellam_idp?jwt=abc', 'pellam_idp'],
  ['dunmore_idp?token=nobody', 'dunmore_idp', 'We could not sign you in. Please try again.'],
  ['twitter?oauth_token=abc', undefined, FAILED],
  ['google?error=constructor', undefined, FAILED],
  ['nobody?code=1&state=1', undefined, FAILED],
])('whoever comes back to %s is signed in, or told why not', async (path, provider, text) => {
  const address = `/social-redirect/${path}`;
  const { services } = openShop(address);
  const login = vi.spyOn(services.authModule, 'loginExternal');
  expect(window.location.href).not.toMatch(/[?#]/);
  if (text) {
    await screen.findByText(text);
    // Now the shop waits for him.
    await expect.poll(() => services.rootScope.isAppLoading).toBe(false);
    await userEvent.click(screen.getByRole('button', { name: 'Back to Home' }));
  }
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  expect(services.auth.user?.status).toBe(text ? 'trial' : 'complete');
  const redirect_response = window.location.origin + address;
  const request = { identifier_polytype: provider, identifier_data: { redirect_response } };
  expect(login.mock.calls).toEqual(provider ? [[request]] : []);
});

test.each([
  ['main.faq', false, 'main.faq'],
  // It would lead to the sign-in again.
  ['main.account.profile', true, 'main.home'],
])('who turns back at the sign-in that he left %s for reads it where he was', async (left, signedIn, page) => {
  const { redirectService, router } = openShop('/404', { shopper: { signedIn } }).services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  await router.stateService.go(left);
  redirectService.saveRedirectUrl();
  router.urlService.url('/social-redirect/google?error=access_denied');
  await screen.findByText(/^You haven’t signed in/);
  expect(router.globals.current.name).toBe(page);
});

test('a connection that is lost on the way back is tried again from there', async () => {
  const { sandbox, services } = openShop('/social-redirect/dunmore_idp?token=abc');
  vi.spyOn(services.authModule, 'loginExternal').mockImplementationOnce((body) => {
    sandbox.setOffline(true);
    return services.http.request('POST', ['auth', 'external'], { body, quiet: true });
  });
  const retry = await screen.findByRole('button', { name: 'Retry' });
  expect(services.modals.dialogs).toHaveLength(1);
  sandbox.setOffline(false);
  await userEvent.click(retry);
  await expect.poll(() => services.auth.user?.status).toBe('complete');
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
});

test.each([
  ['redirectOneCartCheckout', undefined, 'checkout', /checkout/],
  ['redirectOneCartOrderStatus', '7001', 'orderStatus', /orders/],
  ['redirectOneCartOrderStatus', 'cd7001', 'certified_delivery', /orders/],
])('who was on the way to the maker’s pages (%s, %s) goes on after the sign-in', async (context, id, action, page) => {
  const { services } = openShop('/social-redirect/dunmore_idp?token=abc');
  const { get, legacyStorage, rootScope } = services;
  const handOver = vi.fn().mockReturnValue(new Promise(() => {}));
  get(OneCartService).redirectToPBT = handOver;
  const hear = vi.fn();
  rootScope.on('auth', hear);
  legacyStorage.setItem('loginContext', context);
  legacyStorage.setItem('tlOrderId', id);
  await expect.poll(() => handOver.mock.calls).toEqual([[expect.stringMatching(page), expect.any(String), action]]);
  expect(hear).toHaveBeenCalledWith('postUserExternalLoggedIn', context);
  expect(legacyStorage.keys()).not.toContain('loginContext');
  expect(legacyStorage.keys()).not.toContain('tlOrderId');
});

test('a page that needs a sign-in is remembered while the shopper is away, and given up when they turn back', async () => {
  const { services } = openShop('/no-such-page');
  const { legacyStorage, registrationService, rootScope, router } = services;
  await screen.findByRole('heading', { name: 'Page not found' });
  const leave = mockLocation('assign');
  const asking = registrationService.promptLogin({ state: 'main.shop', params: { page: '2' } });
  await expect.poll(() => leave.mock.calls.length).toBe(1);
  expect(leave.mock.calls[0]?.[0]).toMatch(
    /\/sign-in\?source=shopweb&redirect_uri=http%3A%2F%2F\S+%2Fsocial-redirect%2Fdunmore_idp&response_type=token$/,
  );
  expect(legacyStorage.getItem('redirectUrl')).toEqual({ state: 'main.shop', params: { page: '2' } });
  expect(legacyStorage.getItem('loginContext')).toBe('promptLogin');
  expect(rootScope.isAppLoading).toBe(false);
  turnBack();
  await asking;
  expect(router.globals.current.name).toBe('main.home');
});

test('a guest whose session has ended over night leaves for the sign-in with his cart', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 3 }] } });
  const { cartApi, cartService, registrationService, sessionToken } = services;
  await expect.poll(() => cartService.getCartId()).toBeTruthy();
  await loadActions(services);
  await sessionToken.setToken('ended');
  const leave = mockLocation('assign');
  registrationService.open('login').catch(() => {});
  await expect.poll(() => leave.mock.calls.length).toBe(1);
  expect(await sessionToken.getToken()).not.toBe('ended');
  expect((await cartApi.get(true)).items).toMatchObject([{ id: 101, quantity: 3 }]);
});

test('a guest whom the server doesn’t answer leaves for the sign-in all the same', async () => {
  const { sandbox, services } = openShop('/no-such-page');
  const { registrationService, rootScope } = services;
  await screen.findByRole('heading', { name: 'Page not found' });
  await loadActions(services);
  sandbox.holdRequest('GET /user');
  const leave = mockLocation('assign');
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  registrationService.open('login').catch(() => {});
  await vi.advanceTimersByTimeAsync(100);
  expect(rootScope.isAppLoading).toBe(true);
  await vi.advanceTimersByTimeAsync(5000);
  expect(leave).toHaveBeenCalledOnce();
});

test.each<[who: string, address: string, phone: boolean, ask: (shop: Shop) => Promise<unknown>, state: string]>([
  [
    'a guest with a link to an order',
    '/no-such-page',
    false,
    async ({ services }) => services.router.stateService.go('main.account.ordertl', { id: '7005' }).catch(() => {}),
    'main.account.orderHistory',
  ],
  ['a guest who wants to see his orders', '/', true, () => clickButton('Login'), 'main.account.orderHistory'],
  [
    'who has chosen a new password',
    '/change-password?resetToken=abc',
    false,
    async ({ sandbox }) => {
      sandbox.respondWith('PUT /user/password_reset/:token', () => Response.json({ message: 'Changed.' }));
      for (const name of [/^New/, /^Confirm/]) await userEvent.type(await screen.findByLabelText(name), 'groceries2');
      await clickButton('Change Password');
      await clickButton('Login');
    },
    'main.home',
  ],
])('%s is led on from the sign-in elsewhere', async (_, address, phone, ask, state) => {
  const shop = openShop(address, { phone, shopper: { intent: 'pickup' } });
  await expect.poll(() => shop.services.router.globals.current.name).toBeTruthy();
  const leave = mockLocation('assign');
  await ask(shop);
  await expect.poll(() => leave.mock.calls.length).toBe(1);
  expect(shop.services.legacyStorage.getItem('redirectUrl')).toMatchObject({ state });
});

test('who has signed in for an order at the maker’s finds his orders behind it', async () => {
  const { services } = openShop('/social-redirect/dunmore_idp?token=abc');
  const { get, legacyStorage, router } = services;
  const handOver = vi.fn().mockResolvedValue(undefined);
  get(OneCartService).redirectToPBT = handOver;
  legacyStorage.setItem('redirectUrl', { state: 'main.account.orderHistory.order', params: { id: '7005' } });
  await expect.poll(() => router.globals.current.name).toBe('main.account.orderHistory');
  expect(handOver).toHaveBeenCalledOnce();
});

test('a link that signs another shopper in says so, gives him nothing of the one before, and lets him out', async () => {
  const { services } = openShop('/social-redirect/dunmore_idp?token=noah', { shopper: { signedIn: 'olivia' } });
  const logOut = vi.spyOn(services.auth, 'logout').mockResolvedValue();
  await screen.findByText('You are now signed in as noah@example.com.');
  expect((await services.auth.fetch()).context).not.toMatchObject({ intent: 'delivery' });
  await clickButton('Log Out');
  expect(logOut).toHaveBeenCalledOnce();
});

test('who signs in before the page has come is led back to that page', async () => {
  const { sandbox, services } = openShop('/shop/categories/5', { shopper: { intent: 'pickup' } });
  sandbox.delay('GET /categories', 1000);
  mockLocation('assign');
  await userEvent.click(await screen.findByRole('button', { name: 'Sign In / Sign Up' }));
  const target = { state: 'main.shop.category', params: { category_id: '5' } };
  await expect.poll(() => services.legacyStorage.getItem('redirectUrl')).toMatchObject(target);
});

const CHOSEN = { store: { id: 205 }, context: { intent: 'delivery' } };

const CART = [{ id: 101, quantity: 1 }];

test.each([
  ['to order', CART, 'redirectOneCartCheckout', 0, CHOSEN, [true, false]],
  [
    'to order, and can’t have them',
    CART,
    'redirectOneCartCheckout',
    400,
    { context: { intent: 'pickup' } },
    [false, true],
  ],
  ['with goods in his cart', CART, null, 0, CHOSEN, [false, false]],
  ['without any', [], null, 0, { store: { id: 312 }, context: { intent: 'pickup' } }, [false, false]],
])('a guest’s store and way of shopping when he signs in %s', async (_, cart, reason, refusal, expected, next) => {
  const { sandbox, services } = openShop('/social-redirect/dunmore_idp?token=abc', {
    shopper: { intent: 'delivery', storeId: 205, cart },
  });
  const { auth, get, legacyStorage, router, shoppingSelectorService } = services;
  const handOver = vi.fn().mockReturnValue(new Promise(() => {}));
  get(OneCartService).redirectToPBT = handOver;
  legacyStorage.setItem('loginContext', reason);
  if (refusal) sandbox.fail('PATCH /user/context', refusal);
  await expect.poll(() => router.globals.current.name).toBe('main.home');
  await expect.poll(() => [handOver.mock.calls.length > 0, shoppingSelectorService.isShowing()]).toEqual(next);
  expect(await auth.fetch()).toMatchObject({ status: 'complete', ...expected });
  shoppingSelectorService.closeModal();
  await expect.poll(() => handOver.mock.calls.length).toBe(reason ? 1 : 0);
});

test.each([
  ['pickup', 702],
  ['delivery', 205],
] as const)(
  'who keeps %s from store %i with his sign-in reads which of his older goods he can’t have',
  async (intent, storeId) => {
    const { sandbox, services } = openShop('/no-such-page', { shopper: { intent, storeId, cart: CART } });
    const { auth, cartService, router } = services;
    sandbox.newShopper({ signedIn: true, intent: 'pickup', storeId: 312, cart: [{ id: 1101, quantity: 1 }] });
    await expect.poll(() => router.globals.current.name).toBe('main.404');
    await cartService.fetch();
    await auth.login('emma@example.com', 'groceries1');
    await screen.findByText(/^These products in your cart aren’t available at Dunmore [^,]+: [^,]+\.$/);
    expect(auth.getStore()).toBe(storeId);
  },
);

test.each([
  ['has closed the question how he shops', 'pickup'],
  ['was never asked how he shops', undefined],
] as const)('a guest who %s does it as in his account once he has signed in', async (_, intent) => {
  const { services } = openShop('/no-such-page', { shopper: { intent, cart: CART } });
  const { auth, cartService, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  await cartService.fetch();
  await auth.login('olivia@example.com', 'groceries1');
  expect(await auth.fetch()).toMatchObject(CHOSEN);
});

test.each([
  ['/no-such-page', 'main.404'],
  ['/checkout/cart', 'main.checkout.cartV2'],
])(
  'a guest who comes to the store of his account on %s reads which of his goods it doesn’t sell',
  async (address, page) => {
    const cart = [...CART, { id: 1101, quantity: 1 }];
    const { sandbox, services } = openShop(address, { profile: 'inAppCheckout', shopper: { intent: 'pickup', cart } });
    const { auth, cartService, router } = services;
    sandbox.newShopper({ signedIn: true, intent: 'pickup', storeId: 702 });
    await expect.poll(() => router.globals.current.name).toBe(page);
    await cartService.fetch();
    await auth.login('emma@example.com', 'groceries1');
    await screen.findByText(/^These products in your cart aren’t available at Dunmore [^,]+: [^,]+\.$/);
  },
);

test('a guest with a list for the store isn’t told that its goods can’t be had in the cart', async () => {
  const { services } = openShop('/no-such-page', { profile: 'inStoreList', shopper: { intent: 'instore' } });
  const { auth, cartService, modals, productsService, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  await cartService.addItem(await productsService.getProduct(102));
  await auth.login('emma@example.com', 'groceries1');
  await expect.poll(() => cartService.items).toMatchObject([{ id: 102 }]);
  expect(modals.dialogs).toEqual([]);
});

test.each([
  ['with goods', CART],
  ['on his way to the checkout', []],
])('a guest %s leaves alone the order that his account is changing elsewhere', async (_, cart) => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'delivery', storeId: 205, cart } });
  const { auth, cartApi, cartService, cartStoreService, router, userApi } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  await cartService.fetch();
  const headers = {
    Authorization: `Bearer ${sandbox.newShopper({ signedIn: 'emma' })}`,
    'content-type': 'application/json',
  };
  const body = JSON.stringify({ order: { id: 7001 } });
  await sandbox.fetch(
    new Request(new URL('/api/v2/cart/modify_order', window.location.href), { method: 'POST', headers, body }),
  );
  services.legacyStorage.setItem('redirectUrl', { state: 'main.checkout.cart' });
  services.legacyStorage.setItem('loginContext', 'redirectOneCartCheckout');
  await auth.login('emma@example.com', 'groceries1');
  await expect.poll(() => cartStoreService.fields?.order?.id).toBe(7001);
  await expect.poll(async () => (await cartApi.get(true)).items).not.toContainEqual(expect.objectContaining(CART[0]));
  expect(services.modals.dialogs).toHaveLength(cart.length);
  expect(services.redirectService.redirectsTo('main.checkout')).toBe(!cart.length);
  expect(services.legacyStorage.keys().includes('loginContext')).toBe(!cart.length);
  expect((await userApi.user.get()).store?.id).toBe(312);
  await cartService.cancelOrderModification();
  await expect.poll(async () => (await cartApi.get(true)).items).toMatchObject(cart);
});

test.each<[what: string, trouble: (server: ReturnType<typeof openShop>['sandbox']) => void]>([
  ['that gets no session', (server) => server.loseResponse('POST /user_sessions')],
  ['of a closed shop', (server) => server.fail('POST /user_sessions', 503, 1, { error: 50301 })],
])('who comes back to a page %s is signed in by the one that is loaded next', async (_, trouble) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const address = '/social-redirect/dunmore_idp?token=abc#end';
  trouble(openShop(address).sandbox);
  const reload = mockLocation('reload');
  const button = await screen.findByRole('button', { name: 'Reload' });
  expect(window.location.href).not.toMatch(/[?#]/);
  await userEvent.click(button);
  await expect.poll(() => reload).toHaveBeenCalledOnce();
  expect(window.location.href).toBe(window.location.origin + address);
});

test('a sign-in of which only the answer was lost holds', async () => {
  const { services } = openShop('/social-redirect/dunmore_idp?token=abc');
  const { authModule } = services;
  const { loginExternal } = authModule;
  const login = vi.spyOn(authModule, 'loginExternal').mockImplementationOnce(async (body) => {
    await loginExternal.call(authModule, body);
    throw new ApiFailure({ method: 'POST', url: '' });
  });
  await userEvent.click(await screen.findByRole('button', { name: 'Retry' }));
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  expect(services.auth.user?.status).toBe('complete');
  expect(login).toHaveBeenCalledOnce();
});

const SITE = 'https://www.dunmore.example/recipes?id=1&x=2';

test.each([
  ['/login?norender&redirect=', SITE, { href: SITE }],
  ['/login?redirect=', 'https://elsewhere.example/', { state: 'main.home' }],
  ['/logout?redirect=', SITE, { href: SITE }],
])('%s%s leaves for the retailer’s page', async (path, redirect, target) => {
  const leave = mockLocation('assign');
  const dotComModule = { enable: true, url: 'https://www.dunmore.example' };
  const { services } = openShop(path + encodeURIComponent(redirect), { profile: { config: { dotComModule } } });
  await expect.poll(() => leave.mock.calls.flat().join()).toMatch(path.includes('login') ? /sign-in/ : /sign-out/);
  expect(services.router.globals.current.name).toBe('main.home');
  expect(services.legacyStorage.getItem('redirectUrl')).toMatchObject(target);
});

test.each([
  ['the retailer’s page that led there', SITE],
  ['the home page', ''],
])('the sign-in that is a page leads to %s', async (_, redirect) => {
  const leave = mockLocation('assign');
  const dotComModule = { enable: true, url: 'https://www.dunmore.example' };
  const { services } = openShop(`/social-sign-on?redirect=${encodeURIComponent(redirect)}`, {
    profile: { config: { dotComModule, googleRecaptcha: { enabled: false } } },
    shopper: { intent: 'pickup' },
  });
  await userEvent.type(await screen.findByLabelText(/^Email/), 'emma@example.com');
  await userEvent.type(screen.getByLabelText(/^Password/), 'groceries1{Enter}');
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  if (redirect) await expect.poll(() => leave.mock.calls).toEqual([[redirect]]);
  else expect(leave).not.toHaveBeenCalled();
});

test('a generic identity provider wins over the retailer’s own', async () => {
  const logoutRequestParams = { postLogoutRedirectUriKey: 'back', postLogoutRedirectUriValue: '/?a' };
  const serviceParams = { clientId: 'shop', logoutUrl: 'https://id.example/out', logoutRequestParams };
  const { services } = openShop('/', { profile: { config: { externalOAuth2: { enabled: true, serviceParams } } } });
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  const leave = mockLocation('assign');
  void services.registrationService.open('login').catch(() => {});
  await expect.poll(() => leave.mock.calls).toEqual([[expect.stringMatching(/\/identity\/external_oauth2_idp$/)]]);
  void services.registrationService.open('logout').catch(() => {});
  await expect.poll(() => leave.mock.lastCall).toEqual(['https://id.example/out?client_id=shop&back=%2F%3Fa']);
});

test('who comes back from a page elsewhere as another shopper has nothing of the one before', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { signedIn: 'emma' } });
  const { auth, rootScope, sessionToken, userService } = services;
  await auth.ready();
  const [card] = await userService.getLoyaltyCards();
  const hear = vi.fn();
  rootScope.on('auth', hear);
  await sessionToken.setToken(sandbox.newShopper({ signedIn: 'noah' }));
  await auth.reloadIfUserChanged();
  expect(auth.user?.email).toBe('noah@example.com');
  expect(hear).toHaveBeenCalledWith('userLoggedIn');
  await expect.poll(() => userService.loyaltyCards).not.toContainEqual(card);
});

test('without an identity provider a window opens, also when the host page asks for it', async () => {
  const { services } = openShop('/no-such-page', { profile: 'ownSignIn' });
  const { kovraCommService, registrationService, userAnalytics } = services;
  await screen.findByRole('heading', { name: 'Page not found' });
  const leaveForm = vi.spyOn(userAnalytics, 'logUserRegistrationExit');
  const ask = (targetScreen: string) =>
    kovraCommService.send({ eventType: 'kovra-open-login-register-modal', payload: { targetScreen } });
  ask('forgot');
  ask('register');
  expect((await screen.findByRole('tab', { name: 'Register' })).ariaSelected).toBe('true');
  await userEvent.click(screen.getByRole('tab', { name: 'Login' }));
  expect(leaveForm).toHaveBeenCalledOnce();

  const asking = registrationService.promptLogin({ keepsPageOnDismiss: true });
  await expect.poll(() => screen.queryByRole('tab', { name: 'Register' })).toBeNull();
  await userEvent.keyboard('{Escape}');
  expect(services.modals.dialogs).toHaveLength(1);
  services.modals.dismissAll();
  await asking;
  expect(services.router.globals.current.name).toBe('main.404');
});

test('without an identity provider the address for logging out ends the session, and leads a guest home', async () => {
  const { services } = openShop('/logout', { profile: 'ownSignIn', shopper: { signedIn: true } });
  const handOver = vi.fn().mockResolvedValue(undefined);
  services.get(OneCartService).redirectToPBT = handOver;
  await expect.poll(() => handOver.mock.calls.length).toBe(1);
  expect(await services.sessionToken.getToken()).toBeNull();

  const guest = openShop('/logout', { profile: 'ownSignIn', shopper: { intent: 'pickup' } }).services;
  const logOut = vi.spyOn(guest.auth, 'logout');
  await expect.poll(() => guest.rootScope.isAppLoading).toBe(false);
  expect(guest.router.globals.current.name).toBe('main.home');
  expect([guest.modals.dialogs, logOut.mock.calls]).toEqual([[], []]);
});

test('an account from elsewhere is linked to the shop’s own with its password', async () => {
  const { services } = openShop('/no-such-page', { profile: { config: { googleRecaptcha: { enabled: false } } } });
  await screen.findByRole('heading', { name: 'Page not found' });
  const social_accounts = [{ provider: 'apple', status: false, signature: 'apple-emma' }];
  const login = { identifier_polytype: 'apple', social_email: 'emma@example.com', user: { social_accounts } };
  const linking = services.get(SocialSignOnService).goToSocialLinkFlow(login as ExternalLogin);
  const link = await screen.findByRole<HTMLButtonElement>('button', { name: 'Link Account' });
  expect(link.disabled).toBe(true);
  const password = screen.getByLabelText(/^Password/);
  await userEvent.type(password, 'guess{Enter}');
  await screen.findByText('Your email or password is incorrect.');
  await userEvent.clear(password);
  await userEvent.type(password, 'groceries1{Enter}');
  expect(await linking).toEqual({ linked: true });
  expect(services.auth.user?.social_accounts).toContainEqual({ ...social_accounts[0], status: true });
});

test('the bot check in a window of its own gives its token, or ends with it', async () => {
  const render = vi.fn();
  vi.stubGlobal('grecaptcha', { enterprise: { render } });
  const page = window as unknown as Record<'recaptchaOnLoad' | 'onRecaptchaCheckboxExpired', () => void> & {
    onRecaptchaCheckboxSuccess: (token: string) => void;
  };
  const { services } = openShop('/no-such-page');
  const setup = { action: 'CHECKOUT', onRecaptchaSuccess: vi.fn(), onRecaptchaExpired: vi.fn() } as const;
  const recaptchaService = services.get(RecaptchaService);
  const first = recaptchaService.openRecaptchaInModal(setup);
  await expect.poll(() => page.recaptchaOnLoad).toBeTypeOf('function');
  page.recaptchaOnLoad();
  await expect.poll(() => render.mock.calls).toEqual([['g-recaptcha-CHECKOUT-1', { s: expect.any(String) }]]);
  page.onRecaptchaCheckboxSuccess('token');
  await first;
  expect(setup.onRecaptchaSuccess).toHaveBeenCalledWith('token');

  const second = recaptchaService.openRecaptchaInModal(setup);
  await expect.poll(() => render.mock.calls.length).toBe(2);
  page.onRecaptchaCheckboxExpired();
  await expect(second).rejects.toBeUndefined();
  expect(setup.onRecaptchaExpired).toHaveBeenCalledOnce();
});

test.each([
  [
    'google',
    { plugins: { googleplus: { login: (_: unknown, success: (result: object) => void) => success({ id: 1 }) } } },
  ],
  [
    'facebook',
    {
      Capacitor: {
        isNativePlatform: () => true,
        isPluginAvailable: () => true,
        Plugins: { FacebookLogin: { login: async () => ({ accessToken: { token: 'a' } }) } },
      },
    },
  ],
])('the phone app signs in at %s through its plug-in', async (provider, globals) => {
  for (const [name, value] of Object.entries({ cordova: {}, ...globals })) vi.stubGlobal(name, value);
  const finish = vi.fn(async () => {});
  expect([hasNativeLogin(provider), hasNativeLogin('twitter')]).toEqual([true, false]);
  await logInNatively(provider, {}, finish);
  const facebook = { accessToken: { token: 'a' }, authResponse: { accessToken: 'a' } };
  expect(finish).toHaveBeenCalledWith(provider === 'facebook' ? facebook : { id: 1 });
});

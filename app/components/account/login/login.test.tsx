/*
 * Exercises login and logout through a whole shop that `openShop` starts at a URL, with `sandbox`
 * as its server. A test typically prepares the shopper, the stored redirect data or a network
 * fault, triggers the login, and then polls until the router, the user or a mocked redirect
 * reaches the expected state. Navigation away from the page is replaced by mocks, because a real
 * one would end the test. The fixtures `CHOSEN` and `CART` are shared by several tests about which
 * store, mode and items survive a login.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { ApiFailure } from '../../../platform/http/apiFailure';
import { AuthApi, type ExternalLogin } from '../../../platform/session/authApi';
import { OneCartService } from '../../../platform/session/oneCartService';
import { loadActions } from '../../../shell/lazyLoading';
import { clickButton, mockLocation, openShop } from '../../../testing';
import { hasNativeLogin, logInNatively } from './nativeLogin';
import { RecaptchaService } from './recaptchaService';
import { SocialSignOnService } from './socialSignOnService';

/** Simulates Back to this page in the back/forward cache. */
const restorePage = () => window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }));

afterEach(() => {
  // Globals such as `grecaptcha` and `cordova` would otherwise still be there in the next test and
  // change what the shop detects.
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

type Shop = ReturnType<typeof openShop>;

const DENIED = 'The resource owner or authorization server denied the request.';
const FAILED = 'Something went wrong...';

// `provider` is the name expected in the login request, and `undefined` means that no request may
// be sent. The name keeps its case, as `Dunmore_IDP` shows. `constructor` is a property that plain
// objects inherit, so a bare lookup of the error code in an object of messages would find a
// function instead of nothing.
test.each<[url: string, provider: string | undefined, text?: string]>([
  ['dunmore_idp?token=abc&rx_session_id=1#end', 'dunmore_idp'],
  ['Dunmore_IDP?token=abc', 'Dunmore_IDP'],
  ['pellam_idp?jwt=abc', 'pellam_idp'],
  ['dunmore_idp?token=nobody', 'dunmore_idp', 'We could not sign you in. Please try again.'],
  ['twitter?oauth_token=abc', undefined, FAILED],
  ['google?error=access_denied', undefined, DENIED],
  ['google?error=constructor', undefined, FAILED],
  ['nobody?code=1&state=1', undefined, FAILED],
])('the callback %s logs the shopper in or shows an error', async (path, provider, text) => {
  const url = `/social-redirect/${path}`;
  const { services } = openShop(url);
  const login = vi.spyOn(services.get(AuthApi), 'loginExternal');
  // The query and the fragment have to be gone as soon as the shop is open, so that the token
  // doesn't stay in the address. The request below must still contain the full URL, including
  // `#end`.
  expect(window.location.href).not.toMatch(/[?#]/);
  if (text) {
    await screen.findByText(text);
    // The loading bar ends while the dialog is open.
    await expect.poll(() => services.rootScope.isAppLoading).toBe(false);
    await userEvent.click(screen.getByRole('button', { name: 'Back to Home' }));
  }
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  expect(services.auth.user?.status).toBe(text ? 'trial' : 'complete');
  const redirect_response = window.location.origin + url;
  const request = { identifier_polytype: provider, identifier_data: { redirect_response } };
  // Compares the complete list of calls: exactly one request for a known provider, and none if the
  // callback is refused beforehand.
  expect(login.mock.calls).toEqual(provider ? [[request]] : []);
});

test('the chunk of the next page is loaded while the login request is pending', async () => {
  const { sandbox, services } = openShop('/social-redirect/dunmore_idp?token=abc');
  // The target has to be stored before the callback is handled, because it determines which page's
  // chunk is fetched early.
  services.legacyStorage.setItem('redirectUrl', { state: 'main.faq' });
  const load = vi.spyOn(services.router.stateRegistry.get('main.faq')?.data, 'fetch');
  // The login gets no answer during the test, so a call of `load` proves that the chunk doesn't
  // wait for it. Vitest runs the returned function when the test ends.
  onTestFinished(sandbox.holdRequest('POST /auth/external'));
  await expect.poll(() => load.mock.calls.length).toBe(1);
});

test('a callback can be retried after a connection loss', async () => {
  const { sandbox, services } = openShop('/social-redirect/dunmore_idp?token=abc');
  // Replaces just the first call. It cuts the connection and then sends a real request, so the
  // failure is the one that the HTTP layer produces itself. The retry reaches the original method.
  vi.spyOn(services.get(AuthApi), 'loginExternal').mockImplementationOnce((body) => {
    sandbox.setOffline(true);
    return services.http.request('POST', ['auth', 'external'], { body, quiet: true });
  });
  const retry = await screen.findByRole('button', { name: 'Retry' });
  // The failure must lead to a single dialog, not to one from the callback and another from the
  // general error handling.
  expect(services.modals.dialogs).toHaveLength(1);
  sandbox.setOffline(false);
  await userEvent.click(retry);
  await expect.poll(() => services.auth.user?.status).toBe('complete');
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
});

// The stored context and order id select the hosted page and the action. Id `7001` leads to
// `orderStatus`, whereas `cd7001` leads to `certified_delivery`, so the prefix decides. The
// checkout needs no id.
test.each([
  ['redirectOneCartCheckout', undefined, 'checkout', /checkout/],
  ['redirectOneCartOrderStatus', '7001', 'orderStatus', /orders/],
  ['redirectOneCartOrderStatus', 'cd7001', 'certified_delivery', /orders/],
])(
  'after the login the redirect to the hosted pages continues (%s, order %s, action %s)',
  async (context, id, action, page) => {
    const { services } = openShop('/social-redirect/dunmore_idp?token=abc');
    const { get, legacyStorage, rootScope } = services;
    // Stays pending, as if the browser were leaving the page, so code that awaits the redirect
    // doesn't continue.
    const redirectToPBT = vi.fn().mockReturnValue(new Promise(() => {}));
    get(OneCartService).redirectToPBT = redirectToPBT;
    const listener = vi.fn();
    rootScope.on('auth', listener);
    legacyStorage.setItem('loginContext', context);
    legacyStorage.setItem('tlOrderId', id);
    await expect
      .poll(() => redirectToPBT.mock.calls)
      .toEqual([[expect.stringMatching(page), expect.any(String), action]]);
    expect(listener).toHaveBeenCalledWith('postUserExternalLoggedIn', context);
    // Both entries must be used up, or a later login could repeat this redirect.
    expect(['loginContext', 'tlOrderId'].map((key) => legacyStorage.getItem(key))).toEqual([null, null]);
  },
);

test('`promptLogin` stores the requested page, and goes home if the shopper navigates back', async () => {
  const { services } = openShop('/no-such-page');
  const { legacyStorage, registrationService, rootScope, router } = services;
  await screen.findByRole('heading', { name: 'Page not found' });
  const assign = mockLocation('assign');
  // Not awaited here, because the promise is expected to stay pending until the shopper returns to
  // this page.
  const login = registrationService.promptLogin({ state: 'main.shop', params: { page: '2' } });
  await expect.poll(() => assign.mock.calls.length).toBe(1);
  expect(assign.mock.calls[0]?.[0]).toMatch(
    /\/sign-in\?source=shopweb&redirect_uri=http%3A%2F%2F\S+%2Fsocial-redirect%2Fdunmore_idp&response_type=token$/,
  );
  expect(legacyStorage.getItem('redirectUrl')).toEqual({ state: 'main.shop', params: { page: '2' } });
  expect(legacyStorage.getItem('loginContext')).toBe('promptLogin');
  expect(rootScope.isAppLoading).toBe(false);
  // The shopper comes back without a login. Since `keepsPageOnDismiss` wasn't passed, the prompt
  // ends on the home page instead of the page that was open.
  restorePage();
  await login;
  expect(router.globals.current.name).toBe('main.home');
});

test('an expired guest session is renewed with its cart before the redirect to the login', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 3 }] } });
  const { cartApi, cartService, registrationService, sessionToken } = services;
  // The guest's cart has to exist before the token is replaced, or there would be nothing to carry
  // over.
  await expect.poll(() => cartService.getCartId()).toBeTruthy();
  await loadActions(services);
  // The server doesn't know this token, so the next request finds the session expired.
  await sessionToken.setToken('ended');
  const assign = mockLocation('assign');
  // The `catch` prevents an unhandled rejection, since nobody waits for this login after the
  // mocked redirect.
  registrationService.open('login').catch(() => {});
  await expect.poll(() => assign.mock.calls.length).toBe(1);
  expect(await sessionToken.getToken()).not.toBe('ended');
  // Reads the cart from the server with the renewed token: three units of product 101 must have
  // moved to the new session.
  expect((await cartApi.get(true)).items).toMatchObject([{ id: 101, quantity: 3 }]);
});

test('the login opens after 5 s if the session request is still pending', async () => {
  const { sandbox, services } = openShop('/no-such-page');
  const { registrationService, rootScope } = services;
  await screen.findByRole('heading', { name: 'Page not found' });
  // Loads the chunk beforehand, so that its loading time is not part of the simulated wait.
  await loadActions(services);
  sandbox.holdRequest('GET /user');
  const assign = mockLocation('assign');
  // Fakes `setTimeout` alone, so that other timers and the clock keep running. Real timers are
  // restored when the test ends.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  registrationService.open('login').catch(() => {});
  await vi.advanceTimersByTimeAsync(100);
  expect(rootScope.isAppLoading).toBe(true);
  // Together with the first 100 ms this makes 5100 ms, just past the limit of 5 s, while `GET
  // /user` is still held.
  await vi.advanceTimersByTimeAsync(5000);
  expect(assign).toHaveBeenCalledOnce();
});

// `ask` brings the guest to the login, and `state` is the page stored for afterwards. The link to
// order 7005 stores the order history rather than the order, because `requestLoginForPage` uses
// the history as the page behind a hosted order.
test.each<[title: string, url: string, phone: boolean, ask: (shop: Shop) => Promise<unknown>, state: string]>([
  [
    'a guest with a link to an order',
    '/no-such-page',
    false,
    async ({ services }) => services.router.stateService.go('main.account.ordertl', { id: '7005' }).catch(() => {}),
    'main.account.orderHistory',
  ],
  ['a guest who opens his orders on a phone', '/', true, () => clickButton('Login'), 'main.account.orderHistory'],
  [
    'a guest who joins the loyalty program on another page',
    '/shop/coupons',
    true,
    () => clickButton('Sign In / Sign Up'),
    'main.shop.coupons',
  ],
  [
    'a guest with a new password',
    '/change-password?resetToken=abc',
    false,
    async ({ sandbox }) => {
      // Answers the password change directly, so that the token `abc` needs no counterpart on the
      // server.
      sandbox.respondWith('PUT /user/password_reset/:token', () => Response.json({ message: 'Changed.' }));
      // Both fields get the same text, because the confirmation has to match the new password.
      for (const name of [/^New/, /^Confirm/]) await userEvent.type(await screen.findByLabelText(name), 'groceries2');
      await clickButton('Change Password');
      await clickButton('Login');
    },
    'main.home',
  ],
])('the login at the identity provider stores the redirect target for %s', async (_, url, phone, ask, state) => {
  const shop = openShop(url, { phone, shopper: { intent: 'pickup' } });
  // Waits for the first page. `ask` would otherwise act on a router without a current state.
  await expect.poll(() => shop.services.router.globals.current.name).toBeTruthy();
  const assign = mockLocation('assign');
  await ask(shop);
  await expect.poll(() => assign.mock.calls.length).toBe(1);
  // `toMatchObject` compares the state name and tolerates stored parameters besides it.
  expect(shop.services.legacyStorage.getItem('redirectUrl')).toMatchObject({ state });
});

test('after a login for a hosted order the order history is the page behind it', async () => {
  const { services } = openShop('/social-redirect/dunmore_idp?token=abc');
  const { get, legacyStorage, router } = services;
  // Resolves, unlike the pending mocks in other tests, so the code after the redirect runs and the
  // router can move to the order history.
  const redirectToPBT = vi.fn().mockResolvedValue(undefined);
  get(OneCartService).redirectToPBT = redirectToPBT;
  legacyStorage.setItem('redirectUrl', { state: 'main.account.orderHistory.order', params: { id: '7005' } });
  await expect.poll(() => router.globals.current.name).toBe('main.account.orderHistory');
  expect(redirectToPBT).toHaveBeenCalledOnce();
});

test('a callback that changes the user shows a message, drops the previous context and offers a logout', async () => {
  // Olivia is signed in when the callback arrives, but its token belongs to Noah. The login thus
  // replaces one registered user with another.
  const { services } = openShop('/social-redirect/dunmore_idp?token=noah', { shopper: { signedIn: 'olivia' } });
  // A real logout would end the session and unload the page; the test needs just the call.
  const logOut = vi.spyOn(services.auth, 'logout').mockResolvedValue();
  await screen.findByText('You are now signed in as noah@example.com.');
  // Delivery is the mode saved for Olivia's account. It must not be transferred to Noah, because
  // `updateSession` ignores the previous user's context if the shopper is another one.
  expect((await services.auth.fetch()).context).not.toMatchObject({ intent: 'delivery' });
  await clickButton('Log Out');
  expect(logOut).toHaveBeenCalledOnce();
});

test('a login during a navigation returns to the pending page', async () => {
  const { sandbox, services } = openShop('/shop/categories/5', { shopper: { intent: 'pickup' } });
  // Keeps the navigation pending for a second, so that the click can happen before the category
  // page is entered. The login must then store the target of the navigation, not the page before
  // it.
  sandbox.delay('GET /categories', 1000);
  mockLocation('assign');
  await userEvent.click(await screen.findByRole('button', { name: 'Sign In / Sign Up' }));
  const target = { state: 'main.shop.category', params: { category_id: '5' } };
  await expect.poll(() => services.legacyStorage.getItem('redirectUrl')).toMatchObject(target);
});

/**
 * Serves twice: as the choice that a guest made before the login, and further below as the context
 * saved in Olivia's account.
 */
const CHOSEN = { store: { id: 205 }, context: { intent: 'delivery' } };

const CART = [{ id: 101, quantity: 1 }];

// `reason` is the stored login context, `refusal` the status with which the server rejects a
// context change (0 for none). `next` holds whether the hosted redirect has started and whether
// the shopping selector is open. In the row with the empty cart the mode alone counts: `delivery`
// isn't the default, so `completeLogin` still keeps the guest's context.
test.each([
  ['for the checkout', CART, 'redirectOneCartCheckout', 0, CHOSEN, [true, false]],
  [
    'for the checkout with a rejected context',
    CART,
    'redirectOneCartCheckout',
    400,
    { context: { intent: 'pickup' } },
    [false, true],
  ],
  ['with cart items', CART, null, 0, CHOSEN, [false, false]],
  ['with an empty cart', [], null, 0, CHOSEN, [false, false]],
])('a login %s determines store and shopping mode', async (_, cart, reason, refusal, expected, next) => {
  const { sandbox, services } = openShop('/social-redirect/dunmore_idp?token=abc', {
    shopper: { intent: 'delivery', storeId: 205, cart },
  });
  const { auth, get, legacyStorage, router, shoppingSelectorService } = services;
  const redirectToPBT = vi.fn().mockReturnValue(new Promise(() => {}));
  get(OneCartService).redirectToPBT = redirectToPBT;
  legacyStorage.setItem('loginContext', reason);
  // After a 400 `updateSession` falls back to the context of the account. That is why `pickup` is
  // expected in this row although the guest had chosen delivery.
  if (refusal) sandbox.fail('PATCH /user/context', refusal);
  await expect.poll(() => router.globals.current.name).toBe('main.home');
  await expect.poll(() => [redirectToPBT.mock.calls.length > 0, shoppingSelectorService.isShowing()]).toEqual(next);
  expect(await auth.fetch()).toMatchObject({ status: 'complete', ...expected });
  // In the row with the rejected context the redirect waits for the open selector and starts once
  // it is closed. In the other rows the selector isn't open.
  shoppingSelectorService.closeModal();
  // One redirect with a stored checkout context, none without.
  await expect.poll(() => redirectToPBT.mock.calls.length).toBe(reason ? 1 : 0);
});

test.each([
  ['pickup', 702],
  ['delivery', 205],
] as const)(
  'a login that keeps %s from store %i lists unavailable items of the account’s cart',
  async (intent, storeId) => {
    const { sandbox, services } = openShop('/no-such-page', { shopper: { intent, storeId, cart: CART } });
    const { auth, cartService, router } = services;
    // The account's cart holds product 1101 in store 312. The login keeps the guest's store
    // instead, which doesn't sell that product.
    sandbox.newShopper({ signedIn: true, intent: 'pickup', storeId: 312, cart: [{ id: 1101, quantity: 1 }] });
    await expect.poll(() => router.globals.current.name).toBe('main.404');
    // `completeLogin` reads the guest's items from the local cart, so the cart must be loaded
    // before the login.
    await cartService.fetch();
    await auth.login('emma@example.com', 'groceries1');
    // Product names are joined with a comma, and `[^,]+` excludes commas. The pattern therefore
    // accepts exactly one listed product.
    await screen.findByText(/^These products in your cart aren’t available at Dunmore [^,]+: [^,]+\.$/);
    expect(auth.getStore()).toBe(storeId);
  },
);

// The account's cart contains the guest's item after the login. `switchToGuestStore` leaves such
// items out of its message, because the guest has already seen them in this store.
test('a login doesn’t report the guest’s items as unavailable in the store where they were selected', async () => {
  const OUT_OF_STOCK = 711;
  const { services } = openShop('/social-redirect/dunmore_idp?token=abc', {
    shopper: { intent: 'pickup', storeId: 205, cart: [{ id: OUT_OF_STOCK, quantity: 1 }] },
  });
  const { auth, cartService, errorModalService, router } = services;
  const showMessage = vi.spyOn(errorModalService, 'showMessage');
  await expect.poll(() => router.globals.current.name).toBe('main.home');
  expect([auth.getStore(), cartService.items[0]?.store_product?.id]).toEqual([205, OUT_OF_STOCK]);
  expect(showMessage).not.toHaveBeenCalled();
});

// In the first row `pickup` is the default mode and the store isn't a chosen one, so neither
// outranks the account. In the last row the modes are equal and the cart is empty, so
// `updateSession` keeps the account's store 205 instead of the guest's 118.
test.each([
  ['has dismissed the shopping selector', { intent: 'pickup', cart: CART }],
  ['has never opened the shopping selector', { cart: CART }],
  ['has an empty cart and the same shopping mode', { intent: 'delivery', storeId: 118 }],
] as const)('a guest who %s gets the context of his account after the login', async (_, shopper) => {
  const { services } = openShop('/no-such-page', { shopper });
  const { auth, cartService, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  await cartService.fetch();
  await auth.login('olivia@example.com', 'groceries1');
  // Fetches the user again, so the result reflects the server and not just local data.
  expect(await auth.fetch()).toMatchObject(CHOSEN);
});

// The second row logs in on a checkout page, where `isCheckingOut` is true. The guest has no
// chosen store in either row, so the account's store 702 applies and `reportUnavailableItems`
// compares the guest's items with the resulting cart.
test.each([
  ['/no-such-page', 'main.404'],
  ['/checkout/cart', 'main.checkout.cartV2'],
])('a login on %s lists the guest’s items that the account’s store doesn’t sell', async (url, page) => {
  const cart = [...CART, { id: 1101, quantity: 1 }];
  const { sandbox, services } = openShop(url, { profile: 'inAppCheckout', shopper: { intent: 'pickup', cart } });
  const { auth, cartService, router } = services;
  sandbox.newShopper({ signedIn: true, intent: 'pickup', storeId: 702 });
  await expect.poll(() => router.globals.current.name).toBe(page);
  await cartService.fetch();
  await auth.login('emma@example.com', 'groceries1');
  // The pattern allows a single name, so product 101, which store 702 sells, must not be listed.
  await screen.findByText(/^These products in your cart aren’t available at Dunmore [^,]+: [^,]+\.$/);
});

test('items of an in-store list are not reported as unavailable after a login', async () => {
  const { services } = openShop('/no-such-page', { profile: 'inStoreList', shopper: { intent: 'instore' } });
  const { auth, cartService, modals, productsService, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  // This item goes to the in-store list. `completeLogin` takes the guest's items from
  // `cartStoreService`, so the list can't cause a message about missing products.
  await cartService.addItem(await productsService.getProduct(102));
  await auth.login('emma@example.com', 'groceries1');
  await expect.poll(() => cartService.items).toMatchObject([{ id: 102 }]);
  // No dialog may be open, neither a message nor the shopping selector.
  expect(modals.dialogs).toEqual([]);
});

// The order edit must win over the guest's cart. With items, these are taken out of the order and
// set aside; with an empty in-store list there is nothing to move, and the pending checkout stays
// as it was.
test.each<[title: string, cart: typeof CART, intent: 'delivery' | 'instore']>([
  ['with cart items', CART, 'delivery'],
  ['with an empty in-store list', [], 'instore'],
])('the login of a guest %s keeps the order that another device is editing', async (_, cart, intent) => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent, storeId: 205, cart } });
  const { auth, cartApi, cartService, cartStoreService, router, userApi } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  await cartService.fetch();
  const headers = {
    Authorization: `Bearer ${sandbox.newShopper({ signedIn: 'emma' })}`,
    'content-type': 'application/json',
  };
  const body = JSON.stringify({ order: { id: 7001 } });
  // Sent directly to the sandbox and not through the shop's HTTP service, so the open page doesn't
  // learn of the edit before the login.
  await sandbox.fetch(
    new Request(new URL('/api/v2/cart/modify_order', window.location.href), { method: 'POST', headers, body }),
  );
  // Together with the login context below this marks a pending checkout. `moveToRegularCart` has
  // to drop both if there are items, because the checkout would submit the order edit.
  services.legacyStorage.setItem('redirectUrl', { state: 'main.checkout.cart' });
  services.legacyStorage.setItem('loginContext', 'redirectOneCartCheckout');
  await auth.login('emma@example.com', 'groceries1');
  await expect.poll(() => cartStoreService.fields?.order?.id).toBe(7001);
  expect(cartService.currentListStore).toBe(cartStoreService);
  // The server has added the guest's item to order 7001, and the login must take it out again.
  await expect.poll(async () => (await cartApi.get(true)).items).not.toContainEqual(expect.objectContaining(CART[0]));
  // `cart.length` is 1 or 0 here, so it doubles as the number of dialogs: the message about the
  // later addition appears only if items were set aside.
  expect(services.modals.dialogs).toHaveLength(cart.length);
  expect(services.redirectService.redirectsTo('main.checkout')).toBe(!cart.length);
  expect(services.legacyStorage.getItem('loginContext') !== null).toBe(!cart.length);
  // Store 312 stays, although the guest had chosen 205, because `updateSession` doesn't change the
  // context of a placed order.
  expect((await userApi.user.get()).store?.id).toBe(312);
  await cartService.cancelOrderModification();
  // When the edit ends, the items that were set aside arrive in the regular cart.
  await expect.poll(async () => (await cartApi.get(true)).items).toMatchObject(cart);
});

test.each<[title: string, simulateFault: (server: ReturnType<typeof openShop>['sandbox']) => void]>([
  ['without a session', (server) => server.loseResponse('POST /user_sessions', 3)],
  ['in maintenance mode', (server) => server.fail('POST /user_sessions', 503, 1, { error: 50301 })],
])('a callback on a page %s is handled after the reload', async (_, simulateFault) => {
  // Silences the errors that the simulated faults are expected to log.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const url = '/social-redirect/dunmore_idp?token=abc#end';
  simulateFault(openShop(url).sandbox);
  const reload = mockLocation('reload');
  const button = await screen.findByRole('button', { name: 'Reload' });
  expect(window.location.href).not.toMatch(/[?#]/);
  await userEvent.click(button);
  await expect.poll(() => reload).toHaveBeenCalledOnce();
  // The query and the fragment have been put back before the reload. Without them the reloaded
  // page would have no token to handle.
  expect(window.location.href).toBe(window.location.origin + url);
});

// The server completes the login or the registration, but the page gets a failure without a reply.
// It can learn the outcome by fetching the user; in the second row that fails too, so the shopper
// has to retry.
test.each([
  ['logs in to an account', 'POST', ['auth', 'external'], false],
  ['logs in to an account while the user can’t be fetched', 'POST', ['auth', 'external'], true],
  ['creates an account with the guest’s id', 'PATCH', ['user', 'profile'], false],
] as const)('an external login that %s is not repeated after a lost response', async (_, method, path, needsRetry) => {
  const { sandbox, services } = openShop('/social-redirect/dunmore_idp?token=abc');
  const login = vi.spyOn(services.get(AuthApi), 'loginExternal').mockImplementationOnce(async (external) => {
    const body = { ...external, email: 'ada@example.com', password: 'groceries1' };
    // Really changes the session in the sandbox before the failure is thrown.
    await services.http.request(method, path, { body });
    // Loses two responses, so that fetching the user fails until the shopper clicks Retry.
    if (needsRetry) sandbox.loseResponse('GET /user', 2);
    throw new ApiFailure({ method: 'POST', url: '' });
  });
  if (needsRetry) await userEvent.click(await screen.findByRole('button', { name: 'Retry' }));
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  expect(services.auth.user?.status).toBe('complete');
  // Holds for the retry as well: it must find the existing login instead of sending the request
  // again.
  expect(login).toHaveBeenCalledOnce();
});

/**
 * Contains `&`, so a redirect parameter that isn't encoded correctly would lose `x=2`.
 */
const SITE = 'https://www.dunmore.example/recipes?id=1&x=2';

// A redirect target is accepted if it belongs to the configured site. The address on another host
// is replaced by the home page, so the entry URL can't send shoppers to arbitrary sites.
test.each([
  ['/login?norender&redirect=', SITE, { href: SITE }],
  ['/login?redirect=', 'https://elsewhere.example/', { state: 'main.home' }],
  ['/logout?redirect=', SITE, { href: SITE }],
])('%s%s opens the identity provider and stores the redirect target', async (path, redirect, target) => {
  // Mocked before the shop opens, because the entry page starts the redirect without any click.
  const assign = mockLocation('assign');
  const dotComModule = { enable: true, url: 'https://www.dunmore.example' };
  const { services } = openShop(path + encodeURIComponent(redirect), { profile: { config: { dotComModule } } });
  await expect.poll(() => assign.mock.calls.flat().join()).toMatch(path.includes('login') ? /sign-in/ : /sign-out/);
  // `handleEntryPage` goes home before it opens the provider, so this is the page that Back leads
  // to.
  expect(services.router.globals.current.name).toBe('main.home');
  expect(services.legacyStorage.getItem('redirectUrl')).toMatchObject(target);
});

test.each([
  ['the given page of the retailer', SITE],
  ['the home page', ''],
])('the login page redirects to %s', async (_, redirect) => {
  const assign = mockLocation('assign');
  const dotComModule = { enable: true, url: 'https://www.dunmore.example' };
  // The shopper is a guest, since this page redirects registered users home. The reCAPTCHA is
  // turned off so that the form can be submitted without a check.
  const { services } = openShop(`/social-sign-on?redirect=${encodeURIComponent(redirect)}`, {
    profile: { config: { dotComModule, googleRecaptcha: { enabled: false } } },
    shopper: { intent: 'pickup' },
  });
  await userEvent.type(await screen.findByLabelText(/^Email/), 'emma@example.com');
  await userEvent.type(screen.getByLabelText(/^Password/), 'groceries1{Enter}');
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  // A given target leaves the shop after the login. Without one the shopper stays, and the
  // location must not be touched.
  if (redirect) await expect.poll(() => assign.mock.calls).toEqual([[redirect]]);
  else expect(assign).not.toHaveBeenCalled();
});

test('the OAuth 2 provider takes precedence over the retailer’s identity provider', async () => {
  // The value contains `/` and `?`, which shows in the last assertion whether `openLogOutPage`
  // encodes it.
  const logoutRequestParams = { postLogoutRedirectUriKey: 'back', postLogoutRedirectUriValue: '/?a' };
  const serviceParams = { clientId: 'shop', logoutUrl: 'https://id.example/out', logoutRequestParams };
  const { services } = openShop('/', { profile: { config: { externalOAuth2: { enabled: true, serviceParams } } } });
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  const assign = mockLocation('assign');
  void services.registrationService.open('login').catch(() => {});
  // The path names the OAuth 2 provider, although this shop's profile has an identity provider of
  // the retailer, too.
  await expect.poll(() => assign.mock.calls).toEqual([[expect.stringMatching(/\/identity\/external_oauth2_idp$/)]]);
  void services.registrationService.open('logout').catch(() => {});
  await expect.poll(() => assign.mock.lastCall).toEqual(['https://id.example/out?client_id=shop&back=%2F%3Fa']);
});

// In both rows the server has logged the shopper in, but the page sees a failure. `logIn` reports
// it and also starts a refetch, which finds the registered user later.
test.each([
  ['after the login request', 0, 2],
  ['during the login request', 1, 2],
])('a login is detected later if the connection is lost %s', async (_, lostLogins, lostUsers) => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  const { auth } = services;
  // The first user request must be finished, or it would use up one of the lost responses.
  await auth.ready();
  if (lostLogins) sandbox.loseResponse('POST /auth/jwt');
  sandbox.loseResponse('GET /user', lostUsers);
  // `logIn` throws the text of the message and not an error object, so the rejection can be
  // matched directly.
  await expect(auth.login('emma@example.com', 'groceries1')).rejects.toMatch(/connection/i);
  await expect.poll(() => auth.user?.email).toBe('emma@example.com');
});

test('`reloadIfUserChanged` replaces the user and removes the previous user’s data', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { signedIn: 'emma' } });
  const { auth, rootScope, sessionToken, userService } = services;
  await auth.ready();
  // Loads Emma's cards, so that there is cached data which the change of user has to remove.
  const [card] = await userService.getLoyaltyCards();
  const listener = vi.fn();
  rootScope.on('auth', listener);
  // Replaces the session without a login in this page, so nothing tells the shop that the user is
  // another one until it checks.
  await sessionToken.setToken(sandbox.newShopper({ signedIn: 'noah' }));
  await auth.reloadIfUserChanged();
  expect(auth.user?.email).toBe('noah@example.com');
  expect(listener).toHaveBeenCalledWith('userLoggedIn');
  await expect.poll(() => userService.loyaltyCards).not.toContainEqual(card);
});

test('without an identity provider the login dialog opens, including for host messages', async () => {
  const { services } = openShop('/no-such-page', { profile: 'ownLogin' });
  const { kovraCommService, registrationService, userAnalytics } = services;
  await screen.findByRole('heading', { name: 'Page not found' });
  const leaveForm = vi.spyOn(userAnalytics, 'logUserRegistrationExit');
  // Sends the message with which a host asks for a certain screen of the login dialog.
  const ask = (targetScreen: string) =>
    kovraCommService.send({ eventType: 'kovra-open-login-register-modal', payload: { targetScreen } });
  ask('forgot');
  // Follows the first message immediately. The later request decides which screen is shown.
  ask('register');
  expect((await screen.findByRole('tab', { name: 'Register' })).ariaSelected).toBe('true');
  await userEvent.click(screen.getByRole('tab', { name: 'Login' }));
  // Switching from the registration to the login tab counts as leaving the form, once.
  expect(leaveForm).toHaveBeenCalledOnce();

  // Replaces the open dialog with one that has no registration tab.
  const login = registrationService.promptLogin({ keepsPageOnDismiss: true });
  await expect.poll(() => screen.queryByRole('tab', { name: 'Register' })).toBeNull();
  await userEvent.keyboard('{Escape}');
  // Escape must not close this dialog. It ends through `dismissAll`, and `keepsPageOnDismiss` then
  // leaves the shopper on the same page.
  expect(services.modals.dialogs).toHaveLength(1);
  services.modals.dismissAll();
  await login;
  expect(services.router.globals.current.name).toBe('main.404');
});

test('without an identity provider /logout ends the session, and redirects guests to the home page', async () => {
  const { services } = openShop('/logout', { profile: 'ownLogin', shopper: { signedIn: true } });
  const redirectToPBT = vi.fn().mockResolvedValue(undefined);
  services.get(OneCartService).redirectToPBT = redirectToPBT;
  await expect.poll(() => redirectToPBT.mock.calls.length).toBe(1);
  // The token must be removed, although the logout continues with a hosted page.
  expect(await services.sessionToken.getToken()).toBeNull();

  const guest = openShop('/logout', { profile: 'ownLogin', shopper: { intent: 'pickup' } }).services;
  const logOut = vi.spyOn(guest.auth, 'logout');
  // A guest gets neither a dialog nor a request to wait for, so the end of loading marks the point
  // at which the checks make sense.
  await expect.poll(() => guest.rootScope.isAppLoading).toBe(false);
  expect(guest.router.globals.current.name).toBe('main.home');
  expect([guest.modals.dialogs, logOut.mock.calls]).toEqual([[], []]);
});

test('an external account is linked after a login with the password of the shop’s account', async () => {
  const { services } = openShop('/no-such-page', { profile: { config: { googleRecaptcha: { enabled: false } } } });
  await screen.findByRole('heading', { name: 'Page not found' });
  const social_accounts = [{ provider: 'apple', status: false, signature: 'apple-emma' }];
  const login = { identifier_polytype: 'apple', social_email: 'emma@example.com', user: { social_accounts } };
  // Resolves once the accounts are linked, so it is awaited after the form has been submitted.
  const linking = services.get(SocialSignOnService).goToSocialLinkFlow(login as ExternalLogin);
  const link = await screen.findByRole<HTMLButtonElement>('button', { name: 'Link Account' });
  expect(link.disabled).toBe(true);
  const password = screen.getByLabelText(/^Password/);
  await userEvent.type(password, 'guess{Enter}');
  // A wrong password keeps the dialog open, and the same field can be used for the next attempt.
  await screen.findByText('Your email or password is incorrect.');
  await userEvent.clear(password);
  await userEvent.type(password, 'groceries1{Enter}');
  expect(await linking).toEqual({ linked: true });
  // Linking changes `status` from false to true and keeps the other fields of the external
  // account.
  expect(services.auth.user?.social_accounts).toContainEqual({ ...social_accounts[0], status: true });
});

test('the reCAPTCHA dialog passes the token on, and rejects when it expires', async () => {
  const render = vi.fn();
  // Provides just the `render` function that the dialog needs, so nothing depends on Google's
  // script.
  vi.stubGlobal('grecaptcha', { enterprise: { render } });
  // The reCAPTCHA script reports through global functions. `RecaptchaService` defines them, and
  // the test calls them in place of the script.
  const page = window as unknown as Record<'recaptchaOnLoad' | 'onRecaptchaCheckboxExpired', () => void> & {
    onRecaptchaCheckboxSuccess: (token: string) => void;
  };
  const { services } = openShop('/no-such-page');
  const setup = { action: 'CHECKOUT', onRecaptchaSuccess: vi.fn(), onRecaptchaExpired: vi.fn() } as const;
  const recaptchaService = services.get(RecaptchaService);
  const first = recaptchaService.openRecaptchaInModal(setup);
  await expect.poll(() => page.recaptchaOnLoad).toBeTypeOf('function');
  // Signals that the script is loaded; the widget is rendered after that.
  page.recaptchaOnLoad();
  await expect.poll(() => render.mock.calls).toEqual([['g-recaptcha-CHECKOUT-1', { s: expect.any(String) }]]);
  page.onRecaptchaCheckboxSuccess('token');
  await first;
  expect(setup.onRecaptchaSuccess).toHaveBeenCalledWith('token');

  const second = recaptchaService.openRecaptchaInModal(setup);
  // `recaptchaOnLoad` isn't called again: once the script is loaded, a second dialog renders its
  // widget directly.
  await expect.poll(() => render.mock.calls.length).toBe(2);
  page.onRecaptchaCheckboxExpired();
  // An expired check rejects without a reason, in addition to calling the callback.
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
])('the phone app logs in with %s through its plug-in', async (provider, globals) => {
  // Both providers get a `cordova` global besides their own plug-in, so the shop takes the page
  // for the phone app.
  for (const [name, value] of Object.entries({ cordova: {}, ...globals })) vi.stubGlobal(name, value);
  const finish = vi.fn(async () => {});
  // No plug-in exists for `twitter`, so it has to use the login in the browser.
  expect([hasNativeLogin(provider), hasNativeLogin('twitter')]).toEqual([true, false]);
  await logInNatively(provider, {}, finish);
  // The Facebook result keeps the plug-in's `accessToken` object and gains `authResponse` with the
  // bare token `a`. The Google result is passed on unchanged.
  const facebook = { accessToken: { token: 'a' }, authResponse: { accessToken: 'a' } };
  expect(finish).toHaveBeenCalledWith(provider === 'facebook' ? facebook : { id: 1 });
});

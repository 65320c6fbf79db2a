/*
 * Tests the hosted identity service against a stubbed SDK and a sandbox server. `open` starts the
 * shop and installs the stub; a test then triggers a screen, gets its options from `shown` and
 * calls `onAfterSubmit` or `onHide` itself, as the SDK would after input by the shopper. Accepted
 * logins need a response from `logInAtService`, because the storefront's server checks the
 * signature.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, expect, test, vi } from 'vitest';
import { AuthApi } from '../../../platform/session/authApi';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { ConfigLayer } from '../../../shell/config/config';
import type { Services } from '../../../shell/services';
import { openShop } from '../../../testing';
import type { ScreenOptions } from './identitySdk';

const config = (more: ConfigLayer['gigya'] = {}): ConfigLayer => ({
  auth: { serviceName: '' },
  gigya: { enabled: true, APIKey: 'sandbox', src: 'https://id.example/?apikey=', ...more },
});

/**
 * The error code reports success at the service, so the refusal comes from the storefront's
 * server, which doesn't accept the signature.
 */
const REJECTED = { errorCode: 0, UID: 'emma', UIDSignature: 'forged', signatureTimestamp: '1' };

/** Logs in at the identity service and returns its response. */
async function logInAtService(email = 'emma@example.com') {
  const body = JSON.stringify({ apikey: 'sandbox', email, password: 'groceries1' });
  return (await fetch('http://localhost:3001/identity-service/login', { method: 'POST', body })).json();
}

/** Stubs the SDK. `shown` resolves to the options of the next opened screen. */
function stubSdk(services: Services) {
  const accounts = {
    showScreenSet: vi.fn<(options: ScreenOptions) => void>(),
    hideScreenSet: vi.fn(),
    getAccountInfo: vi.fn(),
    logout: vi.fn(),
  };
  // The script is never fetched: `loadScript` resolves at once, and the code finds this global in
  // its place.
  vi.stubGlobal('gigya', { accounts });
  const load = vi.spyOn(services.utilService, 'loadScript').mockResolvedValue();
  const shown = async () => {
    // Screens open asynchronously, after the lazy import and the script, so the call has to be
    // awaited.
    await expect.poll(() => accounts.showScreenSet.mock.calls.length).toBeGreaterThan(0);
    const [options] = accounts.showScreenSet.mock.lastCall ?? [];
    // Forgets this call, so that the next `shown` waits for a new screen and doesn't return the
    // old options.
    accounts.showScreenSet.mockClear();
    return options as ScreenOptions;
  };
  return { accounts, load, shown };
}

// Removes the `gigya` global, which would otherwise remain for the next test.
afterEach(() => void vi.unstubAllGlobals());

async function open(more?: ConfigLayer['gigya']) {
  // Starts on the page for unknown addresses, which needs no login. The last test relies on this
  // state.
  const shop = openShop('/404', { profile: { config: config(more) }, shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { name: 'Page not found' });
  return { ...shop, ...stubSdk(shop.services) };
}

test('a login at the service logs in to the storefront, even after a lost response, and a rejected one shows an error', async () => {
  const { sandbox, services, shown } = await open();
  const { auth, registrationService, rootScope, router } = services;
  const listener = vi.fn();
  rootScope.on('auth', listener);
  // The handler is attached at once, so the rejection is never unhandled and can be compared as a
  // value.
  const outcome = registrationService.open('login').catch(() => 'rejected');
  (await shown()).onAfterSubmit?.({ screen: 'gigya-login-screen', response: REJECTED });
  await screen.findByText('We could not sign you in. Please try again.');
  // `logInWithHostedAccount` waits for the error dialog before it rejects. Awaiting `outcome`
  // before this click would hang.
  await userEvent.click(screen.getByRole('button', { name: 'Back To Home' }));
  expect(await outcome).toBe('rejected');
  expect(auth.user?.status).toBe('trial');

  const signedIn = registrationService.open('login');
  const response = await logInAtService();
  // The login has to succeed although its response never arrives; `recoverLostLogin` deals with
  // that failure.
  sandbox.loseResponse('POST /auth/external');
  (await shown()).onAfterSubmit?.({ screen: 'gigya-login-screen', response });
  expect(await signedIn).toMatchObject({ first_name: 'Emma' });
  // Neither the rejected attempt nor the recovery may add a second event, as listeners would react
  // twice.
  expect(listener.mock.calls.filter(([event]) => event === 'userLoggedIn')).toHaveLength(1);
  // The home page was already reached through the failed attempt, which navigates there after its
  // dialog.
  expect([rootScope.isAppLoading, router.globals.current.name]).toEqual([false, 'main.home']);
});

test('a registration at the service logs in only with `enableRegistrationLogsIn`', async () => {
  const { services, shown } = await open({ enableRegistrationLogsIn: false });
  const login = vi.spyOn(services.get(AuthApi), 'loginExternal');
  // Not awaited, as the registration stays open while the test submits the screen by hand.
  void services.registrationService.open('register').catch(() => {});
  const { onAfterSubmit, startScreen } = await shown();
  expect(startScreen).toBe('gigya-register-screen');
  const response = await logInAtService();
  onAfterSubmit?.({ screen: 'gigya-register-screen', response });
  expect(login).not.toHaveBeenCalled();
  // Changed while the screen is open. The same callback now logs in, which shows that the setting
  // is read on submission and not when the screen opens.
  services.config.gigya = { ...services.config.gigya, enableRegistrationLogsIn: true };
  onAfterSubmit?.({ screen: 'gigya-register-screen', response });
  await expect.poll(() => services.auth.user?.first_name).toBe('Emma');
  // The action tells the server that the login follows a registration, even though this account
  // already existed.
  expect(login.mock.calls[0]?.[0]).toMatchObject({ identifier_data: { uid: 'emma', action: 'registration' } });
});

test('a changed password shows a message, a rejected one is left to the service', async () => {
  const { accounts, services, shown } = await open();
  void services.gigyaService.gigyaChangePassword();
  const { onAfterSubmit } = await shown();
  // An error code other than 0 must leave the screen open, since the service shows the reason
  // there itself.
  onAfterSubmit?.({ screen: 'gigya-change-password-screen', response: { errorCode: 403 } });
  expect(accounts.hideScreenSet).not.toHaveBeenCalled();
  onAfterSubmit?.({ screen: 'gigya-change-password-screen', response: { errorCode: 0 } });
  await screen.findByText('Password changed successfully.');
  expect(accounts.hideScreenSet).toHaveBeenCalledWith({ screenSet: 'Design-ProfileUpdate' });
});

test('an unavailable service shows an error for requested screens, and delays start and logout by at most 5 s', async () => {
  const { accounts, load, services, shown } = await open({ syncLogout: true });
  const { gigyaService, registrationService, rootScope } = services;
  // Only the first load fails. The second login below gets its screen, so a failed load must not
  // be remembered.
  load.mockRejectedValueOnce(new Error('Script failed to load'));
  expect(await registrationService.open('login').catch(() => 'failed')).toBe('failed');
  await screen.findByText('Something went wrong...');
  expect(rootScope.isAppLoading).toBe(false);
  void registrationService.open('login').catch(() => {});
  expect((await shown()).screenSet).toBe('Design-RegistrationLogin');

  // Has to precede the calls, because only timers created from now on are faked.
  vi.useFakeTimers();
  // The stubbed `getAccountInfo` never calls back, so both operations can end only through their
  // timeout. They start together, so 5000 ms cover both.
  const waiting = Promise.allSettled([gigyaService.gigyaInit('logout'), gigyaService.syncLogin()]);
  await vi.advanceTimersByTimeAsync(5000);
  // `gigyaInit` swallows the failure of a logout, as the storefront's own logout must go on;
  // `syncLogin` passes its failure to the caller.
  expect((await waiting).map(({ status }) => status)).toEqual(['fulfilled', 'rejected']);
  vi.useRealTimers();
  // One call came from the logout and one from `syncLogin`.
  expect(accounts.getAccountInfo).toHaveBeenCalledTimes(2);
  // With this setting off, `gigyaInit` returns before it asks for the session, so the count stays
  // at 2.
  services.config.gigya = { ...services.config.gigya, syncLogout: false };
  await gigyaService.gigyaInit('logout');
  expect(accounts.getAccountInfo).toHaveBeenCalledTimes(2);
});

test('`syncLogin` logs in with an active session of the service', async () => {
  const { accounts, services } = await open();
  const response = await logInAtService();
  // Answers at once with a signed account, as the service does for a shopper who still has a
  // session.
  accounts.getAccountInfo.mockImplementation(({ callback }) => callback(response));
  await services.gigyaService.syncLogin();
  expect(services.auth.user).toMatchObject({ status: 'complete', first_name: 'Emma' });
});

test('with `syncLogin` a logout ends the session of the service, too', async () => {
  const { accounts, services } = await open();
  const { auth, config, get, gigyaService } = services;
  const response = await logInAtService();
  accounts.getAccountInfo.mockImplementation(({ callback }) => callback(response));
  await gigyaService.syncLogin();
  // Set only after the login. Without it, or `syncLogout`, a logout in the browser would leave the
  // service's session alone.
  services.config.gigya = { ...config.gigya, syncLogin: true };
  const steps: string[] = [];
  // Has to call back, because the logout waits for this answer before it goes on.
  accounts.logout.mockImplementation(({ UID, callback }) => {
    steps.push(`${UID} is signed out`);
    callback({ status: 'OK' });
  });
  // Records the redirect instead of leaving the page. The order matters: the service's session
  // must have ended before the page goes away.
  get(OneCartService).redirectToPBT = async () => steps.push('the page is left');
  await auth.logout();
  expect(steps).toEqual(['emma is signed out', 'the page is left']);
});

test('a cancelled login rejects, and redirects from pages that require a login to the home page', async () => {
  const { services, shown } = await open();
  const { registrationService, router } = services;
  // Returns the reason of the rejection as a value, so it can be compared directly.
  const cancel = async () => {
    const login = registrationService.open('login').catch((reason) => reason);
    (await shown()).onHide?.({ reason: 'canceled' });
    return login;
  };
  expect(await cancel()).toBe('canceled');
  // Asking for a new password also ends the login without a user, but with a reason of its own.
  const forgotten = registrationService.open('login').catch((reason) => reason);
  (await shown()).onAfterSubmit?.({ screen: 'gigya-forgot-password-screen', response: { errorCode: 0 } });
  expect(await forgotten).toBe('forgot');
  // Neither rejection has caused a redirect so far, as this state doesn't require a login.
  expect(router.globals.current.name).toBe('main.404');
  // Makes the current state look like a protected page, without the need to open a real one.
  router.globals.current.data = { requireRegistered: true };
  await cancel();
  // The redirect may finish after the login has rejected, hence the polling.
  await expect.poll(() => router.globals.current.name).toBe('main.home');
});

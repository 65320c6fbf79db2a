/*
 * Opens the whole shop with `openShop` and judges it from outside, by the headings on screen, the
 * URL and the current state. Several tests wait for the home or 404 page first, so that what
 * follows starts from a settled page. States that only a test needs, such as `main.refused`, are
 * registered in the router at run time.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openShop } from '../testing';
import { pageView } from './page';
import { replaceUrl } from './urls';

test('several transitions during the session start share one session; the last page is shown', async () => {
  const { services } = openShop('/');
  const fetch = vi.spyOn(globalThis, 'fetch');
  const report = vi.spyOn(console, 'error');
  const { stateService } = services.router;
  // Neither this call nor the next is awaited, so each transition is replaced while it is still
  // pending.
  stateService.go('main.403');
  stateService.go('main.404');
  expect(await screen.findByRole('heading', { name: 'Page not found' })).toBeTruthy();
  stateService.go('main.home');
  // Awaited, unlike the calls before: this last transition has to succeed, or the test fails here.
  await stateService.go('main.503');
  expect(report).not.toHaveBeenCalledWith(expect.stringContaining('superseded'));
  expect(fetch.mock.calls.filter(([url]) => String(url).endsWith('/user_sessions'))).toHaveLength(1);
});

test('with hash URLs, as in the phone app, an empty URL opens the home page', async () => {
  const { services } = openShop('/', { profile: { config: { html5Mode: false }, facts: {} } });
  const { globals, stateService } = services.router;
  await expect.poll(() => globals.current.name).toBe('main.home');
  // `href` gives "#/404". `replaceUrl` strips the "#" for the comparison with the router's URL and
  // adds it again, because `html5Mode()` is false.
  replaceUrl(services.router, stateService.href('main.404'));
  expect(window.location.hash).toBe('#/404');
});

test('no page opens without a session; the next transition starts a new one', async () => {
  const { sandbox, services } = openShop('/');
  sandbox.fail('POST /user_sessions', 500, 3);
  expect(await screen.findByText(/session could not be created/)).toBeTruthy();
  // An empty name is the router's root state, so no transition has succeeded yet.
  expect(services.router.globals.current.name).toBe('');
  fireEvent.keyDown(screen.getByRole('dialog'), { key: 'Escape' });
  expect(await screen.findByText(/couldn't display this page/)).toBeTruthy();
  // `go` rejects if the transition fails, so this line also checks that the failed start does not
  // block later ones.
  await services.router.stateService.go('main.404');
  expect(services.auth.user?.status).toBe('trial');
});

test.each([
  [404, {}, 'Page not found', '/404'],
  [403, {}, 'No entry here', '/'],
  [503, {}, 'Back in a moment', '/'],
  [503, { error: 50301 }, 'We’re sorry. Our site is down temporarily.', '/'],
])('a page that fails with %i %o shows "%s"', async (status, body, heading, path) => {
  const { sandbox, services } = openShop('/');
  // The home page has to be current first: the 403 and 503 rows expect its URL, "/", to remain.
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  // The request is a `resolve`, so its failure rejects the transition before the state becomes
  // current and its URL is shown.
  services.router.stateRegistry.register({
    name: 'main.refused',
    url: '/refused',
    resolve: { data: () => services.http.request('GET', ['refused']) },
  });
  sandbox.fail('GET /refused', status, 1, body);
  services.router.stateService.go('main.refused');
  expect(await screen.findByRole('heading', { name: heading })).toBeTruthy();
  expect(window.location.pathname).toBe(path);
  expect(Boolean(document.querySelector('meta[name="robots"]'))).toBe(heading === 'Page not found');
  expect(services.rootScope.isAppLoading).toBe(false);
});

test.each(['/shop/categories/999999', '/product/999999'])('%s shows the 404 page and keeps its URL', async (url) => {
  openShop(url, { shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { name: 'Page not found' });
  expect(window.location.pathname).toBe(url);
});

test('settings and texts from the server override the built-in ones', async () => {
  const facts = { errorPages: { buttonText: 'Back to the shelves' }, lang: { http404Title: 'Nowhere' } };
  openShop('/no-such-page', { profile: { config: {}, facts }, shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { name: 'Nowhere' });
  await screen.findByRole('link', { name: 'Back to the shelves' });
});

test('a page that throws while rendering leaves the frame and other pages intact', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { services } = openShop('/no-such-page');
  await screen.findByRole('heading', { name: 'Page not found' });
  const Broken = () => {
    throw new Error('Broken');
  };
  services.router.stateRegistry.register({ name: 'main.broken', ...pageView(Broken) });
  // The promise resolves although `Broken` throws: rendering is not part of the transition, so its
  // error has to be caught elsewhere.
  await services.router.stateService.go('main.broken');
  expect(await screen.findByText(/couldn't display this page/)).toBeTruthy();
  expect(await screen.findByRole('link', { name: 'Weekly Ad' })).toBeTruthy();
  await services.router.stateService.go('main.404');
  expect(await screen.findByRole('heading', { name: 'Page not found' })).toBeTruthy();
});

test('the maintenance header takes precedence over the "site down" error code', async () => {
  const { services } = openShop('/no-such-page');
  await screen.findByRole('heading');
  // The table above shows that 503 with 50301 alone gives the "site is down temporarily" heading.
  // Here the flag has to win over the same code.
  services.maintenance.check({ status: 503, error: 50301, isInMaintenanceMode: true });
  expect(await screen.findByRole('heading', { name: 'We are temporarily down for maintenance.' })).toBeTruthy();
});

test('`reloadState` keeps the focus in the search field', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  const { rootScope, router } = services;
  await screen.findByRole('heading', { name: 'Page not found' });
  const old = await screen.findByRole('combobox');
  old.focus();
  // Replaced at once, because a promise runs its executor synchronously.
  let finishTransition = () => {};
  const transitionFinished = new Promise<void>((resolve) => {
    finishTransition = resolve;
  });
  // The router waits for a promise that a hook returns. This holds the reload open until the test
  // has focused the new field.
  router.transitionService.onFinish({}, () => transitionFinished);
  const reloading = rootScope.reloadState();
  // The reload draws a new search field. Without this wait, the query below could find the old
  // one.
  await waitFor(() => expect(old.isConnected).toBe(false));
  const field = await screen.findByRole('combobox');
  field.focus();
  finishTransition();
  await reloading;
  expect(document.activeElement).toBe(field);
});

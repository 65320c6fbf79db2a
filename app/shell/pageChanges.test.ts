/*
 * Drives the router through overlapping, redirected and superseded transitions, and reads the
 * outcome from `globals.current` and `rootScope`. Where a `go` is not awaited, the overlap is
 * intended: the next call has to meet the transition while it is pending. Tests wait for their
 * start page first, except for the `/faq` case of the table, whose requests compete with the first
 * page.
 */
import { when } from 'mobx';
import { expect, test } from 'vitest';
import { startServices } from '../testing';

test('the loading bar stays visible until the last pending task ends, and disappears after a redirect to the current page', async () => {
  const { services } = startServices('/faq');
  const { rootScope, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.faq');
  await expect.poll(() => rootScope.isAppLoading).toBe(false);
  // The redirect leads back to the page that is already shown. Its promise may reject, which is
  // swallowed below because only the end of the loading bar matters here.
  router.stateRegistry.register({ name: 'main.elsewhere', redirectTo: async () => 'main.faq' });
  await router.stateService.go('main.elsewhere').catch(() => {});
  await expect.poll(() => rootScope.isAppLoading).toBe(false);

  // The promise constructor replaces this placeholder synchronously, so the test decides when the
  // task ends. The transition to `main.404` finishes in between and must not hide the bar for the
  // task.
  let resolveLoad = () => {};
  const order = rootScope.withLoadingBar(new Promise<void>((resolve) => (resolveLoad = resolve)));
  await router.stateService.go('main.404');
  expect(rootScope.isAppLoading).toBe(true);
  resolveLoad();
  await order;
  expect(rootScope.isAppLoading).toBe(false);
});

test('`reloadState` does not cancel a pending transition, even while its chunk is loading', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup' } });
  const { rootScope, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  void router.stateService.go('main.shop.flyer');
  // Short if another test has loaded the chunk.
  await when(() => Boolean(rootScope.requestedTransition));
  // The assertions that follow don't poll, so `reloadState` may resolve only after the pending
  // transition has arrived at the flyer.
  await rootScope.reloadState();
  expect(router.globals.current.name).toBe('main.shop.flyer');
  expect(rootScope.requestedTransition).toBeUndefined();
});

test('`reloadState` does not cancel a transition that was requested immediately before', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup' } });
  const { rootScope, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  void router.stateService.go('main.403');
  // Called in the same task as `go`, without waiting for `requestedTransition` as the previous
  // test does.
  await rootScope.reloadState();
  expect(router.globals.current.name).toBe('main.403');
});

test('`reloadState` does not resume a transition that was superseded while its chunk was loading', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup' } });
  const { rootScope, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  // This `lazyLoad` never settles, so a `reloadState` that waited for `main.slow` would hang until
  // the test times out.
  router.stateRegistry.register({ name: 'main.slow', lazyLoad: () => new Promise(() => {}) });
  void router.stateService.go('main.slow');
  await when(() => Boolean(rootScope.requestedTransition));
  await router.stateService.go('main.403');
  await rootScope.reloadState();
  expect(router.globals.current.name).toBe('main.403');
});

test.each([
  ['/404', ['main.faq', 'main.shop.flyer']],
  ['/faq', ['main.account.orderHistory', 'main.checkout.cart', 'main.customTerms']],
])(
  'after several transitions requested at once from %s the last one wins, and the router still works',
  async (url, names) => {
    const { services } = startServices(url, { shopper: { intent: 'pickup', signedIn: true } });
    const { globals, stateService } = services.router;
    if (url === '/404') await expect.poll(() => globals.current.name).toBe('main.404');
    for (const name of names) {
      void stateService.go(name);
      // Lets each transition get under way before the next one replaces it, instead of requesting
      // all in one task.
      await new Promise((resolve) => setTimeout(resolve, 1));
    }
    await expect.poll(() => globals.current.name).toBe(names.at(-1));
    await stateService.go('main.privacyPolicy');
    expect(globals.current.name).toBe('main.privacyPolicy');
    // `includes` holds the active state and its ancestors, with the empty name for the root. An
    // ancestor left over from a superseded page, such as `main.shop`, would appear as an extra
    // key.
    expect(Object.keys(globals.$current.includes)).toEqual(['', 'main', 'main.privacyPolicy']);
  },
);

test('a second request for a page that redirects does not cancel the redirect', async () => {
  const { services } = startServices('/faq', {
    profile: 'olderCheckout',
    shopper: { intent: 'pickup', signedIn: true },
  });
  const { globals, stateService, transitionService } = services.router;
  await expect.poll(() => globals.current.name).toBe('main.faq');
  const to = 'main.checkout.reservation.address';
  // Requests the same page again from within its own first transition, ahead of `onStart` hooks
  // with a lower priority. Without `invokeLimit` the second request would trigger the hook again,
  // and so on.
  transitionService.onStart({ to }, () => void stateService.go(to), { invokeLimit: 1, priority: 9999 });
  void stateService.go(to);
  await expect.poll(() => globals.current.name).toBe('main.checkout.cart');
});

test('a link clicked while the chunk of another page is loading opens its page', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup', signedIn: true } });
  const { globals, stateRegistry, stateService } = services.router;
  await expect.poll(() => globals.current.name).toBe('main.404');
  const resolveLoad: Record<string, () => void> = {};
  for (const name of ['superseded', 'wanted']) {
    const state = { name: `main.${name}`, url: `/${name}` };
    const code = new Promise<void>((resolve) => {
      resolveLoad[name] = resolve;
    });
    // Follows the pattern of `lazyPages`: the placeholder is deregistered before its replacement
    // is returned, because the router refuses to register a name twice. The replacement has no
    // `lazyLoad`, so the page can then be entered.
    const lazyLoad = () => code.then(() => stateRegistry.deregister(state.name)).then(() => ({ states: [state] }));
    stateRegistry.register({ ...state, lazyLoad });
  }
  const superseded = stateService.go('main.superseded');
  // Changes the URL instead of calling `go`, so the router has to find the state by its address
  // while the first chunk is still pending.
  services.getHistory().push('/wanted');
  // The outdated chunk arrives first and its transition settles before `wanted` is released, so
  // its late arrival has a chance to disturb the newer request.
  resolveLoad.superseded?.();
  await superseded.catch(() => {});
  resolveLoad.wanted?.();
  await expect.poll(() => globals.current.name).toBe('main.wanted');
});

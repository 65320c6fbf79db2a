import { when } from 'mobx';
import { expect, test } from 'vitest';
import { startServices } from '../testing';

test('whoever ends first takes the bar from nobody else, and a guard that leads to the present page gives it back', async () => {
  const { services } = startServices('/faq');
  const { rootScope, router, runtimeRoutes } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.faq');
  await expect.poll(() => rootScope.isAppLoading).toBe(false);
  runtimeRoutes.addState('main.elsewhere', { redirectTo: async () => 'main.faq' });
  await router.stateService.go('main.elsewhere').catch(() => {});
  await expect.poll(() => rootScope.isAppLoading).toBe(false);

  let arrive = () => {};
  const order = rootScope.withLoadingBar(new Promise<void>((resolve) => (arrive = resolve)));
  await router.stateService.go('main.404');
  expect(rootScope.isAppLoading).toBe(true);
  arrive();
  await order;
  expect(rootScope.isAppLoading).toBe(false);
});

test('a page that is entered anew takes no other from who is on his way there, also while its code is', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup' } });
  const { rootScope, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  void router.stateService.go('main.shop.flyer');
  // Only for a moment where another test has fetched it.
  await when(() => Boolean(rootScope.requestedTransition));
  await rootScope.reloadState();
  expect(router.globals.current.name).toBe('main.shop.flyer');
  expect(rootScope.requestedTransition).toBeUndefined();
});

test('a page that is entered anew takes no other from who has just asked for one that is there', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup' } });
  const { rootScope, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  void router.stateService.go('main.403');
  await rootScope.reloadState();
  expect(router.globals.current.name).toBe('main.403');
});

test('a page that is entered anew takes nobody back to one that he has given up while its code was on its way', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup' } });
  const { rootScope, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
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
  'of several pages that are asked for at once from %s the last one shows, and then any other',
  async (address, names) => {
    const { services } = startServices(address, { shopper: { intent: 'pickup', signedIn: true } });
    const { globals, stateService } = services.router;
    if (address === '/404') await expect.poll(() => globals.current.name).toBe('main.404');
    for (const name of names) {
      void stateService.go(name);
      await new Promise((resolve) => setTimeout(resolve, 1));
    }
    await expect.poll(() => globals.current.name).toBe(names.at(-1));
    await stateService.go('main.privacyPolicy');
    expect(globals.current.name).toBe('main.privacyPolicy');
    expect(Object.keys(globals.$current.includes)).toEqual(['', 'main', 'main.privacyPolicy']);
  },
);

test('who asks twice for a page that leads elsewhere gets there', async () => {
  const { services } = startServices('/faq', {
    profile: 'olderCheckout',
    shopper: { intent: 'pickup', signedIn: true },
  });
  const { globals, stateService, transitionService } = services.router;
  await expect.poll(() => globals.current.name).toBe('main.faq');
  const to = 'main.checkout.reservation.address';
  transitionService.onStart({ to }, () => void stateService.go(to), { invokeLimit: 1, priority: 9999 });
  void stateService.go(to);
  await expect.poll(() => globals.current.name).toBe('main.checkout.cart');
});

test('a link that is pressed while the code of another page is on its way leads there', async () => {
  const { services } = startServices('/404', { shopper: { intent: 'pickup', signedIn: true } });
  const { globals, stateRegistry, stateService } = services.router;
  await expect.poll(() => globals.current.name).toBe('main.404');
  const arrive: Record<string, () => void> = {};
  for (const name of ['given-up', 'wanted']) {
    const state = { name: `main.${name}`, url: `/${name}` };
    const code = new Promise<void>((resolve) => {
      arrive[name] = resolve;
    });
    const lazyLoad = () => code.then(() => stateRegistry.deregister(state.name)).then(() => ({ states: [state] }));
    stateRegistry.register({ ...state, lazyLoad });
  }
  const left = stateService.go('main.given-up');
  services.getHistory().push('/wanted');
  arrive['given-up']?.();
  await left.catch(() => {});
  arrive.wanted?.();
  await expect.poll(() => globals.current.name).toBe('main.wanted');
});

import { expect, test } from 'vitest';
import { openServices } from '../testing';

test('whoever ends first takes the bar from nobody else, and a guard that leads to the present page gives it back', async () => {
  const { services } = openServices('/faq');
  const { rootScope, router, runtimeRoutes } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.faq');
  await expect.poll(() => rootScope.isAppLoading).toBe(false);
  runtimeRoutes.addState('main.elsewhere', { redirectTo: async () => 'main.faq' });
  await router.stateService.go('main.elsewhere').catch(() => {});
  await expect.poll(() => rootScope.isAppLoading).toBe(false);

  let arrive = () => {};
  const order = rootScope.loadDuring(new Promise<void>((resolve) => (arrive = resolve)));
  await router.stateService.go('main.404');
  rootScope.isAppLoading = false;
  expect(rootScope.isAppLoading).toBe(true);
  arrive();
  await order;
  expect(rootScope.isAppLoading).toBe(false);
});

/*
 * Takes a guest through the guard from the refused navigation to the page that was asked for. The
 * mocked sign-in stores the return target before it logs in; the second half then uses that stored
 * redirect on its own, as after a reload.
 */
import { expect, test, vi } from 'vitest';
import { startServices } from '../../testing';

test('a guest has to log in for a `requireRegistered` state and is redirected to it afterwards', async () => {
  const { services } = startServices('/');
  const { auth, redirectService, registrationService, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.home');
  router.stateRegistry.register({ name: 'main.diary', url: '/diary/:day', data: { requireRegistered: true } });
  const signIn = vi.spyOn(registrationService, 'open').mockImplementation(async (_, { returnTarget } = {}) => {
    redirectService.requested = returnTarget;
    redirectService.saveRedirectUrl();
    await auth.login('emma@example.com', 'groceries1');
  });
  // The guard aborts the transition, so `go` rejects even though the login succeeds; the page is
  // reached later by a separate navigation.
  await expect(router.stateService.go('main.diary', { day: '4' })).rejects.toThrow();
  await expect.poll(() => router.globals.current.name).toBe('main.diary');
  expect(signIn).toHaveBeenCalledOnce();

  // A login at an identity provider reloads the storefront: then only the stored redirect is left.
  await router.stateService.go('main.404');
  await redirectService.loadRedirectUrl({ state: 'main.home' });
  expect(router.globals.current.name).toBe('main.diary');
  expect(router.globals.params.day).toBe('4');
  // The previous call used up the stored redirect, so this one goes to its own argument.
  await redirectService.loadRedirectUrl({ state: 'main.404' });
  expect(router.globals.current.name).toBe('main.404');
});

/*
 * Runs the onboarding dialog in a started shop and clicks its buttons as a shopper would. `open`
 * prepares the page and returns the pending result of the dialog with a spy on the analytics. The
 * tests then check how the dialog ended, what was logged and whether an account import was
 * offered.
 */
import { screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { welcome } from '../../../../sandbox/profiles/accounts';
import { clickButton, openShop } from '../../../testing';
import type { LoginOptions, LoginView } from '../../account/login/registrationService';

/** Opens the dialog on a page that doesn't open it automatically. */
async function open(step: string, options?: LoginOptions) {
  const profile = { config: { ...welcome.config, skipModalPaths: ['/404'] } };
  const { services } = openShop('/404', { profile, shopper: { intent: 'pickup' } });
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  // Installed before the dialog opens, since the start event is among the expected ones.
  const logged = vi.spyOn(services.analytics, 'logSegmentEvent');
  // Turns a rejection into its reason, so tests can await either ending. It is returned inside an
  // object because an async function would wait for a bare promise, and this one settles after the
  // dialog has ended.
  const ended = services.loyaltyOnboardingService.initOnboarding(step as LoginView, options).then(
    () => 'resolved',
    (reason) => reason,
  );
  return { ended, logged, services };
}

test('closing the welcome dialog marks it as seen and logs the current step', async () => {
  const { ended, logged, services } = await open('loyalty', { loginContext: 'loyaltyOnboarding' });
  await screen.findByRole('heading', { name: 'Gather & Gain Rewards' });
  await clickButton('Join for free');
  await clickButton('Close');
  // The reason is the step at closing: 'Join for free' has moved on from the introduction to the
  // registration.
  expect(await ended).toBe('register');
  expect(services.loyaltyOnboardingService.hasSeenLoyalty).toBe(true);
  expect(logged.mock.calls.map(([name]) => name).filter((name) => name.startsWith('user.'))).toEqual([
    'user.loyalty_onboarding_start',
    'user.registration_start',
    'user.loyalty_onboarding_exit',
  ]);
});

test('the login-only dialog hides the registration and offers a password reset', async () => {
  await open('login', { singleView: 'login', error: 'Please log in to continue.' });
  await screen.findByText('Please log in to continue.');
  expect(screen.queryByText("Don't have an account?")).toBeNull();
  await clickButton('Forgot your password?');
  await clickButton('Back to Login');
  await screen.findByRole('heading', { name: 'Log In' });
});

test('closing the dialog after the registration offers an account import; continuing does not', async () => {
  const { ended, services } = await open('thankyou');
  const offer = vi.spyOn(services.importTlAccountService, 'openModal');
  await clickButton('Close');
  expect(await ended).toBe('resolved');
  expect(offer).toHaveBeenCalledExactlyOnceWith('onRegistration');

  // Navigating away rejects, unlike closing after the registration, and `catch` turns that into
  // 'left'.
  const secondDialog = services.loyaltyOnboardingService.initOnboarding('thankyou' as LoginView).catch(() => 'left');
  await clickButton('Start Ordering');
  expect(await secondDialog).toBe('left');
  expect(services.router.globals.current.name).toBe('main.home');
  // Counts over both dialogs: the one call came from the first, so the second has added none.
  expect(offer).toHaveBeenCalledOnce();
});

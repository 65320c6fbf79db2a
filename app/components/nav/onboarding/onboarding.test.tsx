/*
 * Checks when the onboarding is offered and what remains after it closes. The first test goes
 * through the real dialog in an opened shop; the second calls `shouldShowOnboarding` directly with
 * varied configuration and stored dates.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { simulatePhone } from '../../../../sandbox/phoneApp/testPhone';
import { openShop, startServices } from '../../../testing';

const KEY = 'dismissMobileOnboarding';

// The number is the count of expected analytics events: finishing with the button logs one,
// dismissing with Escape logs none.
test.each([
  ['START ORDERING', 1],
  ['Escape', 0],
])('the onboarding closes with %s and is shown only once', async (action, eventCount) => {
  simulatePhone();
  const { services } = openShop('/', { phone: true });
  const logSegmentEvent = vi.spyOn(services.analytics, 'logSegmentEvent');
  await screen.findByRole('heading', { name: 'CHOOSE PICKUP OR DELIVERY' });
  if (action === 'Escape') await userEvent.keyboard('{Escape}');
  else await userEvent.click(screen.getByRole('button', { name: action }));
  // Polls because the date is written asynchronously after the dialog has closed.
  await expect.poll(() => services.storage.getItem(KEY)).toBe('2019-01-01');
  expect(await services.mobileOnboardingService.shouldShowOnboarding()).toBe(false);
  expect(logSegmentEvent.mock.calls.filter(([name]) => name === 'mobile.view_onboarding')).toHaveLength(eventCount);
});

test.each([
  [true, 'a guest', {}, undefined],
  [true, 'a guest who saw older slides', {}, '2018-12-31'],
  [false, 'a guest before the effective date', { effectiveDate: '2999-01-01' }, undefined],
  [false, 'a guest of a shop without slides', { slides: [] }, undefined],
  [false, 'a guest in a browser', undefined, undefined],
])('`shouldShowOnboarding` resolves to %s for %s', async (expected, _, mobileOnboarding, seen) => {
  // The row without a configuration stands for the browser, so the phone app is not simulated
  // there.
  if (mobileOnboarding) simulatePhone();
  const { services } = startServices('/', { phone: true, profile: { config: { mobileOnboarding } } });
  // Without a loaded user the result is false, whatever the row sets up.
  await expect.poll(() => services.auth.user).toBeTruthy();
  if (seen) await services.storage.setItem(KEY, seen);
  expect(await services.mobileOnboardingService.shouldShowOnboarding()).toBe(expected);
});

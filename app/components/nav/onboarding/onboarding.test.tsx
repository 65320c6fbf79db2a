import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { holdPhone } from '../../../../sandbox/phoneApp/testPhone';
import { startServices, openShop } from '../../../testing';

const KEY = 'dismissMobileOnboarding';

test.each([
  ['START ORDERING', 1],
  ['Escape', 0],
])('guests of the app are shown around until they press %s, and only once', async (way, told) => {
  holdPhone();
  const { services } = openShop('/', { phone: true });
  const tell = vi.spyOn(services.analytics, 'logSegmentEvent');
  await screen.findByRole('heading', { name: 'CHOOSE PICKUP OR DELIVERY' });
  if (way === 'Escape') await userEvent.keyboard('{Escape}');
  else await userEvent.click(screen.getByRole('button', { name: way }));
  await expect.poll(() => services.storage.getItem(KEY)).toBe('2019-01-01');
  expect(await services.mobileOnboardingService.shouldShowOnboarding()).toBe(false);
  expect(tell.mock.calls.filter(([name]) => name === 'mobile.view_onboarding')).toHaveLength(told);
});

test.each([
  ['a guest', {}, undefined, true],
  ['a guest who has seen older slides', {}, '2018-12-31', true],
  ['a guest before the day of the slides', { effectiveDate: '2999-01-01' }, undefined, false],
  ['a shop without slides', { slides: [] }, undefined, false],
  ['somebody in a browser', undefined, undefined, false],
])('%s is shown around: %s', async (_, mobileOnboarding, seen, expected) => {
  if (mobileOnboarding) holdPhone();
  const { services } = startServices('/', { phone: true, profile: { config: { mobileOnboarding } } });
  await expect.poll(() => services.auth.user).toBeTruthy();
  if (seen) await services.storage.setItem(KEY, seen);
  expect(await services.mobileOnboardingService.shouldShowOnboarding()).toBe(expected);
});

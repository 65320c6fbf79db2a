import { screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { clickButton } from '../../testing';
import { Membership } from './express/membership';
import { openMembership } from './testing';

const nameOf = ({ router }: ReturnType<typeof openMembership>['services']) => router.stateService.current.name;

test('each shopper is led to the page that is his', async () => {
  const { services } = openMembership('/trellisco-express', { membership: 'year' });
  await screen.findByText('Yearly Plan');
  expect(nameOf(services)).toBe('main.account.tlExpress');
  await services.router.stateService.go('main.home');
  await services.router.stateService.go('main.tlExpress');
  expect(nameOf(services)).toBe('main.account.tlExpress');
});

test('a lost connection offers the wanted page again; what the server refuses isn’t there', async () => {
  const { sandbox, services } = openMembership('/faq', { membership: 'year' });
  await waitFor(() => expect(services.express.hasLoaded).toBe(true));
  const { stateService } = services.router;
  sandbox.setOffline(true);
  await expect(stateService.go('main.account.tlExpress')).rejects.toBeDefined();
  sandbox.setOffline(false);
  await clickButton('Retry');
  await screen.findByText('Yearly Plan');

  await stateService.go('main.faq');
  sandbox.fail('GET /subscriptions/current', 400);
  await stateService.go('main.account.tlExpress');
  expect(nameOf(services)).toBe('main.404');
});

test('who had no account with the maker finds his new membership in his account', async () => {
  const { services } = openMembership('/faq', { signedIn: 'noah' });
  const { auth, get, router } = services;
  await waitFor(() => expect(auth.user?.tl_linked).toBe(false));
  await get(Membership).redeemGiftCard('GIFT-0001');
  await waitFor(() => expect(auth.user?.tl_linked).toBe(true));
  await router.stateService.go('main.account.tlExpress');
  expect(nameOf(services)).toBe('main.account.tlExpress');
});

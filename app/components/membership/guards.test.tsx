/*
 * Runs the membership redirects through the real router: each test opens the app at a URL,
 * navigates, and compares the name of the state where the router ends up. The sandbox plays the
 * backend, including lost connections and rejected requests.
 */
import { screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { clickButton } from '../../testing';
import { Membership } from './express/membership';
import { openMembership } from './testing';

const getStateName = ({ router }: ReturnType<typeof openMembership>['services']) => router.stateService.current.name;

test('a member is redirected from the offer to the account page', async () => {
  const { services } = openMembership('/trellisco-express', { membership: 'year' });
  await screen.findByText('Yearly Plan');
  expect(getStateName(services)).toBe('main.account.tlExpress');
  // Leaving and coming back covers navigation inside the app, after the first check covered
  // opening the URL directly.
  await services.router.stateService.go('main.home');
  await services.router.stateService.go('main.tlExpress');
  expect(getStateName(services)).toBe('main.account.tlExpress');
});

test('a lost connection offers a retry; a rejected request shows the 404 page', async () => {
  const { sandbox, services } = openMembership('/faq', { membership: 'year' });
  // Waits for the first membership request, so that going offline affects only the request made by
  // the redirect.
  await waitFor(() => expect(services.express.hasLoaded).toBe(true));
  const { stateService } = services.router;
  sandbox.setOffline(true);
  // The redirect shows the error and throws it again, so the navigation itself fails. Retry then
  // has to complete it.
  await expect(stateService.go('main.account.tlExpress')).rejects.toBeDefined();
  sandbox.setOffline(false);
  await clickButton('Retry');
  await screen.findByText('Yearly Plan');

  await stateService.go('main.faq');
  // A rejected request is handled differently from a lost connection: the redirect leads to the
  // 404 state, so `go` resolves instead of failing.
  sandbox.fail('GET /subscriptions/current', 400);
  await stateService.go('main.account.tlExpress');
  expect(getStateName(services)).toBe('main.404');
});

test('a shopper without a Trellisco account can open the account page after joining', async () => {
  const { services } = openMembership('/faq', { signedIn: 'noah' });
  const { auth, get, router } = services;
  await waitFor(() => expect(auth.user?.tl_linked).toBe(false));
  await get(Membership).redeemGiftCard('GIFT-0001');
  // The redirect reads `tl_linked` before it fetches the membership, so navigating before the user
  // is updated could still end on the 404 page.
  await waitFor(() => expect(auth.user?.tl_linked).toBe(true));
  await router.stateService.go('main.account.tlExpress');
  expect(getStateName(services)).toBe('main.account.tlExpress');
});

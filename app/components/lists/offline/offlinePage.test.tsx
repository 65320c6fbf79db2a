/*
 * Takes a signed-in phone shopper from the FAQ page to the offline page and back online. The card
 * has to stay until Connect is pressed, which then leads to the page open before the connection
 * was lost.
 */
import { screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { clickButton, openShop } from '../../../testing';

test.each([
  ['in the store', 'instore', false],
  ['after opening it from the offline list', 'pickup', true],
] as const)('the loyalty card stays on screen when the connection returns: %s', async (_, intent, isFromList) => {
  const shopper = { signedIn: true, intent };
  const { sandbox, services } = openShop('/faq', { phone: true, profile: 'inStoreList', shopper });
  const { offline, redirectService, router, userService } = services;
  const at = (page: string) => waitFor(() => expect(router.globals.current.name).toBe(page));
  await at('main.faq');
  await waitFor(() => expect(userService.getLoyaltyCard()).toBeTruthy());
  sandbox.setOffline();
  offline.goOffline();
  await at('offline');
  // Visiting the list makes an offline page the previous one, and Connect must still find
  // `main.faq`.
  if (isFromList) for (const page of ['offlineList', 'offline']) await router.stateService.go(page);
  const leave = vi.spyOn(redirectService, 'loadRedirectUrl');
  sandbox.setOffline(false);
  offline.goOnline();
  await screen.findByRole('button', { name: 'Connect' });
  expect(leave).not.toHaveBeenCalled();
  await clickButton('Connect');
  await at('main.faq');
});

/*
 * Follows the account notice through a change of sessions, on a phone page and at the checkout,
 * which both have to show it.
 */
import { screen, waitFor } from '@testing-library/react';
import { expect, onTestFinished, test } from 'vitest';
import { openShop } from '../../../testing';

test.each([
  ['on a phone', true, '/faq'],
  ['at the checkout', false, '/checkout/v2/review'],
])('names the account of a session that was started for another shopper: %s', async (_, phone, url) => {
  const { sandbox, services } = openShop(url, { phone, profile: 'inAppCheckout', shopper: { intent: 'pickup' } });
  await services.auth.ready();
  const notice = () => screen.queryByText(/You are currently viewing this page as: /)?.textContent;

  const ownToken = (await services.sessionToken.getToken()) ?? '';
  // A private session with the shopper's own token must not count as foreign.
  await services.sessionToken.startPrivateSession(ownToken);
  expect(services.sessionToken.isForeignSession).toBe(false);

  await services.sessionToken.startPrivateSession(sandbox.newShopper({ signedIn: true }));
  const { first_name, email } = await services.auth.fetch();
  await waitFor(() => expect(notice()).toContain(first_name));
  // Without a first name the notice has to fall back to the email address.
  services.auth.updateLocalUser({ first_name: '' });
  await waitFor(() => expect(notice()).toContain(email));

  // The phone app has opened the checkout for its own user.
  window.inAppBrowser = true;
  // The flag is on the global window, so it is removed even after a failure to keep later tests
  // unaffected.
  onTestFinished(() => void delete window.inAppBrowser);
  await waitFor(() => expect(notice()).toBeUndefined());
});

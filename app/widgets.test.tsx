/*
 * Renders tags such as `<react-item-tile>` through `Markup` and looks for an element with an
 * accessible role and name, which shows that the tag became a working widget. `show` starts the
 * services, waits for the shopper and returns the services, so that a test can check the router
 * too.
 */
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { Markup } from './shared/markup/Markup';
import { ServicesContext } from './shell/services';
import { startServices } from './testing';

async function show(html: string) {
  const { services } = startServices('/404', {
    profile: 'subscriptions',
    shopper: { intent: 'pickup', signedIn: 'emma' },
  });
  // `user` may still be undefined at first. The optional chaining turns that into a failed
  // expectation, which `waitFor` tries again.
  await waitFor(() => expect(services.auth.user?.email).toBe('emma@example.com'));
  render(
    <ServicesContext value={services}>
      <Markup html={html} />
    </ServicesContext>,
  );
  return services;
}

test.each([
  [`<react-item-tile item='{"id": 112}'>`, 'link', /Bananas/],
  [
    `<react-product-cell product='{"id": 112}' save-for-later-list='{"enabled": true}'>`,
    'button',
    /Save for Later Lists: Bananas/,
  ],
  ['<react-profile-page>', 'button', 'Save Changes'],
  ['<react-subscription-page initial-subscription-code="harvest">', 'textbox', /code/i],
  ['<react-cart-checkout-subscription-select>', 'switch', 'Toggle subscriptions'],
  ['<react-account-import-success-modal>', 'button', 'Start Ordering'],
  ['<react-account-import-error-modal>', 'button', 'Close'],
])('`Markup` renders the widget %s', async (tag, role, name) => {
  await show(tag);
  expect(await screen.findByRole(role, { name })).toBeTruthy();
});

test('a dialog in markup disappears when it is closed', async () => {
  await show('<react-rx-upsell-modal>');
  await userEvent.click(await screen.findByRole('button', { name: 'Add Groceries to This Order' }));
  // `queryByRole` returns null where `getByRole` would throw. Nothing waits here, so the dialog
  // must be gone once the click resolves.
  expect(screen.queryByRole('button')).toBeNull();
});

test('a subscription started in markup continues on its own page', async () => {
  const services = await show('<react-subscription-checkout>');
  await userEvent.click(await screen.findByRole('button', { name: 'Send as a Gift' }));
  // `show` renders no pages, so the router's state is checked.
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.subscriptions.select'));
});

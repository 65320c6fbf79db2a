/*
 * Tests the user menu within a whole shop, started by `openShop`, through what a shopper can see
 * and focus. The first test covers the filtering of links, the ways to close the menu, and logging
 * out. The second follows the membership offer from the checkout, where it must not appear, to
 * another page, and then to the entry in the menu.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../../testing';

/**
 * An empty array also serves as the sign that the menu is closed, since the list is rendered only
 * while it is open.
 */
const links = () => [...document.querySelectorAll('#user-drop-down li')].map((item) => item.textContent);

test('the menu shows available links, returns the focus on Escape, and logs out', async () => {
  const entry = (label: string, target: object) => ({ id: label, label, labelLangKey: label, ...target });
  // Each entry exercises one rule of `UserMenuLinks`: a known page, an unknown page, an `unless`
  // flag, an external address, and the logout event.
  const profileMenuLinks = [
    entry('FAQ', { href: '/faq' }),
    entry('A page that the shop lacks', { href: '/nowhere' }),
    entry('What is switched off', { href: '/faq', unless: 'disablePriceAlerts' }),
    entry('Elsewhere', { href: 'https://elsewhere.example/' }),
    entry('logout', { event: 'logout' }),
  ];
  const profile = { config: { profileMenuLinks } };
  const { services } = openShop('/faq', { profile, shopper: { intent: 'pickup', signedIn: true } });
  const button = await screen.findByRole('button', { name: 'Logged in as Emma' });
  await userEvent.click(button);
  expect(links()).toEqual(['FAQ', 'Elsewhere', 'Logout']);
  // Moves the focus into the menu first, so that the next check proves that Escape brings it back
  // to the button.
  screen.getByRole('link', { name: 'FAQ' }).focus();
  await userEvent.keyboard('{Escape}');
  expect([links(), document.activeElement]).toEqual([[], button]);

  await userEvent.click(button);
  // Here the focus leaves the menu for the search field. The menu must close without pulling the
  // focus back to its button.
  act(() => screen.getByRole('combobox').focus());
  expect([links(), document.activeElement?.id]).toEqual([[], 'search-nav-input']);

  // The menu only sends a message, so this checks that the message leads to exactly one call of
  // `logout`. The mock keeps the real logout from running.
  const logout = vi.spyOn(services.auth, 'logout').mockResolvedValue();
  await userEvent.click(button);
  await userEvent.click(screen.getByRole('button', { name: 'Logout' }));
  await waitFor(() => expect([logout.mock.calls.length, links()]).toEqual([1, []]));
});

test('promotes the membership once, except in the checkout, and links to it in the menu', async () => {
  const { services } = openShop('/checkout/cart', {
    profile: 'inAppCheckout',
    shopper: { intent: 'pickup', signedIn: true, cart: [{ id: 101, quantity: 20 }] },
  });
  const { express } = services;
  vi.spyOn(express, 'isPlacementConfigEnabled').mockReturnValue(true);
  // Keeps answering true for the popover even after the acknowledgement, so it is the local flag
  // of `ShopperMenu` that makes the offer go away.
  vi.spyOn(express, 'shouldShowDynamicPlacement').mockImplementation((place) => place === 'popover');
  const acknowledge = vi.spyOn(express, 'acknowledgePlacement');
  const button = await screen.findByRole('button', { name: /^Logged in as/ });
  await screen.findByRole('heading', { name: 'Review Cart' });
  const popover = () => document.querySelector('.user-menu-popover');
  expect(popover()).toBeNull();
  // Leaves the checkout within the same session. The offer has to appear because of the route
  // change alone.
  await act(async () => void (await services.router.stateService.go('main.faq')));
  await screen.findByText('Sign up to Trellisco Express for unlimited FREE delivery!');
  // Together with the mocked placement config, these two lines meet the conditions for the
  // membership entry in `UserMenuLinks`.
  express.hasLoaded = true;
  services.auth.updateLocalUser({ tl_linked: true });
  // One click does both: it acknowledges the offer and opens the links in its place.
  fireEvent.click(button);
  expect(acknowledge).toHaveBeenCalledExactlyOnceWith('popover');
  const entry = await waitFor(() => screen.getByRole('link', { name: 'Trellisco ExpressSign up' }));
  expect(entry.getAttribute('href')).toBe('/trellisco-express');
});

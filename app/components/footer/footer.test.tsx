/*
 * Tests the footer on three levels: rendered in an opened shop, as the link names from
 * `getPrimaryLinks`, and as the request that `fetchFooter` sends. The first two share
 * `customLink`, which shows both the placement and the login rule of configured links.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { ConfigLayer } from '../../shell/config/config';
import { openShop, startServices } from '../../testing';
import { getPrimaryLinks } from './footerLinks';

/**
 * Index 0 puts the link before the built-in ones, and `loggedIn` hides it from guests.
 */
const customLink = { index: 0, sref: 'main.faq', label: 'Questions', loggedIn: true };

test('the storefront’s footer replaces an unavailable synced one, and its links depend on the user', async () => {
  const config = { customFooterPrimaryLinks: [customLink], dotComModule: { enableHeaderFooterSync: true } };
  const { services } = openShop('/faq', { profile: { config }, shopper: { intent: 'pickup' } });
  const footer = within(await screen.findByRole('contentinfo'));
  // The `footer` element can exist before its lists, as it is empty while the synced footer is
  // being requested. The lookup is therefore repeated until the request has failed.
  const primary = await waitFor(() => within(footer.getAllByRole('list')[0] as HTMLElement));
  const addresses = () => primary.getAllByRole('link').map((link) => [link.id, link.getAttribute('href')]);
  const shop = ['footer-primary-main-shop', '/shop'];
  expect(addresses()).toEqual([shop]);
  // The id comes from the state name, with its dots replaced by hyphens.
  expect(footer.getByRole('link', { name: 'Privacy Policy' }).id).toBe('footer-secondary-main-privacyPolicy');
  expect(footer.getByRole('link', { name: 'youtube' }).getAttribute('target')).toBe('_blank');
  // Makes the shopper registered, so the custom link has to appear without a reload.
  act(() => services.auth.updateLocalUser({ status: 'complete' }));
  // Compares just the first two links, since others for registered shoppers can follow.
  expect(addresses().slice(0, 2)).toEqual([['footer-primary-main-faq', '/faq'], shop]);
});

// The columns are the title, `signedIn`, the catering mode, additional configuration and the
// expected names in order.
test.each<[string, boolean, boolean, ConfigLayer, string[]]>([
  ['a guest', false, false, {}, ['Ways to Shop']],
  ['a guest in catering mode', false, true, {}, []],
  ['a registered shopper', true, false, {}, ['Questions', 'Ways to Shop', 'Order History', 'Save for Later Lists']],
  ['a shop without saved lists', true, true, { disableSaveForLaterLists: true }, ['Questions', 'Order History']],
])('`getPrimaryLinks` returns the links for %s', async (_, signedIn, inEComLightMode, config, names) => {
  // The second link names a state that doesn't exist, so it resolves to no URL and is missing from
  // the expected names.
  const customFooterPrimaryLinks = [customLink, { ...customLink, sref: 'main.nowhere' }];
  const { services } = startServices('/faq', {
    profile: { config: { customFooterPrimaryLinks, ...config } },
    shopper: { signedIn },
  });
  const getNames = () => getPrimaryLinks(services).map(({ text }) => text);
  // While the session starts, it is unknown whether the shopper is registered.
  expect(getNames()).not.toContain('Order History');
  // From here on `isRegisteredUser` can give its final answer, which the expected names depend on.
  await services.auth.ready();
  services.eComLightService.inEComLightMode = inEComLightMode;
  expect(getNames()).toEqual(names);
});

// A setting that ends in a slash gets the default file name, one without an extension gets
// `.html`, and a complete one stays as it is.
test.each([
  ['https://cms.example/', 'https://cms.example/desktop-footer.html'],
  ['https://cms.example/foot', 'https://cms.example/foot.html'],
  ['https://cms.example/foot.html', 'https://cms.example/foot.html'],
])('`fetchFooter` for the setting %s requests %s, and rejects on 404', async (footerSyncUrl, file) => {
  const { services } = startServices('/faq', { profile: { config: { dotComModule: { footerSyncUrl } } } });
  const response = new Response('<p>Footer</p>');
  const fetch = vi.spyOn(globalThis, 'fetch').mockResolvedValue(response);
  expect(await services.headerFooterSyncService.fetchFooter()).toBe('<p>Footer</p>');
  // Compares the start of the URL, because the value after `ignoreCache=` varies. `some` tolerates
  // other requests made through the same mock.
  expect(fetch.mock.calls.some(([url]) => String(url).startsWith(`${file}?ignoreCache=`))).toBe(true);
  // Needs a new `Response`, also because a body can be read just once.
  fetch.mockResolvedValue(new Response('', { status: 404 }));
  await expect(services.headerFooterSyncService.fetchFooter()).rejects.toThrow();
  fetch.mockRestore();
});

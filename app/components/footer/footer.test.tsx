import { act, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openShop, startServices } from '../../testing';
import { buildFooterPrimaryLinks, fetchCmsFooter } from './footerLinks';

const custom = { index: 0, sref: 'main.faq', label: 'Questions', loggedIn: true };

test('the storefront’s footer replaces an unavailable synced one, and its links depend on the user', async () => {
  const config = { customFooterPrimaryLinks: [custom], dotComModule: { enableHeaderFooterSync: true } };
  const { services } = openShop('/faq', { profile: { config }, shopper: { intent: 'pickup' } });
  const footer = within(await screen.findByRole('contentinfo'));
  const primary = await waitFor(() => within(footer.getAllByRole('list')[0] as HTMLElement));
  const addresses = () => primary.getAllByRole('link').map((link) => [link.id, link.getAttribute('href')]);
  const shop = ['footer-primary-main-shop', '/shop'];
  expect(addresses()).toEqual([shop]);
  expect(footer.getByRole('link', { name: 'Privacy Policy' }).id).toBe('footer-secondary-main-privacyPolicy');
  expect(footer.getByRole('link', { name: 'youtube' }).getAttribute('target')).toBe('_blank');
  act(() => services.auth.updateUser({ status: 'complete' }));
  expect(addresses().slice(0, 2)).toEqual([['footer-primary-main-faq', '/faq'], shop]);
});

test.each([
  ['a guest', false, false, ['Shop']],
  ['a guest in catering mode', false, true, []],
  ['a registered shopper', true, false, ['Questions', 'Shop', 'Orders', 'Lists']],
])('`buildFooterPrimaryLinks` returns the links for %s', (_, isLoggedIn, inEComLightMode, texts) => {
  const links = buildFooterPrimaryLinks({
    isLoggedIn,
    inEComLightMode,
    customPrimaryLinks: [custom, { ...custom, sref: 'main.nowhere' }],
    lang: { waysToShop: 'Shop', weeklyAd: 'Ad', orderHistory: 'Orders', saveForLaterLists: 'Lists' },
    disableFooterLinksConfig: { orderHistory: false, saveForLaterLists: false, waysToShop: false, weeklyAd: true },
  });
  expect(links.map(({ text }) => text)).toEqual(texts);
});

test('`fetchCmsFooter` accepts folders and files, and rejects on 404', async () => {
  const { services } = startServices('/faq');
  const fetch = vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('<p>Footer</p>'));
  for (const baseUrl of ['https://cms.example/', 'https://cms.example/foot', 'https://cms.example/foot.html'])
    expect(await fetchCmsFooter(services, baseUrl)).toBe('<p>Footer</p>');
  const urls = fetch.mock.calls.map(([url]) => String(url).replace(/\d+$/, 'now'));
  expect(urls.filter((url) => url.startsWith('https://cms'))).toEqual([
    'https://cms.example/desktop-footer.html?ignoreCache=now',
    'https://cms.example/foot.html?ignoreCache=now',
    'https://cms.example/foot.html?ignoreCache=now',
  ]);
  fetch.mockResolvedValueOnce(new Response('', { status: 404 }));
  await expect(fetchCmsFooter(services, 'https://cms.example/')).rejects.toThrow();
  fetch.mockRestore();
});

import { act, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { EventType } from '../../../platform/comm/eventType';
import { startServices, openShop } from '../../../testing';
import { WordpressRestApiService } from './wordpressRestApiService';

const shopper = { intent: 'pickup' } as const;

const SITE = 'https://cms.example';

/** What the site answers. The other requests go their way. */
function answerWith({ http }: ReturnType<typeof startServices>['services'], answer: () => Promise<Response>) {
  const ask = http.appFetch;
  const asked = vi.fn((_address: string, _init?: RequestInit) => answer());
  Object.assign(http, {
    appFetch: (url: string, init?: RequestInit) => (url.startsWith(SITE) ? asked(url, init) : ask(url, init)),
  });
  return asked;
}

const headerIn = (folder: string) => ({ desktop: folder, mobileWeb: folder, mobileApp: folder });

test.each([
  ['https://cms.example/parts/', '', false, 'https://cms.example/parts/desktop-header.html'],
  ['https://cms.example/parts/', '', true, 'https://cms.example/parts/mobile-web-header.html'],
  ['https://cms.example/parts/top', '', false, 'https://cms.example/parts/top.html'],
  ['https://cms.example/parts/top.html', '?test-header=new', false, 'https://cms.example/parts/new.html'],
  ['https://cms.example', '?test-header=new.html', false, 'https://cms.example/new.html'],
  ['https://cms.example/parts/', '?test-header=../up/x.html', false, 'https://cms.example/parts/desktop-header.html'],
  ['https://cms.example/parts/', '?test-header=//x.example', false, 'https://cms.example/parts/desktop-header.html'],
])('the header of %s%s', async (folder, query, phone, address) => {
  const dotComModule = { headerSyncUrl: headerIn(folder) };
  const { services } = startServices(`/faq${query}`, { phone, profile: { config: { dotComModule } } });
  const asked = answerWith(services, async () => new Response('<b>Header</b>'));
  expect(await services.headerFooterSyncService.fetchHeader()).toBe('<b>Header</b>');
  expect(asked.mock.lastCall?.[0].replace(/\d+$/, 'now')).toBe(`${address}?ignoreCache=now`);
});

test.each([false, true])(
  'the site’s header is mounted once, with the shop’s elements live in it: newer %s',
  async (newer) => {
    const dotComModule = { enable: true, enableHeaderFooterSync: true, headerSyncUrl: headerIn(`${SITE}/parts/`) };
    const { services } = openShop('/faq', {
      profile: { config: { react: { enableHeader: newer }, dotComModule } },
      shopper: { ...shopper, signedIn: true },
    });
    const html = `<template><style>b { color: red }</style><b onclick="alert(1)">Site</b>
    <p><kovra-registration-dropdown>Old</kovra-registration-dropdown></p>
    <kovra-script>start()</kovra-script></template>`;
    answerWith(services, async () => new Response(html));
    const told = vi.fn();
    services.kovraCommService.listen(EventType.HEADERLOADED, ({ data }) => told(data.payload.root));
    const menu = await screen.findByRole('button', { name: /Emma/ });
    const host = menu.closest('[data-shadow-root]');
    const root = host?.shadowRoot as ShadowRoot;
    expect(root.querySelector('b')?.outerHTML).toBe('<b>Site</b>');
    expect(root.querySelector('style')).toBeTruthy();
    expect(root.querySelector('p > slot')?.getAttribute('name')).toBe(host?.firstElementChild?.slot);
    expect(host?.textContent).not.toContain('Old');
    await waitFor(() => expect(told).toHaveBeenCalledExactlyOnceWith(newer ? html : root));
    expect([...root.querySelectorAll('script')].map(({ text }) => text)).toEqual(['start()']);
  },
);

test.each([
  ['is missing', async () => new Response('<b>Not found</b>', { status: 404 })],
  ['is empty', async () => new Response(' ')],
  ['brings a foreign style', async () => new Response('<template><link href="x.css"><b>Site</b></template>')],
  ['brings a foreign script', async () => new Response('<template><b>Site</b><script src="x.js"></script></template>')],
  ['never comes', () => Promise.reject(new DOMException('It took too long', 'TimeoutError'))],
])('a header that %s gives way to the shop’s own, with its search', async (_, answer) => {
  const dotComModule = { enableHeaderFooterSync: true, headerSyncUrl: headerIn(`${SITE}/parts/`) };
  const { services } = openShop('/faq', { phone: true, profile: { config: { dotComModule } }, shopper });
  const asked = answerWith(services, answer);
  await screen.findByRole('button', { name: 'Main Menu' });
  await screen.findByPlaceholderText('What can we help you find?');
  expect(asked.mock.lastCall?.[1]?.signal).toBeInstanceOf(AbortSignal);
  expect(screen.queryByText('Site')).toBeNull();
});

test('menus: guests have fewer, a lost one is asked for again, and the shop’s own takes its place', async () => {
  const { services } = startServices('/faq', { profile: 'retailerSite', shopper });
  const { auth, rootScope } = services;
  const site = services.get(WordpressRestApiService);
  await expect.poll(() => auth.user).toBeTruthy();
  const fetch = vi.spyOn(site, 'getMobileMenuItem');
  const fallback = vi.fn();
  rootScope.on('sidenav:fallback', fallback);

  // Those of a guest who has signed in meanwhile are missed by nobody.
  fetch.mockRejectedValueOnce(new Error('Lost'));
  const before = site.getWordpressMenuItems();
  act(() => auth.updateUser({ status: 'complete' }));
  await Promise.all([site.getWordpressMenuItems(), expect(before).rejects.toThrow()]);
  expect(fallback).not.toHaveBeenCalled();
  act(() => auth.updateUser({ status: 'trial' }));
  fetch.mockClear();

  fetch.mockRejectedValueOnce(new Error('Lost'));
  await expect(site.getWordpressMenuItems()).rejects.toThrow('Error resolving Wordpress menus');
  expect(fallback).toHaveBeenCalledOnce();

  const [menus, same] = await Promise.all([site.getWordpressMenuItems(), site.getWordpressMenuItems()]);
  expect(menus).toBe(same);
  expect(menus.map(({ slug }) => slug)).toEqual(['kovra-sample-menu']);
  expect(fetch).toHaveBeenCalledTimes(2);

  act(() => auth.updateUser({ status: 'complete' }));
  expect((await site.getWordpressMenuItems()).map(({ slug }) => slug)).toEqual([
    'kovra-sample-menu',
    'kovra-secure-sample-menu',
  ]);

  act(() => auth.updateUser({ status: 'trial' }));
  fetch.mockResolvedValue({ name: 'sidenav-mobile-amenities', slug: 'amenities', items: [] });
  await expect(site.getWordpressMenuItems()).rejects.toThrow('Error, no Menus Provided');
  expect(fallback).toHaveBeenCalledTimes(2);
});

test('the CMS is asked for its pages, categories and tags', async () => {
  const site = startServices('/faq', { profile: 'retailerSite' }).services.get(WordpressRestApiService);
  expect(await site.searchPages('farms & more')).toEqual([]);
  expect(await site.searchPages('farms')).toMatchObject([{ slug: 'farms' }]);
  expect(await site.getCategories()).toMatchObject([{ name: 'News' }]);
  expect(await site.getTags()).toHaveLength(1);
});

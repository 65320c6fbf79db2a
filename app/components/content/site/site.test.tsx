/*
 * Tests how a site header is located, fetched and mounted, when the default header replaces it,
 * and how menus and other content come from the CMS. The header tests replace `http.appFetch` by
 * `mockSite`, so that only requests to the web site get a prepared response. Two menu tests spy on
 * `getMobileMenuItem` instead and change the local user, because the menus depend on login and
 * store. The user is changed within `act`, so that React handles the updates before the next step.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { EventType } from '../../../platform/comm/eventType';
import type { Store } from '../../../shared/records/store';
import { openShop, startServices } from '../../../testing';
import { WordpressRestApiService } from './wordpressRestApiService';

const shopper = { intent: 'pickup' } as const;

const SITE = 'https://cms.example';

/** Mocks the responses of the web site. Other requests are sent as usual. */
function mockSite({ http }: ReturnType<typeof startServices>['services'], respond: () => Promise<Response>) {
  // Read before the replacement below. Read inside the new function, it would be that function and
  // call itself endlessly.
  const appFetch = http.appFetch;
  const siteFetch = vi.fn((_url: string, _init?: RequestInit) => respond());
  Object.assign(http, {
    appFetch: (url: string, init?: RequestInit) => (url.startsWith(SITE) ? siteFetch(url, init) : appFetch(url, init)),
  });
  return siteFetch;
}

/**
 * The same base URL for all devices, so that only the default file name shows which one was
 * chosen.
 */
const headerIn = (folder: string) => ({ desktop: folder, mobileWeb: folder, mobileApp: folder });

// Each row has the base URL, the query, whether it is a phone, and the resulting URL. In the
// fourth row, `new` is resolved against `/parts/top.html`, which gives `/parts/new`, and `.html`
// is added. The last two values contain slashes, which `FILE_NAME` rejects, so the default file is
// used.
test.each([
  ['https://cms.example/parts/', '', false, 'https://cms.example/parts/desktop-header.html'],
  ['https://cms.example/parts/', '', true, 'https://cms.example/parts/mobile-web-header.html'],
  ['https://cms.example/parts/top', '', false, 'https://cms.example/parts/top.html'],
  ['https://cms.example/parts/top.html', '?test-header=new', false, 'https://cms.example/parts/new.html'],
  ['https://cms.example', '?test-header=new.html', false, 'https://cms.example/new.html'],
  ['https://cms.example/parts/', '?test-header=../up/x.html', false, 'https://cms.example/parts/desktop-header.html'],
  ['https://cms.example/parts/', '?test-header=//x.example', false, 'https://cms.example/parts/desktop-header.html'],
])('`fetchHeader` resolves the URL for %s%s', async (folder, query, phone, url) => {
  const dotComModule = { headerSyncUrl: headerIn(folder) };
  // The query has to be in place from the beginning, because `start` reads the file names from the
  // page URL and `fetchHeader` uses the stored ones.
  const { services } = startServices(`/faq${query}`, { phone, profile: { config: { dotComModule } } });
  const siteFetch = mockSite(services, async () => new Response('<b>Header</b>'));
  expect(await services.headerFooterSyncService.fetchHeader()).toBe('<b>Header</b>');
  // The URL ends with the current time in milliseconds, which is replaced to get a fixed text.
  expect(siteFetch.mock.lastCall?.[0].replace(/\d+$/, 'now')).toBe(`${url}?ignoreCache=now`);
});

test.each([false, true])('mounts the site header once and renders its widgets: new header %s', async (isNewHeader) => {
  const dotComModule = { enable: true, enableHeaderFooterSync: true, headerSyncUrl: headerIn(`${SITE}/parts/`) };
  const { services } = openShop('/faq', {
    profile: { config: { react: { enableHeader: isNewHeader }, dotComModule } },
    shopper: { ...shopper, signedIn: true },
  });
  // One sample for each rule: a style that is kept, an event handler that is removed, a widget
  // with old content, and a script under a substitute tag.
  const html = `<template><style>b { color: red }</style><b onclick="alert(1)">Site</b>
    <p><kovra-registration-dropdown>Old</kovra-registration-dropdown></p>
    <kovra-script>start()</kovra-script></template>`;
  // Soon enough after `openShop`, because `fetchHeader` first awaits the import of `siteApi` and
  // only then uses `appFetch`.
  mockSite(services, async () => new Response(html));
  const onHeaderLoaded = vi.fn();
  services.kovraCommService.listen(EventType.HEADERLOADED, ({ data }) => onHeaderLoaded(data.payload.root));
  const menu = await screen.findByRole('button', { name: /Emma/ });
  // `closest` doesn't cross the border of a shadow root. It finds the host because the widget is a
  // child of the host and is only displayed in the slot.
  const host = menu.closest('[data-shadow-root]');
  const root = host?.shadowRoot as ShadowRoot;
  expect(root.querySelector('b')?.outerHTML).toBe('<b>Site</b>');
  expect(root.querySelector('style')).toBeTruthy();
  // Slot names are random, so the slot left in the paragraph is compared with the `slot` attribute
  // of the moved widget.
  expect(root.querySelector('p > slot')?.getAttribute('name')).toBe(host?.firstElementChild?.slot);
  expect(host?.textContent).not.toContain('Old');
  await waitFor(() => expect(onHeaderLoaded).toHaveBeenCalledExactlyOnceWith(isNewHeader ? html : root));
  // Exactly one script also shows that the markup was not added twice.
  expect([...root.querySelectorAll('script')].map(({ text }) => text)).toEqual(['start()']);
});

// Each response makes `fetchPart` reject at another step: the status check, the check for blank
// text, the search for the template, or the request itself. `fetchHeader` then sets
// `isHeaderMissing`.
test.each([
  ['returns status 404', async () => new Response('<b>Not found</b>', { status: 404 })],
  ['is empty', async () => new Response(' ')],
  ['contains an external style sheet', async () => new Response('<template><link href="x.css"><b>Site</b></template>')],
  [
    'contains an external script',
    async () => new Response('<template><b>Site</b><script src="x.js"></script></template>'),
  ],
  ['times out', () => Promise.reject(new DOMException('It took too long', 'TimeoutError'))],
])('shows the default header with its search if the site header %s', async (_, respond) => {
  const dotComModule = { enableHeaderFooterSync: true, headerSyncUrl: headerIn(`${SITE}/parts/`) };
  const { services } = openShop('/faq', { phone: true, profile: { config: { dotComModule } }, shopper });
  const siteFetch = mockSite(services, respond);
  await screen.findByRole('button', { name: 'Main Menu' });
  await screen.findByPlaceholderText('What can we help you find?');
  // The timeout row rejects at once instead of waiting for 7 seconds, so this checks that real
  // requests can be aborted.
  expect(siteFetch.mock.lastCall?.[1]?.signal).toBeInstanceOf(AbortSignal);
  // Comes after the `find` queries, since an absent text proves nothing before the default header
  // is there.
  expect(screen.queryByText('Site')).toBeNull();
});

test.each([false, true])('a forced default header has a search: new header %s', async (enableMobileHeader) => {
  const dotComModule = { enable: true, enableHeaderFooterSync: true, headerSyncUrl: headerIn(`${SITE}/parts/`) };
  const config = { dotComModule, forceDefaultHeaderOnMobileWeb: true, react: { enableMobileHeader } };
  const { services } = openShop('/faq', { phone: true, profile: { config }, shopper });
  // This response is valid, so the default header below results from the setting and not from a
  // failure.
  mockSite(services, async () => new Response('<b>Site</b>'));
  await screen.findByRole('button', { name: 'Main Menu' });
  await screen.findByPlaceholderText('What can we help you find?');
  expect(screen.queryByText('Site')).toBeNull();
});

test('`getWordpressMenuItems` depends on the login, retries after an error, and broadcasts the fallback', async () => {
  const { services } = startServices('/faq', { profile: 'retailerSite', shopper });
  const { auth, rootScope } = services;
  const site = services.get(WordpressRestApiService);
  await expect.poll(() => auth.user).toBeTruthy();
  // The spy still calls the real method, except where a test step queues another result.
  const fetch = vi.spyOn(site, 'getMobileMenuItem');
  const fallback = vi.fn();
  rootScope.on('sidenav:fallback', fallback);

  // An error for a guest is ignored after the login.
  fetch.mockRejectedValueOnce(new Error('Lost'));
  const before = site.getWordpressMenuItems();
  act(() => auth.updateLocalUser({ status: 'complete' }));
  // Both promises are awaited together, so that the rejection of `before` has a handler when it
  // happens. The older request fails for its own caller but must not broadcast the fallback, as
  // the user has changed.
  await Promise.all([site.getWordpressMenuItems(), expect(before).rejects.toThrow()]);
  expect(fallback).not.toHaveBeenCalled();
  act(() => auth.updateLocalUser({ status: 'trial' }));
  // Resets the count of calls, so that the check below starts from zero.
  fetch.mockClear();

  fetch.mockRejectedValueOnce(new Error('Lost'));
  await expect(site.getWordpressMenuItems()).rejects.toThrow('Error resolving Wordpress menus');
  expect(fallback).toHaveBeenCalledOnce();

  // A failed result is not kept, so this fetches again, and both callers share one request and get
  // the same array.
  const [menus, same] = await Promise.all([site.getWordpressMenuItems(), site.getWordpressMenuItems()]);
  expect(menus).toBe(same);
  expect(menus.map(({ slug }) => slug)).toEqual(['kovra-sample-menu']);
  // One call that failed and one retry. A trial user has a single menu here, and the second caller
  // adds no call.
  expect(fetch).toHaveBeenCalledTimes(2);

  act(() => auth.updateLocalUser({ status: 'complete' }));
  expect((await site.getWordpressMenuItems()).map(({ slug }) => slug)).toEqual([
    'kovra-sample-menu',
    'kovra-secure-sample-menu',
  ]);

  // The changed status makes the service fetch again. With the menus from the earlier trial
  // status, the new response would go unnoticed.
  act(() => auth.updateLocalUser({ status: 'trial' }));
  fetch.mockResolvedValue({ name: 'sidenav-mobile-amenities', slug: 'amenities', items: [] });
  await expect(site.getWordpressMenuItems()).rejects.toThrow('Error, no Menus Provided');
  expect(fallback).toHaveBeenCalledTimes(2);
});

test('`getWordpressMenuItems` omits the amenities menu for stores without them', async () => {
  const { services } = startServices('/faq', { profile: 'retailerSite', shopper });
  const { auth, config } = services;
  const site = services.get(WordpressRestApiService);
  await auth.ready();
  config.dotComModule.mobileNav.amenities = 'cafe';
  const names = ['sidenav-mobile-amenities', 'sidenav-mobile-more'];
  // The result is expected in the order of this configuration.
  config.dotComModule.mobileNav.wordpressMenuItems = names.map((api) => ({ api, title: '', showWeb: true }));
  vi.spyOn(site, 'getMobileMenuItem').mockImplementation(async (name) => ({ name, slug: name, items: [] }));
  const getMenuNames = async (store: object) => {
    // Keeps the other fields of the store. The id changes as well, and the menus of store 1 must
    // not be returned for store 2.
    act(() => auth.updateLocalUser({ store: { ...auth.user?.store, ...store } as Store }));
    return (await site.getWordpressMenuItems()).map(({ name }) => name);
  };
  expect(await getMenuNames({ id: 1, amenities: ['cafe'] })).toEqual(names);
  expect(await getMenuNames({ id: 2, amenities: [] })).toEqual(names.slice(1));
});

test('fetches pages, categories and tags from the CMS', async () => {
  const site = startServices('/faq', { profile: 'retailerSite' }).services.get(WordpressRestApiService);
  // Unencoded, the `&` would end the parameter, and the CMS would search for `farms`, which has a
  // result as the next line shows.
  expect(await site.searchPages('farms & more')).toEqual([]);
  expect(await site.searchPages('farms')).toMatchObject([{ slug: 'farms' }]);
  expect(await site.getCategories()).toMatchObject([{ name: 'News' }]);
  expect(await site.getTags()).toHaveLength(1);
});

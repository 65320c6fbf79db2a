/*
 * Runs the navigation inside a whole shop opened by openShop, with server responses replaced
 * through its sandbox. The tests cover banners, the links in the menus, the search box, loyalty
 * and the header of the web site. They mostly act through visible elements and wait for results,
 * because requests and lazily loaded code finish later. Direct calls to services are wrapped in
 * `act`, so that React has applied their updates before the next step.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { Placement } from '../../../shared/records/placement';
import { hasPage } from '../../../shell/page';
import { openShop } from '../../../testing';
import { openLoyalty } from './openLoyalty';

const shopper = { intent: 'pickup' } as const;
/**
 * The changes replace whole top-level fields: a new `media` or `target` is not merged with the
 * default one.
 */
const banner = (id: number, changes: Partial<Placement> = {}): Placement => ({
  id,
  name: `${id}`,
  media: { type: 'text', text: `Banner ${id}` },
  target: { url: `/shop/categories?banner=${id}` },
  ...changes,
});

test('shows banners with content, the newest first, and remembers the closed ones', async () => {
  // Banner 3 has no text or image, so it must not appear. Banner 1 has a collection target, whose
  // id must win over the given URL.
  const banners = [
    banner(1, { target: { type: 'collection', url: '/elsewhere', collection: { id: 12 } } }),
    banner(2, { target: { url: '/shop/flyer', dismissOnClick: true } }),
    banner(3, { media: { type: 'text' } }),
    banner(4),
  ];
  const { sandbox, services } = openShop('/shop', { shopper });
  // A stored value that is not an array must count as no closed banners instead of breaking the
  // page.
  services.legacyStorage.setItem('acknowledgedHeaderBanners', { wrong: 'type' });
  sandbox.fail('GET /placements/header_banner', 200, 1, { items: banners });
  const log = vi.spyOn(services.placementsService, 'logPromotedPlacement');
  const getBannerTexts = () =>
    screen.queryAllByRole('region', { name: /^Announcement banner/ }).map(({ textContent }) => textContent);
  await waitFor(() => expect(getBannerTexts()).toEqual(['Banner 4', 'Banner 2', 'Banner 1']));
  expect(screen.getByRole('link', { name: 'Banner 1' }).getAttribute('href')).toBe('/shop/collections/12');

  // Banner 4 lacks dismissOnClick, so following its link leaves all three in place.
  fireEvent.click(screen.getByRole('link', { name: 'Banner 4' }));
  expect(getBannerTexts()).toHaveLength(3);
  // This one has dismissOnClick, so the click on the link also closes it.
  fireEvent.click(screen.getByRole('link', { name: 'Banner 2' }));
  await waitFor(() => expect(getBannerTexts()).toEqual(['Banner 4', 'Banner 1']));
  expect(log).toHaveBeenLastCalledWith(expect.objectContaining({ id: 2 }), 'Header Banner', 2);
  fireEvent.click(within(screen.getByRole('region', { name: /Banner 4/ })).getByRole('button'));
  await waitFor(() => expect(getBannerTexts()).toEqual(['Banner 1']));
  // The ids are in the order of closing: 2 through its link, then 4 through its button.
  expect(services.legacyStorage.getItem('acknowledgedHeaderBanners')).toEqual([2, 4]);
});

test('fetches the banners of the new store, and labels an image without text by its name', async () => {
  const { sandbox, services } = openShop('/faq', { shopper: { ...shopper, storeId: 702 } });
  const image = '/winter.png';
  // A set keeps the order of first insertion and ignores repeated requests for the same store.
  const requestedStores = new Set<unknown>();
  const respond = () => {
    const store = services.auth.getStore();
    requestedStores.add(store);
    // Store 702 gets banner 5 and any other store gets banner 6, so the label shows which response
    // is displayed.
    return Response.json({ items: [banner(store === 702 ? 5 : 6, { media: { type: 'image', image } })] });
  };
  sandbox.respondWith('GET /placements/header_banner', respond, 9);
  await screen.findByRole('link', { name: '5' });
  // Changing the store changes the context key that Nav observes, which triggers the second
  // request.
  await act(() => services.auth.update({ store_id: 205 }));
  expect(await screen.findByRole('region', { name: 'Announcement banner: 6' })).toBeTruthy();
  expect([...requestedStores]).toEqual([702, 205]);
});

test('re-fetches the banners after the server has saved the new shopping mode', async () => {
  const { sandbox, services } = openShop('/faq', { shopper });
  const respond = async () => {
    // The banner text comes from the context the server has saved, not from the one in the client.
    const { context } = await services.userApi.user.get();
    return Response.json({ items: [banner(1, { media: { type: 'text', text: `For ${context?.intent}` } })] });
  };
  sandbox.respondWith('GET /placements/header_banner', respond, 9);
  await screen.findByRole('link', { name: 'For pickup' });
  // With the saving delayed, a banner request sent right after the local change would still see
  // pickup. The test passes only if Nav waits for pending context updates.
  sandbox.delay('PATCH /user/context', 50);
  await act(() => services.auth.setContext({ intent: 'delivery', deliveryPostalCode: '27705' }));
  expect(await screen.findByRole('link', { name: 'For delivery' })).toBeTruthy();
});

test.each([
  { phone: false, signedIn: false },
  { phone: false, signedIn: true },
  { phone: true, signedIn: false },
  { phone: true, signedIn: true },
])(
  'all links of the home page and its menus have a page: phone $phone, logged in $signedIn',
  async ({ phone, signedIn }) => {
    const { services } = openShop('/', { phone, shopper: { ...shopper, signedIn } });
    await screen.findByRole('link', { name: /A fresh start/ });
    // The menus have to be open, since their links are checked in the document.
    act(() => services.mobileNavService.showSlideOutMenu());
    await screen.findByRole('dialog', { name: 'Main Menu' });
    for (const menu of document.querySelectorAll('#nav-user[aria-controls]')) fireEvent.click(menu);
    const links = [...document.querySelectorAll('a')];
    // A link is broken if it has no href, or if it stays on this origin and no page matches its
    // path. Links to other origins are not followed.
    const isBroken = ({ href, origin, pathname }: HTMLAnchorElement) =>
      !href || (origin === window.location.origin && !hasPage(services, pathname));
    // Without this, an empty page would pass the next check.
    expect(links.length).toBeGreaterThan(10);
    // Comparing the markup makes a failure name the broken links.
    expect(links.filter(isBroken).map((link) => link.outerHTML)).toEqual([]);
  },
);

test('`disableSaveForLaterLists` removes the links to saved lists from menus, home page and footer', async () => {
  const profile = { config: { disableSaveForLaterLists: true } };
  const { services } = openShop('/', { profile, shopper: { ...shopper, signedIn: true } });
  await screen.findByRole('contentinfo');
  fireEvent.click(screen.getByRole('button', { name: 'Logged in as Emma' }));
  const getPaths = () => [...document.querySelectorAll('a')].map(({ pathname }) => pathname);
  // Proves that the user menu is open, so the missing lists link below means something.
  expect(document.querySelector('#user-drop-down a[href="/account/order-history"]')).not.toBeNull();
  expect(getPaths()).not.toContain('/account/lists');
  act(() => services.mobileNavService.showSlideOutMenu());
  await screen.findByRole('dialog', { name: 'Main Menu' });
  // Repeated because the slide-out menu has added its own links.
  expect(getPaths()).not.toContain('/account/lists');
});

test('shows the navigation while the first page is loading', async () => {
  const { sandbox, services } = openShop('/shop/categories/1', { shopper });
  // Both delays hold back the data of the category page, so the navigation has to appear before
  // it.
  sandbox.delay('GET /store_products', 2000);
  sandbox.delay('GET /categories', 2000);
  expect(await screen.findByRole('link', { name: 'Weekly Ad' })).toBeTruthy();
  // The empty state name confirms that the first transition has not finished yet.
  expect(services.router.globals.current.name).toBe('');
});

test('the search box shows the search term when it mounts after the checkout', async () => {
  const { services } = openShop('/checkout/v2/review', {
    profile: 'inAppCheckout',
    shopper: { signedIn: true, intent: 'delivery', cart: [{ id: 101, quantity: 40 }] },
  });
  await screen.findByText('Delivery Address');
  const { stateService } = services.router;
  // The transition itself is not awaited; the search below waits until the box has mounted and
  // taken the term from the router.
  await act(async () => void stateService.go('main.search', { search_term: 'coffee' }));
  await screen.findByDisplayValue('coffee');
});

test('the loyalty link opens the loyalty card, or a dialog about it if the shopper has none', async () => {
  const { sandbox, services } = openShop('/shop', { shopper });
  // The spy still navigates at first; only the later mockReturnValue stops that.
  const go = vi.spyOn(services.router.stateService, 'go');
  fireEvent.click(await screen.findByRole('button', { name: 'Gather & Gain Rewards' }));
  expect(await screen.findByRole('dialog', { name: 'Gather & Gain Rewards' })).toBeTruthy();
  sandbox.respondWith('GET /loyalty_cards', () =>
    Response.json({ loyalty_cards: [{ card_number: '1', primary_card: true }] }),
  );
  // Reloads the cards, so openLoyalty now finds one and takes the branch to the card page.
  await act(() => services.userService.fetchLoyaltyCards());
  go.mockReturnValue(Promise.resolve() as never);
  act(() => openLoyalty(services));
  expect(go).toHaveBeenLastCalledWith('main.account.loyalty');
});

test('renders widgets in the header of the web site, and the default header if it is missing', async () => {
  // No header is delivered at first, so the default one must be shown although the sync is
  // enabled.
  const { services } = openShop('/shop', {
    profile: { config: { dotComModule: { enableHeaderFooterSync: true } } },
    shopper: { intent: 'pickup', signedIn: true, cart: [{ id: 101, quantity: 2 }] },
  });
  expect(await screen.findByRole('link', { name: 'Dunmore' })).toBeTruthy();
  // Waits for the first page before the state is reloaded below.
  await waitFor(() => expect(services.router.globals.current.name).toBeTruthy());

  const { config, headerFooterSyncService, http } = services;
  const tags = [
    'first-name-label',
    'cart-total-label label-id="total"',
    'storeid-label change-store-link="true"',
    'shopping-context-icon',
  ];
  // The closing tag must not repeat the attributes: 'cart-total-label label-id="total"' is closed
  // as kovra-cart-total-label.
  const html = `Our site ${tags.map((tag) => `<kovra-${tag}></kovra-${tag.split(' ')[0]}>`).join(' ')}`;
  // Taken before the spy replaces it; otherwise the fallback would call the mock again without
  // end.
  const { appFetch } = http;
  const url = 'https://cms.example/header.html';
  config.dotComModule.headerSyncUrl = { ...config.dotComModule.headerSyncUrl, desktop: url };
  // Answers only requests for the header URL and passes the others on. The prefix check also
  // accepts added query parameters.
  vi.spyOn(http, 'appFetch').mockImplementation(async (...args) =>
    String(args[0]).startsWith(url) ? new Response(html) : appFetch(...args),
  );
  const loaded = vi.spyOn(headerFooterSyncService, 'afterHeaderLoaded');
  // Reloading makes the shop fetch the header again, now from the new URL.
  await act(() => services.rootScope.reloadState());
  expect(await screen.findByRole('img', { name: 'Logged in as Emma' })).toBeTruthy();
  await waitFor(() => expect(document.getElementById('total')?.textContent).toBe('$1.38'));
  // This id belongs to the logo in TopRow, so its absence shows that the default header is gone.
  expect(document.getElementById('nav-main-home-logo')).toBeNull();
  // The markup must be announced once, not again with each rerender.
  expect(loaded).toHaveBeenCalledOnce();
  // From here on the widgets are used, not just displayed: they must reach the same services as
  // the default header.
  fireEvent.click(screen.getByRole('button', { name: 'Change' }));
  await waitFor(() => expect(services.shoppingSelectorService.showing).toBe('shoppingContext'));
  fireEvent.click(screen.getByTitle('Open cart: There are 2 items in your cart'));
  await waitFor(() => expect(services.rootScope.isSideCartOpen).toBe(true));
});

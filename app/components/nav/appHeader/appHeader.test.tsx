/*
 * Checks the header against the sandbox shop, from the choice of banners to the mobile bar. Two
 * helpers, `selectVisibleBanners` and `sortByBanner`, are tested as plain functions, and the other
 * tests open a page and act as a shopper. Those tests wait for elements before acting, because
 * config, banners and routes arrive asynchronously. Several also change services directly, wrapped
 * in `act` so that React has rendered before the next check.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { Order } from '../../../shared/records/order';
import type { AssociatedStore, Store } from '../../../shared/records/store';
import { clickButton, openShop, putOrderInCart } from '../../../testing';
import { sortByBanner } from './AssociatedStoreTabs';
import { chooseStore } from './chooseStore';
import { selectVisibleBanners } from './useHeaderBanners';

/**
 * Pickup is the shopping mode that the store tests rely on, since their stores differ in
 * `has_pickup`.
 */
const shopper = { intent: 'pickup' } as const;

/**
 * An empty `media` yields a banner with neither text nor image, which is how the table below makes
 * one that must be dropped.
 */
const banner = (id: number | string, media: object = { text: String(id) }) => ({
  id,
  name: String(id),
  media: { type: 'text', ...media },
});
/**
 * Its id is a string, unlike the numeric ids of the other banners, so closed ids of both kinds get
 * tested.
 */
const membership = banner('express');

// Each row holds a title, the arguments and the expected ids. In the row with index 4, banner 1 is
// closed and the remaining list is empty, so the membership banner simply comes last.
test.each<[string, Parameters<typeof selectVisibleBanners>, unknown[]]>([
  ['banners with a text or an image', [[banner(1), banner(2, {}), banner(3, { image: 'a.png' })], []], [1, 3]],
  ['each banner once', [[banner(1), banner(2), banner(1)], []], [1, 2]],
  ['banners that were not closed', [[banner(1), banner(2)], [2]], [1]],
  [
    'the membership banner at its index',
    [[banner(1), banner(2)], [], { banner: membership, index: 1 }],
    [1, 'express', 2],
  ],
  [
    'the membership banner last if its index is too high',
    [[banner(1)], [1], { banner: membership, index: 4 }],
    ['express'],
  ],
  ['no membership banner that was closed', [[banner(1)], ['express'], { banner: membership, index: 0 }], [1]],
])('`selectVisibleBanners` returns %s', (_, [items, closed, offer], ids) => {
  expect(selectVisibleBanners(items, closed, offer).map(({ id }) => id)).toEqual(ids);
});

// Goes through all four banners by closing each in turn. One is closed by its link and the others
// by the close button, and both ways must be remembered.
test('shows one banner at a time, and the free delivery banner for new shoppers last', async () => {
  const profile = { config: { enableFreeDeliveryHeaderBanner: true, react: { enableHeaderBanner: true } } };
  const { services } = openShop('/faq', { profile, shopper });
  const log = vi.spyOn(services.analytics, 'logPlacementImpression');
  const bannerTexts: (string | null | undefined)[] = [];
  // Counts down from 4, so `count === 1` marks the last pass.
  for (let count = 4; count; count -= 1) {
    const region = await screen.findByRole('region', { name: /^Announcement banner/ });
    // The text is read on the next line, so the last pass first waits until the delivery banner is
    // the one on display.
    if (count === 1) await waitFor(() => expect(region.textContent).toContain('delivery'));
    bannerTexts.push(region.textContent);
    // This banner has `dismissOnClick`.
    if (region.textContent?.startsWith('Happy')) fireEvent.click(within(region).getByRole('link'));
    else await userEvent.click(within(region).getByRole('button', { name: 'Close' }));
    // Without this wait, the next pass could find the banner that was just closed and record it
    // twice.
    await waitFor(() => expect(screen.queryByText(bannerTexts.at(-1) ?? '')).toBeNull());
  }
  expect(bannerTexts.map((text) => text?.split(' ')[0])).toEqual(['Points', 'The', 'Happy', 'Your']);
  // Closing a banner and showing the next must not log another impression.
  expect(log).toHaveBeenCalledOnce();
  const key = 'acknowledgedHeaderBanners';
  // The ids are in the order of closing and match the texts above: 53 for Points, 51 for The, 50
  // for Happy and 52 for Your.
  await waitFor(async () => expect(await services.storage.getItem(key)).toEqual([53, 51, 50, 52]));
});

// The banner must go as soon as an order is confirmed, without a reload of the page.
test('hides the free delivery banner after the first order', async () => {
  const profile = { config: { enableFreeDeliveryHeaderBanner: true, react: { enableHeaderBanner: true } } };
  const { sandbox, services } = openShop('/faq', { profile, shopper });
  // Marks the first three banners of the previous test as closed, which leaves the delivery banner
  // as the only one.
  void services.storage.setItem('acknowledgedHeaderBanners', [53, 51, 50]);
  await screen.findByText(/^Your first delivery/);
  // Set before the event, so that a request made in response to it already finds one order.
  sandbox.respondWith('GET /orders', () => Response.json({ items: [], item_count: 1 }));
  act(() => services.rootScope.broadcast('orderConfirmation', {} as Order));
  await waitFor(() => expect(screen.queryByText(/^Your first delivery/)).toBeNull());
});

// The numbers are the counts of the new and the default header, in that order. Exactly one of them
// may be 1, as two headers would also mean two search fields.
test.each([
  ['the default header by default', {}, '/faq', [0, 1]],
  ['the new header if `enableHeader` is set', { enableHeader: true }, '/faq', [1, 0]],
  ['the new header on the page of saved lists', { enableHeader: true }, '/account/lists', [1, 0]],
  ['the default header if only `enableMobileHeader` is set', { enableMobileHeader: true }, '/faq', [0, 1]],
  ['the new header for the URL parameter `reactDemo`', {}, '/faq?reactDemo=1', [1, 0]],
])('renders only %s', async (_, react, url, counts) => {
  const { services } = openShop(url, { profile: { config: { react } }, shopper: { ...shopper, signedIn: true } });
  // The router's current state has an empty name until the first transition has finished, and the
  // header depends on that state.
  await waitFor(() => expect(services.router.globals.current.name).toBeTruthy());
  await screen.findByRole('combobox', { name: 'What can we help you find?' });
  const count = (selector: string) => document.querySelectorAll(selector).length;
  expect([count('header.app-header'), count('header.nav-desktop')]).toEqual(counts);
  // Holds for both headers: the skip link must neither be missing nor appear twice.
  expect(screen.getAllByRole('link', { name: 'Skip to content' })).toHaveLength(1);
});

test('`sortByBanner` uses the order of the configured banners, others are last', () => {
  // Called without a key, it makes a store that has no banner at all.
  const store = (key?: string) => ({ store_banner: key ? { key, name: key } : undefined }) as Store;
  const banners = ['oak', 'elm'].map((bannerSlug) => ({ bannerSlug, name: bannerSlug }));
  const stores = sortByBanner([store('ash'), store(), store('elm'), store('oak')], banners as never);
  // Neither ash nor the store without a banner is configured, so both share the last rank and keep
  // their order from the input.
  expect(stores.map(({ store_banner }) => store_banner?.key)).toEqual(['oak', 'elm', 'ash', undefined]);
});

// Covers a store that lacks the shopping mode, a change that fails, one that succeeds, and the
// lock while an order is being edited.
test('a store tab changes the store if that store supports the shopping mode', async () => {
  const banners = [{ bannerSlug: 'oak', name: 'Oak', tagText: 'Oak & Co' }];
  const profile = { config: { multipleBanners: { enabled: true, banners }, react: { enableHeader: true } } };
  const { sandbox, services } = openShop('/faq', { profile, shopper });
  await screen.findByRole('heading', { level: 1 });
  const other = (id: number, key: string, has_pickup: boolean): AssociatedStore => ({
    id,
    store_banner: { key, name: key },
    has_pickup,
    has_delivery: true,
  });
  const currentStore = services.auth.user?.store as Store;
  // For a pickup shopper, 205 is a possible store and 431 is not.
  const associated_stores = [other(205, 'oak', true), other(431, 'ash', false)];
  // The tabs need associated stores on the user's store, so they are added once the page is open.
  act(() => services.auth.updateLocalUser({ store: { ...currentStore, associated_stores } }));
  const tab = (name: string) => screen.findByRole('tab', { name });
  await tab('Oak & Co');
  // A tab shows the `tagText` of its configured banner. The current store's tab has none here and
  // falls back to the name of its banner.
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe(currentStore.store_banner?.name);

  // This store has no pickup, so `chooseStore` opens a dialog and returns before any navigation.
  fireEvent.click(await tab('ash'));
  // The dialog makes the tabs inert.
  await clickButton('Back to Groceries');

  // The first attempt fails and is reported in a dialog, after which the old store must still be
  // set. The same click then succeeds and leads to store 205.
  sandbox.fail('PATCH /user', 400);
  fireEvent.click(await tab('Oak & Co'));
  await clickButton('Ok');
  expect(services.auth.getStore()).toBe(currentStore.id);
  fireEvent.click(await tab('Oak & Co'));
  await waitFor(() => expect(services.auth.getStore()).toBe(205));
  expect(services.router.globals.current.name).toBe('main.home');
  // The store can't be changed in order edit mode.
  act(() => services.auth.updateLocalUser({ store: { ...currentStore, associated_stores } }));
  // An order in the cart turns on the edit mode, which disables the tabs.
  act(() => putOrderInCart(services));
  expect(await tab('Oak & Co')).toHaveProperty('disabled', true);
});

// Leads one shopper through four answers: keep editing, discard, cancel and continue. The store
// may change only after the last one.
test('`chooseStore` asks to discard unsaved changes, and to confirm the effects on the cart', async () => {
  const banners = [{ bannerSlug: 'oak', name: 'Oak' }];
  const profile = { config: { multipleBanners: { enabled: true, banners }, react: { enableHeader: true } } };
  const cart = [{ id: 101, quantity: 2 }];
  const { sandbox, services } = openShop('/account/order-history/order/7001/edit', {
    profile,
    shopper: { ...shopper, signedIn: 'olivia', storeId: 312, cart },
  });
  // Adding an item creates the unsaved change that makes the guard stop the navigation.
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add item / }))[0] as HTMLElement);
  const store = { id: 205, has_pickup: true, has_delivery: true } as AssociatedStore;
  // Returns although the question is still open: the cancelled transition makes `chooseStore`
  // register a callback and finish. Keeping the edits means that this transition never succeeds,
  // so its callback doesn't run.
  await chooseStore(services, store);
  await clickButton('Keep Editing');
  // The comparison names product 101, which is in the cart, so the change of store has to be
  // confirmed.
  sandbox.fail('POST /cart/compare/store', 200, 2, { product_inventory: [{ id: 101 }] });
  await chooseStore(services, store);
  await userEvent.click(within(await screen.findByRole('dialog')).getByRole('button', { name: 'Discard Changes' }));
  await clickButton('Cancel');
  // Discarding the edits let the navigation to the home page go through, but cancelling the second
  // dialog kept store 312.
  expect([services.auth.getStore(), services.router.globals.current.name]).toEqual([312, 'main.home']);
  // Not awaited yet. With no unsaved changes left, `chooseStore` itself waits for the change of
  // store, and so for the answer in the dialog. Awaiting it here would block the click that gives
  // this answer.
  const choosing = chooseStore(services, store);
  await clickButton('Continue Anyway');
  await choosing;
  expect(services.auth.getStore()).toBe(205);
});

// Starts without an intent, then sets one. The button must vanish on the change of context alone.
test('the mobile bar offers the loyalty card until a shopping mode is selected', async () => {
  const profile = { config: { react: { enableMobileHeader: true } } };
  const { services } = openShop('/faq', { phone: true, profile, shopper: {} });
  await screen.findByRole('button', { name: 'My Rewards' });
  await act(() => services.auth.setContext({ intent: 'pickup' }));
  expect(screen.queryByRole('button', { name: 'My Rewards' })).toBeNull();
});

// Follows one shopper from the normal bar to the alternative one, then to the cart, where the back
// button has a different target.
test('the mobile bar has a title and a search toggle on the list page, and leaves the cart to the home page', async () => {
  // `enableHeaderFooterSync` has no effect on the search while the site integration is disabled.
  const dotComModule = { enable: false, enableHeaderFooterSync: true };
  const profile = { config: { dotComModule, react: { enableMobileHeader: true } } };
  const cart = [{ id: 101, quantity: 2 }];
  const { services } = openShop('/shop', { phone: true, profile, shopper: { intent: 'instore', cart } });
  await screen.findByRole('button', { name: 'My Rewards' });
  // Looked up anew on each call, because switching between the two bars may replace its content.
  const bar = () => document.querySelector('.mobile-nav-bar') as HTMLElement;
  // Lists the controls and the title in document order by their label, or by their text if they
  // have no label. One comparison thus checks presence, order and title.
  const names = () =>
    [...bar().querySelectorAll('button, a, b')].map((one) => one.getAttribute('aria-label') ?? one.textContent);
  expect(names().slice(0, 3)).toEqual(['Main Menu', 'In-Store List', 'My Rewards']);

  await act(() => services.router.stateService.go('main.inStoreList.review'));
  const back = 'Go back to previous page';
  // The menu button has given way to the back button, and the cart button is gone.
  await waitFor(() => expect(names()).toEqual([back, 'In-Store List', 'My Rewards', 'Search']));
  // The field is absent on this page until the toggle asks for it.
  expect(document.getElementById('mobile-search-bar')).toBeNull();
  fireEvent.click(within(bar()).getByRole('button', { name: 'Search' }));
  await waitFor(() => expect(document.activeElement?.id).toBe('search-nav-input'));
  expect(document.querySelector('.mobile-nav')?.className).toContain('searching');
  // Leaving the field ends the search, so the field disappears again.
  act(() => (document.activeElement as HTMLElement).blur());
  await waitFor(() => expect(document.getElementById('mobile-search-bar')).toBeNull());

  const history = services.getHistory();
  // The push is stubbed, so the click is recorded without a real navigation.
  const push = vi.spyOn(history, 'push').mockReturnValue();
  // The cart page is only simulated: the state name is faked here and the path is set below, as
  // the bar uses both.
  vi.spyOn(services.router.globals, 'current', 'get').mockReturnValue({ name: 'main.checkout.cart' });
  act(() => {
    history.location = { ...history.location, pathname: '/checkout/cart' };
  });
  expect(names()).toEqual([back, 'Cart', 'My Rewards', 'Search']);
  fireEvent.click(within(bar()).getByRole('button', { name: back }));
  // The path contains `/cart` and no substitution notes are open, so the button goes to the home
  // URL and not back in history.
  expect(push).toHaveBeenCalledExactlyOnceWith('/');
});

/*
 * Tests the slide-out menu inside a complete shop in phone mode rather than as a single component.
 * `openMenu` starts the shop, lets the test install its spies, opens the menu through
 * `mobileNavService` and returns the dialog with a reader for its entries. The tests cover both
 * kinds of menu, the conversion of URLs and the way back from the login dialog.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { ConfigLayer } from '../../../shell/config/config';
import { openShop, putOrderInCart } from '../../../testing';
import { AccountMenuService } from '../../account/frame/accountMenuService';
import { WordpressRestApiService } from '../../content/site/wordpressRestApiService';
import { toRelativeUrl } from './SiteMenus';

/** Opens a shop with the menu open. */
async function openMenu(shopper = {}, config: ConfigLayer = {}, prepare = (_: ReturnType<typeof openShop>) => {}) {
  // `shopper` is spread last, so a test can replace the default intent `pickup`.
  const shop = openShop('/shop', { phone: true, profile: { config }, shopper: { intent: 'pickup', ...shopper } });
  // Spies have to be in place before the menu mounts, because the account items are read only
  // once, at that moment.
  prepare(shop);
  // The page heading shows that the shop has rendered, so the menu isn't opened too early.
  await screen.findByRole('heading', { level: 1 });
  act(() => shop.services.mobileNavService.showSlideOutMenu());
  const menu = await screen.findByRole('dialog', { name: 'Main Menu' });
  return {
    ...shop,
    menu,
    // A function, so that each call reads the current entries. The dialog element itself stays the
    // same while its content changes.
    entries: () => [...menu.querySelectorAll('.side-nav-list li')].map(({ textContent }) => textContent),
  };
}

test('the default menu shows pages, the account menu and the shopping mode', async () => {
  const open = vi.fn();
  // The four items go through different branches: an internal link, an entry hidden by `ngIf`, a
  // button with a callback and an external link.
  const { entries, menu, services } = await openMenu({ signedIn: true }, {}, ({ services }) => {
    vi.spyOn(services.get(AccountMenuService), 'getAccountMenuItems').mockReturnValue([
      { label: 'Profile', sref: 'main.shop', id: 'account-menu-main-shop' },
      { label: 'Membership', sref: 'main.home', ngIf: () => false },
      { label: 'Password', onClick: open },
      { label: 'Purse', extLink: 'https://purse.example' },
    ]);
  });
  const pages = ['Home', 'Departments', 'Weekly Ad', 'Collections', 'Previous Purchases'];
  // `Membership` is missing, because its `ngIf` returns false.
  expect(entries()).toEqual([...pages, 'Profile', 'Password', 'Purse']);
  // `Profile` leads to `main.shop`, the page that is already open.
  expect(within(menu).getByRole('link', { name: 'Profile' }).getAttribute('aria-current')).toBe('page');
  fireEvent.click(within(menu).getByRole('button', { name: 'Password' }));
  expect(open).toHaveBeenCalledOnce();

  // The name is matched without a space, because the texts of adjacent elements are joined
  // directly.
  const context = within(menu).getByRole('button', { name: /^Pickupat Dunmore/ });
  // An order in the cart locks the shopping mode. Taking it out again has to unlock the button, or
  // the click below would have no effect.
  act(() => putOrderInCart(services, { id: 1, ext_data: { trellisco_order_url: '/orders/1' } }));
  expect(context).toHaveProperty('disabled', true);
  act(() => putOrderInCart(services, null));
  fireEvent.click(context);
  await waitFor(() => expect(services.shoppingSelectorService.showing).toBe('shoppingContext'));
  expect(services.mobileNavService.slideOutMenuIsVisible).toBe(false);
});

/**
 * Sets both conditions for the site menus. The `api` value must equal the `slug` of the mocked
 * menu for `appendProfileAfter` to apply.
 */
const siteMenus = (stickyLogout: boolean): ConfigLayer => ({
  dotComModule: {
    showSideMenu: true,
    mobileNav: {
      logoutButton: { sticky: stickyLogout },
      wordpressMenuItems: [{ api: 'shop', title: 'Shop', appendProfileAfter: true }],
    },
  },
});

test('the menus of the web site replace the default menu until `sidenav:fallback`', async () => {
  // The second item has a `state` and must therefore not show up among the entries.
  const items = [
    { url: 'https://www.dunmore.example/recipes', title: 'Recipes', post_name: 'recipes' },
    { url: '/hidden', title: 'Hidden', post_name: 'hidden', state: 'main.shop' },
  ];
  const { entries, services } = await openMenu({}, siteMenus(false), ({ services }) => {
    vi.spyOn(services.get(WordpressRestApiService), 'getWordpressMenuItems').mockResolvedValue([
      { name: 'shop-menu', slug: 'shop', items },
    ]);
  });
  await waitFor(() => expect(entries()).toEqual(['Recipes']));
  // With a button that isn't sticky, a guest would see it only in the invitation, which this
  // config doesn't turn on.
  expect(screen.queryByRole('button', { name: 'Sign In / Sign Up' })).toBeNull();
  act(() => services.rootScope.broadcast('sidenav:fallback'));
  expect(entries()).toContain('Departments');
});

// The first two cases cover the bare shop address with and without a slash. The fourth shares only
// the beginning of the host name and the fifth has another host, so both stay absolute.
test.each([
  ['https://shop.example/', '/'],
  ['https://shop.example', '/'],
  ['https://shop.example/shop/flyer?page=2', '/shop/flyer?page=2'],
  ['https://shop.example.org/shop', 'https://shop.example.org/shop'],
  ['https://www.example/a', 'https://www.example/a'],
])('`toRelativeUrl` turns %s into %s', (url, href) => {
  // The cast is enough, since `toRelativeUrl` reads nothing but `env.webUrl` from the config.
  const config = { env: { webUrl: 'https://shop.example/' } } as Parameters<typeof toRelativeUrl>[1]['config'];
  expect(toRelativeUrl(url, { config })).toBe(href);
});

test('reopens the menu after a login dialog that was opened from it', async () => {
  const { menu, services } = await openMenu({}, { auth: { serviceName: '' } });
  const button = within(menu).getByRole('button', { name: 'Sign In / Sign Up' });
  // `fireEvent.click` doesn't move the focus as a real click would, so the test sets it first. The
  // same button is expected to have it again at the end.
  button.focus();
  fireEvent.click(button);
  await screen.findByRole('dialog', { name: 'Sign In / Sign Up' });
  act(() => services.mobileNavService.hideSlideOutMenu());
  act(() => services.modals.dismissAll());
  // Visibility and focus are awaited separately, because the focus moves only after the open menu
  // has rendered.
  await waitFor(() => expect(services.mobileNavService.slideOutMenuIsVisible).toBe(true));
  await waitFor(() => expect(document.activeElement).toBe(button));
});

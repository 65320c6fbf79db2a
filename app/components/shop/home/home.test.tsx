/*
 * Tests the menus and the collections page in a complete shop, with requests answered by a
 * sandbox. Menus are compared as lists of link texts, so both order and current page are checked.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { clickButton, openShop } from '../../../testing';

// Without a shopping mode, the selector would open first.
const shopper = { intent: 'pickup' } as const;

/**
 * Puts the current page in parentheses: a link 'Citrus' with `aria-current` becomes '(Citrus)'.
 */
const getLinks = (menu: HTMLElement) =>
  within(menu)
    .getAllByRole('link')
    .map((link) => (link.getAttribute('aria-current') ? `(${link.textContent})` : link.textContent));

test('the side menu shows the children of a page or, if there are none, its siblings', async () => {
  openShop('/shop/categories/101?tags=organic', { shopper });
  const menu = await screen.findByRole('navigation', { name: 'Filters' });
  // Three parents, the current page and its first child.
  expect(getLinks(menu).slice(0, 5)).toEqual([
    'Ways to Shop',
    'Departments',
    'Fruits & Vegetables',
    '(Fresh Fruit)',
    'Apples & Pears',
  ]);

  const citrus = within(menu).getByRole('link', { name: 'Citrus' });
  expect(citrus.id).toBe('catalog-nav-main-shop.category-10104');
  await userEvent.click(citrus);
  await waitFor(() => expect(document.title).toContain('Citrus'));
  // Citrus has no children, so its parent Fresh Fruit moves up to index 3 and the siblings follow.
  const leafMenu = screen.getByRole('navigation', { name: 'Filters' });
  expect(getLinks(leafMenu).slice(3, 8)).toEqual([
    'Fresh Fruit',
    'Apples & Pears',
    'Bananas & Tropical',
    'Berries & Grapes',
    '(Citrus)',
  ]);
  // Selected tags are kept in the whole shop.
  expect(window.location.search).toBe('?tags=organic');
});

// 'CitrusCurrent' includes the visually hidden text, which `textContent` joins without a space.
// The second row redirects the flyer, which removes the 'All' link.
test.each([
  [{}, ['All', 'Apples & Pears', 'Bananas & Tropical', 'Berries & Grapes', '(CitrusCurrent)']],
  [{ internalRedirects: { 'main.shop.flyer': { sref: 'main.home' } } }, ['Apples & Pears']],
])('the mobile menu starts with a link to the parent: %o', async (config, expected) => {
  openShop('/shop/categories/10104', { phone: true, profile: { config }, shopper });
  // The menu is named after the parent, because the page shows its siblings.
  const menu = await screen.findByRole('navigation', { name: 'Fresh Fruit' });
  // Compares only as many links as expected, so the second row checks just the first.
  expect(getLinks(menu).slice(0, expected.length)).toEqual(expected);
});

test('the page of collections offers a retry after a failed request, and is cached after a successful one', async () => {
  // Starts outside the shop so that the failure is set up before the collections are requested.
  const { sandbox, services } = openShop('/404', { shopper });
  await screen.findByRole('heading', { name: 'Page not found' });
  sandbox.fail('GET /placements/shop_collections', 500, 2);
  await services.router.stateService.go('main.shop.collections');
  await clickButton('Retry');
  await screen.findByRole('link', { name: 'Fresh Start to the Year' });
  // Leaves the page so that the next visit mounts it again.
  await services.router.stateService.go('main.faq');
  // Installed after the first successful load, so it records only requests of the second visit.
  const request = vi.spyOn(services.http, 'request');
  await services.router.stateService.go('main.shop.collections');
  await screen.findByRole('link', { name: 'Fresh Start to the Year' });
  // Other requests are allowed; only the path of the collections must not appear.
  expect(request.mock.calls.filter(([, path]) => String(path).includes('shop_collections'))).toEqual([]);
});

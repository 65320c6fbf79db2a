/*
 * Tests the page header in its desktop and phone layouts, the search tabs, and the cart
 * breadcrumbs. Header tests go through `openHeader`, which renders a separate header with the
 * services of an opened shop. The tabs test uses the search page itself, and the breadcrumb test
 * calls the function without rendering its result.
 */
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { openShop, type ShopOptions } from '../../../testing';
import { getCartBreadcrumbs } from './getCartBreadcrumbs';
import { PageHeader, type PageHeaderProps } from './PageHeader';

/**
 * Options are spread last, so a `shopper` given there replaces the pickup shopper.
 */
async function openHeader(props: PageHeaderProps, options?: ShopOptions, url = '/faq') {
  const { services } = openShop(url, { shopper: { intent: 'pickup' }, ...options });
  // The header reads the current state, which has no name until the first transition is done.
  await waitFor(() => expect(services.router.globals.current.name).toBeTruthy());
  const { container } = render(
    <ServicesContext value={services}>
      <PageHeader {...props} />
    </ServicesContext>,
  );
  // Queries are limited to the rendered container, so they can't match elements elsewhere in the
  // document.
  return { services, header: within(container) };
}

/**
 * `page: 3` is there to show that links to the parent page drop the page number.
 */
const department = { label: 'Dairy', state: 'main.shop.category', params: { category_id: 5, page: 3 } };
const milk = { label: 'Milk' };

test('shows breadcrumbs, button and link on desktops', async () => {
  const onclick = vi.fn();
  const { header } = await openHeader({
    label: 'Milk',
    breadcrumbs: [department, milk],
    button: { label: 'Add a code', onclick },
    link: { label: 'Print', sref: 'main.faq' },
  });
  const crumbs = within(header.getByRole('navigation', { name: 'breadcrumbs' }));
  // The first link is the home page. Milk has no state and therefore is not among the links.
  expect(crumbs.getAllByRole('link').map((link) => link.getAttribute('href'))).toEqual(['/', '/shop/categories/5']);
  expect(crumbs.getByText('Milk').getAttribute('aria-current')).toBe('page');
  expect(header.getByRole('link', { name: 'Print' }).getAttribute('href')).toBe('/faq');
  fireEvent.click(header.getByRole('button', { name: 'Add a code' }));
  expect(onclick).toHaveBeenCalledOnce();
});

test.each([
  ['the home page from a page without parent', [milk], 'main.home', undefined],
  ['the home page from a child of `main.shop`', [{ label: 'Shop', state: 'main.shop' }, milk], 'main.home', undefined],
  ['the parent page', [department, milk], 'main.shop.category', { category_id: 5, page: null }],
])('the back button on phones opens %s', async (_, breadcrumbs, state, params) => {
  const { header, services } = await openHeader({ label: 'Milk', breadcrumbs }, { phone: true });
  // The mock records the call without leaving the page.
  const go = vi.spyOn(services.router.stateService, 'go').mockReturnValue(Promise.resolve() as never);
  fireEvent.click(header.getByRole('button', { name: 'Back' }));
  expect(go).toHaveBeenCalledExactlyOnceWith(state, params);
});

test('a search with several result types has tabs, and marks the new one', async () => {
  // The tab is configured in lower case while its label is "Recipes", so this also covers the
  // comparison that ignores case.
  const config = { enableRecipeSearch: true, searchTabTag: { enabled: true, label: 'NEW', tab: 'recipes' } };
  const url = '/search?search_term=milk&tags=vegan';
  openShop(url, { profile: { config }, shopper: { intent: 'pickup' } });
  const tabs = await screen.findByRole('navigation', { name: 'search categories' });
  const links = within(tabs).getAllByRole('link');
  // `textContent` includes the badge, hence "RecipesNEW". The `tags` parameter is gone from both
  // links.
  expect(links.map((tab) => [tab.textContent, tab.getAttribute('aria-current'), tab.getAttribute('href')])).toEqual([
    ['Products', 'page', '/search?search_term=milk'],
    ['RecipesNEW', null, '/search/recipes?search_term=milk'],
  ]);
});

test.each([
  ['pickup', ['Ways to Shop', 'Review Cart'], {}],
  ['catering', ['Catering', 'Review Cart'], { category_id: 17 }],
] as const)('the cart page has configured breadcrumbs for %s', async (mode, labels, params) => {
  const { services } = openShop('/shop', { profile: 'cateringShop', shopper: { intent: 'pickup' } });
  await services.auth.ready();
  // The shopper's intent is pickup in both rows, so the mode is replaced here.
  vi.spyOn(services.auth, 'getCurrentShoppingMode').mockReturnValue(mode);
  const items = getCartBreadcrumbs(services);
  expect(items.map(({ label }) => label)).toEqual(labels);
  expect(items[0]?.params).toEqual(params);
});

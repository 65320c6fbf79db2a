/*
 * Checks the list pages on two levels. Table tests call the helpers for menu neighbors, list
 * queries and external ids directly. The other tests open a shop URL against a sandbox, change its
 * responses and look at what is rendered: empty lists, late responses, failures with a retry, and
 * the way back from a category of the weekly ad.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { User } from '../../../shared/records/user';
import { createServices } from '../../../shell/start';
import { openShop } from '../../../testing';
import type { ShopSource } from '../states/shopSource';
import { externalIds } from './listReports';
import { getNeighbors, isInMenu } from './menuPosition';
import { getListQuery } from './useShopList';

const entry = (name: string): ShopNavItem => ({ name, state: 'shelf', params: { id: name, tags: null } });
const [A, B, C] = [entry('A'), entry('B'), entry('C')];

// Columns: title, current entry, menu entries, and the expected names of the previous and next
// entries.
test.each([
  ['wraps around at the start of the menu', A, [A, B, C], 'C', 'B'],
  ['wraps around at the end of the menu', C, [A, B, C], 'B', 'A'],
  ['returns nothing for a single entry', A, [A], undefined, undefined],
  ['returns the last and the first entry for a page outside of the menu', entry('new'), [A, B], 'B', 'A'],
])('`getNeighbors` %s', (_, current, siblings, prev, next) => {
  // Parameters without a value are ignored.
  const tree = { current: { ...current, params: { id: current.name } }, parents: [], children: [], siblings };
  const { prevCategory, nextCategory } = getNeighbors(tree);
  expect([prevCategory?.name, nextCategory?.name]).toEqual([prev, next]);
  // The entry `new` is the only one missing from its own menu, so this also checks that wrapping
  // around doesn't count as being in the menu.
  expect(isInMenu(tree)).toBe(current.name !== 'new');
});

const products = ['store_products'];
// Columns: title, source, URL parameters, user status and expected part of the query. Page 3 with
// 60 products per page skips the first two pages, so the offset is (3 - 1) * 60 = 120, while the
// invalid `-x` counts as page 1 with offset 0. The first two rows also show that the default sort
// order depends on the user status.
test.each<[string, ShopSource, object, User['status'], object]>([
  [
    'the offset of page 3',
    { endpoint: products },
    { page: '3' },
    'complete',
    { offset: 120, limit: 60, sort: 'score' },
  ],
  [
    'the first page for an invalid page number',
    { endpoint: products },
    { page: '-x' },
    'trial',
    { offset: 0, sort: 'popular' },
  ],
  ['the sort order of the weekly ad', { endpoint: ['flyer'] }, {}, 'complete', { sort: 'position' }],
  [
    'the tags of both the source and the URL',
    { endpoint: products, params: { tags: ['purchased'], category_id: null } },
    { tags: 'organic', category_id: '7', sort: 'alpha' },
    'complete',
    { tags: ['purchased', 'organic'], category_id: null, sort: 'alpha' },
  ],
])('`getListQuery` returns %s', async (_, src, params, status, expected) => {
  const services = createServices({ auth: { user: { status } } as never });
  // `toMatchObject` ignores further keys of the query. In the last row, the source's null
  // `category_id` has to win over the 7 in the URL, while tags of both are combined.
  expect(getListQuery(services, src, params)).toMatchObject(expected);
});

const shopper = { intent: 'pickup' } as const;

test('`externalIds` omits image placements', () => {
  const items = [{ ext_id: '4000112' }, { id: 62 }] as unknown as StoreProduct[];
  expect(externalIds(items)).toEqual(['4000112']);
});

// Columns: query string, expected message and link. Two tags are joined with "&", and a filter of
// either kind changes the link from continuing to shop to removing the filters.
test.each([
  ['', 'No products in Fresh Fruit are available for Pickup', 'Continue Ordering'],
  [
    '?tags=organic&tags=vegan',
    'No products in Fresh Fruit are available for Pickup for Organic & Vegan',
    'Try Without Filters',
  ],
  ['?brand_name=Acme', 'No products in Fresh Fruit are available for Pickup for Acme', 'Try Without Filters'],
])('an empty list shows the reason and a link for the filters "%s"', async (filters, text, linkText) => {
  const { sandbox } = openShop(`/shop/categories/101${filters}`, { shopper });
  // With status 200, this replaces the response by an empty page instead of causing an error. The
  // count of 0 matters, as another count would give the general text without the category.
  sandbox.fail('GET /store_products', 200, 1, { items: [], item_count: 0 });
  await screen.findByText(text);
  screen.getByRole('link', { name: linkText });
});

test('a late response for another list is ignored', async () => {
  const { sandbox, services } = openShop('/shop/categories/10104', { shopper });
  await screen.findByText('Limes');
  // The spy starts after the first list is shown, so it records just the requests of the two
  // navigations below.
  const { mock } = vi.spyOn(services.http, 'request');
  sandbox.delay('GET /store_products', 300);
  services.getHistory().push('/shop/categories/10102');
  await screen.findByRole('heading', { name: 'Bananas & Tropical' });
  // Goes back once the heading has changed but while the delayed products of 10102 are still on
  // their way, which makes their response arrive for a list that is no longer open.
  services.getHistory().push('/shop/categories/10104');
  await screen.findByText('Limes');
  // Waits for the recorded requests to finish. Without this, the check for "Bananas" could pass
  // merely because the late response hadn't arrived yet.
  await Promise.all(mock.results.map(({ value }) => value));
  expect(screen.queryByText('Bananas')).toBeNull();
  screen.getByText('Limes');
});

// Columns: URL, status, message of the response and a product expected after the retry. The empty
// message of the last row has to lead to the default text.
test.each([
  ['/shop/categories/10102', 429, 'Too many requests.', 'Bananas'],
  ['/search?search_term=milk', 400, 'No such filter.', 'Dunmore Whole Milk'],
  ['/search?search_term=milk', 422, '', 'Dunmore Whole Milk'],
])('a failed list shows the message and a retry button: %s, status %i', async (url, status, message, product) => {
  const { sandbox } = openShop(url, { shopper });
  sandbox.fail('GET /store_products', status, 1, { message });
  await screen.findByText(message || 'Something went wrong...');
  // The failure must appear in the page only, without an additional error dialog.
  expect(screen.queryByRole('dialog')).toBeNull();
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  await screen.findAllByText(product);
});

test('the weekly ad shows all products again after one of its categories', async () => {
  const { services } = openShop('/shop/flyer', { shopper });
  await screen.findByRole('heading', { name: 'Weekly Ad', level: 1 });
  const { stateService } = services.router;
  await stateService.go('main.shop.flyer.category', { category_id: '1' });
  await screen.findByRole('heading', { name: 'Fruits & Vegetables', level: 1 });
  await stateService.go('main.shop.flyer');
  await screen.findByRole('heading', { name: 'Weekly Ad', level: 1 });
  // The heading alone would not prove that the products are back, so a product is awaited too.
  await screen.findByText('Gala Apples');
});

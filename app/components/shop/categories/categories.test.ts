/*
 * Checks how categories are linked, requested, cached and grouped, and how the menu entries built
 * from other requests behave. Most tests start the services with a sandbox in place of the server,
 * which can delay or fail a given request. They then compare what callers receive with what the
 * services keep, and spy on requests to prove that a cache or a lock was used.
 */
import { expect, test, vi } from 'vitest';
import type { Category, StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { startServices } from '../../../testing';
import { switchMode } from '../../context/model/switchMode';
import { buildCategoryTree } from './categoryTree';
import { FlyerCategoriesAndPdfsService } from './flyerCategoriesAndPdfsService';
import { groupByDepartment } from './groupByDepartment';
import { CollectionsCategoriesService, PurchasesCategoriesService } from './menuEntries';

/**
 * Both kinds of image are present even when empty, because `buildCategoryTree` fills in only the
 * kinds that a record has as keys.
 */
const record = (id: string, parent_id: string | null, images: Category['images'] = { tile: '', header: '' }) =>
  ({ id, name: id, parent_id, level: 0, href: `/categories/${id}`, images }) as Category;

test('`buildCategoryTree` links categories and takes missing images from the nearest parent', () => {
  const image = { small: 's', medium: 'm', large: 'l' };
  // A chain of three levels, and a record whose parent `gone` is not in the list.
  const [dairy, milk, oat, orphan] = buildCategoryTree([
    record('dairy', null, { tile: image, header: '' }),
    record('milk', 'dairy', { tile: '', header: { medium: 'h' } }),
    record('oat', 'milk'),
    record('lost', 'gone'),
  ]);
  // The tile skips `milk`, where it is empty, and comes from `dairy`; the header comes from
  // `milk`, the nearer parent.
  expect(oat).toMatchObject({
    parents: [dairy, milk],
    department: dairy,
    href: '/shop/categories/oat',
    images: { tile: image, header: { medium: 'h' } },
  });
  // `children` holds direct children only, so `oat` is not in it.
  expect(dairy).toMatchObject({ children: [milk], department: undefined, images: { tile: image, header: '' } });
  // A category with an unknown parent stays in the list, without parents to take images from.
  expect(orphan).toMatchObject({ parents: [], images: { tile: '', header: '' } });
});

test('callers share one request; callers of an outdated request get the latest result', async () => {
  const { services, sandbox } = startServices('/404');
  const { auth, catalogCategoriesService } = services;
  await auth.ready();
  sandbox.delay('GET /categories', 50);
  const fetch = vi.spyOn(globalThis, 'fetch');
  // Both calls are made before any reply, so the second returns the promise of the first.
  const [one, other] = [catalogCategoriesService.fetchCategories(), catalogCategoriesService.fetchCategories()];
  // Makes the request of the first two calls outdated while it is still pending.
  const latest = catalogCategoriesService.fetchCategories(true);
  const count = () =>
    fetch.mock.calls.filter(([input]) => String((input as Request).url ?? input).includes('/categories')).length;
  const lists = await Promise.all([one, other, latest]);
  // The set compares by identity: all three callers hold the very same array.
  expect(new Set(lists).size).toBe(1);
  expect(catalogCategoriesService.categories).toBe(lists[0]);
  // One shared request and one forced request. The outdated callers wait for the forced one and
  // send no third.
  expect(count()).toBe(2);
});

test('a failed request rejects; menus keep the previous categories, and the next call retries', async () => {
  const { services, sandbox } = startServices('/404');
  const { auth, catalogCategoriesService } = services;
  await auth.ready();
  await catalogCategoriesService.fetchCategories();
  sandbox.fail('GET /categories', 500);
  await expect(catalogCategoriesService.fetchCategories(true)).rejects.toMatchObject({ status: 500 });
  // The forced call has reset `categories`, so a lookup by id finds nothing after the failure.
  expect(catalogCategoriesService.categoryFromId('101')).toBeUndefined();
  // `selectRootCategories` reads `shown`, which is replaced only after a successful request.
  expect(catalogCategoriesService.selectRootCategories().map(({ id }) => id)).toContain('1');
  await catalogCategoriesService.fetchCategories();
  // Ids are compared with `sameId`, so the number 101 finds the category too.
  expect(catalogCategoriesService.categoryFromId(101)?.department?.id).toBe('1');
});

test('menus keep their departments while a change of mode is pending, and if it is rejected', async () => {
  const { services, sandbox } = startServices('/404', { shopper: { intent: 'pickup' } });
  const { auth, catalogCategoriesService } = services;
  await auth.ready();
  const departments = (await catalogCategoriesService.fetchCategories()).filter(({ parent_id }) => !parent_id);
  sandbox.fail('PATCH /user/context', 400);
  const switching = switchMode(services, 'delivery');
  // Runs before the rejected request is awaited, so it covers the time in which the change is
  // pending.
  expect(catalogCategoriesService.selectRootCategories()).toEqual(departments);
  expect(await switching).toBe(false);
  expect(catalogCategoriesService.selectRootCategories()).toEqual(departments);
});

test.each<[string, string, (services: Services) => Promise<unknown[]>]>([
  ['the menu of collections', 'shop_collections', ({ get }) => get(CollectionsCategoriesService).fetch()],
  [
    'the PDF link of the weekly ad',
    'flyer_pdf',
    async ({ get }) => {
      // A new object at each call. The cache still matches, because its key is the JSON text of
      // the flyers and not their identity.
      const flyers = { current: null, previews: [] };
      const { current } = await get(FlyerCategoriesAndPdfsService).fetchFlyerPdfHrefs(flyers);
      // A failed PDF request gives an empty URL, which becomes an empty list here to fit the
      // shared expectations.
      return current ? [current] : [];
    },
  ],
])('%s is empty after a failed request, and the next call retries', async (_, slot, fetch) => {
  const { services, sandbox } = startServices('/404');
  await services.auth.ready();
  sandbox.fail(`GET /placements/${slot}`, 500);
  // The three calls cover a failure, a retry that succeeds, and an answer from the cache.
  expect(await fetch(services)).toEqual([]);
  expect(await fetch(services)).not.toEqual([]);
  const request = vi.spyOn(services.http, 'request');
  await fetch(services);
  expect(request).not.toHaveBeenCalled();
});

test('items are grouped by department, those in stock first; items without a department are included', () => {
  // Without a `stock_level`, an item is sorted as if it had level 4.
  const item = (id: number, category?: string, stock_level?: 0 | 3) => ({
    id,
    store_product: {
      categories: category ? [{ id: 1, name: category }] : undefined,
      availability: { stock_level },
    } as StoreProduct,
  });
  const categories = buildCategoryTree([record('Fruits & Vegetables', null), record('Bakery', null)]);
  const items = [
    item(1, 'Fish Counter'),
    item(2, 'Bakery'),
    item(3, 'Fruits & Vegetables', 3),
    item(4, 'Fruits & Vegetables', 0),
    item(5),
  ];
  const { orderedCategories, categorizedProducts } = groupByDepartment(items, categories);
  // Items without a department come first, then departments in the order of the tree, then names
  // that match none, such as `Fish Counter`.
  expect(orderedCategories).toEqual(['Uncategorized', 'Fruits & Vegetables', 'Bakery', 'Fish Counter']);
  // Lower levels come first: item 4 has level 0 and item 3 has level 3.
  expect(categorizedProducts['Fruits & Vegetables']?.map(({ id }) => id)).toEqual([4, 3]);
});

test('lists the latest purchases; a double click adds one to the cart only once', async () => {
  const { services } = startServices('/404', {
    profile: { config: { maxPreviousPurchases: 2 } },
    shopper: { signedIn: true },
  });
  const { auth, cartService, http } = services;
  await auth.ready();
  const entries = await new PurchasesCategoriesService(services).fetch();
  // The names are dates with a comma after the month, which is removed before parsing.
  const times = entries.map(({ name }) => Date.parse(name.replace(',', '')));
  expect(times).toHaveLength(2);
  expect(times).toEqual([...times].sort((one, other) => other - one));
  const request = vi.spyOn(http, 'request');
  const click = () => entries[0]?.pageHeaderButton?.onclick();
  // The second click comes while the first is still loading, so it finds the id in
  // `pendingPurchases` and returns.
  await Promise.all([click(), click()]);
  // Paths can be arrays: `String(['purchases', 5])` is `purchases,5`, which passes the filter too.
  expect(request.mock.calls.filter(([, path]) => String(path).startsWith('purchases'))).toHaveLength(1);
  expect(cartService.cart?.items.length).toBeGreaterThan(0);
});

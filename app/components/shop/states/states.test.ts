/*
 * Opens shop URLs and checks where they lead: the resolved `src` and `tree`, the name of the state
 * or the address in the browser. `openPage` starts the services, waits for a successful transition
 * and reads the data from it, which the large table compares row by row. The other tests cover
 * missing entries, a change of store, ad previews, failing menu requests, a script that loads late
 * and a declined login.
 */
import { expect, test, vi } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import type { ShopTree } from '../../../shared/records/shopTree';
import { openShop, type ShopOptions, startServices } from '../../../testing';
import { FlyerPreviewService } from '../../content/flyer/flyerPreviewService';
import type { ShopSource } from './shopSource';

/** Opens a URL and returns the resolved data of the page. */
async function openPage(url: string, options?: ShopOptions) {
  const shop = startServices(url, options);
  const { router } = shop.services;
  // `peekTail()` is undefined until a transition has succeeded. That takes the lazy-loaded page
  // code and the resolvables, hence the long limit.
  await vi.waitFor(() => expect(router.globals.successfulTransitions.peekTail()).toBeDefined(), 20_000);
  const transition = router.globals.successfulTransitions.peekTail();
  // The injector throws for an unknown token, so the tokens are checked first and a page without
  // `src` or `tree` gives `undefined`.
  const getData = (token: string) =>
    transition?.getResolveTokens().includes(token) ? transition.injector().get(token) : undefined;
  return {
    ...shop,
    state: router.globals.current.name,
    src: getData('src') as ShopSource,
    tree: getData('tree') as ShopTree,
  };
}

const names = (entries: { name: string }[] = []) => entries.map(({ name }) => name).join(', ');
/**
 * Needed for the purchase pages, whose state sets `requireRegistered`.
 */
const emma: ShopOptions = { shopper: { signedIn: true } };
/**
 * The cast allows a profile that contains only the config values under test.
 */
const config = (values: object): ShopOptions => ({ profile: { config: values } as Profile });

// Each row has a title, the URL, the expected source, the expected path as "parents > current"
// and, if needed, options. A source without `endpoint` means that the page shows entries instead
// of a list.
test.each<[string, string, ShopSource, string, ShopOptions?]>([
  ['departments', '/shop/categories', {}, 'Ways to Shop > Departments'],
  [
    'all departments with a tag',
    '/shop/categories?tags=organic',
    { endpoint: ['store_products'] },
    'Ways to Shop > Departments',
  ],
  ['a department', '/shop/categories/1', {}, 'Ways to Shop, Departments > Fruits & Vegetables'],
  [
    'a department with a brand',
    '/shop/categories/1?brand_name=Acme',
    { endpoint: ['store_products'] },
    'Ways to Shop, Departments > Fruits & Vegetables',
  ],
  [
    'a department without facets, which ignores the brand',
    '/shop/categories/1?brand_name=Acme',
    { params: { brand_name: null } },
    'Ways to Shop, Departments > Fruits & Vegetables',
    config({ enableFacetedSearchFilters: false }),
  ],
  [
    'a category',
    '/shop/categories/101',
    { endpoint: ['store_products'] },
    'Ways to Shop, Departments, Fruits & Vegetables > Fresh Fruit',
  ],
  [
    'a category with configured offer sources',
    '/shop/categories/101?tags=on_sale',
    { endpoint: ['store_products'], params: { offer_sources: 'card' } },
    'Ways to Shop, Departments, Fruits & Vegetables > Fresh Fruit',
    config({ onSaleOfferSources: 'card' }),
  ],
  [
    'previous purchases',
    '/shop/purchases',
    { endpoint: ['store_products'], params: { tags: ['purchased'] } },
    'Ways to Shop > Previous Purchases',
    emma,
  ],
  [
    'frequent purchases',
    '/shop/purchases/collection/most_frequent',
    { endpoint: ['collections', 'most_frequent'] },
    'Ways to Shop, Previous Purchases > My Most Frequent',
    emma,
  ],
  [
    'a purchase that is no longer in the menu',
    '/shop/purchases/purchase/1',
    { endpoint: ['store_products'], params: { purchase_id: '1' } },
    'Ways to Shop, Previous Purchases > Previous Purchases',
    emma,
  ],
  [
    'a collection',
    '/shop/collections/2',
    { endpoint: ['collections', '2'] },
    'Ways to Shop, Collections > Fresh Start to the Year',
  ],
  [
    'a category of a collection',
    '/shop/collections/2/1',
    { endpoint: ['collections', '2'] },
    'Ways to Shop, Collections, Fresh Start to the Year > Fruits & Vegetables',
  ],
  ['the weekly ad', '/shop/flyer', { endpoint: ['flyer'], params: {} }, 'Ways to Shop > Weekly Ad'],
  [
    'the preview of the next weekly ad',
    '/shop/flyer?show_first_preview=true',
    { endpoint: ['flyer'], params: { preview_token: 'next-week' } },
    'Ways to Shop > Weekly Ad Preview',
  ],
  [
    'the weekly ad of a date',
    '/shop/flyer?preview_timestamp=2030-01-01',
    { endpoint: ['flyer'], params: { preview_timestamp: '2030-01-01' } },
    'Ways to Shop > Weekly Ad',
  ],
  [
    'a category of the weekly ad',
    '/shop/flyer/category/5',
    { endpoint: ['flyer', 'categories', '5'] },
    'Ways to Shop, Weekly Ad > Dairy & Eggs',
  ],
  [
    'online coupons',
    '/shop/coupons?tags=trellisco_online_coupon',
    { endpoint: ['offers'], params: { type: 'coupon', source: 'trellisco' } },
    'Ways to Shop > Coupons',
  ],
  ['offers', '/shop/offers', { endpoint: ['offers'], params: { type: 'offer' } }, 'Ways to Shop > Offers'],
])('resolves the list and the menu position of %s', async (_, url, source, path, options) => {
  const { src, tree } = await openPage(url, options);
  expect(src).toMatchObject(source);
  // `toMatchObject` ignores additional properties, so `{}` would also match a page that has an
  // endpoint. This line makes sure that `/shop/categories/1` has none.
  expect(src.endpoint).toEqual(source.endpoint);
  // For `/shop/purchases/purchase/1`, this gives "Ways to Shop, Previous Purchases > Previous
  // Purchases", because `findEntry` falls back to the name of the parent.
  expect(`${names(tree.parents)} > ${tree.current.name}`).toBe(path);
});

// These URLs fit a route but name an entry that doesn't exist, so it is the lookup of the entry
// that has to lead to the error page.
test.each([
  '/shop/categories/none',
  '/shop/collections/999',
  '/shop/featured/999',
  '/shop/flyer/category/999',
  '/shop/recipes/categories/none',
])('%s shows the "not found" page and keeps the URL', async (url) => {
  const { services } = openShop(url);
  await vi.waitFor(() => expect(services.router.globals.current.name).toBe('main.404'), 20_000);
  // The state is `main.404` by now, but the address must still be the one that was requested.
  expect(window.location.pathname).toBe(url);
});

test('a change to a store without the current category opens the departments', async () => {
  // Starts outside the shop, so that the test itself decides when the category opens.
  const { services } = startServices('/404', { shopper: { intent: 'pickup', storeId: 312 } });
  const { auth, catalogCategoriesService, router } = services;
  await auth.ready();
  // Looked up by name among the departments of the first store. The test relies on the second
  // store not having it.
  const wine = (await catalogCategoriesService.fetchCategories()).find(({ name }) => name === 'Beer & Wine');
  await router.stateService.go('main.shop.category', { category_id: wine?.id });
  // Only the store changes here. The test doesn't navigate, so the move to the departments has to
  // come from the app.
  await auth.update({ store_id: 702 });
  await vi.waitFor(() => expect(router.globals.current.name).toBe('main.shop.categories'), 20_000);
});

test('the weekly ads can be selected again after a preview by date', async () => {
  const { services } = await openPage('/shop/flyer?preview_timestamp=2030-01-01');
  const flyers = services.get(FlyerPreviewService);
  expect(flyers.getFlyerData().previews).toEqual([]);
  // `go` keeps the current parameters of a state that stays active, so the date has to be set to
  // `null`. Leaving it out would keep the preview.
  await services.router.stateService.go('main.shop.flyer', { preview_timestamp: null });
  expect(flyers.getFlyerData().previews).toHaveLength(1);
});

// Each row has the URL, the request that fails and the state that must open all the same.
test.each([
  ['/search?search_term=milk', 'GET /categories', 'main.search'],
  ['/shop/flyer', 'GET /flyer/categories', 'main.shop.flyer'],
])('%s opens although its menu can’t be fetched', async (url, route, state) => {
  const { sandbox, services } = startServices(url);
  // Set up before anything is awaited, so that the failure is in place while the page is still
  // opening.
  sandbox.fail(route, 500, 9);
  await vi.waitFor(() => expect(services.router.globals.current.name).toBe(state), 20_000);
});

test('a featured department waits for the retailer’s script, and links to its collections', async () => {
  const { state, tree, services } = await openPage('/shop/featured/40/script-loading');
  // Both must have changed: the state is the parent of the loading state, and `/script-loading` is
  // gone from the address.
  expect([state, window.location.pathname]).toEqual(['main.shop.departments', '/shop/featured/40']);
  const [collection] = tree.children;
  // `state` is optional in a menu entry, so the empty string is there for the type.
  await services.router.stateService.go(collection?.state ?? '', collection?.params);
  const { params } = services.router.globals;
  expect(params).toMatchObject(collection?.params ?? {});
  // The department stays in the URL, but `null` takes it out of the list request, which then asks
  // for the whole collection.
  expect(services.router.globals.successfulTransitions.peekTail()?.injector().get('src')).toEqual({
    endpoint: ['collections', params.collection_id],
    params: { category_id: null },
  });
});

test('removes a filter that requires a login if a guest declines', async () => {
  const { services } = startServices('/404');
  const { auth, registrationService, router } = services;
  await auth.ready();
  // The rejected promise plays the part of a guest who closes the dialog.
  const open = vi.spyOn(registrationService, 'open').mockRejectedValue('closed');
  await router.stateService.go('main.shop.categories', { tags: ['purchased', 'organic'], page: '3' });
  // Only `purchased` needs a login, so `organic` stays. The page number goes too, because page 3
  // belonged to a list with other filters.
  await expect.poll(() => window.location.search).toBe('?tags=organic');
  // Opening the page again without the tag must not ask the guest a second time.
  expect(open).toHaveBeenCalledOnce();
});

/*
 * Declares the names, URLs and parameters of the shop, search and product pages, but not their
 * views or data. `pages.ts` pairs this table with a dynamic import, so the code of the pages can
 * load later. URLs continue that of the parent state, which follows from the dotted name unless
 * `parentName` is set: `main.shop.category` lies below `main.shop.categories`, so category 101 has
 * the URL `/shop/categories/101`. Child states also accept the parameters of their parents, such
 * as `tags` and `sort` of `main.shop`.
 */
import type { PageRoute } from '../../../shell/lazyLoading';
import { idParam } from '../../../shell/page';

/**
 * Joined with `&` into the query part of the `main.search` URL, which starts
 * `/search?search_term&tags&sort`. The router only passes on query parameters that a URL pattern
 * declares, so a name missing here would not reach the search page.
 */
const SEARCH_PARAMS = [
  'search_term',
  'tags',
  'sort',
  'page',
  'category_id',
  'brand_name',
  'brand_names',
  'offer_sources',
  'group_display_name',
  'search_is_autocomplete',
  'allow_autocorrect',
];

/** Id of the filter to focus after a reload. Not inherited by other lists. */
const toggledFilterId = { value: null, dynamic: true, inherit: false };

/** Routes of the shop, the search results and the product page. */
export const catalogRoutes: PageRoute[] = [
  {
    name: 'main.shop',
    url: '/shop?tags&sort&page&brand_name&brand_names&offer_sources&group_display_name',
    params: { toggledFilterId },
  },
  { name: 'main.shop.categories', url: '/categories' },
  { name: 'main.shop.category', parentName: 'main.shop.categories', url: `/${idParam('category_id')}` },
  { name: 'main.shop.purchases', url: '/purchases' },
  { name: 'main.shop.purchases.collection', url: `/collection/${idParam('collection_id')}` },
  { name: 'main.shop.purchases.purchase', url: `/purchase/${idParam('purchase_id')}` },
  { name: 'main.shop.collections', url: '/collections' },
  { name: 'main.shop.collection', parentName: 'main.shop.collections', url: `/${idParam('collection_id')}?source` },
  { name: 'main.shop.collection.category', url: `/${idParam('category_id')}` },
  { name: 'main.shop.departments', url: `/featured/${idParam('category_id')}?collections` },
  { name: 'main.shop.departments.loading', url: '/script-loading' },
  { name: 'main.shop.departments.featured', url: `/${idParam('collection_id')}` },
  { name: 'main.shop.flyer', url: '/flyer?preview_timestamp&show_first_preview' },
  { name: 'main.shop.flyer.collection', url: `/collection/${idParam('collection_id')}` },
  { name: 'main.shop.flyer.category', url: `/category/${idParam('category_id')}` },
  { name: 'main.shop.coupons', url: '/coupons' },
  { name: 'main.shop.coupons.category', url: `/category/${idParam('category_id')}` },
  { name: 'main.shop.offers', url: '/offers' },
  { name: 'main.shop.offersAndCoupons', url: '/offersAndCoupons' },
  { name: 'main.shop.recipes', url: '/recipes' },
  { name: 'main.shop.recipes.category', url: `/categories/${idParam('recipe_category_id')}` },
  { name: 'main.shop.recipes.saved', url: '/saved' },
  { name: 'main.search', url: `/search?${SEARCH_PARAMS.join('&')}`, params: { toggledFilterId } },
  { name: 'main.search.types', url: '/types' },
  { name: 'main.search.recipes', url: '/recipes' },
  {
    name: 'main.product',
    url: `/product/${idParam('id')}/{name}?tab`,
    params: { name: { value: null, squash: true }, placement: { value: {} } },
  },
];

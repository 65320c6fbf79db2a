/*
 * Answers requests for products, facets, related products, scans, categories and autocompletion.
 * Most handlers take the catalog of the requested store, narrow it with `listProducts` or a lookup
 * by id, and add the shopper's data with `personalize` at the end. Catalogs are cached and shared
 * between requests, so handlers filter and copy the lists but never reorder them in place. The
 * shopping mode is applied separately from the search, since a reply also tells which other modes
 * have results.
 */
import * as v from 'valibot';
import type { StoreProduct } from '../../app/shared/records/product';
import { listPlacements } from '../content/placements';
import { notFound, parseJsonBody, type RouteModule, type World } from '../world';
import { getFacets, type ListQuery, listProducts, readListQuery } from './listing';
import { personalize } from './personalize';
import {
  getRequestedCatalog,
  getShopperCatalog,
  getShoppingMode,
  isAvailableFor,
  type RequestContext,
} from './requestContext';
import { findCategories, getSuggestions } from './search';

/**
 * Also the order in which `available_context_types` lists the modes.
 */
const MODES = ['pickup', 'delivery', 'catering'] as const;

/**
 * Returns a page of the products that are available in the current shopping mode, and the modes in which any are
 * available.
 */
export function getPage(products: StoreProduct[], query: ListQuery, context: RequestContext, world: World) {
  // Callers have to pass products of all modes. A search that finds only wine then gives an empty
  // page for delivery, but still lists pickup as available.
  const mode = getShoppingMode(context);
  // Filtering comes before slicing, so that pages are full and `item_count` covers all pages.
  const items = products.filter((product) => isAvailableFor(mode, product));
  return {
    items: items
      .slice(query.offset, query.offset + query.limit)
      .map((product) => personalize(product, context.var.shopper, world)),
    item_count: items.length,
    available_context_types: MODES.filter((other) => products.some((product) => isAvailableFor(other, product))),
  };
}

/**
 * Applied before `getPage` filters by shopping mode, so fewer may be shown.
 */
const MAX_RELATED = 12;

/** Prefers the same shelf, and other products to other sizes of the same one. */
function findRelated(product: StoreProduct, products: StoreProduct[]) {
  // The last category is the most specific one, the first is the department.
  const shelf = product.categories?.at(-1)?.id;
  const department = product.categories?.[0]?.id;
  // Gives 2 for another product on the same shelf, 1 for another size on that shelf, 0 for another
  // product elsewhere in the department and -1 for another size there.
  const proximity = ({ categories = [], name }: StoreProduct) =>
    (categories.at(-1)?.id === shelf ? 2 : 0) + (name === product.name ? -1 : 0);
  // `filter` makes a new array, so `sort` leaves the cached catalog alone. Equal scores keep the
  // order of the catalog.
  return products
    .filter(({ id, categories }) => id !== product.id && categories?.[0]?.id === department)
    .sort((one, other) => proximity(other) - proximity(one))
    .slice(0, MAX_RELATED);
}

export const productRoutes: RouteModule = (app, world) => {
  app.get('/store_products', (context) => {
    const { shopper } = context.var;
    const query = readListQuery(context.req.queries());
    // Subscriptions are not part of `products`. They are returned whole, without paging, shopping
    // mode or personalization.
    if (context.req.query('type') === 'subscription') {
      const items = getRequestedCatalog(context, world).subscriptions;
      return context.json({ items, item_count: items.length });
    }
    const { products, search } = listProducts(getRequestedCatalog(context, world).products, query, shopper, world);
    const mode = getShoppingMode(context);
    // Placements get only what the shopper can order now, while `getPage` needs the unfiltered
    // list for the other modes.
    const available = products.filter((product) => isAvailableFor(mode, product));
    const page = {
      ...getPage(products, query, context, world),
      ...listPlacements(available, query, shopper, world),
    };
    if (!search) return context.json(page);
    // For "mlik", the initial term stays "mlik" and the primary term is "milk".
    return context.json({
      ...page,
      items: page.items.map((product) => ({ ...product, search_result: { result_set: 0 } })),
      initial_search_term: query.term,
      primary_search_term: search.term,
      recall_strategies_applied: search.strategies,
      search_provider: context.req.query('search_provider') ?? 'tarvex',
    });
  });
  // Has to be registered before `/store_products/:id`, which would otherwise take "facets" as an
  // id and answer 404.
  app.get('/store_products/facets', (context) => {
    const { shopper } = context.var;
    const query = readListQuery(context.req.queries());
    const mode = getShoppingMode(context);
    // Filters by mode first, so that the counts match the `item_count` of the list with the same
    // filter.
    const available = getRequestedCatalog(context, world).products.filter((product) => isAvailableFor(mode, product));
    const items = getFacets(listProducts(available, query, shopper, world), query, shopper);
    const isNarrowed = query.term || [query.tags, query.brands, query.categoryIds].some(({ length }) => length);
    return context.json({ items, item_count: items.length, default: !isNarrowed });
  });
  app.get('/store_products/:id', (context) => {
    // An id that is not a number becomes `NaN`, which is not in the map, and ends as 404 too.
    const product = getRequestedCatalog(context, world).byId.get(Number(context.req.param('id')));
    if (!product) throw notFound('Product');
    return context.json(personalize(product, context.var.shopper, world));
  });
  app.get('/store_products/:id/related', (context) => {
    const { byId, products } = getRequestedCatalog(context, world);
    const product = byId.get(Number(context.req.param('id')));
    if (!product) throw notFound('Product');
    const query = readListQuery(context.req.queries());
    return context.json(getPage(findRelated(product, products), query, context, world));
  });
  app.post('/storeproduct_scans', async (context) => {
    const { upc } = await parseJsonBody(context, v.object({ upc: v.string() }));
    // `ext_id` has no leading zeros, but a scanned code may be padded: "0004000101" becomes
    // "4000101", the product with id 101.
    const code = upc.replace(/^0+/, '');
    const product = getShopperCatalog(context.var.shopper, world).products.find(({ ext_id }) => ext_id === code);
    // An unknown code is a normal reply with an empty object, not an error.
    return context.json(product ? { store_product: { id: product.id } } : {});
  });

  app.get('/categories', (context) => {
    const { categories } = getRequestedCatalog(context, world);
    return context.json({ items: categories, item_count: categories.length });
  });
  /** For search filters without facets. */
  app.get('/categories/search', (context) => {
    const { shopper } = context.var;
    const query = readListQuery({ search_term: context.req.queries('keyword') ?? [''] });
    const { products } = listProducts(getRequestedCatalog(context, world).products, query, shopper, world);
    // Keeps insertion order, so categories appear in the order of their first matching product.
    const hits = new Map<string, { category: object; count: number; brand_names: string[] }>();
    for (const { categories, brand_name } of products) {
      // Counts by department, the first category of a product.
      const [category] = categories ?? [];
      if (!category) continue;
      const hit = hits.get(String(category.id)) ?? { category, count: 0, brand_names: [] };
      hit.count += 1;
      if (brand_name && !hit.brand_names.includes(brand_name)) hit.brand_names.push(brand_name);
      hits.set(String(category.id), hit);
    }
    return context.json({ items: [...hits.values()], item_count: hits.size });
  });

  app.get('/autocomplete', (context) => {
    const typed = context.req.query('search_term') ?? '';
    const redirects = findCategories(typed).map(({ id, name }) => ({
      url: `${world.shopUrl}/shop/categories/${id}`,
      redirect_name: name,
      redirect_category: 'Department',
      is_external_url: false,
    }));
    // Matches from the first letter of the phrase on: "gi" does, "cards" does not. Empty input
    // matches as well.
    if ('gift cards'.startsWith(typed.trim().toLowerCase()))
      redirects.push({
        url: `${world.outsideUrl}/pages/gift-cards`,
        redirect_name: 'Gift Cards',
        redirect_category: 'Dunmore',
        is_external_url: true,
      });
    return context.json({ redirects, product_autocompletes: getSuggestions(typed) });
  });
};

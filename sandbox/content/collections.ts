/*
 * Serves a collection of products by its id, and the categories that its products fall into. The
 * seeds are joined with the ids of their matching products once, when the module loads; a request
 * then turns these ids into products of the catalog that it asks for. Both routes take the same
 * path: find the collection, put its products in order with `getProducts`, and filter them with
 * `listProducts`. The first route then cuts out a page, while the second reduces the filtered list
 * to its distinct categories.
 */
import type { StoreProduct } from '../../app/shared/records/product';
import { listProducts, readListQuery } from '../products/listing';
import { findProductIds } from '../products/offers';
import { activityOf } from '../products/personalize';
import { getPage } from '../products/products';
import { getRequestedCatalog } from '../products/requestContext';
import type { StoreCatalog } from '../products/storeCatalog';
import { notFound, type RouteModule, type Shopper } from '../world';
import { bannerUrl } from './banners';
import { type CollectionSeed, collectionSeeds } from './data/collections';
import { listPlacements } from './placements';

/** Alternates between the lists, so that the first few items show the variety. */
function interleave<Item>(lists: Item[][]) {
  // The 0 covers an empty `lists`, for which `Math.max` alone returns -Infinity.
  const maxLength = Math.max(0, ...lists.map((list) => list.length));
  // A round takes the item at `index` from the lists that are long enough. `slice` yields nothing
  // past the end of a shorter list, where plain indexing would add `undefined`. So [[1, 2, 3],
  // [7]] gives the rounds [1, 7], [2] and [3], and the result 1, 7, 2, 3.
  return Array.from({ length: maxLength }, (_, index) => lists.flatMap((list) => list.slice(index, index + 1))).flat();
}

/**
 * Keys are strings because the id arrives as part of the URL: seed 2 is found under '2'. A seed
 * without targets gets an empty `productIds`, which `getProducts` doesn't read. A product that
 * matches two targets can still be in the list twice.
 */
const collectionsById = new Map(
  collectionSeeds.map((seed) => [
    String(seed.id),
    { ...seed, productIds: interleave((seed.targets ?? []).map((target) => [...findProductIds(target)])) },
  ]),
);

/** Returns the products in the order of the collection. `tags` are applied by the list query. */
function getProducts(
  { targets, isPersonal, productIds }: CollectionSeed & { productIds: number[] },
  catalog: StoreCatalog,
  shopper: Shopper,
) {
  // Personal collections are settled first, so targets would have no effect on them. Ids that the
  // requested catalog lacks are dropped by the `?? []`.
  if (isPersonal) return [...activityOf(shopper).purchased].flatMap((id) => catalog.byId.get(id) ?? []);
  // Only the first category of a product counts, so being in several categories doesn't repeat it.
  // Products without a category don't appear. An empty `targets` array doesn't take this branch:
  // it gives an empty collection.
  if (!targets)
    return interleave(
      catalog.categories.map(({ id }) => catalog.products.filter((product) => product.categories?.[0]?.id === id)),
    );
  // The Set keeps the first position of a repeated id: 5, 8, 5 becomes 5, 8.
  return [...new Set(productIds)].flatMap((id) => catalog.byId.get(id) ?? []);
}

const toListItem = (store_product: StoreProduct) => ({ item_type: 'store_product', store_product });

export const collections: RouteModule = (app, world) => {
  // Throws before any products are gathered, so the handlers of both routes can rely on having a
  // collection.
  const findCollection = (id: string) => {
    const collection = collectionsById.get(id);
    if (!collection) throw notFound('Collection');
    return collection;
  };
  app.get('/collections/:id', (context) => {
    const { shopper } = context.var;
    const collection = findCollection(context.req.param('id'));
    const {
      id,
      name,
      description,
      tags = [],
      isPersonal = false,
      isFeatured = false,
      hasSponsoredProducts = false,
    } = collection;
    const query = readListQuery(context.req.queries());
    const allProducts = getProducts(collection, getRequestedCatalog(context, world), shopper);
    // The tags of the request are added to those of the collection and can't replace them: asking
    // for `organic` in `specials` gives ['on_sale', 'organic'].
    const { products } = listProducts(allProducts, { ...query, tags: [...tags, ...query.tags] }, shopper, world);
    const page = getPage(products, query, context, world);
    // The address doesn't depend on the collection, so two featured collections would show the
    // same picture with different alt texts.
    const image = { src: bannerUrl(world.shopUrl, 'homepage_hero', 0), alt_text: name };
    // The order matters: `items` has to follow `...page` to replace the bare products with the
    // wrapped ones. Spreading `false` adds no fields, so an ordinary collection has neither the
    // placements nor the featured fields.
    return context.json({
      id,
      name,
      ...page,
      items: page.items.map(toListItem),
      ...(hasSponsoredProducts && listPlacements(products, query, shopper, world, [1, undefined, 3])),
      dynamic: isPersonal,
      ...(isFeatured && {
        featured: true,
        description,
        show_name_with_details: true,
        images: { desktop: image, mobile: { ...image, src: bannerUrl(world.shopUrl, 'mobile_homepage_hero', 0) } },
      }),
    });
  });
  app.get('/collections/:id/categories', (context) => {
    const { shopper } = context.var;
    const collection = findCollection(context.req.param('id'));
    // Reads an empty query instead of the one in the URL, so filters of the request don't narrow
    // the categories. The collection's own tags still apply.
    const query = { ...readListQuery({}), tags: collection.tags ?? [] };
    const allProducts = getProducts(collection, getRequestedCatalog(context, world), shopper);
    const { products } = listProducts(allProducts, query, shopper, world);
    // Keyed by id, so a category is listed once, at the place of its first product. First
    // categories 3, 1, 3 give the items 3 and 1 and an `item_count` of 2. Products without a
    // category are skipped.
    const categories = new Map(products.flatMap(({ categories: [first] = [] }) => (first ? [[first.id, first]] : [])));
    const items = [...categories.values()];
    return context.json({ id: collection.id, name: collection.name, items, item_count: items.length });
  });
};

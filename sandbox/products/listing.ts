/*
 * Turns the query parameters of a product list into filtered, sorted products and into facet
 * counts. `readListQuery` parses the parameters, `listProducts` applies purchase, search, filters
 * and sort in this order, and `getFacets` takes that result to count the choices. The result
 * therefore carries two lists: the products to show and the candidates from before the brand, tag
 * and category filters. Offset and limit are only parsed here, so the caller has to cut out the
 * page. The sets of products with offers are built once at module load, while the shopper's
 * activity is read per call.
 */
import type { StoreProduct } from '../../app/shared/records/product';
import { purchasesOf } from '../orders/orderRecords';
import { HttpError, notFound, type Shopper, type World } from '../world';
import { allOffers } from './offers';
import { activityOf, ratingsOf } from './personalize';
import { searchProducts } from './search';

/** Parsed query parameters of product lists. Unknown ones are ignored. */
export interface ListQuery {
  offset: number;
  limit: number;
  sort?: string;
  tags: string[];
  categoryIds: string[];
  brands: string[];
  term?: string;
  allowCorrection: boolean;
  /** Only products of this purchase. */
  purchaseId?: string;
}

const DEFAULT_LIMIT = 60;
/**
 * A higher limit is lowered without an error: 500 becomes 300. A limit of 0 stays 0.
 */
const MAX_LIMIT = 300;
/** Returns all values of a parameter that has several names. */
const getParams = (query: Record<string, string[]>, ...names: string[]) =>
  names.flatMap((name) => query[name] ?? []).filter(Boolean);

function parseInteger(name: string, text: string | undefined, fallback: number) {
  // Has to come before the conversion, because `Number('')` is 0: an empty `limit` would then ask
  // for no products instead of 60.
  if (text === undefined || text === '') return fallback;
  const value = Number(text);
  // Also catches text that isn't a number, since `NaN` is not an integer. `-1`, `1.5` and `abc`
  // all end in status 400.
  if (!Number.isInteger(value) || value < 0) throw new HttpError(400, 40001, `${name}: Give a whole number from 0.`);
  return value;
}

/**
 * Single values take the first occurrence of a parameter, while tags, categories and brands
 * collect all of them. Only category ids are also split at commas: `category_ids=3,5` gives two
 * ids, but a brand name with a comma stays whole.
 */
export function readListQuery(query: Record<string, string[]>): ListQuery {
  return {
    offset: parseInteger('offset', query.offset?.[0], 0),
    limit: Math.min(parseInteger('limit', query.limit?.[0], DEFAULT_LIMIT), MAX_LIMIT),
    sort: query.sort?.[0],
    tags: getParams(query, 'tags'),
    categoryIds: getParams(query, 'category_id', 'category_ids').flatMap((ids) => ids.split(',')),
    brands: getParams(query, 'brand_name', 'brand_names'),
    term: query.search_term?.[0]?.trim(),
    allowCorrection: query.allow_autocorrect?.[0] !== 'false',
    purchaseId: query.purchase_id?.[0],
  };
}

/** Unit price in cents: the sale price, else the regular price. */
const getPriceCents = ({ sale_price, sale_quantity = 1, base_price, base_quantity = 1 }: StoreProduct) =>
  Math.round((sale_price ? sale_price / sale_quantity : base_price / base_quantity) * 100);

/** Ounces per unit of measure. For sorting by unit price; products sold by the piece come last. */
const OUNCES: Record<string, number> = { oz: 1, lb: 16, qt: 32, L: 33.814, gal: 128 };
/**
 * Added to prices without a known weight or volume, to lift them above prices per ounce in the
 * same sort.
 */
const BY_THE_PIECE = 1e6;

/**
 * Converts to dollars per ounce: $8 per `lb` gives 0.5, and $3 `each` gives 1,000,003. Without
 * `uom_price`, the product's own price counts, per pound if it is ordered by weight.
 */
function getUnitPrice(product: StoreProduct) {
  const dollars = getPriceCents(product) / 100;
  const { price, uom } = product.uom_price ?? { price: dollars, uom: product.order_by_weight ? 'lb' : 'each' };
  const ounces = OUNCES[uom];
  return ounces ? price / ounces : BY_THE_PIECE + price;
}

/**
 * In cents, with `from` included and `to` excluded, so that exactly $2.00 is in `2_to_5` only. The
 * names double as tags in the query.
 */
const PRICE_RANGES: [name: string, title: string, from: number, to: number][] = [
  ['under_2', 'Under $2', 0, 200],
  ['2_to_5', '$2 to $5', 200, 500],
  ['5_to_10', '$5 to $10', 500, 1000],
  ['over_10', '$10 and more', 1000, Number.POSITIVE_INFINITY],
];

/**
 * Joins the condition products of the matching offers. Offers with a promo code are left out, and
 * gift products are not part of the sets.
 */
const getOfferProducts = (matches: (offer: (typeof allOffers)[number]) => boolean) =>
  new Set(
    allOffers
      .filter((offer) => matches(offer) && !offer.code)
      .flatMap(({ conditionProducts }) => conditionProducts.flatMap((part) => [...part])),
  );
const couponProducts = getOfferProducts(({ type }) => type === 'coupon');
const offerProducts = getOfferProducts(({ type }) => type === 'offer');
/**
 * Selected by benefit instead of type, so a coupon that gives points is in both sets.
 */
const pointsProducts = getOfferProducts(({ benefit }) => benefit.type === 'points');

type ProductFilter = (product: StoreProduct) => boolean;

/** Tags are either set on the product, or computed from prices, offers and the shopper's activity. */
function createTagFilter(tag: string, shopper: Shopper): ProductFilter {
  const { purchased, ratings } = activityOf(shopper);
  const priceRange = PRICE_RANGES.find(([name]) => name === tag);
  // Computed tags. They win over a tag of the same name on the product.
  const filters: Record<string, ProductFilter> = {
    purchased: ({ id }) => purchased.has(id),
    has_not_rated: ({ id }) => !ratings.has(id),
    on_sale: ({ sale_price, loyalty_price }) => Boolean(sale_price || loyalty_price),
    has_coupon: ({ id }) => couponProducts.has(id),
    has_offer: ({ id }) => offerProducts.has(id),
    has_points: ({ id }) => pointsProducts.has(id),
  };
  // Compares the price that applies now: a $5.49 product on sale at 2 for $6 counts as 300 cents
  // and is in `2_to_5`.
  if (priceRange) return (product) => getPriceCents(product) >= priceRange[2] && getPriceCents(product) < priceRange[3];
  // Other tags, such as `vegan`, are looked up on the product itself. A product without `tags`
  // doesn't match.
  return filters[tag] ?? ((product) => product.tags?.includes(tag) ?? false);
}

/**
 * One matching category is enough, and an empty selection lets all products pass. Ids are compared
 * as text, as they come from the query.
 */
const isInCategories =
  (ids: string[]): ProductFilter =>
  ({ categories = [] }) =>
    !ids.length || categories.some(({ id }) => ids.includes(String(id)));
const isOfBrands =
  (brands: string[]): ProductFilter =>
  ({ brand_name }) =>
    !brands.length || brands.includes(brand_name ?? '');
/**
 * Tags narrow the list together: `vegan` and `on_sale` must both hold, while brands and categories
 * are alternatives among themselves. Two price ranges at once leave nothing, because they don't
 * overlap.
 */
const hasTags =
  (tags: string[], shopper: Shopper): ProductFilter =>
  (product) =>
    tags.every((tag) => createTagFilter(tag, shopper)(product));

type Comparator = (one: StoreProduct, other: StoreProduct) => number;

/**
 * Without a sort there is no comparator, and the list keeps the order of the search or of the
 * products passed in.
 */
function getComparator(sort: string | undefined, shopper: Shopper, world: World): Comparator | undefined {
  const { purchased } = activityOf(shopper);
  const popularity = ({ id }: StoreProduct) => ratingsOf(world).get(id)?.user_count ?? 0;
  const byPopularity: Comparator = (one, other) => popularity(other) - popularity(one);
  const comparators: Record<string, Comparator> = {
    popular: byPopularity,
    // Purchased products come first. If both or neither were purchased, the difference is 0 and
    // popularity decides.
    score: (one, other) => Number(purchased.has(other.id)) - Number(purchased.has(one.id)) || byPopularity(one, other),
    alpha: (one, other) => one.name.localeCompare(other.name),
    price_low: (one, other) => getPriceCents(one) - getPriceCents(other),
    price_high: (one, other) => getPriceCents(other) - getPriceCents(one),
    uom_price: (one, other) => getUnitPrice(one) - getUnitPrice(other),
  };
  return comparators[sort ?? ''];
}

/**
 * Searches only this shopper's purchases. An unknown id ends in a "not found" error instead of an
 * empty list.
 */
function createPurchaseFilter(id: string, shopper: Shopper, world: World): ProductFilter {
  const purchase = purchasesOf(world)(shopper).find((one) => String(one.id) === id);
  if (!purchase) throw notFound('Purchase');
  const ids = new Set(purchase.items?.map(({ store_product }) => store_product?.id));
  return (product) => ids.has(product.id);
}

interface ListResult {
  /** Filtered and sorted. */
  products: StoreProduct[];
  /** Before the filters for brands, tags and categories. */
  unfilteredProducts: StoreProduct[];
  search?: ReturnType<typeof searchProducts>;
}

export function listProducts(products: StoreProduct[], query: ListQuery, shopper: Shopper, world: World): ListResult {
  const { term, tags, categoryIds, brands, sort, purchaseId } = query;
  // Only a missing term skips the search; an empty one is still passed on.
  const search = term === undefined ? undefined : searchProducts(term, query.allowCorrection);
  let candidates = purchaseId ? products.filter(createPurchaseFilter(purchaseId, shopper, world)) : products;
  if (search) {
    const byId = new Map(candidates.map((product) => [product.id, product]));
    // Takes over the order of the search result and drops hits that aren't candidates: ids 7, 3, 9
    // with candidates 3 and 7 give 7, 3.
    candidates = search.ids.flatMap((id) => byId.get(id) ?? []);
  }
  const filters = [isInCategories(categoryIds), isOfBrands(brands), hasTags(tags, shopper)];
  const filtered = candidates.filter((product) => filters.every((filter) => filter(product)));
  const comparator = getComparator(sort, shopper, world);
  // Sorting in place is fine here, because `filter` has made a new array; `products` and
  // `candidates` keep their order. Equal products stay in search order, as the sort is stable.
  return { products: comparator ? filtered.sort(comparator) : filtered, unfilteredProducts: candidates, search };
}

interface Facet {
  id?: string;
  name: string;
  display_name?: string;
  item_count: number;
}

/**
 * The group priorities continue after 0 for categories and 1 for brands, which `getFacets` adds
 * itself.
 */
const TAG_GROUPS: [title: string, priority: number, tags: [name: string, title: string][]][] = [
  [
    'Dietary Preferences',
    2,
    [
      ['organic', 'Organic'],
      ['gluten_free', 'Gluten Free'],
      ['vegan', 'Vegan'],
      ['vegetarian', 'Vegetarian'],
      ['sugar_free', 'Sugar Free'],
      ['low_fat', 'Low Fat'],
      ['fat_free', 'Fat Free'],
      ['kosher', 'Kosher'],
    ],
  ],
  [
    'Ways to Save',
    3,
    [
      ['on_sale', 'On Sale'],
      ['loyalty_deal', 'Halcyon Specials'],
      ['has_coupon', 'Coupons'],
      ['has_offer', 'Offers'],
    ],
  ],
  ['Price', 4, PRICE_RANGES.map(([name, title]) => [name, title])],
];

/** Returns the available filters with the number of products that each would leave. */
export function getFacets(
  { products, unfilteredProducts: candidates }: ListResult,
  query: ListQuery,
  shopper: Shopper,
) {
  const { tags, categoryIds, brands } = query;
  const tagFilter = hasTags(tags, shopper);
  const brandCounts = new Map<string, number>();
  const categoryCounts = new Map<string, Facet>();
  // Brand counts respect the chosen categories but not the chosen brands, and category counts the
  // other way round. With one brand chosen, the other brands thus keep their counts and can still
  // be added. Tags apply to both.
  for (const product of candidates.filter(tagFilter)) {
    const brand = product.brand_name;
    if (brand && isInCategories(categoryIds)(product)) brandCounts.set(brand, (brandCounts.get(brand) ?? 0) + 1);
    if (isOfBrands(brands)(product))
      for (const { id, name } of product.categories ?? []) {
        const facet = categoryCounts.get(String(id)) ?? { id: String(id), name, item_count: 0 };
        categoryCounts.set(String(id), { ...facet, item_count: facet.item_count + 1 });
      }
  }
  // Tag counts start from the fully filtered products, because another tag narrows the list
  // further. A tag that is already chosen shows the size of the whole list.
  const groups: { group_display_name: string; group_priority: number; items: Facet[] }[] = [
    { group_display_name: 'Categories', group_priority: 0, items: [...categoryCounts.values()] },
    {
      group_display_name: 'Brands',
      group_priority: 1,
      items: [...brandCounts]
        .map(([name, item_count]) => ({ name, item_count }))
        .sort((one, other) => other.item_count - one.item_count || one.name.localeCompare(other.name)),
    },
    ...TAG_GROUPS.map(([group_display_name, group_priority, choices]) => ({
      group_display_name,
      group_priority,
      items: choices.map(([name, display_name]) => ({
        name,
        display_name,
        item_count: products.filter(createTagFilter(name, shopper)).length,
      })),
    })),
  ];
  // Choices without products go first, so that a group that loses all of them disappears too.
  return groups
    .map((group) => ({ ...group, items: group.items.filter(({ item_count }) => item_count > 0) }))
    .filter(({ items }) => items.length);
}

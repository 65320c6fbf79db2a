import type { StoreProduct } from '../../app/shared/records/product';
import { purchasesOf } from '../orders/orderRecords';
import { notFound, HttpError, type Shopper, type World } from '../world';
import { allOffers } from './offers';
import { ratingsIn, tastesOf } from './personalize';
import { findGoods } from './search';

/** What a list can be asked for; other parameters of the page come along and mean nothing here. */
export interface ListQuery {
  offset: number;
  limit: number;
  sort?: string;
  tags: string[];
  categoryIds: string[];
  brands: string[];
  term?: string;
  allowCorrection: boolean;
  /** Only what was bought then. */
  purchaseId?: string;
}

const DEFAULT_LIMIT = 60;
const MOST = 300;
/** Page parameters of other lists that fall into the same names. */
const all = (query: Record<string, string[]>, ...names: string[]) =>
  names.flatMap((name) => query[name] ?? []).filter(Boolean);

function wholeNumber(name: string, text: string | undefined, other: number) {
  if (text === undefined || text === '') return other;
  const value = Number(text);
  if (!Number.isInteger(value) || value < 0) throw new HttpError(400, 40001, `${name}: Give a whole number from 0.`);
  return value;
}

export function readListQuery(query: Record<string, string[]>): ListQuery {
  return {
    offset: wholeNumber('offset', query.offset?.[0], 0),
    limit: Math.min(wholeNumber('limit', query.limit?.[0], DEFAULT_LIMIT), MOST),
    sort: query.sort?.[0],
    tags: all(query, 'tags'),
    categoryIds: all(query, 'category_id', 'category_ids').flatMap((ids) => ids.split(',')),
    brands: all(query, 'brand_name', 'brand_names'),
    term: query.search_term?.[0]?.trim(),
    allowCorrection: query.allow_autocorrect?.[0] !== 'false',
    purchaseId: query.purchase_id?.[0],
  };
}

/** The price of one in cents, as the shelf says it: the sale's, else the regular one. */
const shelfPrice = ({ sale_price, sale_quantity = 1, base_price, base_quantity = 1 }: StoreProduct) =>
  Math.round((sale_price ? sale_price / sale_quantity : base_price / base_quantity) * 100);

/** What an ounce costs; what is sold by the piece comes after what is weighed or measured. */
const OUNCES: Record<string, number> = { oz: 1, lb: 16, qt: 32, L: 33.814, gal: 128 };
const BY_THE_PIECE = 1e6;

function unitPrice(product: StoreProduct) {
  const shelf = shelfPrice(product) / 100;
  const { price, uom } = product.uom_price ?? { price: shelf, uom: product.order_by_weight ? 'lb' : 'each' };
  const ounces = OUNCES[uom];
  return ounces ? price / ounces : BY_THE_PIECE + price;
}

const BANDS: [name: string, title: string, from: number, to: number][] = [
  ['under_2', 'Under $2', 0, 200],
  ['2_to_5', '$2 to $5', 200, 500],
  ['5_to_10', '$5 to $10', 500, 1000],
  ['over_10', '$10 and more', 1000, Number.POSITIVE_INFINITY],
];

const offerGoods = (wanted: (offer: (typeof allOffers)[number]) => boolean) =>
  new Set(
    allOffers
      .filter((offer) => wanted(offer) && !offer.code)
      .flatMap(({ parts }) => parts.flatMap((part) => [...part])),
  );
const withCoupon = offerGoods(({ type }) => type === 'coupon');
const withOffer = offerGoods(({ type }) => type === 'offer');
const withPoints = offerGoods(({ benefit }) => benefit.type === 'points');

type Test = (product: StoreProduct) => boolean;

/** A tag is a mark of the product, or says something about its deals or its shopper. */
function tagTest(tag: string, shopper: Shopper): Test {
  const { purchased, ratings } = tastesOf(shopper);
  const band = BANDS.find(([name]) => name === tag);
  const tests: Record<string, Test> = {
    purchased: ({ id }) => purchased.has(id),
    has_not_rated: ({ id }) => !ratings.has(id),
    on_sale: ({ sale_price, loyalty_price }) => Boolean(sale_price || loyalty_price),
    has_coupon: ({ id }) => withCoupon.has(id),
    has_offer: ({ id }) => withOffer.has(id),
    has_points: ({ id }) => withPoints.has(id),
  };
  if (band) return (product) => shelfPrice(product) >= band[2] && shelfPrice(product) < band[3];
  return tests[tag] ?? ((product) => product.tags?.includes(tag) ?? false);
}

const inCategory =
  (ids: string[]): Test =>
  ({ categories = [] }) =>
    !ids.length || categories.some(({ id }) => ids.includes(String(id)));
const ofBrand =
  (brands: string[]): Test =>
  ({ brand_name }) =>
    !brands.length || brands.includes(brand_name ?? '');
const tagged =
  (tags: string[], shopper: Shopper): Test =>
  (product) =>
    tags.every((tag) => tagTest(tag, shopper)(product));

type Order = (one: StoreProduct, other: StoreProduct) => number;

function order(sort: string | undefined, shopper: Shopper, world: World): Order | undefined {
  const { purchased } = tastesOf(shopper);
  const fame = ({ id }: StoreProduct) => ratingsIn(world).get(id)?.user_count ?? 0;
  const byFame: Order = (one, other) => fame(other) - fame(one);
  const orders: Record<string, Order> = {
    popular: byFame,
    score: (one, other) => Number(purchased.has(other.id)) - Number(purchased.has(one.id)) || byFame(one, other),
    alpha: (one, other) => one.name.localeCompare(other.name),
    price_low: (one, other) => shelfPrice(one) - shelfPrice(other),
    price_high: (one, other) => shelfPrice(other) - shelfPrice(one),
    uom_price: (one, other) => unitPrice(one) - unitPrice(other),
  };
  return orders[sort ?? ''];
}

function boughtIn(id: string, shopper: Shopper, world: World): Test {
  const purchase = purchasesOf(world)(shopper).find((one) => String(one.id) === id);
  if (!purchase) throw notFound('Purchase');
  const ids = new Set(purchase.items?.map(({ store_product }) => store_product?.id));
  return (product) => ids.has(product.id);
}

interface Listed {
  /** All that match, in their order. */
  products: StoreProduct[];
  /** Before brands, tags and categories narrowed them. */
  found: StoreProduct[];
  search?: ReturnType<typeof findGoods>;
}

/** Filters and orders the products of a list. */
export function list(products: StoreProduct[], query: ListQuery, shopper: Shopper, world: World): Listed {
  const { term, tags, categoryIds, brands, sort, purchaseId } = query;
  const search = term === undefined ? undefined : findGoods(term, query.allowCorrection);
  let found = purchaseId ? products.filter(boughtIn(purchaseId, shopper, world)) : products;
  if (search) {
    const byId = new Map(found.map((product) => [product.id, product]));
    found = search.ids.flatMap((id) => byId.get(id) ?? []);
  }
  const tests = [inCategory(categoryIds), ofBrand(brands), tagged(tags, shopper)];
  const matching = found.filter((product) => tests.every((test) => test(product)));
  const sorted = order(sort, shopper, world);
  return { products: sorted ? matching.sort(sorted) : matching, found, search };
}

interface Facet {
  id?: string;
  name: string;
  display_name?: string;
  item_count: number;
}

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
  ['Price', 4, BANDS.map(([name, title]) => [name, title])],
];

/** What could narrow a list, with the number of products that each choice would leave. */
export function facets({ products, found }: Listed, query: ListQuery, shopper: Shopper) {
  const { tags, categoryIds, brands } = query;
  const tagTests = tagged(tags, shopper);
  const brandCounts = new Map<string, number>();
  const categoryCounts = new Map<string, Facet>();
  for (const product of found.filter(tagTests)) {
    const brand = product.brand_name;
    if (brand && inCategory(categoryIds)(product)) brandCounts.set(brand, (brandCounts.get(brand) ?? 0) + 1);
    if (ofBrand(brands)(product))
      for (const { id, name } of product.categories ?? []) {
        const facet = categoryCounts.get(String(id)) ?? { id: String(id), name, item_count: 0 };
        categoryCounts.set(String(id), { ...facet, item_count: facet.item_count + 1 });
      }
  }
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
        item_count: products.filter(tagTest(name, shopper)).length,
      })),
    })),
  ];
  return groups
    .map((group) => ({ ...group, items: group.items.filter(({ item_count }) => item_count > 0) }))
    .filter(({ items }) => items.length);
}

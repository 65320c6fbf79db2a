/*
 * Turns the assortment into the products, subscriptions and categories that one store offers, in
 * the shape of the API. `getCatalog` is the entry: it looks up the store, image origin and deal
 * period in a cache, and has `buildCatalog` convert each sold product on a miss. Prices are whole
 * cents inside and become dollars only in the output. The resulting catalog is shared by all
 * requests that hit the same cache entry, so callers must treat it as read-only.
 */
import type { Category, StoreProduct } from '../../app/shared/records/product';
import { API_DATE, adWeek } from './adWeek';
import {
  allCategories,
  assortment,
  type CatalogCategory,
  type CatalogProduct,
  type Price,
  subscriptionPlans,
} from './assortment';
import { brands } from './data/brands';
import { nutritionFacts } from './data/nutrition';
import { options } from './data/options';
import { dealIn, isEbtEligible, isSoldIn, priceIn, stockIn } from './prices';

/**
 * In pounds, like `MAX_WEIGHT`.
 */
const WEIGHT_STEP = 0.25;
const MAX_WEIGHT = 10;
/**
 * The amount may be a fraction, as in "1/2 gal". Sizes of another form get no unit price.
 */
const PACKAGE_SIZE = /^([\d./]+) (oz|lb|gal|qt|L|ct|pc|rolls)\b/;

/** `baseUrl` is the origin of the product images. */
interface StoreContext {
  storeId: number;
  baseUrl: string;
  dealEndDate: string;
}

export const toDollars = (cents: number) => cents / 100;
/**
 * Keeps both decimals for texts: 250 becomes "2.50".
 */
export const toDecimal = (cents: number) => toDollars(cents).toFixed(2);

/**
 * All three sizes share one URL, since an SVG scales.
 */
const tileImages = (kind: string, id: number | string, baseUrl: string) => {
  const url = `${baseUrl}/pictures/${kind}/${id}.svg`;
  return { small: url, medium: url, large: url };
};

/** Returns the price per unit of measure, for example per ounce. */
function toUnitPrice({ size }: CatalogProduct, { cents, quantity }: Price) {
  const [, amount = '', uom] = size.match(PACKAGE_SIZE) ?? [];
  if (!uom) return undefined;
  // An amount without a slash is divided by 1. At 300 cents, "1/2 gal" gives 300 / 0.5 = 600
  // cents, or $6 per gal. A deal of 2 for 500 cents on "10 oz" gives 500 / 2 / 10 = 25 cents per
  // oz.
  const [numerator = 1, denominator = 1] = amount.split('/').map(Number);
  return {
    price: toDollars(Math.round(cents / quantity / (numerator / denominator))),
    uom: uom === 'rolls' ? 'roll' : uom,
  };
}

function priceFields(product: CatalogProduct, { storeId, dealEndDate }: StoreContext) {
  const price = priceIn(storeId, product);
  const deal = dealIn(storeId, product);
  // Becomes the start of the field names, so a product has either `sale_price` or `loyalty_price`,
  // never both.
  const kind = deal?.forCardHolders ? 'loyalty' : 'sale';
  // The unit price follows the deal, even one for card holders only. A deal of 2 for 500 cents is
  // tagged "2 for $5.00", and one that lowers 399 to 299 cents "Save $1.00".
  return {
    base_price: toDollars(price.cents),
    base_quantity: price.quantity,
    uom_price: toUnitPrice(product, deal ?? price),
    ...(deal && {
      [`${kind}_price`]: toDollars(deal.cents),
      [`${kind}_quantity`]: deal.quantity,
      [`${kind}_end_date`]: dealEndDate,
      promo_tag:
        deal.quantity > 1
          ? `${deal.quantity} for $${toDecimal(deal.cents)}`
          : `Save $${toDecimal(price.cents - deal.cents)}`,
    }),
  };
}

function orderingParameters({ byWeight, averageWeight = 0, flags }: CatalogProduct) {
  // Counted products go up to 99 unless a flag sets another maximum.
  if (!byWeight) return { min: 1, max: Number(flags.get('max') ?? 99), increment: 1, display_name: '' };
  // Large pieces such as turkeys are only sold whole.
  const step = averageWeight > 1 ? averageWeight : WEIGHT_STEP;
  // At least four steps have to fit: pieces of 12 lb allow up to 48 lb, while steps of 0.25 lb
  // stop at 10.
  return { min: step, max: Math.max(MAX_WEIGHT, step * 4), increment: step, display_name: 'lb' };
}

function textFields({ shelf, tags, flags, brand, variety, plainName, byWeight }: CatalogProduct) {
  const { description, ingredients, instructions, warnings } = shelf;
  // A flag of the product overrides the value of its shelf.
  const nutrition = flags.get('nutrition') ?? shelf.nutrition;
  const traits = tags.map((tag) => tag.replace('_', ' ')).join(', ');
  // Ingredients are shared by a whole shelf and contain placeholders. `{it}` stands for the
  // variety, or for the name if there is none.
  const ingredientText = ingredients
    ?.replace('{name}', plainName.toLowerCase())
    .replace('{it}', (variety || plainName).toLowerCase());
  // Filtering drops missing parts, so the description has no blank lines. Other missing texts
  // leave out their field entirely.
  return {
    description: [description, brands[brand ?? '']?.story, traits && `Good to know: ${traits}.`]
      .filter(Boolean)
      .join('\n'),
    ...(ingredientText && { ingredients: ingredientText.charAt(0).toUpperCase() + ingredientText.slice(1) }),
    ...(instructions && { instructions }),
    ...(warnings && { warnings }),
    ...(nutrition && { nutrition: nutritionFacts(nutrition, byWeight ? 'varied' : '8') }),
  };
}

/** Without the data of a shopper, which `personalize` adds. */
function toStoreProduct(product: CatalogProduct, context: StoreContext): StoreProduct {
  const { storeId, baseUrl } = context;
  const { id, name, brand, size, flags, byWeight, averageWeight } = product;
  const stock_level = stockIn(storeId, product);
  const isEbt = isEbtEligible(product);
  const deal = dealIn(storeId, product);
  // Null without a `config` flag, or with one that `options` does not know.
  const config = options[flags.get('config') ?? ''] ?? null;
  // Levels below 3 count as available, and level 3 adds the message that the product is not.
  // Conditional spreads omit a field instead of sending it as undefined.
  return {
    id,
    ext_id: String(4_000_000 + id),
    href: `/store_products/${id}`,
    name,
    brand_name: brand,
    size_string: size,
    aisle: product.department.aisle,
    status: true,
    images: { tile: tileImages('products', id, baseUrl) },
    ...(product.packageType && { additional_images: [{ tile: tileImages('products', `${id}-inside`, baseUrl) }] }),
    categories: product.categories.map((category) => ({ id: category.id, name: category.name })),
    tags: [...product.tags, ...(isEbt ? ['usa_snap_eligible'] : []), ...(deal?.forCardHolders ? ['loyalty_deal'] : [])],
    usa_snap_eligible: isEbt,
    product_type: product.department.kind === 'subscription' ? 'subscription' : 'product',
    ...priceFields(product, context),
    display_uom: byWeight ? 'lb' : 'ea',
    average_weight: averageWeight ?? null,
    average_uom: averageWeight ? 'lb' : null,
    ordering_parameters: orderingParameters(product),
    order_by_weight: byWeight,
    ext_data: {
      retailer_reference_code: `D${id}`,
      ...(flags.has('max') && { max_in_cart: Number(flags.get('max')) }),
      ...(flags.has('deposit') && { CRV: '$0.05' }),
    },
    product_config: config,
    ...(config?.lead_time && { lead_time: config.lead_time }),
    availability: { stock_level },
    availability_status: stock_level < 3,
    ...(stock_level === 3 && { availability_message: 'This product is temporarily unavailable.' }),
    ...(product.department.kind === 'alcohol' && { message_code: 'For ages 21 and over. Please have your ID ready.' }),
    ...textFields(product),
  };
}

const toCategory = (category: CatalogCategory, baseUrl: string, brand_names: string[]): Category => ({
  id: category.id,
  name: category.name,
  parent_id: category.parent?.id ?? null,
  level: category.level,
  href: `/categories/${category.id}`,
  images: { tile: tileImages('categories', category.id, baseUrl), header: '' },
  tags: [],
  brand_names,
});

export interface StoreCatalog {
  /**
   * Only what this store sells.
   */
  products: StoreProduct[];
  /** Subscriptions that are ordered like products. */
  subscriptions: StoreProduct[];
  /**
   * Includes the subscriptions, so that their ids can be looked up like those of products.
   */
  byId: Map<number, StoreProduct>;
  categories: Category[];
}

function buildCatalog(context: StoreContext): StoreCatalog {
  const soldProducts = assortment.filter((product) => isSoldIn(context.storeId, product));
  const products = soldProducts.map((product) => toStoreProduct(product, context));
  // Not filtered by `isSoldIn`, so each store offers all plans.
  const subscriptions = subscriptionPlans.map((plan) => toStoreProduct(plan, context));
  // Keyed by object and not by id, so products have to refer to the same category objects as
  // `allCategories`.
  const brandsIn = new Map<CatalogCategory, Set<string>>();
  for (const { categories, brand } of soldProducts)
    for (const category of categories) {
      // Even a product without a brand creates the set, because its category must not be dropped
      // below.
      if (!brandsIn.has(category)) brandsIn.set(category, new Set());
      if (brand) brandsIn.get(category)?.add(brand);
    }
  return {
    products,
    subscriptions,
    byId: new Map([...products, ...subscriptions].map((product) => [product.id, product])),
    categories: allCategories.flatMap((category) => {
      const names = brandsIn.get(category);
      // A category without sold products has no set, and `flatMap` removes it through the empty
      // array.
      return names ? toCategory(category, context.baseUrl, [...names].sort()) : [];
    }),
  };
}

/** End-to-end tests create hundreds of sandboxes in one process, each with its own URL. */
const MAX_CACHED = 30;
const catalogCache = new Map<string, StoreCatalog>();

/** Returns the catalog of a store for this week, cached. */
export function getCatalog(storeId: number, baseUrl: string): StoreCatalog {
  const dealEndDate = adWeek().end.format(API_DATE);
  // The end date is part of the key, so a new week of deals builds a new catalog.
  const key = [storeId, baseUrl, dealEndDate].join();
  const catalog = catalogCache.get(key) ?? buildCatalog({ storeId, baseUrl, dealEndDate });
  // Setting an existing key keeps its place in the map. The first key is therefore the one added
  // earliest, not the one unused for longest.
  catalogCache.set(key, catalog);
  const [oldest = ''] = catalogCache.keys();
  // A call adds at most one entry, so deleting one is enough to keep the limit.
  if (catalogCache.size > MAX_CACHED) catalogCache.delete(oldest);
  return catalog;
}

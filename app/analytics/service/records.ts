/*
 * Builds plain event fields from products, recipes, cart lines and whole carts, without changing
 * the records. `productRecord` is the core: it unwraps the product, then adds search, sale and
 * sponsor details that depend on the config and the current route. `productRecords` applies it to
 * lists, and `recipeRecord` uses that for each group of a recipe's products. Positions are indexes
 * in the original list, starting at 0, so an omitted item leaves a gap in the numbering.
 */
import type { CartItem, ShoppingList } from '../../shared/records/cart';
import type { Id } from '../../shared/records/common';
import type { StoreProduct } from '../../shared/records/product';
import type { Recipe } from '../../shared/records/recipe';
import type { Services } from '../../shell/services';
import type { EventFields } from '../dispatcher/analyticsEvent';

// Converts server records to the format of named events.

/** Seller of a sponsored product's position. */
const SPONSORED_SOURCES = {
  TRELLISCO: 'trellisco',
  DASHBOARD: 'dashboard',
  THIRD_PARTY: 'third party',
} as const;

/** A cart or order item, a record that contains a product, or the product itself. */
export type ProductItem = StoreProduct | { product?: StoreProduct } | Pick<CartItem, 'store_product'>;

/**
 * Unwraps by field, because the union has no tag to tell its members apart. `store_product` is
 * preferred to `product`; a bare product has neither and is returned as it is.
 */
const getProduct = (item?: ProductItem | null) => {
  if (!item) return undefined;
  const { store_product, product } = item as { store_product?: StoreProduct; product?: StoreProduct };
  return store_product ?? product ?? (item as StoreProduct);
};

/**
 * An undefined text stays undefined. "100% Juice" becomes "100 Juice".
 */
const removePercentSigns = (text?: string) => text?.replaceAll('%', '');

/** Returns `null` if the item has no product. */
export function productRecord(
  services: Services,
  item?: ProductItem | null,
  position?: number | null,
): EventFields | null {
  const product = getProduct(item);
  // A product without an id counts as no product, which is what lets `productRecords` filter it
  // out.
  if (!product?.id) return null;
  const { placement } = product;
  // `position ?? null` keeps position 0, which `||` would turn into null. `sponsored_source` stays
  // undefined for products without a placement.
  return {
    name: removePercentSigns(product.name),
    brand_name: removePercentSigns(product.brand_name),
    id: product.id,
    aisle: product.aisle,
    base_price: product.base_price,
    product_type: product.product_type,
    product_rating: product.product_rating,
    price_alert: product.price_alert,
    reco_rating: product.reco_rating,
    snrid: getSearchId(services, product),
    sale_data: getSaleData(services, product),
    sponsored: placement,
    sponsored_source: placement ? getSponsor(product) : undefined,
    offers: product.offers,
    position: position ?? null,
    previous_purchase: getTags(product).includes('purchased'),
    config_type: product.product_config?.config_type,
    is_primary_result: product.search_result?.result_set === 0 || placement,
  };
}

/** Some endpoints return the tags as a nested record. */
function getTags({ tags = [] }: { tags?: string[] | { tags?: string[] } | null }): readonly string[] {
  // The default covers only undefined. Null gets past it, hence the `?.` and the final empty
  // array, which keep `includes` from failing.
  return (Array.isArray(tags) ? tags : tags?.tags) ?? [];
}

function getSponsor({ sponsoredBy }: StoreProduct) {
  const { DASHBOARD, THIRD_PARTY, TRELLISCO } = SPONSORED_SOURCES;
  // A placement without a named sponsor is attributed to the dashboard. Names other than exactly
  // "trellisco" are reported as "third party".
  if (!sponsoredBy) return DASHBOARD;
  return sponsoredBy === TRELLISCO ? TRELLISCO : THIRD_PARTY;
}

/** Id of the search, if the product is shown in its results. */
function getSearchId({ rootScope, router, searchSession }: Services, { snrid }: StoreProduct) {
  // Recipe details count as search results only if they were opened from the recipe search.
  // Elsewhere the id is null, even if the product carries one.
  const { name } = router.globals.current;
  const isFound =
    name === 'main.search' || (name === 'main.recipes.details' && rootScope.previousState === 'main.search.recipes');
  // The product's own id comes first, since the session's id may belong to a different search.
  return isFound ? (snrid ?? searchSession.snrid) : null;
}

function getSaleData({ config }: Services, product: StoreProduct) {
  // The config setting picks one kind of price. With loyalty pricing on, a product that has only
  // `sale_price` is reported without a sale.
  if (config.enableLoyaltyPricing && product.loyalty_price)
    return {
      sale_price: product.loyalty_price,
      sale_end_date: product.loyalty_end_date,
      sale_quantity: product.loyalty_quantity,
      type: 'loyalty',
    };
  if (!config.enableLoyaltyPricing && product.sale_price)
    return {
      sale_price: product.sale_price,
      sale_end_date: product.sale_end_date,
      sale_quantity: product.sale_quantity,
      type: 'sale',
    };
  // Keeps the same keys as the other two results, with null values.
  return { sale_price: null, sale_end_date: null, sale_quantity: null, type: null };
}

/** Omits items without a product. */
export const productRecords = (services: Services, items: readonly ProductItem[] = []) =>
  items.map((item, index) => productRecord(services, item, index)).filter((record) => record !== null);

export function recipeRecord(services: Services, recipe: Recipe, position?: number): EventFields {
  const { id, name, categories = [], saved_count, tags, products = {}, preparation_information } = recipe;
  // ["Dinner", "Pasta", "Quick"] gives the category "Dinner" and the other two as subcategories.
  // An empty list gives undefined and an empty list.
  const [category, ...sub_categories] = categories;
  // The groups of `products` keep their keys in `item_details`, and positions restart at 0 in each
  // group.
  return {
    id,
    name: removePercentSigns(name),
    categories,
    category,
    sub_categories,
    saved_count,
    tags: tags?.tags.map(({ tag_name }) => tag_name) ?? [],
    item_details: Object.fromEntries(
      Object.entries(products).map(([kind, items]) => [kind, productRecords(services, items)]),
    ),
    preparation_information,
    position: position ?? null,
  };
}

/** A cart item, or a product in the same format. */
export interface Line {
  id?: Id;
  item_type?: string;
  quantity?: number;
  allow_substitutions?: boolean;
  store_product?: StoreProduct;
}

/**
 * A line without a product still gives a record, with brand, categories, name and tags undefined.
 * The tags are passed on in the server's format, not flattened as by `getTags`.
 */
export const lineRecord = ({ allow_substitutions, id, item_type, quantity, store_product: product }: Line) => ({
  allow_substitutions,
  brand: product?.brand_name,
  categories: product?.categories,
  id,
  name: product?.name,
  quantity,
  tags: product?.tags,
  type: item_type,
});

/** `route` is the last part of the path that the cart was fetched from. */
export const cartRecord = (cart: ShoppingList, route?: string): EventFields => ({
  cart_items_count: cart.items.length,
  pre_discount_product_total: cart.pre_discount_product_total,
  product_total: cart.product_total,
  cart_route: route,
  tax_total: cart.tax_total,
  cart_total: cart.total,
  credit_total: cart.credit_total,
  delivery_fee: cart.delivery_fee,
  offer_total: cart.offer_total,
  pickup_fee: cart.pickup_fee,
  subscription_total: cart.subscription_total,
  tip_total: cart.tip_total,
  tip_percent: cart.tip_percent,
});

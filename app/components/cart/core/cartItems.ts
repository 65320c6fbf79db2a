import type { CartItem } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import { toCents } from '../../../shared/records/money';
import type { ProductConfiguration, StoreProduct } from '../../../shared/records/product';
import { texts } from '../../../shell/texts';
import { type ConfigurationInput, formatConfigForCart, isConfigEqual } from '../../product/options/configuration';
import { ItemType, isPseudoProduct, isRxProduct, isSubscription } from '../../product/record/products';

/** A product, or the text of a custom item. */
export type ListProduct = StoreProduct | string;

export type ItemOrProduct = ListProduct | CartItem;

const isItem = (item: ItemOrProduct): item is CartItem =>
  typeof item === 'object' && ('store_product' in item || 'pseudo_product' in item);

export const getProduct = (item: ItemOrProduct): ListProduct =>
  isItem(item) ? (item.store_product ?? item.pseudo_product?.name ?? '') : item;

export const EDITABLE_FIELDS = ['quantity', 'comment', 'checked', 'allow_substitutions'] as const;
export type ItemChange = Partial<Pick<CartItem, (typeof EDITABLE_FIELDS)[number]>> & {
  /** Relative change, instead of `quantity`. */
  step?: number;
  /** Timestamp in milliseconds. */
  at?: number;
  /** Sent by an earlier page that got no response: the server may have processed it. */
  isUnsure?: boolean;
};

/** A pending change with the fields that identify its item. */
export type ItemDelta = ItemChange & {
  product_config: CartItem['product_config'];
  store_product: StoreProduct | null;
  pseudo_product?: CartItem['pseudo_product'];
};

type Line = Partial<Pick<CartItem, 'product_config' | 'pseudo_product'>> & { store_product?: StoreProduct | null };

/** True for a custom item, which is only a text. */
export const isPseudoItem = (item: Line) => Boolean(item.pseudo_product);
export const isShoppingListItem = (item: Line) => Boolean(item.store_product);
export const hasProductConfiguration = (item: Line) => Boolean(item.product_config);

/** True if both are the same line: same product and configuration. */
export function isItemMatching(one: Line, other: Line) {
  if (isPseudoItem(one) || isPseudoItem(other)) return one.pseudo_product?.name === other.pseudo_product?.name;
  if (!sameId(one.store_product?.id, other.store_product?.id)) return false;
  const [config, otherConfig] = [one.product_config, other.product_config];
  return !config || !otherConfig || isConfigEqual(config.options, otherConfig.options);
}

export function isShoppingListItemAndProductEqual(
  item: CartItem,
  product: ListProduct,
  options?: ProductConfiguration | null,
) {
  if (isPseudoProduct(product)) return item.pseudo_product?.name === product;
  if (!sameId(item.store_product?.id, product.id)) return false;
  if (!options || !item.product_config || !product.product_config) return true;
  const own = item.product_config.options;
  return isConfigEqual(own, options) || isConfigEqual(unwrapPrepStyle(own), unwrapPrepStyle(options));
}

/** Callers may pass a preparation style with or without the option that contains it. */
function unwrapPrepStyle(options: ProductConfiguration) {
  const [first, ...others] = options;
  return first?.option_name && first.item && !others.length ? [first.item] : options;
}

/** Replaces the matching item, or appends the changed one. */
export function updateItems(items: readonly CartItem[], changed: CartItem): CartItem[] {
  const existingIndex = items.findIndex((item) => isItemMatching(item, changed));
  return existingIndex < 0
    ? [...items, changed]
    : items.map((item, index) => (index === existingIndex ? { ...item, ...changed } : item));
}

export function getItemDelta(
  { product_config, pseudo_product, store_product }: CartItem,
  change: ItemChange,
): ItemDelta {
  return pseudo_product
    ? { product_config: null, pseudo_product, store_product: null, ...change }
    : { product_config, store_product: store_product ?? null, ...change };
}

/** Limits the result to the product's maximum; below its minimum a negative step returns 0. */
export function applyStep(step: number, quantity: number, product: ListProduct) {
  const { max, min } = typeof product === 'string' ? { max: Infinity, min: 1 } : product.ordering_parameters;
  // Rounded because of floating-point errors: weights have steps of 0.1.
  const sum = Number((quantity + step).toFixed(4));
  return sum < min && step < 0 ? 0 : Math.min(Math.max(sum, min), max);
}

export function applyChange(item: CartItem, change: ItemChange): CartItem {
  const { step } = change;
  if (step !== undefined) return { ...item, quantity: applyStep(step, item.quantity, getProduct(item)) };
  const names = EDITABLE_FIELDS.filter((name) => name in change);
  return { ...item, ...Object.fromEntries(names.map((name) => [name, change[name]])) };
}

const getBoundedQuantity = (value: number, low: number, high: number) => Math.min(Math.max(value, low), high);

/** Returns the existing line of the product with the new quantity, or a new line. */
export function buildCartItem(
  items: readonly CartItem[],
  product: ListProduct,
  quantity = 1,
  configuration?: ConfigurationInput | null,
): CartItem {
  if (isPseudoProduct(product)) return buildCustomItem(items, product, quantity);
  const options = configuration ? formatConfigForCart(product, configuration) : null;
  const existing = items.find((item) => isShoppingListItemAndProductEqual(item, product, options));
  const bounded = getBoundedQuantity(quantity, 0, product.ordering_parameters.max);
  if (existing) return { ...existing, quantity: bounded };
  // Falls back to the default preparation style.
  const chosen = options ?? formatConfigForCart(product);
  return {
    id: product.id,
    item_type: ItemType.StoreProduct,
    store_product: product,
    order_by_weight: product.order_by_weight,
    product_config: chosen && { options: chosen },
    quantity: bounded,
  };
}

function buildCustomItem(items: readonly CartItem[], name: string, quantity: number): CartItem {
  const existing = items.find((item) => isShoppingListItemAndProductEqual(item, name));
  return {
    id: name,
    item_type: ItemType.PseudoProduct,
    pseudo_product: { name },
    product_config: null,
    ...existing,
    quantity: Math.max(quantity, 0),
  };
}

/** `[{}]` means "any configuration". An empty array means "not configured", which is a line of its own. */
export const normalizeOptions = (options?: ConfigurationInput | null) =>
  Array.isArray(options) && options.length && !Object.keys(options[0] ?? {}).length
    ? undefined
    : (options ?? undefined);

/** Returns what an item adds to the cart's count: the number of increments, or 1 for products by weight. */
export function getItemCount({ quantity, store_product: product }: CartItem) {
  if (!product || !quantity || isSubscription(product)) return 0;
  return product.order_by_weight ? 1 : quantity / (product.ordering_parameters?.increment || 1);
}

export const hasRxItem = (items: readonly CartItem[]) => items.some(isRxProduct);
export const areAllItemsRx = (items: readonly CartItem[]) => items.length > 0 && items.every(isRxProduct);
export const getRxItemsList = (items: readonly CartItem[]) => items.filter(isRxProduct);
export const getItemsTotal = (items: readonly CartItem[]) =>
  items.reduce((cents, { subtotal }) => cents + toCents(subtotal), 0) / 100;

export const getCategoryName = (item: Pick<CartItem, 'store_product'>) => item.store_product?.categories?.[0]?.name;

/** Keys are in the order of their first entry. */
export function groupBy<Entry>(entries: readonly Entry[], keyOf: (entry: Entry) => string): Record<string, Entry[]> {
  const groups = new Map<string, Entry[]>();
  for (const entry of entries) {
    const key = keyOf(entry);
    const group = groups.get(key);
    if (group) group.push(entry);
    else groups.set(key, [entry]);
  }
  return Object.fromEntries(groups);
}

/** Groups by department. */
export const groupByCategory = <Item extends Pick<CartItem, 'store_product'>>(items: readonly Item[]) =>
  groupBy(items, (item) => getCategoryName(item) || texts.uncategorizedCategory);

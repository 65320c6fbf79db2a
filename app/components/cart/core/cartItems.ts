import type { CartItem } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import { toCents } from '../../../shared/records/money';
import type { ProductConfiguration, StoreProduct } from '../../../shared/records/product';
import { texts } from '../../../shell/texts';
import { type Chosen, formatConfigForCart, isConfigEqual } from '../../product/options/configuration';
import { ItemType, isPseudoProduct, isRxProduct, isSubscription } from '../../product/record/products';

/** A product of the store, or the free text of a custom item. */
export type ListProduct = StoreProduct | string;

/** A line of the list, or the product that it holds. */
export type ItemOrProduct = ListProduct | CartItem;

const isItem = (item: ItemOrProduct): item is CartItem =>
  typeof item === 'object' && ('store_product' in item || 'pseudo_product' in item);

export const productOf = (item: ItemOrProduct): ListProduct =>
  isItem(item) ? (item.store_product ?? item.pseudo_product?.name ?? '') : item;

/** What shoppers change of an item. */
export const CHANGEABLE = ['quantity', 'comment', 'checked', 'allow_substitutions'] as const;
export type ItemChange = Partial<Pick<CartItem, (typeof CHANGEABLE)[number]>> & {
  /** In place of a quantity: so many more than there are, or less. */
  step?: number;
  /** When it was made, in milliseconds. */
  at?: number;
  /** Sent by an earlier page that got no response: the server may have processed it. */
  isUnsure?: boolean;
};

/** A change of one item that the server has not taken yet, with what tells the item from others. */
export type ItemDelta = ItemChange & {
  product_config: CartItem['product_config'];
  store_product: StoreProduct | null;
  pseudo_product?: CartItem['pseudo_product'];
};

type Line = Partial<Pick<CartItem, 'product_config' | 'pseudo_product'>> & { store_product?: StoreProduct | null };

/** A custom item: only a name. */
export const isPseudoItem = (item: Line) => Boolean(item.pseudo_product);
export const isShoppingListItem = (item: Line) => Boolean(item.store_product);
export const hasProductConfiguration = (item: Line) => Boolean(item.product_config);

/** Whether both are the same line of a cart. */
export function isItemMatching(one: Line, other: Line) {
  if (isPseudoItem(one) || isPseudoItem(other)) return one.pseudo_product?.name === other.pseudo_product?.name;
  if (!sameId(one.store_product?.id, other.store_product?.id)) return false;
  const [config, otherConfig] = [one.product_config, other.product_config];
  return !config || !otherConfig || isConfigEqual(config.options, otherConfig.options);
}

/** Whether the item is the line of that product with those options. */
export function isShoppingListItemAndProductEqual(
  item: CartItem,
  product: ListProduct,
  options?: ProductConfiguration | null,
) {
  if (isPseudoProduct(product)) return item.pseudo_product?.name === product;
  if (!sameId(item.store_product?.id, product.id)) return false;
  if (!options || !item.product_config || !product.product_config) return true;
  const own = item.product_config.options;
  return isConfigEqual(own, options) || isConfigEqual(styleOf(own), styleOf(options));
}

/** A preparation style alone may come as it stands, without the option that it was chosen for. */
function styleOf(options: ProductConfiguration) {
  const [first, ...others] = options;
  return first?.option_name && first.item && !others.length ? [first.item] : options;
}

/** The items with that one in place of its earlier form, or behind them. */
export function updateItems(items: readonly CartItem[], changed: CartItem): CartItem[] {
  const at = items.findIndex((item) => isItemMatching(item, changed));
  return at < 0 ? [...items, changed] : items.map((item, index) => (index === at ? { ...item, ...changed } : item));
}

export function getItemDelta(
  { product_config, pseudo_product, store_product }: CartItem,
  change: ItemChange,
): ItemDelta {
  return pseudo_product
    ? { product_config: null, pseudo_product, store_product: null, ...change }
    : { product_config, store_product: store_product ?? null, ...change };
}

/** How many there are after a step from that quantity: never more than may be ordered, and less than the least is none. */
export function quantityAfter(step: number, quantity: number, product: ListProduct) {
  const { max, min } = typeof product === 'string' ? { max: Infinity, min: 1 } : product.ordering_parameters;
  // Weights go in tenths, which binary numbers can't add exactly.
  const sum = Number((quantity + step).toFixed(4));
  return sum < min && step < 0 ? 0 : Math.min(Math.max(sum, min), max);
}

export function changedItem(item: CartItem, change: ItemChange): CartItem {
  const { step } = change;
  if (step !== undefined) return { ...item, quantity: quantityAfter(step, item.quantity, productOf(item)) };
  const names = CHANGEABLE.filter((name) => name in change);
  return { ...item, ...Object.fromEntries(names.map((name) => [name, change[name]])) };
}

const getBoundedQuantity = (value: number, low: number, high: number) => Math.min(Math.max(value, low), high);

/** The cart's line of the product with that quantity: the one that is there, or a new one. */
export function buildCartItem(
  items: readonly CartItem[],
  product: ListProduct,
  quantity = 1,
  configuration?: Chosen | null,
): CartItem {
  if (isPseudoProduct(product)) return buildCustomItem(items, product, quantity);
  const options = configuration ? formatConfigForCart(product, configuration) : null;
  const known = items.find((item) => isShoppingListItemAndProductEqual(item, product, options));
  const bounded = getBoundedQuantity(quantity, 0, product.ordering_parameters.max);
  if (known) return { ...known, quantity: bounded };
  // Without a choice a product comes in its usual preparation style.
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
  const known = items.find((item) => isShoppingListItemAndProductEqual(item, name));
  return {
    id: name,
    item_type: ItemType.PseudoProduct,
    pseudo_product: { name },
    product_config: null,
    ...known,
    quantity: Math.max(quantity, 0),
  };
}

/** A list that begins with an empty record says nothing. An empty one does: a product as it comes is a line of its own. */
export const givenOptions = (options?: Chosen | null) =>
  Array.isArray(options) && options.length && !Object.keys(options[0] ?? {}).length
    ? undefined
    : (options ?? undefined);

/** How many an item counts for: 6 for three pounds that are sold by the half, 1 for whatever is weighed. */
export function countOf({ quantity, store_product: product }: CartItem) {
  if (!product || !quantity || isSubscription(product)) return 0;
  return product.order_by_weight ? 1 : quantity / (product.ordering_parameters?.increment || 1);
}

export const hasRxItem = (items: readonly CartItem[]) => items.some(isRxProduct);
export const areAllItemsRx = (items: readonly CartItem[]) => items.length > 0 && items.every(isRxProduct);
export const getRxItemsList = (items: readonly CartItem[]) => items.filter(isRxProduct);
export const getItemsTotal = (items: readonly CartItem[]) =>
  items.reduce((cents, { subtotal }) => cents + toCents(subtotal), 0) / 100;

/** The department that it stands in on lists. */
export const categoryOf = (item: Pick<CartItem, 'store_product'>) => item.store_product?.categories?.[0]?.name;

/** The entries under their keys, in the order in which each first appears. */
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

/** By department. Goods that have none stand under a name of their own. */
export const groupByCategory = <Item extends Pick<CartItem, 'store_product'>>(items: readonly Item[]) =>
  groupBy(items, (item) => categoryOf(item) || texts.uncategorizedCategory);

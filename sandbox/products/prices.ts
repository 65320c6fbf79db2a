import { HOME_STORE } from '../data/stores';
import type { CatalogProduct, Price } from './assortment';

/** Ids of stores that don't sell a kind of product. */
const STORES_WITHOUT: Record<string, number[]> = { alcohol: [702], catering: [312, 431, 527, 702] };
const STOCK = { few: 1, low: 2, out: 3 } as const;

/** Deterministic pseudo-random number below 100, to vary prices and stock between stores. */
function hashToPercent(...words: (string | number)[]) {
  let sum = 7;
  for (const letter of words.join('|')) sum = (sum * 31 + letter.charCodeAt(0)) % 1_000_003;
  return sum % 100;
}

/** True if price and stock are not varied. Subscriptions are the same in all stores. */
const hasBaseData = (storeId: number, { department }: CatalogProduct) =>
  storeId === HOME_STORE || department.kind === 'subscription';

export const isSoldIn = (storeId: number, product: CatalogProduct) =>
  !STORES_WITHOUT[product.department.kind]?.includes(storeId) &&
  (hasBaseData(storeId, product) || hashToPercent(product.name, storeId) > 2);

/** Prices of other stores differ by a few percent and end with a 9. */
export function priceIn(storeId: number, product: CatalogProduct): Price {
  const { price, name } = product;
  if (hasBaseData(storeId, product) || price.cents < 100) return price;
  const percent = 98 + (hashToPercent(storeId) % 5) + (hashToPercent(name, storeId) % 3);
  return { ...price, cents: Math.round((price.cents * percent) / 1000) * 10 - 1 };
}

/** Returns this week's deal, unless the store doesn't take part or its regular price is lower. */
export function dealIn(storeId: number, product: CatalogProduct) {
  const { deal, name } = product;
  if (!deal || (storeId !== HOME_STORE && hashToPercent(storeId, name) < 10)) return undefined;
  return deal.cents < priceIn(storeId, product).cents * deal.quantity ? deal : undefined;
}

/** Returns 0 (in stock), 1 (low), 2 (very low) or 3 (out of stock). */
export function stockIn(storeId: number, { department, flags, name, size }: CatalogProduct): 0 | 1 | 2 | 3 {
  if (department.kind === 'subscription') return 0;
  if (storeId === HOME_STORE) {
    const level = (['few', 'low', 'out'] as const).find((level) => flags.has(level));
    return level ? STOCK[level] : 0;
  }
  const percent = hashToPercent(size, name, storeId);
  return percent < 3 ? 3 : percent < 5 ? 2 : percent < 9 ? 1 : 0;
}

/** Food and drinks, except for hot meals. */
export const isEbtEligible = ({ department, flags }: CatalogProduct) =>
  ['food', 'drinks'].includes(department.kind) && !flags.has('taxed');

/** In percent. */
export const taxRate = ({ department, flags }: CatalogProduct) =>
  department.kind === 'food' && !flags.has('taxed') ? 2 : 7.5;

import { HOME_STORE } from '../data/stores';
import type { Good, Price } from './assortment';

/** Licences and kitchens that some stores lack. */
const WITHOUT: Record<string, number[]> = { alcohol: [702], catering: [312, 431, 527, 702] };
const STOCK = { few: 1, low: 2, out: 3 } as const;

/** Always the same number below 100 for the same words: what differs from store to store. */
function luck(...words: (string | number)[]) {
  let sum = 7;
  for (const letter of words.join('|')) sum = (sum * 31 + letter.charCodeAt(0)) % 1_000_003;
  return sum % 100;
}

/** The retailer's plans are the same in all stores. */
const isSameIn = (storeId: number, { department }: Good) =>
  storeId === HOME_STORE || department.kind === 'subscription';

export const isSoldIn = (storeId: number, good: Good) =>
  !WITHOUT[good.department.kind]?.includes(storeId) && (isSameIn(storeId, good) || luck(good.name, storeId) > 2);

/** Other stores are a little cheaper or dearer; shelf prices end with a 9. */
export function priceIn(storeId: number, good: Good): Price {
  const { price, name } = good;
  if (isSameIn(storeId, good) || price.cents < 100) return price;
  const percent = 98 + (luck(storeId) % 5) + (luck(name, storeId) % 3);
  return { ...price, cents: Math.round((price.cents * percent) / 1000) * 10 - 1 };
}

/** The week's deal, where the store takes part and it is one there. */
export function dealIn(storeId: number, good: Good) {
  const { deal, name } = good;
  if (!deal || (storeId !== HOME_STORE && luck(storeId, name) < 10)) return undefined;
  return deal.cents < priceIn(storeId, good).cents * deal.quantity ? deal : undefined;
}

/** 0 in stock, 1 low, 2 very low, 3 out of stock. */
export function stockIn(storeId: number, { department, marks, name, size }: Good): 0 | 1 | 2 | 3 {
  if (department.kind === 'subscription') return 0;
  if (storeId === HOME_STORE) {
    const mark = (['few', 'low', 'out'] as const).find((level) => marks.has(level));
    return mark ? STOCK[mark] : 0;
  }
  const drawn = luck(size, name, storeId);
  return drawn < 3 ? 3 : drawn < 5 ? 2 : drawn < 9 ? 1 : 0;
}

/** Food but what is cooked for the shopper. */
export const isEbtEligible = ({ department, marks }: Good) =>
  ['food', 'drinks'].includes(department.kind) && !marks.has('taxed');

/** In percent. */
export const taxRate = ({ department, marks }: Good) => (department.kind === 'food' && !marks.has('taxed') ? 2 : 7.5);

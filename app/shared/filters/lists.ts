import type { CartItem } from '../records/cart';
import type { Offer, OfferProgress } from '../records/offer';

interface Choice {
  name: string;
  value: unknown;
}

const objFromValue = <Entry extends { value: unknown }>(value: unknown, list: readonly Entry[]) =>
  list.find((entry) => entry.value === value);

export const nameFromValue = (value: unknown, list: readonly Choice[]) => objFromValue(value, list)?.name ?? null;

export const offset = <Entry>(list: readonly Entry[], start: number | string) =>
  list.slice(Number.parseInt(String(start), 10));

export const reverse = <Entry>(list: readonly Entry[] | undefined) => list && [...list].reverse();

type Marks = Record<string, boolean | undefined>;

/** Moves the entries marked in either map to the front; otherwise the order stays. */
export function sortBySelected<Entry extends object>(
  list: readonly Entry[],
  key: keyof Entry,
  selected: Marks = {},
  preselected: Marks = {},
) {
  const isMarked = (entry: Entry) => Boolean(selected[String(entry[key])] || preselected[String(entry[key])]);
  return [...list].sort((a, b) => Number(isMarked(b)) - Number(isMarked(a)));
}

type OfferWithProgress = Offer & { offer_progress?: Partial<OfferProgress> };

/** Returns the offers with progress in the cart, plus all offers for the whole cart or with a promo code. */
export function completedOffers<Item extends OfferWithProgress>(
  offers: readonly Item[],
  items: readonly CartItem[] = [],
) {
  const inCart = new Set(items.map((item) => item.store_product?.id));
  const isStarted = ({ offer_progress: progress }: Item) =>
    Boolean(progress?.condition && (Number(progress.condition.current_value) || progress.completion_count));
  return offers.filter((offer) => {
    const { condition, reward } = offer;
    if (condition.type === 'cart' || offer.promo_code) return true;
    const products = [...(condition.products?.products ?? []), ...(reward.products?.products ?? [])];
    return isStarted(offer) && (!items.length || products.some(({ id }) => inCart.has(id)));
  });
}

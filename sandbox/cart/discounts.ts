import type { Id } from '../../app/shared/records/common';
import { toCents } from '../../app/shared/records/money';
import type { OfferProgress } from '../../app/shared/records/offer';
import type { OrderItem } from '../../app/shared/records/order';
import type { StoreProduct } from '../../app/shared/records/product';
import type { ResolvedOffer } from '../products/offers';
import { allOffers, findOffer, offerStateOf, toOffer } from '../products/offers';
import { toDecimal } from '../products/storeCatalog';
import type { Shopper } from '../world';

/** A single piece of a line. A line sold by weight is one unit. */
interface Unit {
  lineId: Id;
  productId: number;
  cents: number;
}

export interface DiscountedLine {
  id: Id;
  product: StoreProduct;
  quantity: number;
  cents: number;
}

const splitIntoUnits = (lines: DiscountedLine[]): Unit[] =>
  lines
    .flatMap(({ id, product, quantity, cents }) => {
      const count = product.order_by_weight ? 1 : Math.ceil(quantity);
      return Array.from({ length: count }, () => ({ lineId: id, productId: product.id, cents: cents / count }));
    })
    .sort((one, other) => other.cents - one.cents);

function calculateSaving({ type, value }: ResolvedOffer['benefit'], cents: number): number {
  if (type === 'points') return 0;
  if (type === 'percent') return (cents * value) / 100;
  return type === 'amount' ? Math.min(value * 100, cents) : Math.max(cents - value * 100, 0);
}

interface OfferResult {
  completions: number;
  /** Units or dollars that count towards the next completion, and gifts for it. */
  reached: number;
  gifts: number;
  cents: number;
  byLine: Map<Id, number>;
  used: Unit[];
}

/** Applies the offer as often as possible. The most expensive units count as bought, the cheapest ones are free. */
function applyProductOffer(
  { conditionProducts, buy, gift, giftProducts, benefit, limit = 99 }: ResolvedOffer,
  pieces: Unit[],
): OfferResult {
  const outcome: OfferResult = { completions: 0, reached: 0, gifts: 0, cents: 0, byLine: new Map(), used: [] };
  let left = pieces;
  while (outcome.completions < limit) {
    const bought = conditionProducts.map((part) => left.filter(({ productId }) => part.has(productId)).slice(0, buy));
    const taken = new Set(bought.flat());
    const given = gift
      ? left.filter((piece) => giftProducts?.has(piece.productId) && !taken.has(piece)).slice(-gift.quantity)
      : [];
    if (!outcome.completions) Object.assign(outcome, { reached: taken.size, gifts: given.length });
    if (taken.size < buy * conditionProducts.length || (gift && given.length < gift.quantity)) break;
    for (const { lineId, cents } of gift ? given : taken) {
      const less = calculateSaving(benefit, cents);
      outcome.cents += less;
      outcome.byLine.set(lineId, (outcome.byLine.get(lineId) ?? 0) + less);
    }
    for (const piece of given) taken.add(piece);
    outcome.used.push(...taken);
    left = left.filter((piece) => !taken.has(piece));
    outcome.completions += 1;
  }
  return outcome;
}

/** Applies an offer with a minimum spend on some products or on the whole cart. */
function applySpendingOffer(
  { spend = 0, benefit, conditionProducts: [part] }: ResolvedOffer,
  pieces: Unit[],
  total: number,
): OfferResult {
  const counted = part ? pieces.filter(({ productId }) => part.has(productId)) : [];
  const spent = part ? counted.reduce((sum, { cents }) => sum + cents, 0) : total;
  const completions = spent >= spend * 100 ? 1 : 0;
  const used = completions ? counted : [];
  const cents = completions ? calculateSaving(benefit, spent) : 0;
  const byLine = new Map<Id, number>();
  for (const piece of used) byLine.set(piece.lineId, (byLine.get(piece.lineId) ?? 0) + (cents * piece.cents) / spent);
  return { completions, reached: spent / 100, gifts: 0, cents, byLine, used };
}

export interface Discounts {
  progress: OfferProgress[];
  cents: number;
  points: number;
  /** Part of `cents` that comes from promo codes. */
  codeCents: number;
}

/** True if the offer reduces the price: coupons have to be clipped, rewards earned. */
function isApplied({ id, type, code }: ResolvedOffer, shopper: Shopper) {
  const { clipped, earned } = offerStateOf(shopper);
  return type === 'offer' || Boolean(code) || clipped.has(id) || earned.has(id);
}

/** True unless the offer needs a code, an activated stamp card or an earned reward that the shopper doesn't have. */
function isAvailable({ id, type, code, earnedBy }: ResolvedOffer, shopper: Shopper, codes: string[]) {
  const { cards, earned } = offerStateOf(shopper);
  return (!code || codes.includes(code)) && (type !== 'continuity' || cards.has(id)) && (!earnedBy || earned.has(id));
}

/** Returns the discount, and the progress of each offer with matching products. Each unit counts for one offer only. */
export function calculateDiscounts(
  lines: DiscountedLine[],
  shopper: Shopper,
  products: Map<number, StoreProduct>,
  codes: string[],
): Discounts {
  const total = lines.reduce((sum, { cents }) => sum + cents, 0);
  const result: Discounts = { progress: [], cents: 0, points: 0, codeCents: 0 };
  let pieces = splitIntoUnits(lines);
  for (const offer of allOffers) {
    const { id, type, code, benefit, gift, conditionProducts, buy, spend } = offer;
    if (!lines.length || !isAvailable(offer, shopper, codes)) continue;
    const outcome = spend ? applySpendingOffer(offer, pieces, total) : applyProductOffer(offer, pieces);
    if (!outcome.reached) continue;
    const record = toOffer(offer, shopper, products);
    const isCounted = isApplied(offer, shopper);
    const cents = isCounted ? Math.round(outcome.cents) : 0;
    if (isCounted) {
      pieces = pieces.filter((piece) => !outcome.used.includes(piece));
      result.cents += cents;
      if (code) result.codeCents += cents;
      if (benefit.type === 'points') result.points += benefit.value * outcome.completions;
    }
    result.progress.push({
      id,
      offer: { ...record, clipped: isCounted },
      offer_type: type,
      clipped: isCounted,
      condition: {
        type: record.condition.type,
        current_value: spend ? toDecimal(Math.round(outcome.reached * 100)) : outcome.reached,
        max_value: spend ? toDecimal(spend * 100) : buy * conditionProducts.length,
        ...(record.cdn_collection_title && { collection_title: record.cdn_collection_title }),
      },
      reward: { type: record.reward.type, current_value: outcome.gifts, max_value: gift?.quantity ?? 0 },
      // A stamp card is filled by several orders.
      completion_count: type === 'continuity' ? 0 : outcome.completions,
      product_discounts: isCounted
        ? Object.fromEntries([...outcome.byLine].map(([line, less]) => [line, toDecimal(Math.round(less))]))
        : {},
    });
  }
  result.cents = Math.min(result.cents, total);
  return result;
}

/** Adds an order to the shopper's stamp cards. A full card earns its reward; a used reward is removed. */
export function collectStamps(shopper: Shopper, items: readonly OrderItem[], progress: readonly OfferProgress[]) {
  const { cards, earned } = offerStateOf(shopper);
  for (const { id, completion_count } of progress) if (completion_count) earned.delete(Number(id));
  for (const [id, card] of cards) {
    const offer = findOffer(id);
    if (!offer) continue;
    const { buy, conditionProducts, spend } = offer;
    for (const { store_product, quantity, subtotal = 0 } of items)
      if (spend) card.count += toCents(subtotal) / 100;
      else if (conditionProducts.some((part) => part.has(store_product?.id ?? 0))) card.count += Math.ceil(quantity);
    const full = spend ?? buy;
    if (card.count < full) continue;
    card.count = Math.floor(card.count % full);
    card.rewards += 1;
    for (const reward of allOffers) if (reward.earnedBy === id) earned.add(reward.id);
  }
}

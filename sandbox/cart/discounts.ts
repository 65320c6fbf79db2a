import type { Id } from '../../app/shared/records/common';
import type { OfferProgress } from '../../app/shared/records/offer';
import type { StoreProduct } from '../../app/shared/records/product';
import type { KnownOffer } from '../goods/offers';
import { allOffers, choicesOf, offerRecord } from '../goods/offers';
import { money } from '../goods/records';
import type { Shopper } from '../world';

/** One piece in the cart; what is weighed is one piece a line. */
interface Piece {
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

const piecesOf = (lines: DiscountedLine[]): Piece[] =>
  lines
    .flatMap(({ id, product, quantity, cents }) => {
      const count = product.order_by_weight ? 1 : Math.ceil(quantity);
      return Array.from({ length: count }, () => ({ lineId: id, productId: product.id, cents: cents / count }));
    })
    .sort((one, other) => other.cents - one.cents);

function saved({ type, value }: KnownOffer['benefit'], cents: number): number {
  if (type === 'points') return 0;
  if (type === 'percent') return (cents * value) / 100;
  return type === 'amount' ? Math.min(value * 100, cents) : Math.max(cents - value * 100, 0);
}

interface Outcome {
  completions: number;
  /** How far the next completion is, and how many gifts are there for it. */
  reached: number;
  gifts: number;
  cents: number;
  byLine: Map<Id, number>;
  used: Piece[];
}

/** Completes the offer as often as the pieces allow: the dearest count, the cheapest are given away. */
function apply({ parts, buy, gift, gifts, benefit, limit = 99 }: KnownOffer, pieces: Piece[]): Outcome {
  const outcome: Outcome = { completions: 0, reached: 0, gifts: 0, cents: 0, byLine: new Map(), used: [] };
  let left = pieces;
  while (outcome.completions < limit) {
    const bought = parts.map((part) => left.filter(({ productId }) => part.has(productId)).slice(0, buy));
    const taken = new Set(bought.flat());
    const given = gift
      ? left.filter((piece) => gifts?.has(piece.productId) && !taken.has(piece)).slice(-gift.quantity)
      : [];
    if (!outcome.completions) Object.assign(outcome, { reached: taken.size, gifts: given.length });
    if (taken.size < buy * parts.length || (gift && given.length < gift.quantity)) break;
    for (const { lineId, cents } of gift ? given : taken) {
      const less = saved(benefit, cents);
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

function applyToCart({ spend = 0, benefit }: KnownOffer, total: number): Outcome {
  const completions = total >= spend * 100 ? 1 : 0;
  const cents = completions ? saved(benefit, total) : 0;
  return { completions, reached: total / 100, gifts: 0, cents, byLine: new Map(), used: [] };
}

export interface Discounts {
  progress: OfferProgress[];
  cents: number;
  points: number;
  /** The part of it that came with a code. */
  codeCents: number;
}

/**
 * How far a cart has come with every offer that it touches. Coupons count once they are clipped; a piece counts for one
 * offer only.
 */
export function discount(
  lines: DiscountedLine[],
  shopper: Shopper,
  products: Map<number, StoreProduct>,
  codes: string[],
): Discounts {
  const total = lines.reduce((sum, { cents }) => sum + cents, 0);
  const { clipped } = choicesOf(shopper);
  const result: Discounts = { progress: [], cents: 0, points: 0, codeCents: 0 };
  let pieces = piecesOf(lines);
  for (const offer of allOffers) {
    const { id, type, code, benefit, gift, parts, buy } = offer;
    if (!lines.length || type === 'continuity' || (code && !codes.includes(code))) continue;
    const outcome = offer.spend ? applyToCart(offer, total) : apply(offer, pieces);
    if (!outcome.reached) continue;
    const counts = type === 'offer' || clipped.has(id) || Boolean(code);
    const cents = counts ? Math.round(outcome.cents) : 0;
    if (counts) {
      pieces = pieces.filter((piece) => !outcome.used.includes(piece));
      result.cents += cents;
      if (code) result.codeCents += cents;
      if (benefit.type === 'points') result.points += benefit.value * outcome.completions;
    }
    const record = offerRecord(offer, shopper, products);
    result.progress.push({
      id,
      offer: { ...record, clipped: counts },
      offer_type: type,
      clipped: counts,
      condition: {
        type: record.condition.type,
        current_value: offer.spend ? money(total) : outcome.reached,
        max_value: offer.spend ? money(offer.spend * 100) : buy * parts.length,
      },
      reward: { type: record.reward.type, current_value: outcome.gifts, max_value: gift?.quantity ?? 0 },
      completion_count: outcome.completions,
      product_discounts: counts
        ? Object.fromEntries([...outcome.byLine].map(([line, less]) => [line, money(Math.round(less))]))
        : {},
    });
  }
  result.cents = Math.min(result.cents, total);
  return result;
}

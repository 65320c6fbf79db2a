/*
 * Works out what the offers take off a cart and how far each one has come. Lines are split into
 * single units, and calculateDiscounts walks through allOffers in order with one shared pool of
 * units. An applied offer takes the units it used out of the pool, so earlier offers have first
 * choice. collectStamps changes the shopper's stamp cards and rewards after an order, and needs
 * the progress calculated for that order to see which rewards were used.
 */
import type { Id } from '../../app/shared/records/common';
import { toCents } from '../../app/shared/records/money';
import type { OfferProgress } from '../../app/shared/records/offer';
import type { OrderItem } from '../../app/shared/records/order';
import type { StoreProduct } from '../../app/shared/records/product';
import { allOffers, findOffer, offerStateOf, type ResolvedOffer, toOffer } from '../products/offers';
import { toDecimal } from '../products/storeCatalog';
import type { Shopper } from '../world';

/** A single piece of a line. A line sold by weight is one unit. */
interface Unit {
  lineId: Id;
  productId: number;
  /**
   * Share of the line's price, possibly a fraction: a line of 1000 cents with 3 pieces gives
   * 333.33 each. Rounding waits until the savings are summed up.
   */
  cents: number;
}

export interface DiscountedLine {
  id: Id;
  product: StoreProduct;
  quantity: number;
  cents: number;
}

/**
 * The offers rely on the descending order: they take bought units from the start and gifts from
 * the end.
 */
const splitIntoUnits = (lines: DiscountedLine[]): Unit[] =>
  lines
    .flatMap(({ id, product, quantity, cents }) => {
      // A quantity of 2.5 becomes 3 units that share the whole price. A quantity of 0 gives no
      // units, so nothing is divided by it.
      const count = product.order_by_weight ? 1 : Math.ceil(quantity);
      return Array.from({ length: count }, () => ({ lineId: id, productId: product.id, cents: cents / count }));
    })
    .sort((one, other) => other.cents - one.cents);

function calculateSaving({ type, value }: ResolvedOffer['benefit'], cents: number): number {
  // Points don't lower the price. calculateDiscounts adds them once per completion.
  if (type === 'points') return 0;
  if (type === 'percent') return (cents * value) / 100;
  // An amount can't save more than the price. For a fixed price, the saving is the rest: a price
  // of 5 on a unit of 780 cents saves 280, on a unit of 400 cents nothing.
  return type === 'amount' ? Math.min(value * 100, cents) : Math.max(cents - value * 100, 0);
}

interface OfferResult {
  completions: number;
  /** Units or dollars that count towards the next completion, and gifts for it. */
  currentValue: number;
  gifts: number;
  cents: number;
  centsByLine: Map<Id, number>;
  /**
   * Stays empty until the offer is completed, so an incomplete offer blocks no units for others.
   */
  usedUnits: Unit[];
}

/** Applies the offer as often as possible. The most expensive units count as bought, the cheapest ones are free. */
function applyProductOffer(
  { conditionProducts, buy, gift, giftProducts, benefit, limit = 99 }: ResolvedOffer,
  units: Unit[],
): OfferResult {
  const offerResult: OfferResult = {
    completions: 0,
    currentValue: 0,
    gifts: 0,
    cents: 0,
    centsByLine: new Map(),
    usedUnits: [],
  };
  let remainingUnits = units;
  while (offerResult.completions < limit) {
    const boughtUnits = conditionProducts.map((productIds) =>
      remainingUnits.filter(({ productId }) => productIds.has(productId)).slice(0, buy),
    );
    // A unit that is in two product sets is held only once, so it can't count for both.
    const completionUnits = new Set(boughtUnits.flat());
    // Bought units can't be gifts too. With buy 2, get 1 and matching units of 500, 400 and 300
    // cents, the first two are bought and the last is the gift.
    const giftUnits = gift
      ? remainingUnits
          .filter((unit) => giftProducts?.has(unit.productId) && !completionUnits.has(unit))
          .slice(-gift.quantity)
      : [];
    // Only the first round sets the progress. Later rounds see what is left and would overwrite a
    // completed offer with a lower value.
    if (!offerResult.completions)
      Object.assign(offerResult, { currentValue: completionUnits.size, gifts: giftUnits.length });
    if (completionUnits.size < buy * conditionProducts.length || (gift && giftUnits.length < gift.quantity)) break;
    // Without a gift, the benefit applies to each bought unit on its own, so an amount of 1 on 2
    // units of 300 cents takes off 200 cents.
    for (const { lineId, cents } of gift ? giftUnits : completionUnits) {
      const saving = calculateSaving(benefit, cents);
      offerResult.cents += saving;
      offerResult.centsByLine.set(lineId, (offerResult.centsByLine.get(lineId) ?? 0) + saving);
    }
    // Gifts are used up as well, so they can't count as bought units in the next round.
    for (const unit of giftUnits) completionUnits.add(unit);
    offerResult.usedUnits.push(...completionUnits);
    remainingUnits = remainingUnits.filter((unit) => !completionUnits.has(unit));
    offerResult.completions += 1;
  }
  return offerResult;
}

/** Applies an offer with a minimum spend on some products or on the whole cart. */
function applySpendingOffer(
  { spend = 0, benefit, conditionProducts: [productIds] }: ResolvedOffer,
  units: Unit[],
  total: number,
): OfferResult {
  const countedUnits = productIds ? units.filter(({ productId }) => productIds.has(productId)) : [];
  // Without products, the whole cart counts at its full price, even if earlier offers took units
  // from it. Such an offer uses no units itself.
  const spentCents = productIds ? countedUnits.reduce((sum, { cents }) => sum + cents, 0) : total;
  const completions = spentCents >= spend * 100 ? 1 : 0;
  const usedUnits = completions ? countedUnits : [];
  const cents = completions ? calculateSaving(benefit, spentCents) : 0;
  const centsByLine = new Map<Id, number>();
  // Shares the saving by price: 1000 off units of 1000 and 3000 cents gives 250 and 750. Used
  // units exist only if the minimum is reached, so spentCents isn't 0 here.
  for (const unit of usedUnits)
    centsByLine.set(unit.lineId, (centsByLine.get(unit.lineId) ?? 0) + (cents * unit.cents) / spentCents);
  return { completions, currentValue: spentCents / 100, gifts: 0, cents, centsByLine, usedUnits };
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
  const { clipped, earnedRewards } = offerStateOf(shopper);
  return type === 'offer' || Boolean(code) || clipped.has(id) || earnedRewards.has(id);
}

/** True unless the offer needs a code, an activated stamp card or an earned reward that the shopper doesn't have. */
function isAvailable({ id, type, code, earnedBy }: ResolvedOffer, shopper: Shopper, codes: string[]) {
  const { stampCards, earnedRewards } = offerStateOf(shopper);
  return (
    (!code || codes.includes(code)) &&
    (type !== 'continuity' || stampCards.has(id)) &&
    (!earnedBy || earnedRewards.has(id))
  );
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
  let units = splitIntoUnits(lines);
  for (const offer of allOffers) {
    const { id, type, code, benefit, gift, conditionProducts, buy, spend } = offer;
    if (!lines.length || !isAvailable(offer, shopper, codes)) continue;
    const offerResult = spend ? applySpendingOffer(offer, units, total) : applyProductOffer(offer, units);
    if (!offerResult.currentValue) continue;
    const record = toOffer(offer, shopper, products);
    const isCounted = isApplied(offer, shopper);
    const cents = isCounted ? Math.round(offerResult.cents) : 0;
    // An offer that isn't clipped still shows its progress, but leaves the price and the units
    // alone.
    if (isCounted) {
      units = units.filter((unit) => !offerResult.usedUnits.includes(unit));
      result.cents += cents;
      if (code) result.codeCents += cents;
      if (benefit.type === 'points') result.points += benefit.value * offerResult.completions;
    }
    result.progress.push({
      id,
      offer: { ...record, clipped: isCounted },
      offer_type: type,
      clipped: isCounted,
      condition: {
        type: record.condition.type,
        current_value: spend ? toDecimal(Math.round(offerResult.currentValue * 100)) : offerResult.currentValue,
        max_value: spend ? toDecimal(spend * 100) : buy * conditionProducts.length,
        ...(record.cdn_collection_title && { collection_title: record.cdn_collection_title }),
      },
      reward: { type: record.reward.type, current_value: offerResult.gifts, max_value: gift?.quantity ?? 0 },
      // A stamp card is filled by several orders.
      completion_count: type === 'continuity' ? 0 : offerResult.completions,
      product_discounts: isCounted
        ? Object.fromEntries(
            [...offerResult.centsByLine].map(([line, saving]) => [line, toDecimal(Math.round(saving))]),
          )
        : {},
    });
  }
  // Offers on the whole cart come on top of those on single products, so the sum could exceed the
  // price of the cart.
  result.cents = Math.min(result.cents, total);
  return result;
}

/** Adds an order to the shopper's stamp cards. A full card earns its reward; a used reward is removed. */
export function collectStamps(shopper: Shopper, items: readonly OrderItem[], progress: readonly OfferProgress[]) {
  const { stampCards, earnedRewards } = offerStateOf(shopper);
  // Goes first, so that a reward which this order earns again isn't removed with the used one.
  for (const { id, completion_count } of progress) if (completion_count) earnedRewards.delete(Number(id));
  for (const [id, card] of stampCards) {
    const offer = findOffer(id);
    if (!offer) continue;
    const { buy, conditionProducts, spend } = offer;
    for (const { store_product, quantity, subtotal = 0 } of items)
      if (spend) card.count += toCents(subtotal) / 100;
      else if (conditionProducts.some((productIds) => productIds.has(store_product?.id ?? 0)))
        card.count += Math.ceil(quantity);
    const requiredCount = spend ?? buy;
    if (card.count < requiredCount) continue;
    // Carries the surplus over to the next card: 12 of 10 leaves 2. Fractions of a dollar are
    // dropped.
    card.count = Math.floor(card.count % requiredCount);
    card.rewards += 1;
    for (const reward of allOffers) if (reward.earnedBy === id) earnedRewards.add(reward.id);
  }
}

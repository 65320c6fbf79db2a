/*
 * Resolves offer seeds into product ids and parsed rewards, and turns them into records for a
 * shopper. The resolving happens once at module load: `allOffers` is built from the assortment,
 * and then an index by product id is built from `allOffers`. `getProductOffers` uses that index
 * for the short entries on a product, while `toOffer` builds the full record of one offer. What a
 * shopper has clipped, collected or earned is kept apart in `offerStateOf`, so the resolved offers
 * can be shared by all shoppers.
 */
import type { Offer, OfferCondition, OfferReward } from '../../app/shared/records/offer';
import type { ProductOffer, StoreProduct } from '../../app/shared/records/product';
import { memoizeByOwner, type Shopper, type World } from '../world';
import { API_DATE, adWeek } from './adWeek';
import { assortment, type CatalogProduct } from './assortment';
import { type OfferSeed, offerSeeds, type Target } from './data/offers';

/** An offer with parsed reward and resolved product ids. */
export interface ResolvedOffer extends OfferSeed {
  type: NonNullable<OfferSeed['type']>;
  buy: number;
  /** One set of product ids per target; empty for offers on the whole cart. */
  conditionProducts: Set<number>[];
  giftProducts?: Set<number>;
  benefit: { type: 'amount' | 'percent' | 'set_price' | 'points'; value: number };
}

/**
 * The given parts of a target must all match, and a part that is left out matches everything. With
 * several categories, one is enough. `nameIncludes` has to be lower case, because only the product
 * name is converted.
 */
const matchesTarget = ({ categories, brand, name }: CatalogProduct, target: Target) =>
  (!target.category || categories.some((category) => [target.category].flat().includes(category.name))) &&
  (!target.brand || brand === target.brand) &&
  (!target.nameIncludes || name.toLowerCase().includes(target.nameIncludes));

export const findProductIds = (target: Target) =>
  new Set(assortment.filter((product) => matchesTarget(product, target)).map(({ id }) => id));

/**
 * Reads the first number and takes the type from the wording: `20%` gives percent 20, `for 5`
 * gives set_price 5, and `50 points` gives points 50. `free` has no number and becomes 100
 * percent. Anything else is an amount, 0 if there is no number.
 */
function parseBenefit(text: OfferSeed['reward']): ResolvedOffer['benefit'] {
  const value = Number(text.match(/[\d.]+/)?.[0] ?? 0);
  if (text === 'free') return { type: 'percent', value: 100 };
  if (text.endsWith('points')) return { type: 'points', value };
  if (text.startsWith('for')) return { type: 'set_price', value };
  return { type: text.includes('%') ? 'percent' : 'amount', value };
}

/**
 * `flatMap` unpacks arrays but not sets, so a missing target disappears while the ids of a target
 * stay together as one entry.
 */
export const allOffers: readonly ResolvedOffer[] = offerSeeds.map((seed) => ({
  ...seed,
  type: seed.type ?? 'offer',
  buy: seed.buy ?? 1,
  conditionProducts: [seed.target, seed.secondTarget].flatMap((target) => (target ? findProductIds(target) : [])),
  giftProducts: seed.gift && findProductIds(seed.gift.target),
  benefit: parseBenefit(seed.reward),
}));

export const findOffer = (id: number) => allOffers.find((offer) => offer.id === id);

const offersByProduct = new Map<number, ResolvedOffer[]>();
// Offers with a promo code are kept out of the index, so `getProductOffers` doesn't return them.
// `findOffer` still finds them.
for (const offer of allOffers)
  if (!offer.code) {
    // The set keeps an offer from being listed twice on a product that is both condition and gift,
    // as in "buy one, get one".
    for (const id of new Set(
      [...offer.conditionProducts, offer.giftProducts ?? new Set<number>()].flatMap((part) => [...part]),
    ))
      offersByProduct.set(id, [...(offersByProduct.get(id) ?? []), offer]);
  }

/** Clipped coupons, activated stamp cards and earned rewards of a shopper. */
export const offerStateOf = memoizeByOwner((_: Shopper) => ({
  clipped: new Set<number>(),
  /** Current stamps (or dollars) and number of completions, by offer id. */
  stampCards: new Map<number, { count: number; rewards: number }>(),
  earnedRewards: new Set<number>(),
}));

/** False for stamp cards if they are disabled, and for rewards that the shopper hasn't earned. */
export const isOfferedTo = ({ id, type, earnedBy }: ResolvedOffer, shopper: Shopper, { config }: World) =>
  (type !== 'continuity' || Boolean(config.enableContinuityOffers)) &&
  (!earnedBy || offerStateOf(shopper).earnedRewards.has(id));

const getEndDate = ({ weeks = 0 }: OfferSeed) => adWeek(weeks).end.format(API_DATE);

/** `undefined` if there are none. */
export function getProductOffers(productId: number, shopper: Shopper, world: World): ProductOffer[] | undefined {
  // Checked per call, because earned rewards differ between shoppers and the index is the same for
  // all.
  const offers = offersByProduct.get(productId)?.filter((offer) => isOfferedTo(offer, shopper, world));
  if (!offers?.length) return undefined;
  return offers.map((offer) => ({
    id: offer.id,
    offer_type: offer.type,
    name: offer.name,
    clipped: offerStateOf(shopper).clipped.has(offer.id),
    points: offer.benefit.type === 'points' ? offer.benefit.value : null,
    badge_type: null,
    display_badge: false,
    end_date: getEndDate(offer),
  }));
}

/**
 * Describes the condition in the broadest form that fits: a brand without a name filter comes
 * first, then categories, and single product ids are the last resort. A target with brand and
 * category is thus reported as `brands`. `min_spend` is present only if the offer has a `spend`
 * other than 0.
 */
function toCondition(target: Target | undefined, products: Set<number>, { buy, spend }: ResolvedOffer): OfferCondition {
  const requirement = { quantity: buy, ...(spend && { min_spend: spend }) };
  if (target?.brand && !target.nameIncludes) return { type: 'brands', brands: requirement };
  if (target?.category) return { type: 'categories', categories: requirement };
  return {
    type: 'products',
    products: { ...requirement, all_products: false, products: [...products].map((id) => ({ id })) },
  };
}

/** `null` for offers that select products by name. */
function getCollectionTitle({ brand, category, nameIncludes }: Target = {}) {
  return nameIncludes ? null : (brand ?? [category].flat().join(', '));
}

/**
 * Points are reported as type `none`, with the number of points in `value`. Without a gift the
 * benefit is a discount on the purchase itself; with one, it applies to the listed gift products.
 */
function toReward({ benefit, gift, giftProducts }: ResolvedOffer): OfferReward {
  const { type, value } = benefit;
  if (type === 'points') return { type: 'none', value };
  if (!gift) return { type: 'discount', value, discount: { type, value } };
  return {
    type: 'products',
    value,
    products: { type, value, quantity: gift.quantity, products: [...(giftProducts ?? [])].map((id) => ({ id })) },
  };
}

/** Uses the image of the first product. */
function getPicture({ conditionProducts }: ResolvedOffer, products: Map<number, StoreProduct>) {
  // Skips ids that the given map lacks, so the picture can come from a later product of the
  // target.
  const first = [...(conditionProducts[0] ?? [])].find((id) => products.has(id));
  return products.get(first ?? 0)?.images.tile.medium ?? null;
}

/** Includes the shopper's state: clipped, activated, earned. */
export function toOffer(offer: ResolvedOffer, shopper: Shopper, products: Map<number, StoreProduct>): Offer {
  const {
    id,
    name,
    description = '',
    type,
    target,
    secondTarget,
    buy,
    spend,
    conditionProducts,
    limit = null,
    limitEach = null,
  } = offer;
  const { stampCards, clipped, earnedRewards } = offerStateOf(shopper);
  // Index 0 belongs to `target` and 1 to `secondTarget`. This relies on seeds having a second
  // target only together with a first one, since missing targets leave no gap. The inner
  // `products` hides the map of the same name.
  const conditions = conditionProducts.map((products, index) =>
    toCondition(index ? secondTarget : target, products, offer),
  );
  // A card exists only after activation, so `undefined` means that the offer isn't activated.
  const card = stampCards.get(id);
  // Looks for the reward only after at least one completion. Otherwise this is 0 or `undefined`,
  // which becomes a `rwd_offer_id` of null below.
  const earnedReward = card?.rewards && allOffers.find(({ earnedBy }) => earnedBy === id);
  // Earned rewards count as clipped. `condition` holds the first condition even if there are two;
  // `additional_cdns` then repeats it along with the second. Stamp counts are rounded down, so
  // 12.75 dollars show as 12.
  return {
    id,
    ext_id: `OFFER-${id}`,
    name,
    description,
    offer_type: type,
    source: offer.source ?? 'internal',
    ...(offer.code && { promo_code: offer.code }),
    clipped: clipped.has(id) || earnedRewards.has(id),
    start_date: adWeek().start.format(API_DATE),
    end_date: getEndDate(offer),
    has_details: offer.hasDetails ?? true,
    terms: 'While supplies last. Not to be combined with other offers on the same item. No cash value.',
    images: { tile: { medium: getPicture(offer, products) } },
    limit_total: null,
    limit_customer: limitEach,
    limit_basket: limit,
    condition: conditions[0] ?? (spend ? { type: 'cart', cart: { min_spend: spend } } : { type: 'none' }),
    reward: toReward(offer),
    ...(conditions.length > 1 && {
      additional_cdns: conditions.map((part, index) => ({
        ...part,
        products: { ...part.products, quantity: buy },
        cdn_collection_title: index ? 'And one of these' : 'Take one of these',
      })),
      additional_rwds: [toReward(offer)],
    }),
    cdn_collection_title: getCollectionTitle(target),
    rwd_collection_title: null,
    ...(type === 'continuity' && {
      offer_activated: Boolean(card),
      continuity: {
        offer_activated: Boolean(card),
        rwd_activated: Boolean(card?.rewards),
        cdn_count: Math.floor(card?.count ?? 0),
        rwd_count: card?.rewards ?? 0,
        rwd_offer_id: earnedReward ? earnedReward.id : null,
      },
    }),
  };
}

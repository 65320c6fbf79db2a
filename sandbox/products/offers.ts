import type { Offer, OfferCondition, OfferReward } from '../../app/shared/records/offer';
import type { ProductOffer, StoreProduct } from '../../app/shared/records/product';
import { memoizeByOwner, type Shopper, type World } from '../world';
import { assortment, type Good } from './assortment';
import { type OfferSeed, offerSeeds, type Target } from './data/offers';
import { API_DATE, adWeek } from './adWeek';

/** An offer with the goods that it is about. */
export interface KnownOffer extends OfferSeed {
  type: NonNullable<OfferSeed['type']>;
  buy: number;
  /** One set for each part of its condition; none when it asks for a cart. */
  parts: Set<number>[];
  gifts?: Set<number>;
  benefit: { type: 'amount' | 'percent' | 'set_price' | 'points'; value: number };
}

const isOf = ({ categories, brand, name }: Good, target: Target) =>
  (!target.category || categories.some((category) => [target.category].flat().includes(category.name))) &&
  (!target.brand || brand === target.brand) &&
  (!target.named || name.toLowerCase().includes(target.named));

export const goodsOf = (target: Target) => new Set(assortment.filter((good) => isOf(good, target)).map(({ id }) => id));

function benefitOf(text: OfferSeed['get']): KnownOffer['benefit'] {
  const value = Number(text.match(/[\d.]+/)?.[0] ?? 0);
  if (text === 'free') return { type: 'percent', value: 100 };
  if (text.endsWith('points')) return { type: 'points', value };
  if (text.startsWith('for')) return { type: 'set_price', value };
  return { type: text.includes('%') ? 'percent' : 'amount', value };
}

export const allOffers: readonly KnownOffer[] = offerSeeds.map((seed) => ({
  ...seed,
  type: seed.type ?? 'offer',
  buy: seed.buy ?? 1,
  parts: [seed.of, seed.and].flatMap((target) => (target ? goodsOf(target) : [])),
  gifts: seed.gift && goodsOf(seed.gift.of),
  benefit: benefitOf(seed.get),
}));

export const offerById = (id: number) => allOffers.find((offer) => offer.id === id);

const offersByProduct = new Map<number, KnownOffer[]>();
for (const offer of allOffers)
  if (!offer.code) {
    for (const id of new Set([...offer.parts, offer.gifts ?? new Set<number>()].flatMap((part) => [...part])))
      offersByProduct.set(id, [...(offersByProduct.get(id) ?? []), offer]);
  }

/** What a shopper has clipped, his cards of stamps, and what these have earned him. */
export const choicesOf = memoizeByOwner((_: Shopper) => ({
  clipped: new Set<number>(),
  /** How many stamps, or dollars, each has, and how often it was full. */
  cards: new Map<number, { count: number; rewards: number }>(),
  earned: new Set<number>(),
}));

/** Stamps are there only for shops that show them, rewards for those who have earned them. */
export const isFor = ({ id, type, earnedBy }: KnownOffer, shopper: Shopper, { config }: World) =>
  (type !== 'continuity' || Boolean(config.enableContinuityOffers)) && (!earnedBy || choicesOf(shopper).earned.has(id));

const endOf = ({ weeks = 0 }: OfferSeed) => adWeek(weeks).end.format(API_DATE);

/** The offers of a product, as its record names them; none for most. */
export function offersOn(productId: number, shopper: Shopper, world: World): ProductOffer[] | undefined {
  const offers = offersByProduct.get(productId)?.filter((offer) => isFor(offer, shopper, world));
  if (!offers?.length) return undefined;
  return offers.map((offer) => ({
    id: offer.id,
    offer_type: offer.type,
    name: offer.name,
    clipped: choicesOf(shopper).clipped.has(offer.id),
    points: offer.benefit.type === 'points' ? offer.benefit.value : null,
    badge_type: null,
    display_badge: false,
    end_date: endOf(offer),
  }));
}

function conditionOf(of: Target | undefined, goods: Set<number>, { buy, spend }: KnownOffer): OfferCondition {
  const asked = { quantity: buy, ...(spend && { min_spend: spend }) };
  if (of?.brand && !of.named) return { type: 'brands', brands: asked };
  if (of?.category) return { type: 'categories', categories: asked };
  return {
    type: 'products',
    products: { ...asked, all_products: false, products: [...goods].map((id) => ({ id })) },
  };
}

/** What the goods of a category or brand are called together; the others are named by what is asked for. */
function titleOf({ brand, category, named }: Target = {}) {
  return named ? null : (brand ?? [category].flat().join(', '));
}

function reward({ benefit, gift, gifts }: KnownOffer): OfferReward {
  const { type, value } = benefit;
  if (type === 'points') return { type: 'none', value };
  if (!gift) return { type: 'discount', value, discount: { type, value } };
  return {
    type: 'products',
    value,
    products: { type, value, quantity: gift.quantity, products: [...(gifts ?? [])].map((id) => ({ id })) },
  };
}

/** The picture of an offer is that of the first product it is about. */
function picture({ parts }: KnownOffer, products: Map<number, StoreProduct>) {
  const first = [...(parts[0] ?? [])].find((id) => products.has(id));
  return products.get(first ?? 0)?.images.tile.medium ?? null;
}

/** The offer as one shopper sees it. */
export function offerRecord(offer: KnownOffer, shopper: Shopper, products: Map<number, StoreProduct>): Offer {
  const { id, name, description = '', type, of, and, buy, spend, parts, limit = null, limitEach = null } = offer;
  const { cards, clipped, earned } = choicesOf(shopper);
  const conditions = parts.map((goods, at) => conditionOf(at ? and : of, goods, offer));
  const card = cards.get(id);
  const won = card?.rewards && allOffers.find(({ earnedBy }) => earnedBy === id);
  return {
    id,
    ext_id: `OFFER-${id}`,
    name,
    description,
    offer_type: type,
    source: offer.source ?? 'internal',
    ...(offer.code && { promo_code: offer.code }),
    clipped: clipped.has(id) || earned.has(id),
    start_date: adWeek().start.format(API_DATE),
    end_date: endOf(offer),
    has_details: offer.hasDetails ?? true,
    terms: 'While supplies last. Not to be combined with other offers on the same item. No cash value.',
    images: { tile: { medium: picture(offer, products) } },
    limit_total: null,
    limit_customer: limitEach,
    limit_basket: limit,
    condition: conditions[0] ?? (spend ? { type: 'cart', cart: { min_spend: spend } } : { type: 'none' }),
    reward: reward(offer),
    ...(conditions.length > 1 && {
      additional_cdns: conditions.map((part, at) => ({
        ...part,
        products: { ...part.products, quantity: buy },
        cdn_collection_title: at ? 'And one of these' : 'Take one of these',
      })),
      additional_rwds: [reward(offer)],
    }),
    cdn_collection_title: titleOf(of),
    rwd_collection_title: null,
    ...(type === 'continuity' && {
      offer_activated: Boolean(card),
      continuity: {
        offer_activated: Boolean(card),
        rwd_activated: Boolean(card?.rewards),
        cdn_count: Math.floor(card?.count ?? 0),
        rwd_count: card?.rewards ?? 0,
        rwd_offer_id: won ? won.id : null,
      },
    }),
  };
}

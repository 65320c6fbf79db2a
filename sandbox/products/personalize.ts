import type { PriceAlert } from '../../app/shared/records/priceAlert';
import type { StoreProduct } from '../../app/shared/records/product';
import { memoizeByOwner, type Shopper, type World } from '../world';
import { assortment } from './assortment';
import { getProductOffers } from './offers';

/** What the goods know of a shopper. Orders add to `purchased`, price alerts are put in by product. */
export const activityOf = memoizeByOwner((_: Shopper) => ({
  purchased: new Set<number>(),
  ratings: new Map<number, number>(),
  alerts: new Map<number, PriceAlert>(),
}));

/** What others have said of a product or recipe before anybody came here. */
export const createInitialRating = (id: number) => ({
  user_count: (id * 37) % 240,
  average_rating: (34 + ((id * 13) % 16)) / 10,
});

/** All ratings so far. */
export const ratingsOf = memoizeByOwner(
  (_: World) => new Map(assortment.map(({ id }) => [id, createInitialRating(id)])),
);

/** A product as this shopper sees it. */
export function personalize(product: StoreProduct, shopper: Shopper, world: World): StoreProduct {
  const { purchased, ratings, alerts } = activityOf(shopper);
  const offers = getProductOffers(product.id, shopper, world);
  const offer = offers?.find(({ offer_type }) => offer_type === 'offer');
  return {
    ...product,
    ...(purchased.has(product.id) && { tags: ['purchased', ...(product.tags ?? [])] }),
    product_rating: ratingsOf(world).get(product.id),
    user_rating: ratings.get(product.id) ?? null,
    reco_rating: Math.round(ratingsOf(world).get(product.id)?.average_rating ?? 0) || null,
    price_alert: alerts.get(product.id) ?? null,
    ...(offers && { offers }),
    offer_title: offer?.name?.replace(/<\/?b>/g, '') ?? null,
  };
}

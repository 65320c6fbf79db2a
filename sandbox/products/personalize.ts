import type { PriceAlert } from '../../app/shared/records/priceAlert';
import type { StoreProduct } from '../../app/shared/records/product';
import { memoizeByOwner, type Shopper, type World } from '../world';
import { assortment } from './assortment';
import { getProductOffers } from './offers';

/** Products that a shopper has purchased or rated, and price alerts by product id. */
export const activityOf = memoizeByOwner((_: Shopper) => ({
  purchased: new Set<number>(),
  ratings: new Map<number, number>(),
  alerts: new Map<number, PriceAlert>(),
}));

/** Initial rating of a product or recipe. */
export const createInitialRating = (id: number) => ({
  user_count: (id * 37) % 240,
  average_rating: (34 + ((id * 13) % 16)) / 10,
});

/** By product or recipe id. */
export const ratingsOf = memoizeByOwner(
  (_: World) => new Map(assortment.map(({ id }) => [id, createInitialRating(id)])),
);

/** Adds the shopper's rating, price alert, offers and purchase tag to a product. */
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

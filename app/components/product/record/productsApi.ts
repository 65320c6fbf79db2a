import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

const PATH = 'store_products';

export interface RatingReply {
  rating: number;
  /** Loyalty points for the rating, and the new balance. */
  points?: { awarded: number; balance: number };
}

/** Quiet for 403 and 404: callers handle them. */
export const fetchProduct = ({ http }: Services, id: Id) =>
  http.request<StoreProduct>('GET', [PATH, id], { needs: 'id', quiet: [403, 404] });

/** Quiet, because related products are optional. */
export const fetchRelated = ({ http }: Services, id: Id, limit: number) =>
  http.request<ListReply<StoreProduct>>('GET', [PATH, id, 'related'], {
    query: { limit },
    needs: 'items',
    quiet: true,
  });

/** Returns products that can be added to a placed order. */
export const fetchForOrder = ({ http }: Services, query: Query) =>
  http.request<ListReply<StoreProduct>>('GET', [PATH], { query, needs: 'items' });

/** Returns suggestions for the cart. Quiet, because they are optional. */
export const fetchSuggested = ({ config, http }: Services, limit: number) =>
  http.request<ListReply<StoreProduct>>('GET', config.cartUpsellCollection.split('/'), {
    query: { limit },
    needs: 'items',
    quiet: true,
  });

/** Returns purchased products that the shopper has not rated. */
export const fetchUnrated = ({ http }: Services) =>
  http.request<ListReply<StoreProduct>>('GET', [PATH], {
    query: { tags: ['purchased', 'has_not_rated'], has_image: false },
    needs: 'items',
  });

export const rate = ({ http }: Services, id: Id, rating: number) =>
  http.request<RatingReply>('POST', ['storeproduct_ratings'], { body: { product_id: id, rating }, needs: 'rating' });

import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

const PATH = 'store_products';

export interface RatingReply {
  rating: number;
  /** What the loyalty card gets for it, and has now. */
  points?: { awarded: number; balance: number };
}

/** What is forbidden or missing has a page of its own. */
export const fetchProduct = ({ http }: Services, id: Id) =>
  http.request<StoreProduct>('GET', [PATH, id], { needs: 'id', quiet: [403, 404] });

/** Nobody misses a suggestion. */
export const fetchRelated = ({ http }: Services, id: Id, limit: number) =>
  http.request<ListReply<StoreProduct>>('GET', [PATH, id, 'related'], {
    query: { limit },
    needs: 'items',
    quiet: true,
  });

/** What can join a placed order, as its store sells it. */
export const fetchForOrder = ({ http }: Services, query: Query) =>
  http.request<ListReply<StoreProduct>>('GET', [PATH], { query, needs: 'items' });

/** What goes with the cart. Nobody misses it. */
export const fetchSuggested = ({ config, http }: Services, limit: number) =>
  http.request<ListReply<StoreProduct>>('GET', config.cartUpsellCollection.split('/'), {
    query: { limit },
    needs: 'items',
    quiet: true,
  });

/** What the shopper has bought and not yet rated. */
export const fetchUnrated = ({ http }: Services) =>
  http.request<ListReply<StoreProduct>>('GET', [PATH], {
    query: { tags: ['purchased', 'has_not_rated'], has_image: false },
    needs: 'items',
  });

export const rate = ({ http }: Services, id: Id, rating: number) =>
  http.request<RatingReply>('POST', ['storeproduct_ratings'], { body: { product_id: id, rating }, needs: 'rating' });

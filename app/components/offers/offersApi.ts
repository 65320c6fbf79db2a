import type { Query } from '../../platform/http/path';
import type { Id, ListReply } from '../../shared/records/common';
import type { Offer, OfferProducts } from '../../shared/records/offer';
import type { StoreProduct } from '../../shared/records/product';
import type { Services } from '../../shell/services';

const PATH = 'offers';

interface CouponCategory {
  id: Id;
  name: string;
  parent_id?: Id | null;
}

export const fetchAll = ({ http }: Services, query: Query) =>
  http.request<ListReply<Offer>>('GET', [PATH], { query, needs: 'items' });

/** For menus, which do without. */
export const fetchCouponCategories = ({ http }: Services) =>
  http.request<ListReply<CouponCategory>>('GET', [PATH, 'categories'], {
    query: { type: 'coupon' },
    needs: 'items',
    quiet: true,
  });

/** Most are asked for by what stands beside something else. Who has pressed for one is told by what he has pressed. */
export const fetchOne = ({ http }: Services, id: Id) =>
  http.request<Offer>('GET', [PATH, id], { needs: 'id', quiet: true });

/** Clips a coupon, or starts a card of stamps, also when the page closes at once. The store says what went wrong. */
export const update = ({ http }: Services, id: Id, body: Partial<Offer>) =>
  http.request<Offer>('PUT', [PATH, id], { body, needs: 'id', quiet: true, keepalive: true });

/** Where they can't be had, the page says so; beside an offer nobody misses them. */
export type OfferSide = 'condition_products' | 'reward_products';

export const fetchProducts = ({ http }: Services, id: Id, side: OfferSide, query: Query) =>
  http.request<ListReply<StoreProduct>>('GET', [PATH, id, side], { query, needs: 'items', quiet: true });

export const fetchPartProducts = ({ http }: Services, id: Id, limit: number) =>
  http.request<OfferProducts>('GET', [PATH, id, 'v2', 'products'], { query: { limit }, quiet: true });

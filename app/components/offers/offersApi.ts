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

/** `quiet`: menus also work without categories. */
export const fetchCouponCategories = ({ http }: Services) =>
  http.request<ListReply<CouponCategory>>('GET', [PATH, 'categories'], {
    query: { type: 'coupon' },
    needs: 'items',
    quiet: true,
  });

/** `quiet`: many requests are for secondary content. Dialogs and pages show errors themselves. */
export const fetchOne = ({ http }: Services, id: Id) =>
  http.request<Offer>('GET', [PATH, id], { needs: 'id', quiet: true });

/**
 * Clips a coupon or starts a continuity offer. `keepalive`, because the page may be closed right after the click.
 * `OffersService` shows errors.
 */
export const update = ({ http }: Services, id: Id, body: Partial<Offer>) =>
  http.request<Offer>('PUT', [PATH, id], { body, needs: 'id', quiet: true, keepalive: true });

/** Requests for these products are `quiet`: the page shows errors itself, the preview is left out. */
export type OfferSide = 'condition_products' | 'reward_products';

export const fetchProducts = ({ http }: Services, id: Id, side: OfferSide, query: Query) =>
  http.request<ListReply<StoreProduct>>('GET', [PATH, id, side], { query, needs: 'items', quiet: true });

export const fetchPartProducts = ({ http }: Services, id: Id, limit: number) =>
  http.request<OfferProducts>('GET', [PATH, id, 'v2', 'products'], { query: { limit }, quiet: true });

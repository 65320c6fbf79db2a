import type { Query } from '../../platform/http/path';
import type { Id, ListReply } from '../../shared/records/common';
import type { Offer } from '../../shared/records/offer';
import type { Services } from '../../shell/services';

export interface CouponCategory {
  id: Id;
  name: string;
  parent_id?: Id | null;
}

export const fetchAll = ({ http }: Services, query: Query) =>
  http.request<ListReply<Offer>>('GET', ['offers'], { query, needs: 'items' });

/** For menus, which do without. */
export const fetchCouponCategories = ({ http }: Services) =>
  http.request<ListReply<CouponCategory>>('GET', ['offers', 'categories'], {
    query: { type: 'coupon' },
    needs: 'items',
    quiet: true,
  });

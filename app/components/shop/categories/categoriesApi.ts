/*
 * Sends the requests for all categories of a store and for those that match a keyword. Both
 * resolve to a reply whose `items` the callers read. Only the search is quiet; `fetchAll` leaves
 * failures to its caller.
 */
import type { Id, ListReply } from '../../../shared/records/common';
import type { Category } from '../../../shared/records/product';
import type { SearchCategoryHit } from '../../../shared/records/suggestions';
import type { Services } from '../../../shell/services';

export const fetchAll = ({ http }: Services, store_id: Id | null) =>
  http.request<ListReply<Category>>('GET', ['categories'], { query: { store_id }, needs: 'items' });

/** Quiet: the search works without categories. */
export const search = ({ http }: Services, keyword: string) =>
  http.request<ListReply<SearchCategoryHit>>('GET', ['categories', 'search'], {
    query: { keyword },
    needs: 'items',
    quiet: true,
  });

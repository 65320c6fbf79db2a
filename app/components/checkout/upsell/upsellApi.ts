import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

/** Nobody misses what was to be suggested. */
export const fetchUpsell = ({ http }: Services, sort: string) =>
  http.request<ListReply<StoreProduct>>('GET', ['cart', 'manual_upsell'], {
    query: { sort },
    needs: 'items',
    quiet: true,
  });

/** For the page of the cart. The configuration names the list. */
export const fetchSuggested = ({ http }: Services, path: string) =>
  http.request<ListReply<StoreProduct>>('GET', path.split('/'), { query: { limit: 4 }, needs: 'items', quiet: true });

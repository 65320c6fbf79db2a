import type { ListReply } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

/** Quiet: suggestions are optional. */
export const fetchManualUpsell = ({ http }: Services, sort: string) =>
  http.request<ListReply<StoreProduct>>('GET', ['cart', 'manual_upsell'], {
    query: { sort },
    needs: 'items',
    quiet: true,
  });

import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Placement } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';

// Placements are optional: after an error the slot stays empty.
const quiet = true;

export interface SlotOptions {
  isContent?: boolean;
  query?: Query;
}

/**
 * Fetches the placements of a slot. Shows a lost connection only if they are the main content of a page (`isContent`).
 */
export const fetchSlot = ({ http }: Services, slot: string, { isContent = false, query }: SlotOptions = {}) =>
  http.request<ListReply<Placement>>('GET', ['placements', slot], {
    query,
    needs: 'items',
    quiet: isContent ? [429, 503] : true,
  });

export const fetchFeaturedDepartment = ({ http }: Services, id: Id) =>
  http.request<{ item: Placement }>('GET', ['placements', 'featured_department', id], { needs: 'item', quiet });

import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import type { Flyer } from './flyerPreviewService';

/** This week's ad and, if it is ready, that of the next week. Without an answer there is nothing to choose. */
export const fetchFlyers = ({ http }: Services) =>
  http.request<{ current?: Flyer | null; preview?: Flyer | null }>('GET', ['flyer', 'preview'], { quiet: true });

export const fetchCategories = ({ http }: Services, query: Query) =>
  http.request<ListReply<{ id: Id; name: string }>>('GET', ['flyer', 'categories'], {
    query,
    needs: 'items',
  });

import type { Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import type { Flyer } from './flyerPreviewService';

/** Returns the current ad and the preview of the next one, if available. Quiet, because the selection is optional. */
export const fetchFlyers = ({ http }: Services) =>
  http.request<{ current?: Flyer | null; preview?: Flyer | null }>('GET', ['flyer', 'preview'], { quiet: true });

export const fetchCategories = ({ http }: Services, query: Query) =>
  http.request<ListReply<{ id: Id; name: string }>>('GET', ['flyer', 'categories'], {
    query,
    needs: 'items',
  });

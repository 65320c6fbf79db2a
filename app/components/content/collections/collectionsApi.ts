import type { PathPart, Query } from '../../../platform/http/path';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import type { Collection } from './collectionsService';

/**
 * Shows errors only if collections are the main content of a page (`isContent`), and none for 404: a removed collection
 * is left out.
 */
export const fetchCollection = ({ http }: Services, id: Id, limit: number, isContent: boolean) =>
  http.request<Collection>('GET', ['collections', id], {
    query: { limit },
    needs: 'items',
    quiet: isContent ? [404] : true,
  });

interface CategoriesReply extends ListReply<{ id: Id; name: string }> {
  /** Name of the collection. */
  name: string;
}

export const fetchCategories = ({ http }: Services, id: Id) =>
  http.request<CategoriesReply>('GET', ['collections', id, 'categories'], { needs: 'items', quiet: [404] });

export const fetchPage = ({ http }: Services, endpoint: readonly PathPart[], query: Query) =>
  http.request<Collection>('GET', endpoint, { query, needs: 'items' });

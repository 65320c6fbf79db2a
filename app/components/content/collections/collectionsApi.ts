import type { PathPart, Query } from '../../../platform/http/path';
import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import type { Collection } from './collectionsService';

/** One that is gone is no news for the shopper. */
export const fetchFirst = ({ http }: Services, id: Id, limit: number) =>
  http.request<Collection>('GET', ['collections', id], { query: { limit }, needs: 'items', quiet: [404] });

export const fetchPage = ({ http }: Services, endpoint: readonly PathPart[], query: Query) =>
  http.request<Collection>('GET', endpoint, { query, needs: 'items' });

import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import type { Collection } from './collectionsService';

/** One that is gone is no news for the shopper. */
export const fetchFirst = ({ http }: Services, id: Id, limit: number) =>
  http.request<Collection>('GET', ['collections', id], { query: { limit }, needs: 'items', quiet: [404] });

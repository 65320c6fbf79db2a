import type { PathPart, Query } from '../../../platform/http/path';
import type { ProductListPage } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';

/** Status codes whose message is shown in place of the list instead of a dialog. */
export const ERRORS_SHOWN_BY_PAGE = [400, 403, 404, 422, 429];

export const fetchPage = <List extends ProductListPage<unknown>>(
  { http }: Services,
  endpoint: readonly PathPart[],
  query: Query,
  headers?: Record<string, string>,
) => http.request<List>('GET', endpoint, { query, headers, needs: 'items', quiet: ERRORS_SHOWN_BY_PAGE });

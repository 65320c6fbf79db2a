import type { Query } from '../../../platform/http/path';
import type { Services } from '../../../shell/services';
import type { FacetsReply } from './facetedSearchService';

/** Quiet: the list works without facets. */
export const fetchFacets = ({ http }: Services, query: Query) =>
  http.request<FacetsReply>('GET', ['store_products', 'facets'], { query, needs: 'items', quiet: true });

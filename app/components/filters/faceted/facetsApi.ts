import type { Query } from '../../../platform/http/path';
import type { Services } from '../../../shell/services';
import type { FacetsReply } from './facetedSearchService';

/** What the goods of a list can be narrowed by. The list shows without. */
export const fetchFacets = ({ http }: Services, query: Query) =>
  http.request<FacetsReply>('GET', ['store_products', 'facets'], { query, needs: 'items', quiet: true });

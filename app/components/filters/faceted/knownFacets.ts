import type { Services } from '../../../shell/services';

/** The facets of the lists. Until the first page with a list there are none. */
export const knownFacets = (services: Services) =>
  'facetedSearchService' in services ? services.facetedSearchService : undefined;

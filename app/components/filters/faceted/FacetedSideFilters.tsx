import type { FacetGroup } from './facetedSearchService';

/** Checkboxes at the side of a list. */
export function FacetedSideFilters(_props: { facetedSideFilters?: FacetGroup[] }) {
  return null;
}

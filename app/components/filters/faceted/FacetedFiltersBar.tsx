/*
 * Connects the shared filter bar to faceted search. Tag changes go through `FacetedSearchService`,
 * which adds the group names to the URL, while sorting navigates directly because it involves no
 * groups.
 */
import { observer } from 'mobx-react-lite';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { Listing, PlacedTag } from '../../../shell/config/builtin/catalog';
import { useServices } from '../../../shell/services';
import { FiltersBarLayout } from '../FiltersBarLayout';
import { SORT_ID, SortSelect } from '../SortSelect';
import { FacetedSearchService } from './facetedSearchService';
import { texts } from './texts';

interface FacetedFiltersBarProps {
  tags?: readonly PlacedTag[];
  showSort?: boolean;
  /**
   * Falls back to 'search', so `showSort` alone decides whether the sort menu appears.
   */
  subset?: Listing;
}

/** Filter bar with tags and sorting, for lists with facets. */
export const FacetedFiltersBar = observer(function FacetedFiltersBar({
  tags = [],
  showSort,
  subset = 'search',
}: FacetedFiltersBarProps) {
  const { get, router } = useServices();
  const facetedSearchService = get(FacetedSearchService);
  return (
    <FiltersBarLayout
      tags={tags}
      applyTags={({ tags, ...focus }, toggledTag) => {
        // Has to come first: `filterBy` reads the stored groups as soon as it is called.
        facetedSearchService.setGroupDisplayName(toggledTag);
        // Without `brands` in the first argument, the brand parameters of the URL stay as they
        // are.
        return facetedSearchService.filterBy({ tags }, focus);
      }}
    >
      {showSort && (
        <>
          <VisuallyHidden>{texts.facetedFilterScreenReaderText}</VisuallyHidden>
          <SortSelect
            subset={subset}
            onChange={(sort) => void router.stateService.go('.', { sort, page: null, toggledFilterId: SORT_ID })}
          />
        </>
      )}
    </FiltersBarLayout>
  );
});

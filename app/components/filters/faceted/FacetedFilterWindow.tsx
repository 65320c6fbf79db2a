/*
 * Holds the shopper's sorting, tags and facets as a draft and navigates once, on apply or reset.
 * Both go through `enter`, which adds the search term to the new URL parameters, calls `filterBy`
 * and then closes. Dismissing drops the draft without touching the URL.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { FilterSection, FilterWindowFrame, SortChoice } from '../FilterWindowFrame';
import { type FilterModalOptions, toggled } from '../filterOptions';
import { TagCheckbox } from '../TagCheckbox';
import { TagStyle } from '../tags/TagStyle';
import { FacetSection } from './FacetSection';
import { type ChosenFacets, FacetedSearchService } from './facetedSearchService';
import { texts } from './texts';

interface FacetedFilterWindowProps extends DialogProps {
  filterModalOptions: FilterModalOptions;
}

/**
 * Passed to each facet group as its `limit`; longer groups get a button for the rest.
 */
const SHOWN = 10;

/** The phone's filters. Nothing changes before the shopper applies them. */
export const FacetedFilterWindow = observer(function FacetedFilterWindow({
  filterModalOptions,
  close,
  dismiss,
}: FacetedFilterWindowProps) {
  const { get, router } = useServices();
  const facetedSearchService = get(FacetedSearchService);
  const { content, sortOptions = [], tagOptions = [], showSort, defaultSort } = filterModalOptions;
  // The term given by the opener wins. The one in the URL is used only if that is null or
  // undefined.
  const search_term = filterModalOptions.searchTerm ?? router.globals.params.search_term;
  const { categorizedFacetsObject, hideFacets } = facetedSearchService;
  // Falls back to the default order when the options name none, so the sort choice and the applied
  // value agree from the start.
  const [sort, setSort] = useState(filterModalOptions.sort ?? defaultSort);
  // Never updated after opening. Facet groups sort by it, and a changing value would move items
  // while the shopper ticks them.
  const [applied] = useState(facetedSearchService.chosen);
  // Starts as the same object as `applied`, so changes must build a new object, as `toggle` and
  // `onToggle` do, and never modify it in place.
  const [chosen, setChosen] = useState(applied);

  function toggle(tag: string) {
    setChosen({ ...chosen, tags: toggled(chosen.tags, tag) });
    // Records the group before anything is applied, because `filterBy` later derives
    // `group_display_name` from the stored groups. An entry for a tag that is not applied has no
    // effect on the URL.
    facetedSearchService.setGroupDisplayName(tag);
  }

  /** The window closes with the page, and also where nothing has changed. */
  const enter = (filters: ChosenFacets, sorting: { sort?: string }) =>
    facetedSearchService.filterBy(filters, { ...sorting, search_term }).then(() => close());

  // Resetting passes empty lists, which `filterBy` turns into `null` so that the parameters are
  // cleared; leaving the lists out would keep the old filters.
  return (
    <FilterWindowFrame
      closeLabel={texts.aria.modalClose}
      onClose={() => dismiss()}
      onReset={() => void enter({ tags: [], brands: [] }, {})}
      onApply={() => void enter(chosen, { sort })}
    >
      {showSort && <SortChoice options={sortOptions} sort={sort} onChange={setSort} />}
      {tagOptions.length > 0 && (
        <FilterSection title={texts.filters}>
          {tagOptions.map((tag) => (
            <TagCheckbox
              key={tag.id}
              tag={tag}
              tagLocation="filters"
              checked={chosen.tags.includes(tag.id)}
              onChange={() => toggle(tag.id)}
            />
          ))}
        </FilterSection>
      )}
      {content === 'Products' &&
        !hideFacets &&
        categorizedFacetsObject.sideFilters?.map((group) => (
          <FacetSection
            key={group.group_display_name}
            group={group}
            limit={SHOWN}
            applied={applied}
            chosen={chosen}
            idOf={(name) => `facet-${name}`}
            badge={({ name }) => <TagStyle tag={name} tagLocation="filters" aria-hidden />}
            onToggle={(changed) => setChosen({ ...chosen, ...changed })}
          />
        ))}
    </FilterWindowFrame>
  );
});

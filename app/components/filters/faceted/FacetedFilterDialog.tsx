/*
 * Collects sorting, tags and facets in local state and sends them to
 * `FacetedSearchService.filterBy` in one go when the shopper applies. The tag checkboxes and the
 * facet sections edit the same `chosen` object, so a tag that appears in both stays in step.
 * Resetting skips the draft and applies empty lists immediately.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { FilterDialogLayout, FilterSection, SortChoice } from '../FilterDialogLayout';
import { type FilterModalOptions, toggleValue } from '../filterOptions';
import { TagCheckbox } from '../TagCheckbox';
import { TagStyle } from '../tags/TagStyle';
import { FacetSection } from './FacetSection';
import { type ChosenFacets, FacetedSearchService } from './facetedSearchService';
import { texts } from './texts';

interface FacetedFilterDialogProps extends DialogProps {
  filterModalOptions: FilterModalOptions;
}

/**
 * Items that each facet group shows before it is expanded.
 */
const INITIAL_ITEMS = 10;

/** Filter dialog on phones. The list changes only when the filters are applied. */
export const FacetedFilterDialog = observer(function FacetedFilterDialog({
  filterModalOptions,
  close,
  dismiss,
}: FacetedFilterDialogProps) {
  const facetedSearchService = useServices().get(FacetedSearchService);
  const { content, sortOptions = [], tagOptions = [], showSort, defaultSort } = filterModalOptions;
  // Read during rendering, so the observer renders again when the service replaces its facets
  // while the dialog is open.
  const { categorizedFacetsObject, hideFacets } = facetedSearchService;
  const [sort, setSort] = useState(filterModalOptions.sort ?? defaultSort);
  // A snapshot without a setter: it keeps the filters from the time of opening, so the order of
  // the facets stays stable.
  const [applied] = useState(facetedSearchService.chosen);
  const [chosen, setChosen] = useState(applied);

  function toggle(tag: string) {
    setChosen({ ...chosen, tags: toggleValue(chosen.tags, tag) });
    // Goes to the shared service at once, unlike the draft, but takes effect only when `filterBy`
    // looks up the groups of the applied tags. With no group given, "on_sale" is stored without
    // one, while a tag outside the service's ungrouped list is stored under its own id.
    facetedSearchService.setGroupDisplayName(tag);
  }

  /** The page change closes the dialog. `close` is for the case that no filter has changed. */
  const applyFilters = (filters: ChosenFacets, sorting: { sort?: string }) =>
    facetedSearchService.filterBy(filters, sorting).then(() => close());

  // Facets appear only for products, and `sideFilters` may still be undefined before the first
  // response. The prefixes keep ids apart when a tag occurs in both sections: "vegan" gives
  // `tag-vegan` and `facet-vegan`.
  return (
    <FilterDialogLayout
      closeLabel={texts.aria.modalClose}
      onClose={() => dismiss()}
      onReset={() => void applyFilters({ tags: [], brands: [] }, {})}
      onApply={() => void applyFilters(chosen, { sort })}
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
            limit={INITIAL_ITEMS}
            applied={applied}
            chosen={chosen}
            getId={(name) => `facet-${name}`}
            renderBadge={({ name }) => <TagStyle tag={name} tagLocation="filters" aria-hidden />}
            onToggle={(changed) => setChosen({ ...chosen, ...changed })}
          />
        ))}
    </FilterDialogLayout>
  );
});

/*
 * Shows the facet groups in the side menu and applies every toggle immediately, with no apply
 * step. The local `chosen` makes the boxes react at once, while `filterBy` changes the URL.
 * Resetting is left to the parent.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { FacetSection } from './FacetSection';
import { FacetedSearchService, type FacetGroup } from './facetedSearchService';
import { texts } from './texts';

const INITIAL_ITEMS = 4;

/**
 * Ids must not contain spaces, because `aria-controls` would read "Dairy Free" as two ids; this
 * gives "Dairy-Free".
 */
const toElementId = (name: string) => name.replaceAll(' ', '-');

interface FacetedSideFiltersProps {
  facetedSideFilters: readonly FacetGroup[];
  onReset: () => void;
}

/** Facets in the side menu. */
export const FacetedSideFilters = observer(function FacetedSideFilters(props: FacetedSideFiltersProps) {
  const { facetedSideFilters, onReset } = props;
  const facetedSearchService = useServices().get(FacetedSearchService);
  // Fixed when the menu mounts, so a ticked item does not jump to the top while the menu stays
  // mounted.
  const [applied] = useState(facetedSearchService.chosen);
  const [chosen, setChosen] = useState(applied);
  return (
    <section className="shop-menu-filters" aria-label={texts.filters}>
      <h2>
        {texts.filters}
        {facetedSearchService.tagCrumbsArray.length > 0 && (
          <Button variant="link" size="small" onClick={onReset}>
            {texts.reset}
          </Button>
        )}
      </h2>
      {facetedSideFilters.map((group) => (
        <FacetSection
          key={group.group_display_name}
          group={group}
          limit={INITIAL_ITEMS}
          applied={applied}
          chosen={chosen}
          sectionId={`facet-section-${toElementId(group.group_display_name)}`}
          getId={(name) => `facet-side-filter-checkbox-${toElementId(name)}`}
          onToggle={(changed, toggledFilterId) => {
            // Merged because `changed` holds only the tags or only the brands.
            setChosen({ ...chosen, ...changed });
            // Gets just the changed kind, so the URL parameters of the other kind are kept.
            void facetedSearchService.filterBy(changed, { toggledFilterId });
          }}
        />
      ))}
    </section>
  );
});

import { useState } from 'react';
import { useServices } from '../../../shell/services';
import { toggled } from '../filterOptions';
import { FacetSection } from './FacetSection';
import { BRANDS, FacetedSearchService, type FacetGroup } from './facetedSearchService';

const SHOWN = 4;

const idFrom = (name: string) => name.replace(' ', '-');
const checkboxId = (name: string) => `facet-side-filter-checkbox-${idFrom(name)}`;

/** At the side of a list: what it can be narrowed by. */
export function FacetedSideFilters({ facetedSideFilters = [] }: { facetedSideFilters?: readonly FacetGroup[] }) {
  const { get } = useServices();
  const facetedSearchService = get(FacetedSearchService);
  const [applied] = useState(facetedSearchService.chosen);
  const [chosen, setChosen] = useState(applied);

  return facetedSideFilters.map((group) => {
    const title = group.group_display_name;
    const kind = title === BRANDS ? 'brands' : 'tags';
    const sectionId = `facet-section-${idFrom(title)}`;

    function toggle(name: string) {
      const next = toggled(chosen[kind], name);
      setChosen({ ...chosen, [kind]: next });
      if (kind === 'tags') facetedSearchService.setGroupDisplayName(name, title);
      const toggledFilterId = next.includes(name) ? checkboxId(name) : sectionId;
      void facetedSearchService.filterBy({ [kind]: next }, { toggledFilterId });
    }

    return (
      <FacetSection
        key={title}
        group={group}
        limit={SHOWN}
        applied={applied[kind]}
        chosen={chosen[kind]}
        sectionId={sectionId}
        idOf={checkboxId}
        onToggle={toggle}
      />
    );
  });
}

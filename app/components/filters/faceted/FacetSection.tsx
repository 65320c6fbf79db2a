import { type ReactNode, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { sortBySelected } from '../../../shared/filters/lists';
import { Button } from '../../../shared/kit/Button';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { useServices } from '../../../shell/services';
import type { FacetGroup, FacetItem } from './facetedSearchService';
import '../TagCheckbox.css';
import './FacetSection.css';
import { texts } from './texts';

interface FacetSectionProps {
  group: FacetGroup;
  /** How many items show until the shopper asks for all. */
  limit: number;
  /** Of the page's address: these come first. */
  applied: readonly string[];
  chosen: readonly string[];
  sectionId?: string;
  idOf: (name: string) => string;
  badge?: (item: FacetItem) => ReactNode;
  onToggle: (name: string) => void;
}

/** A group of facets: each with the number of products that it leaves. */
export function FacetSection(props: FacetSectionProps) {
  const { group, limit, applied, chosen, sectionId, idOf, badge, onToggle } = props;
  const { utilService } = useServices();
  const [isWhole, setWhole] = useState(false);
  const section = useRef<HTMLFieldSetElement>(null);
  const { items, group_display_name } = group;
  const sorted = sortBySelected(items, 'name', Object.fromEntries(applied.map((name) => [name, true])));

  function showAll(next: boolean) {
    flushSync(() => setWhole(next));
    // The first of those that have come, or the last of those that are left.
    if (section.current) utilService.focusWithin(section.current, next ? limit : limit - 1);
  }

  return (
    <fieldset ref={section} id={sectionId} className="facet-section">
      <legend>{group_display_name}</legend>
      {(isWhole ? sorted : sorted.slice(0, limit)).map((item) => (
        <Checkbox
          key={item.name}
          id={idOf(item.name)}
          size="small"
          labelText={
            <span className="tag-label">
              {badge?.(item)}
              <span>
                {item.display_name || item.name}
                {item.item_count > 0 && <span className="facet-count"> ({item.item_count})</span>}
              </span>
            </span>
          }
          checked={chosen.includes(item.name)}
          onChange={() => onToggle(item.name)}
        />
      ))}
      {items.length > limit && (
        <Button
          variant="link"
          size="small"
          aria-expanded={isWhole}
          aria-controls={sectionId}
          onClick={() => showAll(!isWhole)}
        >
          {isWhole ? texts.minimize : `${texts.seeAll} (${items.length})`}
        </Button>
      )}
    </fieldset>
  );
}

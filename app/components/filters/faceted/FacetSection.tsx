/*
 * Shows one group of facets as checkboxes, shortened to `limit` items until it is expanded. The
 * parent owns the selection: a toggle computes the new list for this group's kind and reports it
 * through `onToggle`, and the boxes follow `chosen` when it comes back. Only the expanded state
 * lives here.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { sortBySelected } from '../../../shared/filters/lists';
import { Button } from '../../../shared/kit/Button';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { focusWithin } from '../../../shared/util/focusTrap';
import { useServices } from '../../../shell/services';
import { toggleValue } from '../filterOptions';
import {
  BRANDS,
  type ChosenFacets,
  FacetedSearchService,
  type FacetGroup,
  type FacetItem,
} from './facetedSearchService';
import '../TagCheckbox.css';
import './FacetSection.css';
import { texts } from './texts';

interface FacetSectionProps {
  group: FacetGroup;
  /** Number of items shown before "See all". */
  limit: number;
  /** Filters of the current URL, which are listed first. */
  applied: ChosenFacets;
  /**
   * Decides which boxes are checked, whereas `applied` decides just the order.
   */
  chosen: ChosenFacets;
  /**
   * Also the focus target after an item is unchecked. Without it, `onToggle` gets no id in that
   * case.
   */
  sectionId?: string;
  getId: (name: string) => string;
  renderBadge?: (item: FacetItem) => ReactNode;
  /** Gets the changed filters and the id of the element to focus after the reload. */
  onToggle: (changed: Partial<ChosenFacets>, toggledFilterId?: string) => void;
}

/** Group of facets, each with its number of products. */
export const FacetSection = observer(function FacetSection(props: FacetSectionProps) {
  const { group, limit, applied, chosen, sectionId, getId, renderBadge, onToggle } = props;
  const { get } = useServices();
  const [isExpanded, setExpanded] = useState(false);
  const section = useRef<HTMLFieldSetElement>(null);
  const { items, group_display_name } = group;
  // Tells which list of `ChosenFacets` the group reads and changes. Every title other than
  // `BRANDS` counts as tags.
  const kind = group_display_name === BRANDS ? 'brands' : 'tags';
  // Sorting by `applied` rather than `chosen` keeps an item in its place when it is ticked. The
  // names become a lookup object: `['a', 'b']` gives `{ a: true, b: true }`.
  const sorted = sortBySelected(items, 'name', Object.fromEntries(applied[kind].map((name) => [name, true])));

  function showAll(next: boolean) {
    // Rendered synchronously, because the added items must be in the DOM before one can get the
    // focus. With a limit of 4, expanding focuses index 4, the fifth item, and collapsing focuses
    // index 3.
    flushSync(() => setExpanded(next));
    // Focuses the first added item or the last remaining one.
    if (section.current) focusWithin(section.current, next ? limit : limit - 1);
  }

  function toggle(name: string) {
    const next = toggleValue(chosen[kind], name);
    // Must run before `onToggle`, whose handler may call `filterBy` at once, and that reads the
    // stored group. Brands have no stored group.
    if (kind === 'tags') get(FacetedSearchService).setGroupDisplayName(name, group_display_name);
    onToggle({ [kind]: next }, next.includes(name) ? getId(name) : sectionId);
  }

  // With 12 items and a limit of 10, ten are listed and the button shows 12, the total rather than
  // the number hidden. A product count of 0 is left out.
  return (
    <fieldset ref={section} id={sectionId} className="facet-section">
      <legend>{group_display_name}</legend>
      {(isExpanded ? sorted : sorted.slice(0, limit)).map((item) => (
        <Checkbox
          key={item.name}
          id={getId(item.name)}
          size="small"
          labelText={
            <span className="tag-label">
              {renderBadge?.(item)}
              <span>
                {item.display_name || item.name}
                {item.item_count > 0 && <span className="facet-count"> ({item.item_count})</span>}
              </span>
            </span>
          }
          checked={chosen[kind].includes(item.name)}
          onChange={() => toggle(item.name)}
        />
      ))}
      {items.length > limit && (
        <Button
          variant="link"
          size="small"
          aria-expanded={isExpanded}
          aria-controls={sectionId}
          onClick={() => showAll(!isExpanded)}
        >
          {isExpanded ? texts.minimize : `${texts.seeAll} (${items.length})`}
        </Button>
      )}
    </fieldset>
  );
});

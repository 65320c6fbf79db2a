/*
 * Renders the tag checkboxes in one row and measures which of them don't fit. Those are offered
 * again in a popover, while their originals stay in the row as inert elements. Toggling a tag in
 * either place updates the shared `chosen` state, then goes through the registration check before
 * the list is reloaded.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { useSticky } from '../../shared/hooks/useSticky';
import { Button } from '../../shared/kit/Button';
import { Popover } from '../../shared/kit/Popover';
import type { PlacedTag } from '../../shell/config/builtin/catalog';
import { useServices } from '../../shell/services';
import { toggleValue, toList } from './filterOptions';
import { TagCheckbox } from './TagCheckbox';
import { FILTERS_ID } from './useToggledFilter';
import './FiltersBarLayout.css';
import { texts } from './texts';

interface FiltersBarLayoutProps {
  tags: readonly PlacedTag[];
  /** Prefix for the element ids of the checkboxes. */
  idPrefix?: string;
  /** Property that identifies a tag in analytics. */
  clickName?: 'id' | 'name';
  /**
   * Reloads the list with these tags. Pass `toggledFilterId` on as a parameter: it tells the new page what to focus.
   */
  applyTags: (params: { tags: string[]; toggledFilterId: string }, toggledTag: string) => unknown;
  /** Sorting and further filters. */
  children: ReactNode;
}

/** Filter bar above a list. Tags that don't fit into one line are moved to a popover. */
export const FiltersBarLayout = observer(function FiltersBarLayout(props: FiltersBarLayoutProps) {
  const { tags, idPrefix = 'tag-', clickName = 'id', applyTags, children } = props;
  const { eComLightService, router, tagsService } = useServices();
  // The URL parameter supplies only the initial value; from then on `toggle` and the registration
  // check change the state.
  const [chosen, setChosen] = useState(toList(router.globals.params.tags));
  const sticky = useSticky({ offset: eComLightService.inEComLightMode ? 72 : 113, minWidth: 1250 });
  const row = useRef<HTMLDivElement>(null);
  const hidden = useOverflow(row);
  // `filter` returns a new array, so reversing it leaves `tags` untouched. With tags a, b, c, d
  // and the last two hidden, the popover lists d, c.
  const extraFilters = tags.filter(({ id }) => hidden.includes(id)).reverse();
  const extraChosen = extraFilters.filter(({ id }) => chosen.includes(id)).length;

  function toggle(id: string) {
    const activeTags = toggleValue(chosen, id);
    // Names the checkbox only if the tag was switched on and is visible in the row, for example
    // `tag-vegan`. A tag that was switched off or sits in the popover leads to the whole filter
    // group instead.
    const toggledFilterId = activeTags.includes(id) && !hidden.includes(id) ? idPrefix + id : FILTERS_ID;
    // Set before the check so that the checkbox reacts at once; on failure, the check supplies the
    // tags to show instead.
    setChosen(activeTags);
    void tagsService.checkRegistrationRequired({
      activeTags,
      allTags: tagsService.tags(),
      success: () => applyTags({ tags: activeTags, toggledFilterId }, id),
      failure: setChosen,
    });
  }

  // Takes the element id separately, because a hidden tag is rendered twice and the two checkboxes
  // need different ids.
  const renderTag = (tag: PlacedTag, id: string) => (
    <TagCheckbox
      tag={tag}
      tagLocation="filters"
      clickName={tag[clickName]}
      id={id}
      size="small"
      checked={chosen.includes(tag.id)}
      onChange={() => toggle(tag.id)}
    />
  );

  return (
    <div {...sticky} className={`filters-bar ${sticky.className}`}>
      <fieldset id={FILTERS_ID} className="faceted-filters-wrapper">
        <legend className="visually-hidden">{texts.aria.toggleFilters}</legend>
        {extraFilters.length > 0 && (
          <Popover
            label={texts.moreFilters}
            align="start"
            trigger={(trigger) => (
              <Button {...trigger} variant="outline" size="small" iconBefore="icon-filter">
                {texts.moreFilters}
                {extraChosen > 0 && ` (${extraChosen})`}
              </Button>
            )}
          >
            {extraFilters.map((tag) => (
              <div key={tag.id}>{renderTag(tag, `${idPrefix}${tag.id}-extra-dropdown`)}</div>
            ))}
          </Popover>
        )}
        <div ref={row} className="filters-bar-tags">
          {tags.map((tag) => (
            <div key={tag.id} data-tag-name={tag.id} inert={hidden.includes(tag.id)}>
              {renderTag(tag, idPrefix + tag.id)}
            </div>
          ))}
        </div>
      </fieldset>
      {children}
    </div>
  );
});

/** Returns the ids of the tags that wrap to a second line, or are wider than the row. */
function useOverflow(row: { current: HTMLElement | null }) {
  const [hidden, setHidden] = useState<string[]>([]);

  // Measuring runs when observation starts and whenever the row changes size. Without
  // `ResizeObserver` nothing is hidden and no popover appears.
  useLayoutEffect(() => {
    const element = row.current;
    if (!element || !('ResizeObserver' in window)) return;
    const observer = new ResizeObserver(() => {
      const { bottom, right } = element.getBoundingClientRect();
      const outside = ([...element.children] as HTMLElement[]).filter((tag) => {
        const edges = tag.getBoundingClientRect();
        // One pixel of tolerance absorbs fractional layout sizes: in a row ending at 40, a tag
        // ending at 41 stays and one ending at 72 is hidden.
        return edges.bottom > bottom + 1 || edges.right > right + 1;
      });
      const ids = outside.map(({ dataset }) => dataset.tagName ?? '');
      // Returning the previous array lets React skip the render when the same tags are hidden as
      // before.
      setHidden((before) => (before.join() === ids.join() ? before : ids));
    });
    observer.observe(element);
    return () => observer.disconnect();
  }, [row]);

  return hidden;
}

/*
 * Lists the active filters from `FacetedSearchService` and removes one, or all, by navigating with
 * the filters that are left. The list itself is not edited here: the service rebuilds it after the
 * page change, and the observer then renders the result. Each navigation also names the element
 * that is to get the focus.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { useServices } from '../../../shell/services';
import { FILTERS_ID } from '../useToggledFilter';
import { FacetedSearchService } from './facetedSearchService';
import './FacetedSearchTagCrumbs.css';
import { texts } from './texts';

/**
 * Based on the position, not the name, so that an id can be computed for an element that exists
 * only after the reload.
 */
const getId = (position: number) => `tag-crumb-${position}`;

/** The active filters, each with a button to remove it. For the page header. */
export const FacetedSearchTagCrumbs = observer(function FacetedSearchTagCrumbs() {
  const { get, tagsService } = useServices();
  const facets = get(FacetedSearchService);
  const { tagCrumbsArray } = facets;
  // Also hides the reset button, which would have nothing to remove.
  if (!tagCrumbsArray.length) return null;

  function remove(position: number) {
    const left = tagCrumbsArray.filter((_, index) => index !== position);
    // Crumbs use the type 'brand_name', while `filterBy` expects `brands`. Both lists are passed
    // even if empty, since an empty one clears its parameter.
    const getNames = (kind: string) => left.filter(({ type }) => type === kind).map(({ name }) => name);
    const filters = { tags: getNames('tags'), brands: getNames('brand_name') };
    // Focus moves to the previous crumb. With three crumbs, removing position 1 gives
    // `tag-crumb-0`, and removing position 0 stays at 0 through `Math.max`. When none are left
    // this list disappears, so `FILTERS_ID` is used.
    void facets.filterBy(filters, { toggledFilterId: left.length ? getId(Math.max(0, position - 1)) : FILTERS_ID });
  }

  return (
    <ul className="tag-crumbs" aria-label={texts.filters}>
      {tagCrumbsArray.map(({ type, name }, position) => {
        // Tags are stored by id and need a name lookup; brands are already names.
        const label = type === 'tags' ? tagsService.getName(name) : name;
        return (
          <li key={`${type} ${name}`}>
            {label}
            <button
              type="button"
              id={getId(position)}
              aria-label={`${texts.remove} ${label} ${texts.filter}`}
              onClick={() => remove(position)}
            >
              <FontIcon className="icon-close" />
            </button>
          </li>
        );
      })}
      <li>
        <Button
          variant="link"
          size="small"
          onClick={() => void facets.filterBy({ tags: [], brands: [] }, { toggledFilterId: FILTERS_ID })}
        >
          {texts.reset}
        </Button>
      </li>
    </ul>
  );
});

/*
 * Renders the departments of a search, as a side menu or as a horizontal strip, and the side
 * filters of faceted searches. The selection isn't kept in component state: `useSearchMenu` reads
 * it from the router parameters, and a click writes it back there. The observers then render again
 * with the new parameters. Both components pass the same callbacks to `FacetedSearchCategories`,
 * so a department behaves alike in either.
 */
import type { RawParams } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { Button } from '../../../shared/kit/Button';
import type { Id } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { FacetedSearchCategories } from '../../filters/faceted/FacetedSearchCategories';
import { FacetedSideFilters } from '../../filters/faceted/FacetedSideFilters';
import { FacetedSearchService } from '../../filters/faceted/facetedSearchService';
import { FILTERS_ID } from '../../filters/useToggledFilter';
import { useScrollToCurrent } from '../../shop/home/useScrollToCurrent';
import { allowedFacets } from './allowedFilters';
import '../../shop/home/ShopMenu.css';
import './SearchMenu.css';
import { texts } from './texts';

/**
 * `SearchStrip` takes the same props except `isFaceted`, as it has no filters to show.
 */
interface SearchMenuProps {
  searchContext?: 'recipes';
  /** Departments with search results. */
  categories: readonly { id?: Id; item_count: number }[];
  isFaceted: boolean;
}

/**
 * Reads and changes the selection through the parameters of the current route.
 */
function useSearchMenu() {
  const { router } = useServices();
  // The target `.` keeps the current state, and parameters not named here, such as `search_term`,
  // are inherited. `page` is cleared because another selection may have fewer pages. `params` is
  // spread last, so callers can override these defaults.
  const go = (params: RawParams) =>
    void router.stateService.go('.', { page: null, brand_name: null, toggledFilterId: FILTERS_ID, ...params });
  return {
    chosen: router.globals.params.category_id as Id | null,
    // Without an id, the department is cleared and the results of all departments return. The
    // check is for null rather than falsy, so an id of 0 would still become `'0'`.
    filterCategory: (id?: Id) => go({ category_id: id == null ? null : String(id) }),
    // Goes further than `filterCategory()`, which leaves `brand_names`, `tags` and
    // `group_display_name` in place.
    resetFacets: () => go({ brand_names: null, tags: null, group_display_name: null, category_id: null }),
  };
}

/** Side menu of the search results with departments and filters. */
export const SearchMenu = observer(function SearchMenu({ searchContext, categories, isFaceted }: SearchMenuProps) {
  const services = useServices();
  const { analytics } = services;
  const facetedSearchService = services.get(FacetedSearchService);
  const { categorizedFacetsObject, hideFacets, tagCrumbsArray } = facetedSearchService;
  // Only product searches have facets.
  const sideFilters = searchContext ? [] : allowedFacets(services, categorizedFacetsObject.sideFilters);
  const { chosen, filterCategory, resetFacets } = useSearchMenu();
  const list = (
    <FacetedSearchCategories
      {...{ searchContext, categories }}
      selectedCategory={chosen}
      onCategoryClick={filterCategory}
    />
  );

  // Without facets the menu is a tree: the entry for all results is current while no department is
  // chosen, and the departments are nested below it.
  if (!isFaceted)
    return (
      <nav className="shop-menu search-menu" aria-label={texts.filters}>
        <ul>
          <li className={chosen ? undefined : 'active'}>
            <button
              type="button"
              aria-current={!chosen || undefined}
              onClick={() => {
                analytics.logEvent('search menu top link', 'click');
                filterCategory();
              }}
            >
              {texts.searchResults}
            </button>
            <ul>{list}</ul>
          </li>
        </ul>
      </nav>
    );
  // With facets, the link that resets the selection appears once a department or a filter crumb is
  // active. The side filters don't depend on the departments and can appear without them.
  return (
    <nav className="shop-menu search-menu" aria-label={texts.filters}>
      {categories.length > 0 && (
        <>
          <h2>
            {texts.departments}
            {(tagCrumbsArray.length > 0 || chosen) && (
              <Button variant="link" size="small" onClick={resetFacets}>
                {texts.seeAll}
              </Button>
            )}
          </h2>
          <ul>{list}</ul>
        </>
      )}
      {!hideFacets && sideFilters.length > 0 && (
        <FacetedSideFilters facetedSideFilters={sideFilters} onReset={resetFacets} />
      )}
    </nav>
  );
});

/** Scrollable list of departments above the results on phones. */
export const SearchStrip = observer(function SearchStrip({
  searchContext,
  categories,
}: Omit<SearchMenuProps, 'isFaceted'>) {
  const { chosen, filterCategory } = useSearchMenu();
  const strip = useRef<HTMLUListElement>(null);
  useScrollToCurrent(strip, categories.length);
  return (
    <nav className="search-strip" aria-label={texts.departments}>
      <ul ref={strip}>
        <li className={chosen ? 'search-scroll-tab' : 'search-scroll-tab current'}>
          <button type="button" aria-current={!chosen || undefined} onClick={() => filterCategory()}>
            {texts.searchResultsAll}
          </button>
        </li>
        <FacetedSearchCategories
          {...{ searchContext, categories }}
          selectedCategory={chosen}
          onCategoryClick={filterCategory}
        />
      </ul>
    </nav>
  );
});

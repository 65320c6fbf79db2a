/*
 * Renders one link per result type that `SearchService` offers and marks the one whose state is
 * open. Switching tabs keeps the search term but drops the other parameters. A configured tab can
 * carry a badge.
 */
import { observer } from 'mobx-react-lite';
import { Badge } from '../../../shared/kit/Badge';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { SearchService } from '../../search/service/searchService';
import { texts } from './texts';

/** Tabs for the result types of a search. */
export const SearchTabs = observer(function SearchTabs() {
  const { config, eComLightService, get, router } = useServices();
  const searchService = get(SearchService);
  const { current, params } = router.globals;
  const { enabled, label: newLabel, tab: newTab } = config.searchTabTag;
  // The catering category has to be passed explicitly, because the links inherit nothing.
  const category_id = eComLightService.inEComLightMode ? eComLightService.eComLightCategory : undefined;
  // With `inherit: false`, `/search?search_term=milk&tags=vegan` leads to
  // `/search/recipes?search_term=milk`. The badge goes to the tab whose label equals `newTab` in
  // any letter case, and is hidden from screen readers.
  return (
    <nav className="search-tabs" aria-label={texts.aria.searchCategories}>
      {searchService.getTypes().map(({ label, state }) => (
        <StateLink
          key={state}
          to={state}
          params={{ search_term: params.search_term, category_id }}
          options={{ inherit: false }}
          aria-current={state === current.name ? 'page' : undefined}
        >
          {label}
          {enabled && newTab.toLowerCase() === label.toLowerCase() && (
            <span aria-hidden="true">
              <Badge color="highlight">{newLabel}</Badge>
            </span>
          )}
        </StateLink>
      ))}
    </nav>
  );
});

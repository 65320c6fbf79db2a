/*
 * Turns a submitted search into analytics events and a navigation. Both events are logged before
 * the navigation, for redirects as well as for searches.
 */
import { generateUrlQuery } from '../../../shared/util/text';
import { useServices } from '../../../shell/services';
import type { SearchSubmission } from './Searchbox';
import { useOpenUrl } from './useOpenUrl';

const RESULTS = { product: '/search', recipes: '/search/recipes', content: '/search/types' };

/** Returns a function that opens the search results or the page that the suggestion redirects to. */
export function useSearchSubmit() {
  const { analytics, getHistory, searchSession } = useServices();
  const openUrl = useOpenUrl();

  return ({ value, source, autocompleteItem: item }: SearchSubmission) => {
    const { context, isRedirect = false, isExternalRedirect = false } = item?.meta ?? {};
    const isAutocomplete = Boolean(item);
    // Started before logging, so that the event carries the id of the new session.
    const snrid = searchSession.startNewSession();
    analytics.logEvent('nav search', 'submit', value);
    analytics.logSegmentEvent('search.search', {
      isAutocomplete,
      search_value: value,
      search_source: source,
      snrid,
      is_search_redirect: isRedirect,
      search_redirect_data: isRedirect
        ? {
            search_redirect_name: item?.display,
            search_redirect_category: item?.label?.text,
            search_redirect_is_external: isExternalRedirect,
            search_redirect_url: item?.label?.url,
          }
        : null,
    });
    if (isRedirect) {
      openUrl(value, isExternalRedirect);
      return;
    }
    // A search on the recipe or content results stays in that category.
    const { pathname } = getHistory().location;
    // The context of a suggestion comes first, then the current path. Typed text submitted on
    // `/search/recipes` stays there, while `/search` has no slash after it and falls through to
    // the product results, as does `/faq`.
    const path = context ? RESULTS[context] : pathname.includes('search/') ? pathname : RESULTS.product;
    getHistory().push(`${path}?${generateUrlQuery({ search_term: value, search_is_autocomplete: isAutocomplete })}`);
  };
}

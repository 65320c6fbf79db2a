import { parseUrl } from '../../../shared/util/text';
import { hasPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';
import { RESET_FILTERS } from '../../nav/frame/pages';
import { isSearchState, SEARCH_STATES } from './resultStates';
import type { SearchSuggestion } from './TypeaheadPopup';

export type SearchSource = 'autocomplete' | 'navigation';

/** Opens the search results or the page that the suggestion redirects to. Resolves after the page change. */
export function submitSearch(services: Services, entry: SearchSuggestion, source: SearchSource = 'navigation') {
  const { context, label } = entry;
  const isAutocomplete = source === 'autocomplete';
  startSearch(services, entry, {
    is_autocomplete: isAutocomplete,
    search_value: label,
    search_source: context ? `${source}_${context}` : source,
  });
  return openEntry(services, entry, isAutocomplete || null);
}

/** `submitSearch` for the newer header. Its analytics fields and URLs differ, and reports depend on them. */
export function submitSearchBar(services: Services, entry: SearchSuggestion, source: SearchSource) {
  const { context, isRedirect = false, label, redirectUrl } = entry;
  const isAutocomplete = isRedirect || source === 'autocomplete';
  startSearch(services, entry, { isAutocomplete, search_value: redirectUrl || label, search_source: source });
  // On the results for recipes or web site content, a suggestion without a context is for products.
  const isForProducts = isAutocomplete && !context && services.router.stateService.includes('main.search');
  return openEntry(services, entry, isAutocomplete, isForProducts ? 'default' : context);
}

type SearchFields = Record<string, unknown> & { search_value: string };

/** Starts a search session and logs the search. */
function startSearch(services: Services, entry: SearchSuggestion, fields: SearchFields) {
  const { analytics, searchSession } = services;
  const { isRedirect = false } = entry;
  const snrid = searchSession.startNewSession();
  analytics.logEvent('nav search', 'submit', fields.search_value);
  analytics.logSegmentEvent('search.search', {
    ...fields,
    snrid,
    is_search_redirect: isRedirect,
    search_redirect_data: isRedirect
      ? {
          search_redirect_name: entry.label,
          search_redirect_category: entry.redirectCategory,
          search_redirect_is_external: entry.redirectIsExternal,
          search_redirect_url: entry.redirectUrl,
        }
      : null,
  });
}

/** Without a context, a search on a page with results opens the same page again. */
async function openEntry(
  services: Services,
  entry: SearchSuggestion,
  search_is_autocomplete: boolean | null,
  context: string | undefined = entry.context,
) {
  const { eComLightService, router } = services;
  if (entry.isRedirect) return openRedirect(services, entry);
  const { name = '' } = router.globals.current;
  const state = context ? SEARCH_STATES[context] : isSearchState(name) ? name : undefined;
  await router.stateService.go(state ?? 'main.search', {
    search_term: entry.label,
    search_is_autocomplete,
    category_id: eComLightService.inEComLightMode ? eComLightService.eComLightCategory : null,
    // "Search instead for" applies only to its own term.
    allow_autocorrect: null,
    ...RESET_FILTERS,
  });
}

/** Opens shop pages without a reload, other pages of the retailer in the same tab, and external pages in a new tab. */
function openRedirect(services: Services, { redirectUrl = '', redirectIsExternal }: SearchSuggestion) {
  const { config, getHistory, mobileService } = services;
  if (!isSafeUrl(redirectUrl)) return;
  if (redirectIsExternal) {
    const url = /^https?:/i.test(redirectUrl) ? redirectUrl : `http://${redirectUrl}`;
    window.open(url, '_blank', 'noopener');
    return;
  }
  const isApp = mobileService.isMobileApp();
  const shopUrl = isApp ? config.env.webUrl : window.location.href;
  const url = parseUrl(redirectUrl, shopUrl);
  if (url && url.host === parseUrl(shopUrl)?.host && hasPage(services, url.pathname))
    getHistory().push(url.pathname + url.search + url.hash);
  // Absolute, because the system browser doesn't know the app's base URL.
  else window.open(url?.href ?? redirectUrl, isApp ? '_system' : '_self');
}

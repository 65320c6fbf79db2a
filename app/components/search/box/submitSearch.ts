import { parseUrl } from '../../../shared/util/text';
import { hasPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';
import { RESET_FILTERS } from '../../nav/frame/pages';
import { isSearchState, SEARCH_STATES } from './resultStates';
import type { SearchSuggestion } from './TypeaheadPopup';

export type SearchSource = 'autocomplete' | 'navigation';

/** Opens the search results or the page that the suggestion redirects to. Resolves after the page change. */
export async function submitSearch(
  services: Services,
  entry: SearchSuggestion,
  source: SearchSource = 'navigation',
): Promise<void> {
  const suggestion = { ...entry, isAutocomplete: source === 'autocomplete' };
  const { analytics, searchSession } = services;
  const snrid = searchSession.startNewSession();
  const { label, context, isRedirect = false } = suggestion;
  analytics.logEvent('nav search', 'submit', label);
  analytics.logSegmentEvent('search.search', {
    is_autocomplete: suggestion.isAutocomplete,
    search_value: label,
    search_source: context ? `${source}_${context}` : source,
    snrid,
    is_search_redirect: isRedirect,
    search_redirect_data: isRedirect
      ? {
          search_redirect_name: label,
          search_redirect_category: suggestion.redirectCategory,
          search_redirect_is_external: suggestion.redirectIsExternal,
          search_redirect_url: suggestion.redirectUrl,
        }
      : null,
  });
  if (isRedirect) openRedirect(services, suggestion);
  else await showResults(services, suggestion);
}

async function showResults(
  { eComLightService, router }: Services,
  { label, context, isAutocomplete }: SearchSuggestion,
) {
  const { name = '' } = router.globals.current;
  const target = context ? SEARCH_STATES[context] : isSearchState(name) ? name : undefined;
  await router.stateService.go(target ?? 'main.search', {
    search_term: label,
    search_is_autocomplete: isAutocomplete || null,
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
  else window.open(redirectUrl, isApp ? '_system' : '_self');
}

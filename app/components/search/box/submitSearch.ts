import { parseUrl } from '../../../shared/util/text';
import { isSafeUrl } from '../../../shell/urls';
import type { Services } from '../../../shell/services';
import { RESET_FILTERS } from '../../nav/frame/pages';
import { isSearchState, SEARCH_STATES } from './resultStates';
import type { SearchSuggestion } from './TypeaheadPopup';

export type SearchSource = 'autocomplete' | 'navigation';

/** Leads to what was searched for, or to the page that the retailer has for it. Resolves once the shopper is there. */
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
    // "Search instead for" is for that term alone.
    allow_autocorrect: null,
    ...RESET_FILTERS,
  });
}

/** Pages of the shop open in place, others load in this window, those of others open beside it. */
function openRedirect(
  { config, getHistory, mobileService }: Services,
  { redirectUrl = '', redirectIsExternal }: SearchSuggestion,
) {
  if (!isSafeUrl(redirectUrl)) return;
  if (redirectIsExternal) {
    const address = redirectUrl.startsWith('http') ? redirectUrl : `http://${redirectUrl}`;
    window.open(address, '_blank', 'noopener');
    return;
  }
  const isApp = mobileService.isMobileApp();
  const host = isApp ? parseUrl(config.env.webUrl)?.hostname : window.location.hostname;
  const url = parseUrl(redirectUrl);
  if (url && url.hostname === host) getHistory().push(url.pathname + url.search + url.hash);
  else window.open(redirectUrl, isApp ? '_system' : '_self');
}

/*
 * Turns one autocomplete reply into the ordered list that both search boxes show. Redirects become
 * page entries, and the HTML terms become plain-text entries. The first term is then repeated once
 * per enabled context, directly after itself.
 */
import { plainText } from '../../../shared/markup/plainText';
import type { Services } from '../../../shell/services';
import { hasSiteSearch } from '../service/searchService';
import { fetchSuggestions } from './suggestionsApi';
import type { SearchSuggestion } from './TypeaheadPopup';

/**
 * Returns the suggestions for a text: pages first, then terms. The first term is also suggested for recipes and web
 * site content if enabled.
 */
export async function findSuggestions(
  services: Services,
  search_term: string,
  { liteMode = false } = {},
): Promise<SearchSuggestion[]> {
  const reply = await fetchSuggestions(services, search_term);
  const { redirects, product_autocompletes } = reply ?? {};
  // An incomplete reply counts as no suggestions, even if one list is filled. Empty arrays are
  // truthy and pass, so pages without terms are still returned.
  if (!redirects || !product_autocompletes) return [];
  const pages = redirects.map((redirect, index) => ({
    label: redirect.redirect_name,
    isRedirect: true,
    isLastRedirect: index === redirects.length - 1,
    redirectCategory: redirect.redirect_category,
    redirectIsExternal: redirect.is_external_url,
    redirectUrl: redirect.url,
  }));
  const terms = product_autocompletes.map((html) => ({ label: plainText(html), isRedirect: false }));
  if (liteMode) return terms;
  const [first, ...others] = terms;
  if (!first) return pages;
  const otherContexts: SearchSuggestion[] = [];
  if (services.config.enableRecipeSearch) otherContexts.push({ ...first, context: 'recipes' });
  if (hasSiteSearch(services)) otherContexts.push({ ...first, context: 'content' });
  // With the page Milk and the terms milk and sour milk, the order is Milk, milk, milk in recipes,
  // milk in content, sour milk.
  return [...pages, first, ...otherContexts, ...others];
}

import { plainText } from '../../../shared/markup/plainText';
import type { Services } from '../../../shell/services';
import { fetchSuggestions } from '../box/suggestionsApi';
import { hasSiteSearch } from '../service/searchService';
import { texts } from './texts';

// In the same file, so that the first suggestions don't wait for it.
export { SearchLine } from './SearchLine';

/** One row under the search box. */
export interface SearchSuggestion {
  /** What is searched for, unless the label has an address. */
  key: string;
  /** Markup that marks what was typed. */
  display: string;
  label?: { text: string; url?: string };
  meta: { isRedirect?: boolean; isExternalRedirect?: boolean; context?: 'product' | 'recipes' | 'content' };
}

/** What the server suggests for a text: pages first, then terms. The first term may also be sought elsewhere. */
export async function getSuggestions(services: Services, term: string): Promise<SearchSuggestion[]> {
  const { redirects = [], product_autocompletes = [] } = await fetchSuggestions(services, term);
  const pages = redirects.map(({ url, redirect_name, redirect_category, is_external_url }) => ({
    key: url,
    display: redirect_name,
    label: { text: redirect_category, url },
    meta: { isRedirect: true, isExternalRedirect: is_external_url },
  }));
  const [first, ...others] = product_autocompletes.map(
    (display): SearchSuggestion => ({ key: plainText(display), display, meta: { context: 'product' } }),
  );
  if (!first) return pages;
  const otherContexts: SearchSuggestion[] = [];
  if (services.config.enableRecipeSearch)
    otherContexts.push({ ...first, label: { text: texts.inRecipes }, meta: { context: 'recipes' } });
  if (hasSiteSearch(services))
    otherContexts.push({ ...first, label: { text: texts.inContent }, meta: { context: 'content' } });
  return [...pages, first, ...otherContexts, ...others];
}

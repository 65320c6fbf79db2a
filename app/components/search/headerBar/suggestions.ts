import { plainText } from '../../../shared/markup/plainText';
import type { Services } from '../../../shell/services';
import { fetchSuggestions } from '../box/suggestionsApi';
import { hasSiteSearch } from '../service/searchService';
import { texts } from './texts';

// Exported here to load both in one chunk.
export { SearchLine } from './SearchLine';

/** A suggested term or page. */
export interface SearchSuggestion {
  /** The search term. For pages, `label.url` is opened instead. */
  key: string;
  /** HTML with the matching part highlighted. */
  display: string;
  label?: { text: string; url?: string };
  meta: { isRedirect?: boolean; isExternalRedirect?: boolean; context?: 'product' | 'recipes' | 'content' };
}

/**
 * Returns the suggestions for a text: pages first, then terms. The first term is also suggested for recipes and web
 * site content if enabled.
 */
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

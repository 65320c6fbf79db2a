import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** A type of search results. */
interface SearchTab {
  label: string;
  state: string;
}

/** Set by the retailer's web site for a search that started there. */
const COOKIE = 'dotcomSearchId';

/** True if the search includes the retailer's web site. */
export function hasSiteSearch({ config, mobileService }: Services) {
  const { enableSearch, enableSearchNativeMobile } = config.dotComModule;
  return mobileService.isMobileApp() ? enableSearchNativeMobile : enableSearch;
}

/** Provides the enabled types of search and the id of the current search. */
export class SearchService {
  private readonly tabs: Record<'products' | 'recipes' | 'content', SearchTab>;

  constructor(private readonly services: Services) {
    const { products, recipes, content } = texts.searchTabs;
    this.tabs = {
      products: { label: products, state: 'main.search' },
      recipes: { label: recipes, state: 'main.search.recipes' },
      content: { label: content, state: 'main.search.types' },
    };
  }

  getTypes(): SearchTab[] {
    const { products, recipes, content } = this.tabs;
    return [products, ...(this.isRecipesEnabled() ? [recipes] : []), ...(this.isDotComEnabled() ? [content] : [])];
  }

  hasMultipleTypes() {
    return this.getTypes().length > 1;
  }

  isDotComEnabled() {
    return hasSiteSearch(this.services);
  }

  isRecipesEnabled() {
    return this.services.config.enableRecipeSearch;
  }

  /** Returns the id of the current search. The first one can have been started on the retailer's web site. */
  getSnrid(): string {
    const { searchSession } = this.services;
    if (!searchSession.isStarted) {
      searchSession.startNewSession(readCookie());
      // biome-ignore lint/suspicious/noDocumentCookie: `cookieStore` is asynchronous and not available in every browser
      document.cookie = `${COOKIE}=; path=/; max-age=0`;
    }
    return searchSession.snrid;
  }

  /** False for products that are only related to the search. */
  isPrimaryResult({ search_result, placement }: StoreProduct) {
    return search_result?.result_set === 0 || placement;
  }
}

function readCookie() {
  const cookie = document.cookie.split('; ').find((entry) => entry.startsWith(`${COOKIE}=`));
  return cookie?.slice(COOKIE.length + 1) || undefined;
}

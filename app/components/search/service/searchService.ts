import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** One kind of results. */
interface SearchTab {
  label: string;
  state: string;
}

/** The retailer's web site hands over the id of a search that began there. */
const COOKIE = 'dotcomSearchId';

/** Whether the pages of the retailer's web site are searched as well. */
export function hasSiteSearch({ config, mobileService }: Services) {
  const { enableSearch, enableSearchNativeMobile } = config.dotComModule;
  return mobileService.isMobileApp() ? enableSearchNativeMobile : enableSearch;
}

/** The kinds of search that are on, and the id of the current one. */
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

  getTypeBy(value: string, key: keyof SearchTab = 'label') {
    return this.getTypes().find((tab) => tab[key] === value);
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

  /** The id that was taken last, if there is one. */
  get snrid() {
    const { isStarted, snrid } = this.services.searchSession;
    return isStarted ? snrid : undefined;
  }

  getSnrid(): string {
    if (this.snrid) return this.snrid;
    if (readCookie()) this.createSnridFromDotcomCookie();
    else this.startNewSearchSession();
    return this.services.searchSession.session;
  }

  startNewSearchSession() {
    return this.services.searchSession.startNewSession();
  }

  createSnridFromDotcomCookie() {
    this.services.searchSession.startNewSession(readCookie());
    // biome-ignore lint/suspicious/noDocumentCookie: the cookie store answers later, and not in every browser
    document.cookie = `${COOKIE}=; path=/; max-age=0`;
  }

  /** Whether a product answers the search itself; the others are only related to it. */
  isPrimaryResult({ search_result, placement }: StoreProduct) {
    return search_result?.result_set === 0 || placement;
  }
}

function readCookie() {
  const cookie = document.cookie.split('; ').find((one) => one.startsWith(`${COOKIE}=`));
  return cookie?.slice(COOKIE.length + 1);
}

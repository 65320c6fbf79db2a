import type { SearchCategoryHit } from '../../../shared/records/suggestions';
import { useServices } from '../../../shell/services';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { usePageTitle } from '../../shop/home/shopPage';
import type { ShopNavItem } from '../../shop/states/shopTree';

export interface SearchPageProps {
  fetchedRootCategories: ShopNavItem[];
  /** Only for filters without facets. */
  searchCategories: SearchCategoryHit[] | null;
}

/** The products that a search has found. */
export function SearchPage(_props: SearchPageProps) {
  const { lang, router } = useServices();
  const term = String(router.globals.params.search_term ?? '');
  usePageTitle(`${lang.values.searchResults}: ${term}`);
  return <PageHeader label={term} />;
}

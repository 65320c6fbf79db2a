import type { Id } from '../../../shared/records/common';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { PlacedTag } from '../../../shell/config/builtin/catalogue';
import { PageHeader } from '../../nav/pageHeader/PageHeader';

interface SearchRecipesPageProps {
  recipeTags: PlacedTag[];
  recipeCategories: ShopNavItem[];
  /** Those in which the search has found something. */
  searchCategories: { id: Id; item_count?: number }[];
}

/** The recipes that a search has found. */
export function SearchRecipesPage(_props: SearchRecipesPageProps) {
  return <PageHeader showSearchTabs />;
}

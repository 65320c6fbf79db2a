import type { Id } from '../../../shared/records/common';
import type { PlacedTag } from '../../filters/tags/tagsService';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import type { ShopNavItem } from '../../shop/states/shopTree';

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

import type { ShopTree } from '../../../shared/records/shopTree';

/** The categories of recipes below a page. */
export function RecipeCategories(_props: { tree: ShopTree }) {
  return null;
}

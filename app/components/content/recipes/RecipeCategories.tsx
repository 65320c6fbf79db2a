import type { ShopTree } from '../../shop/states/shopTree';

/** The categories of recipes below a page. */
export function RecipeCategories(_props: { tree: ShopTree }) {
  return null;
}

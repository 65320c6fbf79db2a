import { slugify } from '../../../shared/filters/text';
import type { Id } from '../../../shared/records/common';
import type { Recipe } from '../../../shared/records/recipe';
import type { Services } from '../../../shell/services';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';
import { removeJsonLdScript, setItemListJsonLd } from '../seo/structuredData';

export const RECIPE_PAGE = 'main.recipes.details';

interface RecipeOrigin {
  /** The recipe's place in the list that it is opened from. */
  index?: number;
  /** The way to that list. */
  breadcrumbs?: Breadcrumb[];
}

/** What the address of a recipe's page holds. */
export function getRecipeParams({ id, name }: Pick<Recipe, 'id' | 'name'>, { index, breadcrumbs }: RecipeOrigin = {}) {
  const categoryIds = breadcrumbs?.slice(1).flatMap(({ params }) => (params?.recipe_category_id as Id) ?? []);
  return {
    recipeId: String(id),
    name: slugify(name) ?? null,
    index: index ?? null,
    categoryIds: categoryIds?.length ? categoryIds.map(String) : null,
  };
}

/** Tells search engines of a list of recipes, until its page is left. */
export function setRecipeListJsonLd({ router }: Services, recipes: readonly Recipe[]) {
  const href = (recipe: Recipe) => router.stateService.href(RECIPE_PAGE, getRecipeParams(recipe), { inherit: false });
  setItemListJsonLd(recipes.map((recipe) => ({ id: recipe.id, href: href(recipe) })));
  router.transitionService.onStart({}, removeJsonLdScript, { invokeLimit: 1 });
}

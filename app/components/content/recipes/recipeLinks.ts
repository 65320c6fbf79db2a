import { slugify } from '../../../shared/filters/text';
import type { Id } from '../../../shared/records/common';
import type { Recipe } from '../../../shared/records/recipe';
import type { Services } from '../../../shell/services';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';
import { removeJsonLdScript, setItemListJsonLd } from '../seo/structuredData';

export const RECIPE_PAGE = 'main.recipes.details';

interface RecipeOrigin {
  /** Position in the list from which the recipe is opened. */
  index?: number;
  /** Breadcrumbs of that list. */
  breadcrumbs?: Breadcrumb[];
}

/** Returns the URL parameters of the recipe page. */
export function getRecipeParams({ id, name }: Pick<Recipe, 'id' | 'name'>, { index, breadcrumbs }: RecipeOrigin = {}) {
  const categoryIds = breadcrumbs?.slice(1).flatMap(({ params }) => (params?.recipe_category_id as Id) ?? []);
  return {
    recipeId: String(id),
    name: slugify(name) ?? null,
    index: index ?? null,
    categoryIds: categoryIds?.length ? categoryIds.map(String) : null,
  };
}

/** Adds structured data for a list of recipes. Removed by the next transition. */
export function setRecipeListJsonLd({ router }: Services, recipes: readonly Recipe[]) {
  const href = (recipe: Recipe) => router.stateService.href(RECIPE_PAGE, getRecipeParams(recipe), { inherit: false });
  setItemListJsonLd(recipes.map((recipe) => ({ id: recipe.id, href: href(recipe) })));
  router.transitionService.onStart({}, removeJsonLdScript, { invokeLimit: 1 });
}

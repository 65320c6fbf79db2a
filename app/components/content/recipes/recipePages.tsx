/*
 * Defines the route of the recipe page and the component that it renders. The router first
 * resolves the recipe and the saved recipes, then `onEnter` writes the metadata, and `onExit`
 * removes the structured data. The component takes the recipe from its props, but the list
 * position and category ids from the URL.
 */
import type { Transition } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { usePageTitle } from '../../../shared/hooks/effects';
import type { Recipe } from '../../../shared/records/recipe';
import { withFallback } from '../../../shared/util/withFallback';
import { pageView } from '../../../shell/page';
import { type Services, useServices } from '../../../shell/services';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { setMetaDescription } from '../seo/metaDescription';
import { removeJsonLdScript, setRecipeJsonLd } from '../seo/structuredData';
import { RecipeDetails } from './details/RecipeDetails';
import { RECIPE_PAGE } from './recipeLinks';
import { fetchRecipe } from './recipesApi';
import { SavedRecipesService } from './savedRecipesService';
import { texts } from './texts';

interface RecipePageProps {
  recipe: Recipe;
  /** Fetched for the initial state of the save button. */
  savedRecipes: Recipe[] | null;
}

const RecipePage = observer(function RecipePage({ recipe }: RecipePageProps) {
  const { mobileService, router } = useServices();
  // Both are null if the page was opened without a list, see `getRecipeParams`.
  const { index, categoryIds } = router.globals.params;
  usePageTitle(recipe.name);
  return (
    <div className="recipe-page">
      {!mobileService.isMobile && <PageHeader breadcrumbs={getBreadcrumbs(recipe, categoryIds)} />}
      <RecipeDetails key={recipe.id} recipe={recipe} index={index ?? undefined} />
    </div>
  );
});

/** Contains the categories in `ids`, or all categories of the recipe if there are none. */
function getBreadcrumbs({ name, categories = [] }: Recipe, ids?: string | string[]) {
  // The router may pass a single id as a plain string, hence `[ids].flat()`. With categories 1 and
  // 2, `'2'` keeps only the second.
  const visibleCategories = ids?.length ? categories.filter(({ id }) => [ids].flat().includes(String(id))) : categories;
  return [
    { label: texts.recipes, state: 'main.shop.recipes' },
    ...visibleCategories.map(({ id, name }) => ({
      label: name,
      state: 'main.shop.recipes.category',
      params: { recipe_category_id: String(id) },
    })),
    { label: name },
  ];
}

export default (services: Services) => [
  {
    name: RECIPE_PAGE,
    ...pageView(RecipePage, {
      recipe: (transition) => fetchRecipe(services, transition.params().recipeId),
      // Called for its side effect: it fills the map that `isSaved` reads. A failure must not
      // block the page.
      savedRecipes: () => withFallback(services.get(SavedRecipesService).getSavedRecipes(), null),
    }),
    // The recipe is resolved by now, which the synchronous `get` of the injector requires.
    onEnter(transition: Transition) {
      const recipe: Recipe = transition.injector().get('recipe');
      setRecipeJsonLd(recipe, texts.clientName);
      setMetaDescription(recipe.description);
    },
    onExit: () => removeJsonLdScript(),
  },
];

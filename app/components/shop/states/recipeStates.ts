/*
 * Builds the router states of the recipe home, a recipe category and the saved recipes. The home
 * state fetches the categories, and the trees wait for that, directly or through `recipeCategory`,
 * because they then read the service synchronously. In the category state, `src` and `tree` both
 * build on the resolved category.
 */
import type { Transition } from '@uirouter/react';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { withFallback } from '../../../shared/util/withFallback';
import { getResolved, showNotFound } from '../../../shell/page';
import { RecipeCategoriesService, type RecipeCategoryEntry } from '../../content/recipes/recipeCategoriesService';
import { SavedRecipesService } from '../../content/recipes/savedRecipesService';
import { hasFilters } from './catalogStates';
import { listPage, type ShopContext } from './shopState';

/** States of recipe categories and saved recipes. */
export function recipeStates(context: ShopContext) {
  const { services, entries } = context;
  const recipesHome = () => ({ ...entries.recipesHome, tags: services.get(RecipeCategoriesService).tags });
  const savedRecipes = (): ShopNavItem[] => {
    // The result is a list of one entry or none, so it can be spread among siblings or used as
    // `promoted` without a check.
    const { disableRecipes, enableSavedRecipes } = services.config;
    return enableSavedRecipes && !disableRecipes ? [{ ...entries.savedRecipes, tile: 'saved-recipes' }] : [];
  };
  // The promise is dropped on purpose: a tree that calls this resolves without waiting for the
  // saved recipes.
  const refreshSavedRecipes = () => void services.get(SavedRecipesService).getSavedRecipes();
  const getCategory = (transition: Transition) =>
    getResolved<RecipeCategoryEntry | undefined>(transition, 'recipeCategory');

  return [
    {
      name: 'main.shop.recipes',
      data: { section: 'recipes' },
      ...listPage(context, 'main.shop.recipes', {
        recipeCategoriesFetched: () => services.get(RecipeCategoriesService).fetch(),
        savedRecipesFetched: () => withFallback(services.get(SavedRecipesService).getSavedRecipes(), null),
        // Without an endpoint, the page shows the root categories from `tree`. With filters in the
        // URL, it lists recipes instead.
        src: (transition) => ({ endpoint: hasFilters(transition.params()) ? ['recipes'] : undefined }),
        async tree(transition) {
          await getResolved(transition, 'recipeCategoriesFetched');
          return {
            current: recipesHome(),
            parents: [],
            children: services.get(RecipeCategoriesService).rootCategories,
            promoted: savedRecipes(),
            siblings: [],
          };
        },
      }),
    },
    {
      name: 'main.shop.recipes.category',
      ...listPage(context, 'main.shop.recipes.category', {
        // A token of its own, so that the lookup and the "not found" page happen once per
        // transition although `src` and `tree` both need the category.
        async recipeCategory(transition) {
          await getResolved(transition, 'recipeCategoriesFetched');
          const category = services
            .get(RecipeCategoriesService)
            .getCategoryFromId(transition.params().recipe_category_id);
          // An unknown category is recognised by its missing id, not by a missing object. The
          // `undefined` returned below reaches `src` and `tree`, which therefore use `?.` and
          // `??`.
          if (category.id !== undefined) return category;
          showNotFound(services);
          return undefined;
        },
        async src(transition) {
          const category = await getCategory(transition);
          const { categoryLevelToShowRecipes } = services.config;
          // A category without a level counts as deep enough. If `categoryLevelToShowRecipes` is
          // 2, a category of level 1 with children gets no endpoint and shows those children,
          // while one of level 2, or of level 1 without children, lists recipes.
          const isList = (category?.level ?? categoryLevelToShowRecipes) >= categoryLevelToShowRecipes;
          return { endpoint: isList || !category?.children?.length ? ['recipes'] : undefined };
        },
        async tree(transition) {
          const category = await getCategory(transition);
          const recipeCategoriesService = services.get(RecipeCategoriesService);
          refreshSavedRecipes();
          return {
            current: { ...(category ?? entries.recipesHome), tags: recipeCategoriesService.tags },
            parents: [recipesHome(), ...recipeCategoriesService.getParents(category)],
            children: recipeCategoriesService.getChildren(category),
            siblings: recipeCategoriesService.getSiblings(category),
          };
        },
      }),
    },
    {
      name: 'main.shop.recipes.saved',
      data: { section: 'savedRecipes', requireRegistered: true, recipesHomeState: entries.recipesHome },
      ...listPage(context, 'main.shop.recipes.saved', {
        src() {
          // Leaving out the menu entry isn't enough, because the URL can still be opened directly.
          if (!services.config.enableSavedRecipes) showNotFound(services);
          return { endpoint: ['recipes', 'saved'] };
        },
        async tree(transition) {
          // Fetched by the parent state `main.shop.recipes`, whose resolvables its child states
          // can use.
          await getResolved(transition, 'recipeCategoriesFetched');
          refreshSavedRecipes();
          return {
            current: entries.savedRecipes,
            parents: [recipesHome()],
            children: [],
            siblings: [...savedRecipes(), ...services.get(RecipeCategoriesService).rootCategories],
          };
        },
      }),
    },
  ];
}

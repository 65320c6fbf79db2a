import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { RecipeCategoriesService } from '../../content/recipes/recipeCategoriesService';
import { fetchTags } from '../../content/recipes/recipesApi';
import { SavedRecipesService } from '../../content/recipes/savedRecipesService';
import { hasFacets } from '../../filters/filterOptions';
import { requireRegistration } from '../../shop/states/catalogStates';
import { SearchService } from '../service/searchService';
import { SearchPage } from './SearchPage';
import { SearchPostsPage } from './SearchPostsPage';
import { SearchRecipesPage } from './SearchRecipesPage';

/** The results of a search: products, recipes, and pages of the retailer's web site. */
export function searchStates(services: Services): ReactStateDeclaration[] {
  const redirectUnless = (isOn: boolean) =>
    isOn ? undefined : services.router.stateService.target('main.404', {}, { location: false });

  return [
    {
      name: 'main.search',
      onEnter: (transition: Transition) => requireRegistration(services, transition),
      ...pageView(SearchPage, {
        searchCategories: (transition) => fetchCategories(services, transition),
      }),
    },
    {
      name: 'main.search.types',
      redirectTo: () => redirectUnless(services.get(SearchService).isDotComEnabled()),
      ...pageView(SearchPostsPage),
    },
    {
      name: 'main.search.recipes',
      redirectTo: () => redirectUnless(services.get(SearchService).isRecipesEnabled()),
      // The cells mark those that the shopper keeps.
      onEnter: () => void services.get(SavedRecipesService).getSavedRecipes(),
      ...pageView(SearchRecipesPage, {
        recipeTags: () => fetchRecipeTags(services),
        recipeCategories: async () => (await services.get(RecipeCategoriesService).fetch()).categories,
        searchCategories(transition) {
          const { search_term, category_id: recipe_category_id, tags } = transition.params();
          const search = services
            .get(RecipeCategoriesService)
            .searchCategories({ search_term, recipe_category_id, tags });
          return search.catch(() => []);
        },
      }),
    },
  ];
}

/** The tags of recipes that can be drawn. */
async function fetchRecipeTags(services: Services) {
  const { tags } = await fetchTags(services).catch(() => ({ tags: [] }));
  return tags.flatMap(({ tag_name, tag_display_name: name }) => {
    const tag = services.tagsService.byVal(tag_name);
    return name && tag?.icon ? [{ ...tag, name }] : [];
  });
}

/** Where the term is found, for filters without facets. */
async function fetchCategories(services: Services, transition: Transition) {
  if (hasFacets(services)) return null;
  return services.catalogCategoriesService.search(transition.params().search_term).catch(() => null);
}

/*
 * Declares the router states of the search: a parent for products, with children for web site
 * content and recipes. `pageView` connects each state to its page and to the functions that load
 * the page's props. A child that is switched off redirects to the 404 state. Failed requests for
 * tags or searched categories become empty lists, so the page can do without them.
 */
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

/** States of the search results: products, recipes and web site content. */
export function searchStates(services: Services): ReactStateDeclaration[] {
  // `undefined` lets the transition go on. With `location: false`, the address bar keeps the
  // requested URL while the 404 page is shown.
  const redirectUnless = (isOn: boolean) =>
    isOn ? undefined : services.router.stateService.target('main.404', {}, { location: false });

  return [
    {
      name: 'main.search',
      // Entering a child state from outside the search enters this state first, so the check
      // covers the children too.
      onEnter: (transition: Transition) => requireRegistration(services, transition),
      ...pageView(SearchPage, {
        searchCategories: (transition) => fetchCategories(services, transition),
      }),
    },
    {
      name: 'main.search.types',
      // A function, so the setting is read at each transition and not when the states are
      // declared.
      redirectTo: () => redirectUnless(services.get(SearchService).isDotComEnabled()),
      ...pageView(SearchPostsPage),
    },
    {
      name: 'main.search.recipes',
      redirectTo: () => redirectUnless(services.get(SearchService).isRecipesEnabled()),
      // The cells highlight saved recipes.
      onEnter: () => void services.get(SavedRecipesService).getSavedRecipes(),
      ...pageView(SearchRecipesPage, {
        recipeTags: () => fetchRecipeTags(services),
        recipeCategories: async () => (await services.get(RecipeCategoriesService).fetch()).categories,
        searchCategories(transition) {
          // The recipe service expects the category under another name than the URL.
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

/** Returns the recipe tags that have an icon. */
async function fetchRecipeTags(services: Services) {
  const { tags } = await fetchTags(services).catch(() => ({ tags: [] }));
  return tags.flatMap(({ tag_name, tag_display_name: name }) => {
    const tag = services.tagsService.byVal(tag_name);
    // Drops a tag that has no display name, is unknown to `tagsService` or has no icon. The rest
    // keep their known properties, but take the name from the server.
    return name && tag?.icon ? [{ ...tag, name }] : [];
  });
}

/** Fetches the categories with results, for filters without facets. `null` if facets are enabled. */
async function fetchCategories(services: Services, transition: Transition) {
  // `null` means that nothing was requested, unlike the empty list after a failure.
  if (hasFacets(services)) return null;
  return services.catalogCategoriesService.search(transition.params().search_term).catch(() => []);
}

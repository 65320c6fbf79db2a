/*
 * Declares the router states of the search pages and the functions that load their data. The pages
 * for site content and recipes are children of `main.search` and are open only while their kind of
 * search is enabled. Page code is imported on demand, and the data functions read the term and
 * filters from the transition.
 */
import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import type { ListReply } from '../../../shared/records/common';
import type { SearchCategoryHit } from '../../../shared/records/suggestions';
import { page } from '../../../shell/page';
import type { FeatureModule, Services } from '../../../shell/services';
import { hasFacets } from '../../filters/filterOptions';
import { askForRegistration } from '../../shop/states/catalogStates';

/**
 * `searchStates` can be used above its declaration because function declarations are hoisted.
 */
export const searchComponentModule: FeatureModule = { name: 'SearchComponent', states: searchStates };

/** The results of a search: products, recipes, and pages of the retailer's web site. */
function searchStates(services: Services): ReactStateDeclaration[] {
  // `undefined` lets the transition go on. Otherwise the 404 state is shown, and `location: false`
  // leaves the requested URL in the address bar.
  const onlyIf = (isOn: boolean) =>
    isOn ? undefined : services.router.stateService.target('main.404', {}, { location: false });

  return [
    {
      name: 'main.search',
      onEnter: (transition: Transition) => askForRegistration(services, transition),
      ...page(() => import('../results/SearchPage').then((code) => code.SearchPage), {
        async fetchedRootCategories() {
          const { catalogCategoriesService } = services;
          // Must finish first: `rootCategories` returns an empty list until the categories are
          // loaded.
          await catalogCategoriesService.fetchCategories();
          return catalogCategoriesService.rootCategories();
        },
        searchCategories: (transition) => findCategories(services, transition),
      }),
    },
    {
      name: 'main.search.types',
      // A function, so that the setting is read at each transition and not when the states are
      // declared.
      redirectTo: () => onlyIf(services.searchService.isDotComEnabled()),
      ...page(() => import('../results/SearchPostsPage').then((code) => code.SearchPostsPage)),
    },
    {
      name: 'main.search.recipes',
      redirectTo: () => onlyIf(services.searchService.isRecipesEnabled()),
      ...page(() => import('../results/SearchRecipesPage').then((code) => code.SearchRecipesPage), {
        recipeTags: () => findRecipeTags(services),
        recipeCategories: async () => (await services.recipeCategoriesService.fetch()).categories,
        searchCategories(transition) {
          // The URL parameter `category_id` holds the id of a recipe category here, hence the new
          // name for the service.
          const { search_term, category_id: recipe_category_id, tags } = transition.params();
          return services.recipeCategoriesService.searchCategories({ search_term, recipe_category_id, tags });
        },
      }),
    },
  ];
}

/** The tags of recipes that can be drawn. */
async function findRecipeTags({ rest, tagsService }: Services) {
  interface RecipeTag {
    tag_name: string;
    tag_display_name: string;
  }
  const { tags } = await rest<{ tags: RecipeTag[] }>('GET', ['recipes', 'tags']);
  return tags.flatMap(({ tag_name, tag_display_name: name }) => {
    // Tags that `tagsService` does not know, or that lack an icon or a display name, are dropped
    // by the empty array. For the others, `name` comes after the spread so that the display name
    // of the reply wins.
    const tag = tagsService.byVal(tag_name);
    return name && tag?.icon ? [{ ...tag, name }] : [];
  });
}

/** Where the term is found, for filters without facets. */
async function findCategories(services: Services, transition: Transition) {
  // With facets no request is sent, and the page gets `null` instead of a list.
  if (hasFacets(services)) return null;
  const query = { keyword: transition.params().search_term };
  return (await services.rest<ListReply<SearchCategoryHit>>('GET', ['categories', 'search'], { query })).items;
}

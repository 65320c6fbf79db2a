/*
 * Describes the HTTP requests for recipes, categories, tags and saved recipes. The functions keep
 * no state and take the HTTP client from the services on each call. `RecipeCategoriesService` and
 * `SavedRecipesService` build their state from the replies.
 */
import { ignoreNotFound } from '../../../platform/http/apiFailure';
import type { Id, ListReply } from '../../../shared/records/common';
import type { Recipe, RecipeCategory, RecipeTags } from '../../../shared/records/recipe';
import type { Services } from '../../../shell/services';

export const fetchRecipe = ({ http }: Services, id: Id) => http.request<Recipe>('GET', ['recipes', id]);

export const fetchCategories = ({ http }: Services, store_id: Id | null) =>
  http.request<ListReply<RecipeCategory>>('GET', ['recipe_categories'], { query: { store_id }, needs: 'items' });

/** Returns the tags of all recipes. */
export const fetchTags = ({ http }: Services) =>
  http.request<RecipeTags>('GET', ['recipes', 'tags'], { needs: 'tags' });

/**
 * Each filter is optional, and categories and tags accept one value or several.
 */
export interface RecipeSearch {
  search_term?: string;
  recipe_category_id?: string | string[] | null;
  tags?: string | string[] | null;
}

/** Returns the categories that contain search results. Quiet, because they are only used as filters. */
export const searchCategories = ({ http }: Services, query: RecipeSearch) =>
  http.request<ListReply<{ id: Id; item_count?: number }>>('GET', ['recipe_categories', 'search'], {
    query: { ...query },
    needs: 'items',
    quiet: true,
  });

/**
 * Quiet, because `getSavedRecipes` turns a failure into `null`.
 */
export const fetchSaved = ({ http }: Services) =>
  http.request<ListReply<Recipe>>('GET', ['recipes', 'saved'], { needs: 'items', quiet: true });

/**
 * Not quiet, unlike the request for the list: the shopper asked for this change and should learn
 * that it failed.
 */
export const save = ({ http }: Services, id: Id) =>
  http.request('POST', ['recipes', 'saved', id], { body: {}, waitsForRetry: true });

/**
 * A 404 means that the recipe is no longer saved, which is the desired result.
 */
export const removeSaved = ({ http }: Services, id: Id) =>
  ignoreNotFound(http.request('DELETE', ['recipes', 'saved', id], { quiet: [404], waitsForRetry: true }));

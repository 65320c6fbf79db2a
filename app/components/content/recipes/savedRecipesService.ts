import { makeAutoObservable, observable } from 'mobx';
import type { Id } from '../../../shared/records/common';
import type { Recipe } from '../../../shared/records/recipe';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/signIn/loginContexts';
import * as api from './recipesApi';

/** One that was saved just now is known by its id alone. */
export type SavedRecipe = Pick<Recipe, 'id'> & Partial<Recipe>;

/** The recipes that the shopper keeps. */
export class SavedRecipesService {
  /** By id, so that a change redraws the cells of that recipe alone. */
  private readonly saved = observable.map<string, SavedRecipe>([], { deep: false });

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get savedRecipesList(): SavedRecipe[] {
    return [...this.saved.values()];
  }

  isSaved(id: Id) {
    return this.saved.has(String(id));
  }

  /** None when the server doesn't tell. */
  async getSavedRecipes() {
    const reply = await api.fetchSaved(this.services).catch(() => null);
    if (reply) this.take(reply.items);
    return reply?.items ?? null;
  }

  /** Rejects when a guest doesn't sign in. */
  async requireLogin() {
    const { auth, registrationService, rootScope } = this.services;
    if (auth.user?.status !== 'trial') return;
    const result = await registrationService.open('login', { loginContext: LOGIN_CONTEXTS.SAVE_RECIPE });
    if (result === 'failed') throw new Error('Nobody has signed in');
    await rootScope.reloadState();
  }

  /** The index is the recipe's place in its list, for analytics. */
  async saveRecipe(recipeId: Id, recipe: Recipe, index?: number) {
    await api.save(this.services, recipeId);
    this.saved.set(String(recipeId), { id: recipeId });
    this.report(true, recipe, index);
  }

  async removeSavedRecipe(recipeId: Id, recipe: Recipe, index?: number) {
    await api.removeSaved(this.services, recipeId);
    this.saved.delete(String(recipeId));
    this.report(false, recipe, index);
  }

  private take(recipes: Recipe[]) {
    this.saved.replace(recipes.map((recipe) => [String(recipe.id), recipe]));
  }

  private report(is_saved: boolean, recipe: Recipe, index?: number) {
    const { analytics } = this.services;
    const recipe_details = analytics.getRecipeAnalytics(recipe, index);
    analytics.logSegmentEvent('recipe.save_recipe', { is_saved, recipe_details });
  }
}

import { makeAutoObservable, observable } from 'mobx';
import type { Id } from '../../../shared/records/common';
import type { Recipe } from '../../../shared/records/recipe';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/signIn/loginContexts';
import * as api from './recipesApi';

/** The recipes that the shopper keeps. */
export class SavedRecipesService {
  /** By id, so that a change redraws the cells of that recipe alone. */
  private readonly saved = observable.map<string, Recipe>([], { deep: false });
  /** Those that the server is being told of. */
  private readonly changing = observable.set<string>();
  /** How many the server has taken. */
  private changes = 0;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'changes'>(this, { changes: false }, { deep: false });
  }

  get savedRecipesList(): Recipe[] {
    return [...this.saved.values()];
  }

  isSaved(id: Id) {
    return this.saved.has(String(id));
  }

  isChanging(id: Id) {
    return this.changing.has(String(id));
  }

  /** Keeps a recipe, or no longer. Who doesn't sign in for it, and a refusal, leave it as it is. */
  async toggle(recipe: Recipe, index?: number) {
    const key = String(recipe.id);
    const isWanted = !this.isSaved(key);
    this.changing.add(key);
    try {
      await this.requireLogin();
      // Who has just signed in may have saved it before.
      if (isWanted === this.isSaved(key)) return;
      await (isWanted ? this.saveRecipe(recipe.id, recipe, index) : this.removeSavedRecipe(recipe.id, recipe, index));
    } catch {
    } finally {
      this.changing.delete(key);
    }
  }

  /** None when the server doesn't tell. */
  async getSavedRecipes(): Promise<Recipe[] | null> {
    const { changes } = this;
    const reply = await api.fetchSaved(this.services).catch(() => null);
    // It may not know yet what has changed meanwhile.
    if (reply && changes !== this.changes) return this.getSavedRecipes();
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
    this.changes++;
    this.saved.set(String(recipeId), recipe);
    this.report(true, recipe, index);
  }

  async removeSavedRecipe(recipeId: Id, recipe: Recipe, index?: number) {
    await api.removeSaved(this.services, recipeId);
    this.changes++;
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

import { makeAutoObservable, observable } from 'mobx';
import type { Id } from '../../../shared/records/common';
import type { Recipe } from '../../../shared/records/recipe';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXT_KEY, LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import * as api from './recipesApi';

interface RecipeToSave {
  recipe: Recipe;
  index?: number;
}

/** What a guest wanted to save when he left for the page where he signs in. */
const RECIPE_TO_SAVE_KEY = 'recipeToSave';

/** The recipes that the shopper keeps. */
export class SavedRecipesService {
  /** By id, so that a change redraws the cells of that recipe alone. */
  private readonly saved = observable.map<string, Recipe>([], { deep: false });
  /** Those that the server is being told of. */
  private readonly pendingIds = observable.set<string>();
  /** How many the server has taken. */
  private changeCount = 0;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'changeCount'>(this, { changeCount: false }, { deep: false });
  }

  get savedRecipesList(): Recipe[] {
    return [...this.saved.values()];
  }

  isSaved(id: Id) {
    return this.saved.has(String(id));
  }

  isPending(id: Id) {
    return this.pendingIds.has(String(id));
  }

  /** Keeps a recipe, or no longer. Who doesn't sign in for it, and a refusal, leave it as it is. */
  async toggle(recipe: Recipe, index?: number) {
    const key = String(recipe.id);
    const shouldSave = !this.isSaved(key);
    this.pendingIds.add(key);
    try {
      await this.requireLogin({ recipe, index });
      // Who has just signed in may have saved it before.
      if (shouldSave === this.isSaved(key)) return;
      await (shouldSave ? this.saveRecipe(recipe.id, recipe, index) : this.removeSavedRecipe(recipe.id, recipe, index));
    } catch {
    } finally {
      this.pendingIds.delete(key);
    }
  }

  /** None when the server doesn't tell. */
  async getSavedRecipes(): Promise<Recipe[] | null> {
    await this.saveRecipeAfterLogin();
    const { changeCount } = this;
    const reply = await api.fetchSaved(this.services).catch(() => null);
    // It may not know yet what has changed meanwhile.
    if (reply && changeCount !== this.changeCount) return this.getSavedRecipes();
    if (reply) this.setRecipes(reply.items);
    return reply?.items ?? null;
  }

  /** Rejects when a guest doesn't sign in. */
  async requireLogin(recipeToSave: RecipeToSave) {
    const { auth, legacyStorage, registrationService, rootScope } = this.services;
    if (auth.user?.status !== 'trial') return;
    legacyStorage.setItem(RECIPE_TO_SAVE_KEY, recipeToSave);
    const result = await registrationService
      .open('login', { loginContext: LOGIN_CONTEXTS.SAVE_RECIPE })
      .finally(() => legacyStorage.removeItem(RECIPE_TO_SAVE_KEY));
    if (result === 'failed') throw new Error('Nobody has signed in');
    await rootScope.reloadState();
  }

  /** The index is the recipe's place in its list, for analytics. */
  async saveRecipe(recipeId: Id, recipe: Recipe, index?: number) {
    await api.save(this.services, recipeId);
    this.changeCount++;
    this.saved.set(String(recipeId), recipe);
    this.logChange(true, recipe, index);
  }

  async removeSavedRecipe(recipeId: Id, recipe: Recipe, index?: number) {
    await api.removeSaved(this.services, recipeId);
    this.changeCount++;
    this.saved.delete(String(recipeId));
    this.logChange(false, recipe, index);
  }

  /** Who signed in outside of the shop has come back to a new page. */
  private async saveRecipeAfterLogin() {
    const { auth, legacyStorage } = this.services;
    const recipeToSave = legacyStorage.getItem<RecipeToSave>(RECIPE_TO_SAVE_KEY);
    if (!recipeToSave) return;
    legacyStorage.removeItem(RECIPE_TO_SAVE_KEY);
    // He may have turned back, and signed in for something else later.
    const hasSignedIn = legacyStorage.getItem(LOGIN_CONTEXT_KEY) === LOGIN_CONTEXTS.SAVE_RECIPE;
    if (!hasSignedIn || auth.user?.status === 'trial') return;
    await this.saveRecipe(recipeToSave.recipe.id, recipeToSave.recipe, recipeToSave.index).catch(() => {});
  }

  private setRecipes(recipes: Recipe[]) {
    this.saved.replace(recipes.map((recipe) => [String(recipe.id), recipe]));
  }

  private logChange(is_saved: boolean, recipe: Recipe, index?: number) {
    const { analytics } = this.services;
    const recipe_details = analytics.getRecipeAnalytics(recipe, index);
    analytics.logSegmentEvent('recipe.save_recipe', { is_saved, recipe_details });
  }
}

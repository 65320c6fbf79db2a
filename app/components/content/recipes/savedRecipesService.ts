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

/** Storage key of the recipe that a guest wanted to save before the login. */
const RECIPE_TO_SAVE_KEY = 'recipeToSave';

/** The shopper's saved recipes. */
export class SavedRecipesService {
  /** By id, so that a change re-renders only the cells of that recipe. */
  private readonly saved = observable.map<string, Recipe>([], { deep: false });
  /** Ids of recipes with a pending request. */
  private readonly pendingIds = observable.set<string>();
  /** Number of successful changes. Detects stale responses. */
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

  /**
   * Saves or removes a recipe. Never rejects: the state stays unchanged if the login is cancelled or the request fails.
   */
  async toggle(recipe: Recipe, index?: number) {
    const key = String(recipe.id);
    const shouldSave = !this.isSaved(key);
    this.pendingIds.add(key);
    try {
      await this.requireLogin({ recipe, index });
      // After a login, the recipe may turn out to be saved already.
      if (shouldSave === this.isSaved(key)) return;
      await (shouldSave ? this.saveRecipe(recipe.id, recipe, index) : this.removeSavedRecipe(recipe.id, recipe, index));
    } catch {
    } finally {
      this.pendingIds.delete(key);
    }
  }

  /** Resolves to `null` if the request fails. */
  async getSavedRecipes(): Promise<Recipe[] | null> {
    await this.saveRecipeAfterLogin();
    const { changeCount } = this;
    const reply = await api.fetchSaved(this.services).catch(() => null);
    // The response may be stale if a change succeeded while the request was pending.
    if (reply && changeCount !== this.changeCount) return this.getSavedRecipes();
    if (reply) this.setRecipes(reply.items);
    return reply?.items ?? null;
  }

  /** Rejects if a guest doesn't log in. */
  async requireLogin(recipeToSave: RecipeToSave) {
    const { auth, legacyStorage, registrationService, rootScope } = this.services;
    if (auth.user?.status !== 'trial') return;
    legacyStorage.setItem(RECIPE_TO_SAVE_KEY, recipeToSave);
    const result = await registrationService
      .open('login', { loginContext: LOGIN_CONTEXTS.SAVE_RECIPE })
      .finally(() => legacyStorage.removeItem(RECIPE_TO_SAVE_KEY));
    if (result === 'failed') throw new Error('The guest has not logged in');
    await rootScope.reloadState();
  }

  /** `index` is the position in the list, for analytics. */
  async saveRecipe(recipeId: Id, recipe: Recipe, index?: number) {
    await api.save(this.services, recipeId);
    this.changeCount++;
    this.saved.set(String(recipeId), recipe);
    this.logChange(true, recipe, index);
  }

  private async removeSavedRecipe(recipeId: Id, recipe: Recipe, index?: number) {
    await api.removeSaved(this.services, recipeId);
    this.changeCount++;
    this.saved.delete(String(recipeId));
    this.logChange(false, recipe, index);
  }

  /** Handles a login on another site, after which the page is loaded again. */
  private async saveRecipeAfterLogin() {
    const { auth, legacyStorage } = this.services;
    const recipeToSave = legacyStorage.getItem<RecipeToSave>(RECIPE_TO_SAVE_KEY);
    if (!recipeToSave) return;
    legacyStorage.removeItem(RECIPE_TO_SAVE_KEY);
    // The shopper may have cancelled that login, and logged in later for another reason.
    const wasLoginForRecipe = legacyStorage.getItem(LOGIN_CONTEXT_KEY) === LOGIN_CONTEXTS.SAVE_RECIPE;
    if (!wasLoginForRecipe || auth.user?.status === 'trial') return;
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

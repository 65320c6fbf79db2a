import { makeAutoObservable, observable } from 'mobx';
import type { Id } from '../../../shared/records/common';
import type { Recipe } from '../../../shared/records/recipe';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXT_KEY, LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import * as api from './recipesApi';

interface Wish {
  recipe: Recipe;
  index?: number;
}

/** What a guest wanted to save when he left for the page where he signs in. */
const WISH = 'recipeToSave';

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
      await this.requireLogin({ recipe, index });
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
    await this.fulfilWish();
    const { changes } = this;
    const reply = await api.fetchSaved(this.services).catch(() => null);
    // It may not know yet what has changed meanwhile.
    if (reply && changes !== this.changes) return this.getSavedRecipes();
    if (reply) this.take(reply.items);
    return reply?.items ?? null;
  }

  /** Rejects when a guest doesn't sign in. */
  async requireLogin(wish: Wish) {
    const { auth, legacyStorage, registrationService, rootScope } = this.services;
    if (auth.user?.status !== 'trial') return;
    legacyStorage.setItem(WISH, wish);
    const result = await registrationService
      .open('login', { loginContext: LOGIN_CONTEXTS.SAVE_RECIPE })
      .finally(() => legacyStorage.removeItem(WISH));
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

  /** Who signed in outside of the shop has come back to a new page. */
  private async fulfilWish() {
    const { auth, legacyStorage } = this.services;
    const wish = legacyStorage.getItem<Wish>(WISH);
    if (!wish) return;
    legacyStorage.removeItem(WISH);
    // He may have turned back, and signed in for something else later.
    const hasSignedIn = legacyStorage.getItem(LOGIN_CONTEXT_KEY) === LOGIN_CONTEXTS.SAVE_RECIPE;
    if (!hasSignedIn || auth.user?.status === 'trial') return;
    await this.saveRecipe(wish.recipe.id, wish.recipe, wish.index).catch(() => {});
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

import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import type { Recipe } from '../../../shared/records/recipe';
import { type Services, useServices } from '../../../shell/services';
import { SavedRecipesService } from './savedRecipesService';

export const canSaveRecipes = ({ config }: Services) => config.enableSavedRecipes && !config.disableRecipes;

/** Returns the saved state, and the props for a button that toggles it. Must be called in an `observer`. */
export function useSavedRecipe(recipe: Recipe, index?: number) {
  const { config, get } = useServices();
  const savedRecipesService = get(SavedRecipesService);
  const isSaved = savedRecipesService.isSaved(recipe.id);
  const isPending = savedRecipesService.isPending(recipe.id);
  return {
    isSaved,
    saveIcon: `icon-${config.savedRecipesSaveIcon}` as const,
    button: {
      'aria-pressed': isSaved,
      'aria-busy': isPending || undefined,
      onClick: () => void savedRecipesService.toggle(recipe, index),
      ...ariaDisabled(isPending),
    },
  };
}

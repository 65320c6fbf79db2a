/*
 * Registers the recipe services as factories, so that importing the module doesn't create an
 * instance yet.
 */
import type { FeatureModule } from '../../../shell/services';
import { RecipeCategoriesService, SavedRecipesService } from './recipeServices';

export const recipesModule: FeatureModule = {
  name: 'app.component.recipesModule',
  services: {
    recipeCategoriesService: () => new RecipeCategoriesService(),
    savedRecipesService: () => new SavedRecipesService(),
  },
};

/*
 * Shows a recipe by its id in a full-size dialog, whose code is loaded on demand.
 */
import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Opens a recipe in a dialog. */
export class RecipeDetailsModal {
  constructor(private readonly services: Services) {}

  open(recipeId: Id) {
    const { modals } = this.services;
    // Must run before `open`, or it would dismiss the new dialog too.
    modals.dismissAll();
    modals.open(
      () => import('./details/RecipeDialog').then((code) => code.RecipeDialog),
      { recipeId },
      { windowClass: 'recipe-details-modal', size: 'full', label: texts.aria.recipeDetails },
    );
  }
}

/*
 * Loads a recipe by its id and shows its details in a dialog, with loading dots until it arrives.
 * The bar is drawn from the start, so the dialog can be closed while the request is still running.
 * If loading fails, the dialog dismisses itself. On phones the bar can also hold a home button,
 * the recipe name and the cart.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { useFetched } from '../../../../shared/hooks/useFetched';
import { Button } from '../../../../shared/kit/Button';
import { DialogBar, DialogBody } from '../../../../shared/kit/Dialog';
import { LoadingDots } from '../../../../shared/kit/Loading';
import type { DialogProps } from '../../../../shared/modals/modals';
import type { Id } from '../../../../shared/records/common';
import type { Recipe } from '../../../../shared/records/recipe';
import { withFallback } from '../../../../shared/util/withFallback';
import { useServices } from '../../../../shell/services';
import { MobileHeaderHomeButton } from '../../../nav/buttons/menuButtons';
import { NavCart } from '../../../nav/buttons/NavCart';
import { fetchRecipe } from '../recipesApi';
import { SavedRecipesService } from '../savedRecipesService';
import { texts } from '../texts';
import { RecipeDetails } from './RecipeDetails';

export const RecipeDialog = observer(function RecipeDialog({ recipeId, dismiss }: DialogProps & { recipeId: Id }) {
  const services = useServices();
  // Both requests start together, and the recipe appears after both are done, so the saved recipes
  // have been requested before the save button is drawn. They have a fallback of null because the
  // recipe can be shown without them.
  const { value: recipe, failure } = useFetched(recipeId, async () => {
    const [found] = await Promise.all([
      fetchRecipe(services, recipeId),
      withFallback(services.get(SavedRecipesService).getSavedRecipes(), null),
    ]);
    // The result of the second request is dropped here; the details don't get it from this
    // component.
    return found;
  });
  // `fetchRecipe` has already shown the error.
  const dismissDialog = useEffectEvent(() => dismiss());
  // Dismissing is a side effect and can't happen during rendering. The effect event calls the
  // current `dismiss` without making it a dependency, so a new function from the parent doesn't
  // run the effect again.
  useEffect(() => {
    if (failure) dismissDialog();
  }, [failure]);

  return (
    <>
      <RecipeDialogBar recipe={recipe} onClose={() => dismiss()} />
      <DialogBody>{recipe ? <RecipeDetails recipe={recipe} isModal /> : <LoadingDots />}</DialogBody>
    </>
  );
});

const RecipeDialogBar = observer(function RecipeDialogBar({
  recipe,
  onClose,
}: {
  /**
   * Undefined while the recipe is loading. The name in the bar is then empty.
   */
  recipe?: Recipe;
  onClose: () => void;
}) {
  const { config, mobileService } = useServices();
  // The props from `click` are spread before `onClick`, so they can't replace the handler that
  // closes the dialog.
  const { click } = useAnalyticsProps();
  const { inclueNavCart, inclueRecipeName } = config.recipeMobileHeaderSettings;
  return (
    <DialogBar className="recipe-bar">
      <Button
        variant="plain"
        round
        iconBefore="icon-close"
        aria-label={texts.aria.modalClose}
        {...click('recipe modal close button', 'click')}
        onClick={onClose}
      />
      {mobileService.isMobile && (
        <>
          {config.enableMobileHeaderHomeButton && <MobileHeaderHomeButton />}
          {/* Not a heading: `RecipeDetails` contains it. */}
          {inclueRecipeName && <strong>{recipe?.name}</strong>}
          {inclueNavCart && <NavCart />}
        </>
      )}
    </DialogBar>
  );
});

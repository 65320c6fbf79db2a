import { useEffect, useEffectEvent, useState } from 'react';
import type { Recipe } from '../../../../shared/records/recipe';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import { canSaveRecipes, useSavedRecipe } from '../useSavedRecipe';

/** In milliseconds. Keeps the prompt visible after a click on its save button, as feedback. */
const PROMPT_HIDE_DELAY = 500;

const hasProducts = ({ products = {} }: Recipe) =>
  [products.fresh, products.mealkitOptions, products.pantry, products.other].some((group) => group?.length);

/** State and actions of a recipe, for all layouts. Must be called in an `observer`. */
export function useRecipe(recipe: Recipe, index?: number) {
  const services = useServices();
  const { analytics, modals } = services;
  const saving = useSavedRecipe(recipe, index);
  // `saved_count` includes this shopper if the recipe was saved when it was fetched.
  const [wasSaved] = useState(saving.isSaved);
  const savedCount = (recipe.saved_count ?? 0) + Number(saving.isSaved) - Number(wasSaved);
  const prompt = useSavePrompt(saving.isSaved);

  const logView = useEffectEvent(() => {
    const recipe_details = analytics.getRecipeAnalytics(recipe, index);
    analytics.logSegmentEvent('recipe.view_recipe', { recipe_details });
    analytics.logRecipeDetailsView(recipe);
  });
  useEffect(() => logView(), []);

  return {
    ...saving,
    recipe,
    savedCount,
    prompt,
    canSave: canSaveRecipes(services),
    openCookingMode: () =>
      void modals.open(
        () => import('./CookingModeDialog').then((code) => code.CookingModeDialog),
        { recipe },
        { windowClass: 'cooking-mode-modal', size: 'full', label: texts.cookingMode, staysOpenOffline: true },
      ),
    openProducts: hasProducts(recipe)
      ? () =>
          void modals.open(
            () => import('./ShopThisRecipeDialog').then((code) => code.ShopThisRecipeDialog),
            { products: recipe.products },
            { windowClass: 'shop-this-recipe-modal', size: 'full', label: texts.shopThisRecipe },
          )
      : undefined,
  };
}

export type RecipeState = ReturnType<typeof useRecipe>;

/** Suggests saving the recipe after a product was added to the cart, until the shopper closes the prompt. */
function useSavePrompt(isSaved: boolean) {
  const { rootScope } = useServices();
  const [isShown, setShown] = useState(false);
  const [isClosed, setClosed] = useState(false);

  // Not for a saved recipe: the button of the prompt is a toggle and would remove it.
  const showPrompt = useEffectEvent(() => setShown((wasShown) => wasShown || !isSaved));
  useEffect(
    () =>
      rootScope.on('cartService', (...[event, item]) => {
        if (event === 'add' && item?.quantity !== 0) showPrompt();
      }),
    [rootScope],
  );
  useEffect(() => {
    if (!isSaved) return;
    const timer = setTimeout(() => setShown(false), PROMPT_HIDE_DELAY);
    return () => clearTimeout(timer);
  }, [isSaved]);

  return { isShown: isShown && !isClosed, close: () => setClosed(true) };
}

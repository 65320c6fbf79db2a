/*
 * Stacks a recipe in one column and puts its longer parts into tabs. The selected tab is local
 * state, while the recipe, saving, cooking mode and shopping come from the `RecipeState` of
 * `useRecipe`. The rating in the head is a shortcut that selects the reviews tab and scrolls to
 * it. In a dialog the back button is left out, since the dialog has its own close button.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { Button } from '../../../../shared/kit/Button';
import { FontIcon } from '../../../../shared/kit/Icon';
import { Tabs } from '../../../../shared/kit/Tabs';
import { useServices } from '../../../../shell/services';
import { NutritionTable } from '../../../product/nutrition/NutritionTable';
import { texts } from '../texts';
import { RecipeHead } from './RecipeHead';
import { RecipeMeta } from './RecipeMeta';
import { ProductRows, RecipeIngredients, RecipeReviews, RecipeSteps } from './RecipeParts';
import { SavePrompt } from './SavePrompt';
import type { RecipeState } from './useRecipe';

/**
 * Each key needs an entry in `tabs` and a matching branch in the content below. A key with only
 * one of them gives an empty tab or content that can't be reached.
 */
type RecipeTab = 'ingredients' | 'directions' | 'nutrition' | 'reviews';

/** Layout for phones: one column, with ingredients and directions in tabs. */
export const PhoneRecipe = observer(function PhoneRecipe({ isModal, ...state }: RecipeState & { isModal?: boolean }) {
  // `openProducts` can be absent, and then the ingredients tab has no shopping button.
  const { recipe, openProducts } = state;
  const { config, utilService } = useServices();
  // Starts with a tab that is present for every recipe, unlike nutrition and reviews.
  const [tab, setTab] = useState<RecipeTab>('ingredients');
  // Points to the section around the tabs, which is rendered whatever tab is selected.
  const extras = useRef<HTMLElement>(null);
  // Meal kits get their own section above the tabs, which is omitted when there are none.
  const kit = recipe.products?.mealkit ?? [];
  // The order here is the order on screen. Nutrition needs at least one nutrient, and reviews need
  // the setting, so a recipe without nutrients and with reviews disabled has just two tabs. `as
  // const` keeps the keys of the optional entries as literals, so that they fit `RecipeTab`.
  const tabs: { key: RecipeTab; label: string }[] = [
    { key: 'ingredients', label: texts.ingredients },
    { key: 'directions', label: texts.recipeDirections },
    ...(recipe.nutrients?.length ? [{ key: 'nutrition' as const, label: texts.nutritionInformationShort }] : []),
    ...(config.userReviews.enabled ? [{ key: 'reviews' as const, label: texts.reviews }] : []),
  ];

  // Reached through the rating in `RecipeHead`, which is shown under the same setting as the
  // reviews tab, so the selected tab exists. `setTab` only schedules a render, and the scrolling
  // starts before the reviews are drawn. This works because the target is the surrounding section
  // and not the reviews themselves.
  function openReviews() {
    setTab('reviews');
    utilService.scrollIntoView(extras.current);
  }

  return (
    <div className="recipe-view">
      {!isModal && (
        <Button
          variant="plain"
          round
          iconBefore="icon-back"
          aria-label={texts.aria.back}
          onClick={() => utilService.goBack()}
        />
      )}
      <RecipeHead recipe={recipe} onReviews={openReviews} />
      {kit.length > 0 && (
        <section className="recipe-products">
          <h2>{texts.recipeProductsFeaturedMealkit}</h2>
          <ProductRows products={kit} />
        </section>
      )}
      <section className="recipe-scratch">
        <h2>{texts.recipeProductsFeaturedTitle}</h2>
        <RecipeMeta prepInfo={recipe.preparation_information} />
        {state.canSave && <SaveRow {...state} />}
      </section>
      <section ref={extras} id="recipe-details-extras">
        <Tabs tabs={tabs} value={tab} onChange={setTab} label={recipe.name}>
          {tab === 'ingredients' && (
            <>
              {openProducts && (
                <Button fullWidth iconBefore="icon-cart" onClick={openProducts}>
                  {texts.recipe.shopIngredients}
                </Button>
              )}
              <RecipeIngredients
                ingredients={recipe.ingredients}
                ingredientServings={recipe.preparation_information.serving_size}
              />
            </>
          )}
          {tab === 'directions' && (
            <>
              <Button fullWidth onClick={state.openCookingMode}>
                {texts.enterCookingMode}
              </Button>
              <RecipeSteps directions={recipe.directions} />
            </>
          )}
          {tab === 'nutrition' && <NutritionTable nutrients={recipe.nutrients} />}
          {tab === 'reviews' && <RecipeReviews recipe={recipe} />}
        </Tabs>
      </section>
    </div>
  );
});

/**
 * The button text is the count, if there is one: 12 saves give `savedBy` and 12, while 0 or a
 * missing count gives `saveRecipe`. The text therefore doesn't tell whether this user saved the
 * recipe; the checkmark does. The prompt disappears as soon as the recipe is saved.
 */
const SaveRow = observer(function SaveRow({ isSaved, savedCount, prompt, saveIcon, button }: RecipeState) {
  const { promptPrimary, savedBy, saveRecipe } = texts.savedRecipes;
  return (
    <div className="recipe-save-row">
      <Button variant="outline" iconBefore={saveIcon} {...button}>
        {savedCount ? `${savedBy} ${savedCount}` : saveRecipe}
        {isSaved && <FontIcon className="icon-checkmark" />}
      </Button>
      {prompt.isShown && !isSaved && <SavePrompt text={promptPrimary} onClose={prompt.close} role="status" />}
    </div>
  );
});

/*
 * Arranges a recipe in two or three columns, depending on whether recipes can be saved. All data
 * and actions come in through the `RecipeState` of `useRecipe`, and the parts shared with the
 * phone layout only display them. The save column also holds the prompts to save and the meal
 * kits. It tracks whether its button is on screen to decide how to prompt.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useElementInView } from '../../../../shared/hooks/useElementInView';
import { Button } from '../../../../shared/kit/Button';
import { FontIcon } from '../../../../shared/kit/Icon';
import { useServices } from '../../../../shell/services';
import { ProductCell } from '../../../product/cell/ProductCell';
import { NutritionTable } from '../../../product/nutrition/NutritionTable';
import { texts } from '../texts';
import { RecipeHead } from './RecipeHead';
import { RecipeMeta } from './RecipeMeta';
import { RecipeIngredients, RecipeProducts, RecipeReviews, RecipeSteps } from './RecipeParts';
import { SavePrompt } from './SavePrompt';
import type { RecipeState } from './useRecipe';

/** Layout for desktops: facts, recipe and actions in columns. */
export const DesktopRecipe = observer(function DesktopRecipe(state: RecipeState) {
  // `canSave` controls both the column count and the save column itself, so the two have to change
  // together.
  const { recipe, canSave, openCookingMode } = state;
  const { config, utilService } = useServices();
  // Set only while reviews are enabled. The rating button in `RecipeHead`, which triggers the
  // scrolling, depends on the same setting, so the target exists when it is clicked.
  const extras = useRef<HTMLDivElement>(null);
  return (
    <div className="recipe-view" data-columns={canSave ? 3 : 2}>
      {canSave && <SaveSection {...state} />}
      <div className="recipe-main">
        <RecipeHead recipe={recipe} onReviews={() => utilService.scrollIntoView(extras.current)} />
        <RecipeProducts products={recipe.products} />
        <section className="recipe-directions">
          <h2>{texts.recipeDirections}</h2>
          <Button variant="outline" size="small" onClick={openCookingMode}>
            {texts.enterCookingMode}
          </Button>
          <RecipeSteps directions={recipe.directions} />
        </section>
        {config.userReviews.enabled && (
          <div ref={extras} id="recipe-details-extras">
            <RecipeReviews recipe={recipe} />
          </div>
        )}
      </div>
      <div className="recipe-facts">
        <RecipeMeta prepInfo={recipe.preparation_information} />
        <RecipeIngredients ingredients={recipe.ingredients} />
        <NutritionTable nutrients={recipe.nutrients} />
      </div>
    </div>
  );
});

/** Save button and meal kits. */
const SaveSection = observer(function SaveSection({ recipe, isSaved, savedCount, prompt, ...state }: RecipeState) {
  // Wraps the button at its normal place in the column, not the copy in the floating prompt.
  const saveButton = useRef<HTMLDivElement>(null);
  // While the button is in view, an unsaved recipe gets the prompt beside it, and the floating one
  // is inert, so that it can't be focused or clicked. Once the button is scrolled away, the first
  // prompt goes and the floating one becomes usable. Saving hides only the first directly; the
  // second depends on `prompt.isShown` alone.
  const isInView = useElementInView(saveButton);
  const { savedBy, promptPrimary, promptSecondary } = texts.savedRecipes;
  // A count of 1 takes `person`, and 2 or more take `people`. A count that is 0 or missing shows
  // `firstToSave` instead of a number.
  const { firstToSave, mealkit, people, person } = texts.recipe;
  // `RecipeProducts` leaves out this group, so the kits don't appear twice on the page.
  const kit = recipe.products?.mealkit ?? [];
  // One element used in two places. React mounts a separate button for each, and both show the
  // same state because they get the same props.
  const save = <SaveButton {...{ ...state, isSaved }} />;
  return (
    <aside className="recipe-keeping">
      {prompt.isShown && isInView && !isSaved && (
        <SavePrompt text={promptPrimary} onClose={prompt.close} role="status" />
      )}
      {prompt.isShown && (
        <SavePrompt text={promptSecondary} onClose={prompt.close} className="recipe-prompt-floating" inert={isInView}>
          {save}
        </SavePrompt>
      )}
      <div ref={saveButton}>{save}</div>
      <p>{savedCount ? `${savedBy} ${savedCount} ${savedCount === 1 ? person : people}` : firstToSave}</p>
      {kit.length > 0 && (
        <section>
          <h2>{mealkit}</h2>
          {kit.map((product) => (
            <ProductCell key={product.id} product={product} productDetailsModalLink />
          ))}
        </section>
      )}
    </aside>
  );
});

/**
 * The saved state shows in three ways: the outline style, the text and the checkmark. The props in
 * `button` come last and override the ones before them.
 */
const SaveButton = observer(({ isSaved, saveIcon, button }: Pick<RecipeState, 'isSaved' | 'saveIcon' | 'button'>) => (
  <Button iconBefore={saveIcon} variant={isSaved ? 'outline' : 'filled'} {...button}>
    {isSaved ? texts.savedRecipes.savedRecipe : texts.savedRecipes.saveRecipe}
    {isSaved && <FontIcon className="icon-checkmark" />}
  </Button>
));

/*
 * Shows a recipe for use while cooking, in one of two forms chosen by device. Phones get a tab for
 * the ingredients and one for the directions, where buttons move through the steps. Other devices
 * get everything at once, with a checkbox for each step. Both forms keep their progress in
 * component state, so it is lost when the dialog unmounts.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Button } from '../../../../shared/kit/Button';
import { Checkbox } from '../../../../shared/kit/Checkbox';
import { DialogBar, DialogBody, DialogFooter, DialogHeader } from '../../../../shared/kit/Dialog';
import { Tabs } from '../../../../shared/kit/Tabs';
import type { DialogProps } from '../../../../shared/modals/modals';
import type { Recipe } from '../../../../shared/records/recipe';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';
import './CookingModeDialog.css';
import { RecipeIngredients } from './RecipeParts';

interface CookingModeDialogProps extends DialogProps {
  recipe: Recipe;
}

/** Shows only ingredients and directions. The progress is not stored. */
export const CookingModeDialog = observer((props: CookingModeDialogProps) =>
  useServices().mobileService.isMobile ? <StepByStep {...props} /> : <AllSteps {...props} />,
);

/** One step at a time, with large text and buttons. */
const StepByStep = observer(function StepByStep({ recipe, dismiss }: CookingModeDialogProps) {
  // A recipe without directions gets an empty list, and the footer with the step buttons stays
  // away for lists of fewer than two steps.
  const { directions = [], ingredients, name, preparation_information } = recipe;
  const [tab, setTab] = useState<'ingredients' | 'directions'>('directions');
  // Counts from 1, as displayed, so the text is at `directions[step - 1]`. With 5 directions,
  // "Previous" is missing at step 1 and "Next" at step 5, which keeps the number in range. The
  // state lives outside the tabs, so a look at the ingredients doesn't reset the step.
  const [step, setStep] = useState(1);
  const heading = useRef<HTMLHeadingElement>(null);
  // Remembers the step of the last effect run. It starts with the initial step, so opening the
  // dialog doesn't move the focus to the heading.
  const previousStep = useRef(step);
  useEffect(() => {
    // After "Next" from step 1, the ref still holds 1 while `step` is 2, so the heading gets the
    // focus and its new number can be read out. This also gives the focus a place when the pressed
    // button disappears at the first or last step. The heading can take it only because of its
    // `tabIndex` of -1.
    if (previousStep.current !== step) heading.current?.focus();
    previousStep.current = step;
  }, [step]);

  return (
    <div className="cooking-mode">
      <DialogHeader onClose={() => dismiss()}>
        <small>{texts.cookingMode}</small>
        {name}
      </DialogHeader>
      <DialogBody>
        <Tabs
          tabs={[
            { key: 'ingredients', label: texts.ingredients },
            { key: 'directions', label: texts.recipeDirections },
          ]}
          value={tab}
          onChange={setTab}
          label={texts.cookingMode}
        >
          {tab === 'ingredients' ? (
            <RecipeIngredients ingredients={ingredients} ingredientServings={preparation_information.serving_size} />
          ) : (
            <>
              <h2 ref={heading} id="step-counter-heading" tabIndex={-1}>
                {texts.recipe.step} {step}/{directions.length}
              </h2>
              <p>{directions[step - 1]}</p>
            </>
          )}
        </Tabs>
      </DialogBody>
      {tab === 'directions' && directions.length > 1 && (
        <DialogFooter>
          {step > 1 && (
            <Button variant="outline" size="large" iconBefore="icon-chevron-left" onClick={() => setStep(step - 1)}>
              {texts.recipe.previous}
            </Button>
          )}
          {step < directions.length && (
            <Button size="large" iconAfter="icon-chevron-right" onClick={() => setStep(step + 1)}>
              {texts.recipe.next}
            </Button>
          )}
        </DialogFooter>
      )}
    </div>
  );
});

const AllSteps = observer(function AllSteps({
  recipe: { directions = [], ingredients, name },
  dismiss,
}: CookingModeDialogProps) {
  // Holds positions in `directions`, counted from 0, and not texts, so two steps with the same
  // wording are ticked separately.
  const [completedSteps, setCompletedSteps] = useState<readonly number[]>([]);
  // Builds a new array each time, because React ignores a state update with the same reference.
  // From [0, 2], toggling 2 gives [0] and toggling 1 gives [0, 2, 1]. The order has no meaning,
  // since the checkboxes only ask whether a position is included.
  const toggle = (step: number) =>
    setCompletedSteps(
      completedSteps.includes(step)
        ? completedSteps.filter((completed) => completed !== step)
        : [...completedSteps, step],
    );
  return (
    <div className="cooking-mode">
      <DialogBar>
        <h1>{name}</h1>
        <Button variant="outline" onClick={() => dismiss()}>
          {texts.exitCookingMode}
        </Button>
      </DialogBar>
      <DialogBody>
        <RecipeIngredients ingredients={ingredients} />
        <fieldset>
          <legend>{texts.recipeDirections}</legend>
          {directions.map((text, step) => (
            <Checkbox
              key={step}
              labelText={text}
              checked={completedSteps.includes(step)}
              onChange={() => toggle(step)}
            />
          ))}
        </fieldset>
      </DialogBody>
    </div>
  );
});

import { observer } from 'mobx-react-lite';
import type { Recipe } from '../../../../shared/records/recipe';
import { useServices } from '../../../../shell/services';
import { DesktopRecipe } from './DesktopRecipe';
import { PhoneRecipe } from './PhoneRecipe';
import './RecipeDetails.css';
import { useRecipe } from './useRecipe';

interface RecipeDetailsProps {
  recipe: Recipe;
  /** Its place in the list that it was opened from. */
  index?: number;
  isModal?: boolean;
}

/** All that the shop says about a recipe, and what one can do with it. */
export const RecipeDetails = observer(function RecipeDetails({ recipe, index, isModal }: RecipeDetailsProps) {
  const { isMobile } = useServices().mobileService;
  const shown = useRecipe(recipe, index);
  return isMobile ? <PhoneRecipe {...shown} isModal={isModal} /> : <DesktopRecipe {...shown} />;
});

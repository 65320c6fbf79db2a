import { observer } from 'mobx-react-lite';
import type { Recipe } from '../../../../shared/records/recipe';
import { useServices } from '../../../../shell/services';
import { DesktopRecipe } from './DesktopRecipe';
import { PhoneRecipe } from './PhoneRecipe';
import './RecipeDetails.css';
import { useRecipe } from './useRecipe';

interface RecipeDetailsProps {
  recipe: Recipe;
  /** Position in the list from which it was opened. */
  index?: number;
  isModal?: boolean;
}

/** Content of the recipe page and of the recipe dialog. */
export const RecipeDetails = observer(function RecipeDetails({ recipe, index, isModal }: RecipeDetailsProps) {
  const { isMobile } = useServices().mobileService;
  const state = useRecipe(recipe, index);
  return isMobile ? <PhoneRecipe {...state} isModal={isModal} /> : <DesktopRecipe {...state} />;
});

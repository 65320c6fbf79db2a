import { observer } from 'mobx-react-lite';
import { WindowBody, WindowHeader } from '../../../../shared/kit/Window';
import type { WindowProps } from '../../../../shared/modals/modals';
import type { Recipe } from '../../../../shared/records/recipe';
import { texts } from '../texts';
import { RecipeProducts } from './RecipeParts';

/** The goods for a recipe, on phones. */
export const ShopThisRecipeWindow = observer(({ products, dismiss }: WindowProps & Pick<Recipe, 'products'>) => (
  <>
    <WindowHeader closeLabel={texts.aria.modalClose} onClose={() => dismiss()}>
      {texts.shopThisRecipe}
    </WindowHeader>
    <WindowBody>
      <RecipeProducts products={products} />
    </WindowBody>
  </>
));

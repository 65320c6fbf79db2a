import { observer } from 'mobx-react-lite';
import { DialogBody, DialogHeader } from '../../../../shared/kit/Dialog';
import type { DialogProps } from '../../../../shared/modals/modals';
import type { Recipe } from '../../../../shared/records/recipe';
import { texts } from '../texts';
import { RecipeProducts } from './RecipeParts';

/** The products for a recipe, on phones. */
export const ShopThisRecipeDialog = observer(({ products, dismiss }: DialogProps & Pick<Recipe, 'products'>) => (
  <>
    <DialogHeader closeLabel={texts.aria.modalClose} onClose={() => dismiss()}>
      {texts.shopThisRecipe}
    </DialogHeader>
    <DialogBody>
      <RecipeProducts products={products} />
    </DialogBody>
  </>
));

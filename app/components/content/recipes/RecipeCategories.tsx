/*
 * Draws a list with one card for each visible child category of a recipe category, and below the
 * card a text link for each of that category's own children. Promoted entries come first, but of
 * these a tile appears just for the saved recipes. Both lists pass through the same category
 * filter, and card and text links lead to the same page state.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import type { ShopTree } from '../../../shared/records/shopTree';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { CategoryCard } from '../../product/layout/CategoryCard';
import { useCategoryFilter } from '../../shop/home/categoryFilter';
import '../../shop/home/Subcategories.css';
import { SavedRecipesTile } from './SavedRecipesTile';
import { texts } from './texts';

const CATEGORY_PAGE = 'main.shop.recipes.category';

/** The child categories of a recipe category, with links to their own children. */
export const RecipeCategories = observer(function RecipeCategories({ tree }: { tree: ShopTree }) {
  // The analytics service logs clicks on the cards, while `click` gives the text links props to
  // spread.
  const { analytics } = useServices();
  const { click } = useAnalyticsProps();
  const isShown = useCategoryFilter();
  const { children, promoted } = tree;
  // An undefined `promoted` doesn't count as empty: the message needs a list that is present and
  // has no entries. Without `promoted` and children, the result is an empty `ul`.
  if (!children.length && promoted && !promoted.length) return <p>{texts.noItemsFound}</p>;
  return (
    <ul className="shop-subcategories">
      {promoted?.filter(isShown).map(
        (entry) =>
          entry.tile === 'saved-recipes' && (
            <li key={entry.tile}>
              <SavedRecipesTile cell={entry} />
            </li>
          ),
      )}
      {children.filter(isShown).map((category) => (
        <li key={category.id}>
          <CategoryCard
            category={category}
            type="recipe"
            href={CATEGORY_PAGE}
            onClick={() => analytics.logEvent('recipes subcategories image link', 'click')}
          />
          {category.children?.map(({ id, name }) => (
            <StateLink
              key={id}
              to={CATEGORY_PAGE}
              params={{ recipe_category_id: id, page: null }}
              {...click('recipes subcategories text link', 'click')}
            >
              {name}
            </StateLink>
          ))}
        </li>
      ))}
    </ul>
  );
});

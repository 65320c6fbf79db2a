/*
 * Holds the building blocks that the phone and desktop layouts and the cooking mode put together:
 * ingredients, directions, products and reviews. They have no state of their own and draw what
 * they are given. Missing lists count as empty, so callers can pass optional fields of a recipe
 * directly.
 */
import { observer } from 'mobx-react-lite';
import type { StoreProduct } from '../../../../shared/records/product';
import type { Recipe } from '../../../../shared/records/recipe';
import { useServices } from '../../../../shell/services';
import { RelatedProduct } from '../../../product/related/RelatedProduct';
import { UserReviews } from '../../../product/reviews/UserReviews';
import { texts } from '../texts';

interface RecipeIngredientsProps {
  ingredients?: string[];
  /**
   * Has an effect only on phones; elsewhere `RecipeMeta` shows the servings.
   */
  ingredientServings?: number;
}

/**
 * The heading is left out on phones, where the label of the tab already says the same.
 */
export const RecipeIngredients = observer(function RecipeIngredients({
  ingredients = [],
  ingredientServings,
}: RecipeIngredientsProps) {
  const { isMobile } = useServices().mobileService;
  return (
    <div className="recipe-ingredients">
      {!isMobile && <h2>{texts.ingredients}</h2>}
      {isMobile && ingredientServings && (
        <p>
          {texts.recipe.servings}: {ingredientServings}
        </p>
      )}
      <ul>
        {ingredients.map((line, index) => (
          <li key={index}>{line}</li>
        ))}
      </ul>
    </div>
  );
});

/**
 * The position serves as the key because two steps can have the same text. That is enough for a
 * list that is only displayed and not reordered.
 */
export const RecipeSteps = ({ directions = [] }: Pick<Recipe, 'directions'>) => (
  <ol className="recipe-steps">
    {directions.map((step, index) => (
      <li key={index}>{step}</li>
    ))}
  </ol>
);

interface ProductRowsProps {
  products: StoreProduct[];
  location?: string;
}

export const ProductRows = ({ products, location }: ProductRowsProps) => (
  <ul>
    {products.map((product, index) => (
      <li key={product.id}>
        <RelatedProduct product={product} location={location} index={index} horizontalLayout />
      </li>
    ))}
  </ul>
);

const LOCATION = 'Shop This Recipe Mobile Modal';

/**
 * Pairs a key of `products` with the key of its title in `texts`, in the order of the sections on
 * screen. `as const` keeps the literal keys, so that TypeScript can check both lookups. The
 * `mealkit` group is not listed, because the layouts show it themselves.
 */
const GROUPS = [
  ['mealkitOptions', 'recipeProductsFeaturedMealkitOptions'],
  ['fresh', 'recipeProductsFeaturedFresh'],
  ['pantry', 'recipeProductsFeaturedPantry'],
  ['other', 'recipeProductsFeaturedOther'],
] as const;

/** The products for a recipe, in groups. */
export const RecipeProducts = observer(function RecipeProducts({ products = {} }: Pick<Recipe, 'products'>) {
  return GROUPS.map(([group, title]) => {
    const groupProducts = products[group];
    // Covers a missing group as well as an empty one, so no heading with "(0)" appears.
    if (!groupProducts?.length) return null;
    return (
      <section key={group} className="recipe-products">
        <h2>
          {texts[title]} ({groupProducts.length})
        </h2>
        <ProductRows products={groupProducts} location={LOCATION} />
      </section>
    );
  });
});

/**
 * Falls back to the internal id if the recipe has no external one, so `UserReviews` gets a value
 * for both.
 */
export const RecipeReviews = ({ recipe: { id, ext_id } }: { recipe: Recipe }) => (
  <UserReviews reviewType="recipes" entityId={id} entityExtId={ext_id ?? id} />
);

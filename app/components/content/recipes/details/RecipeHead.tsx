/*
 * Renders the top part of a recipe, which the phone and desktop layouts share. It only displays
 * the recipe: a click on the rating goes to `onReviews`, and each layout decides how to bring the
 * reviews into view. Rating, tags and description are left out when they are disabled or missing.
 */
import { observer } from 'mobx-react-lite';
import type { CSSProperties } from 'react';
import { Image } from '../../../../shared/kit/Image';
import type { Recipe } from '../../../../shared/records/recipe';
import { useServices } from '../../../../shell/services';
import { TagStyle } from '../../../filters/tags/TagStyle';
import { ProductRating } from '../../../product/ratings/ProductRating';

interface RecipeHeadProps {
  recipe: Recipe;
  /** Called to show the reviews. */
  onReviews: () => void;
}

/** Title, rating, tags, description and image of a recipe. */
export const RecipeHead = observer(function RecipeHead({ recipe, onReviews }: RecipeHeadProps) {
  // `tagsService` supplies the tag colors. An unknown tag has no color, and React then leaves out
  // the custom property. The style needs a cast because `CSSProperties` doesn't know custom
  // properties.
  const { config, imageURLService, tagsService } = useServices();
  // `tags` is an object that contains the list, hence `tags.tags`. The icon of a tag is hidden
  // from screen readers, because its name follows as text.
  const { name, description, recipe_rating, tags } = recipe;
  const { icons, label } = config.userReviews.styles.pdp;
  return (
    <header className="recipe-head">
      <h1>{name}</h1>
      {config.userReviews.enabled && (
        <button type="button" className="recipe-stars" onClick={onReviews}>
          <ProductRating
            ratingAverage={recipe_rating?.average_rating}
            ratingCount={recipe_rating?.user_count}
            ratingProps={icons}
            labelStyles={label}
            clickable
          />
        </button>
      )}
      {tags && tags.tags.length > 0 && (
        <ul className="recipe-tags">
          {tags.tags.map(({ tag_name, tag_display_name }) => (
            <li
              key={tag_name}
              title={tag_display_name}
              style={{ '--tag-color': tagsService.byVal(tag_name)?.color } as CSSProperties}
            >
              <TagStyle tag={tag_name} aria-hidden /> {tag_display_name}
            </li>
          ))}
        </ul>
      )}
      {description && <p>{description}</p>}
      <Image src={imageURLService.getRecipeImageURL(recipe, 'rectangle')} alt={name} fillStyle="cover" eager />
    </header>
  );
});

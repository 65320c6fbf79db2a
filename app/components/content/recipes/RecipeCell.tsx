/*
 * Shows one recipe of a list as a card with picture, name, total time, rating, save button and
 * tags. Picture and name both go through `RecipeLink`, which decides between a link to the recipe
 * page and a button that opens the dialog. The save button keeps its state in `useSavedRecipe`,
 * apart from the rest of the card. Rating and save button depend on the configuration and on
 * `canSaveRecipes`.
 */
import { observer } from 'mobx-react-lite';
import type { MouseEvent, ReactNode } from 'react';
import { secondsToHoursMins } from '../../../shared/filters/dates';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { Image } from '../../../shared/kit/Image';
import { Tooltip } from '../../../shared/kit/Tooltip';
import type { Recipe } from '../../../shared/records/recipe';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { TagStyle } from '../../filters/tags/TagStyle';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';
import { ProductRating } from '../../product/ratings/ProductRating';
import { RecipeDetailsModal } from './recipeDetailsModal';
import { getRecipeParams, RECIPE_PAGE } from './recipeLinks';
import './RecipeCell.css';
import { texts } from './texts';
import { canSaveRecipes, useSavedRecipe } from './useSavedRecipe';

/**
 * Tags beyond this number are only counted: with 8 tags, the cell shows the first 6 and then "+
 * 2". With exactly 6 there is no counter.
 */
const TAG_LIMIT = 6;

interface RecipeCellProps {
  recipe: Recipe;
  /** Position in the list, starting at 0. */
  index?: number;
  /**
   * Chooses the dialog instead of the recipe page, for the picture as well as for the name.
   */
  openDetailsInModal?: boolean;
  /** Breadcrumbs of the category that contains the list. */
  breadcrumbs?: Breadcrumb[];
}

export const RecipeCell = observer(function RecipeCell({
  recipe,
  index,
  openDetailsInModal,
  breadcrumbs,
}: RecipeCellProps) {
  const services = useServices();
  const { config, imageURLService, tagsService } = services;
  const { click } = useAnalyticsProps();
  // The default covers only a missing time, which is then formatted as 0 seconds.
  const { total_time = 0 } = recipe.preparation_information;
  // A recipe without tags gets an empty list, so the checks on its length below need no further
  // guard.
  const tags = recipe.tags?.tags ?? [];
  const { icons, label } = config.userReviews.styles.productCell;
  // Shared by the picture and the name, so that both open the same target. The picture is hidden
  // from screen readers and left out of the tab order, because otherwise each recipe would be
  // announced and focused twice.
  const link = { recipe, breadcrumbs, openDetailsInModal };
  return (
    <article className="recipe-cell">
      <RecipeLink
        {...link}
        index={index}
        className="recipe-cell-picture"
        tabIndex={-1}
        aria-hidden
        {...click('recipe cell', 'click')}
      >
        <Image src={imageURLService.getRecipeImageURL(recipe, 'square')} alt={recipe.name} fillStyle="cover" />
      </RecipeLink>
      <h2 title={recipe.name}>
        <RecipeLink {...link}>{recipe.name}</RecipeLink>
      </h2>
      <p>
        {texts.recipeReadyIn} {secondsToHoursMins(total_time)}
      </p>
      {config.userReviews.enabled && (
        <ProductRating
          ratingAverage={recipe.recipe_rating?.average_rating}
          ratingCount={recipe.recipe_rating?.user_count}
          showAverage={false}
          ratingProps={icons}
          labelStyles={label}
        />
      )}
      {canSaveRecipes(services) && <SaveToggle recipe={recipe} index={index} />}
      {tags.length > 0 && (
        <div className="recipe-cell-tags">
          {tags.slice(0, TAG_LIMIT).map(({ tag_name, tag_display_name }) => (
            <TagStyle key={tag_name} tag={tag_name} title={tag_display_name || tagsService.getName(tag_name)} />
          ))}
          {tags.length > TAG_LIMIT && <span>+ {tags.length - TAG_LIMIT}</span>}
        </div>
      )}
    </article>
  );
});

interface RecipeLinkProps extends RecipeCellProps {
  className?: string;
  tabIndex?: number;
  'aria-hidden'?: boolean;
  /**
   * Runs in the capture phase, so it works next to the `onClick` of the dialog button and doesn't
   * replace it.
   */
  onClickCapture?: (event: MouseEvent) => void;
  children: ReactNode;
}

/** Links to the recipe page, or opens the recipe in a dialog. */
const RecipeLink = observer(function RecipeLink({
  recipe,
  index,
  breadcrumbs,
  openDetailsInModal,
  ...linkProps
}: RecipeLinkProps) {
  const { get } = useServices();
  // The props taken out above must not end up in `linkProps`, since these are spread onto a plain
  // `button` in the other case. Index and breadcrumbs matter only for the link, where they become
  // page parameters.
  if (!openDetailsInModal)
    return <StateLink to={RECIPE_PAGE} params={getRecipeParams(recipe, { index, breadcrumbs })} {...linkProps} />;
  // The dialog receives just the id and loads the recipe itself.
  return <button type="button" onClick={() => get(RecipeDetailsModal).open(recipe.id)} {...linkProps} />;
});

/** A separate component, so that saving a recipe doesn't re-render the whole cell. */
const SaveToggle = observer(function SaveToggle({ recipe, index }: Pick<RecipeCellProps, 'recipe' | 'index'>) {
  const { isMobile } = useServices().mobileService;
  // `button` holds the props that make the button work. It is spread last, so its values win over
  // the ones set before it.
  const { isSaved, saveIcon, button } = useSavedRecipe(recipe, index);
  // The label for screen readers stays the same in both states and contains the recipe name, which
  // tells the buttons of a list apart. The tooltip names the action that fits the current state.
  const { saveRecipe, toggleSaveRecipe, unsaveRecipe } = texts.aria;
  return (
    <Tooltip content={isSaved ? unsaveRecipe : saveRecipe} disabled={isMobile}>
      <Button
        variant="outline"
        round
        className="recipe-cell-save"
        iconBefore={saveIcon}
        aria-label={`${toggleSaveRecipe} ${recipe.name}`}
        {...button}
      >
        {isSaved && <FontIcon className="icon-checkmark" />}
      </Button>
    </Tooltip>
  );
});

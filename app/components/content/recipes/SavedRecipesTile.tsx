/*
 * Draws a tile that links to the saved recipes and takes its name and target state from a
 * navigation entry. The recipes come from `SavedRecipesService` and decide whether the tile shows
 * their images or a single configured icon.
 */
import { observer } from 'mobx-react-lite';
import { ImageTile } from '../../../shared/kit/ImageTile';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import { SavedRecipesService } from './savedRecipesService';

/**
 * With 3 saved recipes the tile shows the icon, with 4 it shows pictures.
 */
const MIN_RECIPES = 4;

/** Links to the saved recipes. Shows their images if there are enough of them. */
export const SavedRecipesTile = observer(function SavedRecipesTile({ cell }: { cell: ShopNavItem }) {
  const { analytics, config, get, imageURLService, router } = useServices();
  const recipes = get(SavedRecipesService).savedRecipesList;
  // Recipes without an image URL are dropped, so the tile gets no broken images.
  const pictures = recipes.flatMap((recipe) => {
    const src = imageURLService.getRecipeImageURL(recipe);
    return src ? [{ src, alt: '' }] : [];
  });
  return (
    <ImageTile
      fixedContent={false}
      imageGutter={6}
      images={
        recipes.length < MIN_RECIPES ? [{ src: '', alt: '', icon: true, iconClass: config.savedRecipesIcon }] : pictures
      }
      imageTileTitle={{ iconClass: 'icon-go', text: cell.name, inverted: true }}
      link={{
        href: router.stateService.href(cell.state ?? '') ?? undefined,
        onClick: () => analytics.logEvent('recipes subcategories image link', 'click'),
      }}
      style={{ height: 'auto' }}
    />
  );
});

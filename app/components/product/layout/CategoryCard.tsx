/*
 * Renders one category as an image tile linking to a router state. The picture is chosen first and
 * then passed through `transformImageUrl`, while the router builds the link from the state name,
 * the id of the category and the options.
 */
import { observer } from 'mobx-react-lite';
import { ImageTile } from '../../../shared/kit/ImageTile';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import './CategoryCard.css';

interface CategoryCardProps {
  category: ShopNavItem;
  tileSize?: 'small' | 'medium' | 'large';
  /** Name of the target state. */
  href: string;
  type?: 'recipe';
  hrefOpts?: { inherit?: boolean };
  onClick?: () => void;
}

export const CategoryCard = observer(function CategoryCard({
  category,
  tileSize = 'small',
  href,
  type,
  hrefOpts,
  onClick,
}: CategoryCardProps) {
  const { imageURLService, router, transformImageUrl } = useServices();
  const tile = category.images?.tile as Record<string, string> | undefined;
  // Recipe categories take their URL from the service alone. For the others, a missing or empty
  // tile URL falls through to the search image.
  const picture =
    type === 'recipe'
      ? imageURLService.getRecipeCategoryImageURL(category as object)
      : tile?.[tileSize] || imageURLService.getSearchImageUrl();
  // Category 7 gives `{ category_id: 7 }`, or `{ recipe_category_id: 7 }` if `type` is set.
  const params = { [type ? 'recipe_category_id' : 'category_id']: category.id };
  return (
    <ImageTile
      images={[{ src: transformImageUrl(picture, { width: 300, height: 230 }), alt: '', width: 249, height: 190 }]}
      link={{ href: router.stateService.href(href, params, hrefOpts) ?? undefined, onClick }}
      imageTileTitle={{ text: category.name, iconClass: 'icon-go', inverted: true, wrap: true }}
      fixedContent={false}
      style={{ height: 'auto' }}
    />
  );
});

import { StateLink } from '../../../shell/StateLink';
import type { ShopNavItem } from '../../shop/states/shopTree';

interface CategoryCardProps {
  category: ShopNavItem;
  tileSize?: 'small' | 'medium' | 'large';
  /** Name of the state that the card leads to. */
  href: string;
  type?: 'recipe';
  hrefOpts?: { inherit?: boolean };
}

/** A category as a picture with its name. */
export function CategoryCard({ category, href, type, hrefOpts }: CategoryCardProps) {
  const params = { [type ? 'recipe_category_id' : 'category_id']: category.id };
  return (
    <StateLink to={href} params={params} options={hrefOpts}>
      {category.name}
    </StateLink>
  );
}

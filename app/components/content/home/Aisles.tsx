/*
 * Renders a titled list with a card for each department, in the order it receives them, or nothing
 * for an empty list. The position in that order is reported to analytics on a click, together with
 * the id of the department.
 */
import { observer } from 'mobx-react-lite';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import { CategoryCard } from '../../product/layout/CategoryCard';
import { texts } from './texts';

/** Links to the departments. Featured departments are first. */
export const Aisles = observer(function Aisles({ categories }: { categories: ShopNavItem[] }) {
  const { analytics } = useServices();
  // Without this, an empty list would still leave the heading on the page.
  if (!categories.length) return null;
  return (
    <section className="home-aisles">
      <h2>{texts.shopByAisle}</h2>
      <ul>
        {categories.map((category, index) => {
          // A department without a state of its own links to the general category page. The key
          // joins state and id, so departments that share the default state stay distinct.
          const { id, state = 'main.shop.category' } = category;
          return (
            <li key={`${state} ${id}`}>
              <CategoryCard
                category={category}
                // Featured departments have images in this size only.
                tileSize="medium"
                href={state}
                hrefOpts={{ inherit: false }}
                onClick={() => analytics.logEvent('homepage category link', 'click', String(index), id)}
              />
            </li>
          );
        })}
      </ul>
    </section>
  );
});

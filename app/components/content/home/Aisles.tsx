import { observer } from 'mobx-react-lite';
import { useClickAnalytics } from '../../../shared/hooks/useClickAnalytics';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { CategoryCard } from '../../product/layout/CategoryCard';
import { texts } from './texts';

/** The departments, after those of the season. */
export const Aisles = observer(function Aisles({ categories }: { categories: ShopNavItem[] }) {
  const { logClickEvent } = useClickAnalytics();
  if (!categories.length) return null;
  return (
    <section className="home-aisles">
      <h2>{texts.shopByAisle}</h2>
      <ul>
        {categories.map((category, index) => {
          const { id, state = 'main.shop.category' } = category;
          const event = { category: 'homepage category link', label: String(index), value: id };
          return (
            <li key={`${state} ${id}`}>
              <CategoryCard
                category={category}
                // The only size that the season's departments have.
                tileSize="medium"
                href={state}
                hrefOpts={{ inherit: false }}
                onClick={() => logClickEvent(event)}
              />
            </li>
          );
        })}
      </ul>
    </section>
  );
});

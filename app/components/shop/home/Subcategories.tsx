/*
 * Shows the next two levels below a page: a card for each child and text links for the children of
 * that child. Cards are limited to categories that match the selected tags, but the text links
 * inside a card are not filtered.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import type { ShopTree } from '../../../shared/records/shopTree';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { RESET_FILTERS } from '../../nav/frame/pages';
import { CategoryCard } from '../../product/layout/CategoryCard';
import { useCategoryFilter } from './categoryFilter';
import './Subcategories.css';

/** Cards for the entries below a page, each with links to its own children. */
export const Subcategories = observer(function Subcategories({ tree }: { tree: ShopTree }) {
  const { analytics } = useServices();
  const { click } = useAnalyticsProps();
  // A category needs all selected tags: with two selected, one that has only the first is hidden.
  // Without a selection, `every` is true for an empty list and all cards appear.
  const isShown = useCategoryFilter();
  // `RESET_FILTERS` is spread last so that it overrides filters in a child's own params. A missing
  // state becomes an empty string, and missing children add no links.
  return (
    <ul className="shop-subcategories">
      {tree.children.filter(isShown).map((category) => (
        <li key={`${category.state} ${category.id}`}>
          <CategoryCard
            category={category}
            tileSize="medium"
            href={category.state ?? ''}
            onClick={() => analytics.logEvent('catalog subcategories image link', 'click')}
          />
          {category.children?.map(({ id, name, state = '', params }) => (
            <StateLink
              key={id}
              id={`catalog-category-${id}`}
              to={state}
              params={{ ...params, ...RESET_FILTERS }}
              {...click('catalog subcategories text link', 'click')}
            >
              {name}
            </StateLink>
          ))}
        </li>
      ))}
    </ul>
  );
});

/*
 * Renders the side menu as a path of parents followed by one open level, with filters below.
 * `useShopMenu` chooses the entries and whether siblings or children are shown. Filter changes go
 * through the faceted search service.
 */
import { observer } from 'mobx-react-lite';
import { FontIcon } from '../../../shared/kit/Icon';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import { FacetedSideFilters } from '../../filters/faceted/FacetedSideFilters';
import { FacetedSearchService } from '../../filters/faceted/facetedSearchService';
import { hasFacets } from '../../filters/filterOptions';
import { FILTERS_ID } from '../../filters/useToggledFilter';
import { MenuLink } from './MenuLink';
import { type ShopMenuProps, useShopMenu } from './useShopMenu';
import './ShopMenu.css';
import { texts } from './texts';

/** Side menu of shop pages: parents, siblings or children of the page, and its filters. */
export const ShopMenu = observer(function ShopMenu(props: ShopMenuProps) {
  const services = useServices();
  const facetedSearchService = services.get(FacetedSearchService);
  const { children, siblings, promoted, showSiblings, isCurrent, getId, facets } = useShopMenu(props);
  const { parents, current } = props.tree;
  // Only decides on the heading. Whether filters appear depends on the `facets` of the menu.
  const isFaceted = hasFacets(services);

  // Used for promoted entries and children, which are the only ones here that may follow their own
  // `link`. The others go to their state. The chevron marks entries that have a further level.
  const renderChild = (entry: ShopNavItem) => (
    <li key={`${entry.name} ${entry.id}`}>
      <MenuLink entry={entry} id={getId(entry)} useLink>
        {entry.name}
        {Boolean(entry.children?.length) && <FontIcon className="icon-chevron-right" />}
      </MenuLink>
    </li>
  );

  // Parents point back with a left chevron. For a page with children, the current entry follows
  // with its promoted entries and children nested under it. For a leaf such as Citrus, the last
  // parent is directly followed by the nested siblings, Citrus among them, so the current page
  // isn't listed twice. Resetting the filters clears both tags and brands in one call.
  return (
    <nav className="shop-menu" aria-label={texts.filters}>
      {isFaceted && <h2>{texts.departments}</h2>}
      <ul>
        {parents.map((entry) => (
          <li key={entry.name}>
            <MenuLink entry={entry} id={getId(entry)} className="shop-menu-parent">
              <FontIcon className="icon-chevron-left" />
              {entry.name}
            </MenuLink>
          </li>
        ))}
        {showSiblings ? (
          <li>
            <ul>
              {siblings.map((entry) => (
                <li key={`${entry.name} ${entry.id}`}>
                  <MenuLink entry={entry} id={getId(entry)} isCurrent={isCurrent(entry)} />
                </li>
              ))}
            </ul>
          </li>
        ) : (
          <li>
            <MenuLink
              entry={current}
              id={getId(current)}
              isCurrent={isCurrent(current)}
              className="shop-menu-current"
            />
            <ul>{[...promoted, ...children].map(renderChild)}</ul>
          </li>
        )}
      </ul>
      {facets.length > 0 && (
        <FacetedSideFilters
          facetedSideFilters={facets}
          onReset={() => void facetedSearchService.filterBy({ tags: [], brands: [] }, { toggledFilterId: FILTERS_ID })}
        />
      )}
    </nav>
  );
});

/*
 * Renders one fetched page of a list as a grid, or an explanation if it holds neither items nor
 * placements. `ShopCells` sorts the items for the current column count, merges in the placements
 * and puts the pager above or below the grid. `EmptyList` picks its message and links from the
 * route state, the filters in the URL and the user's shopping mode. The list and the tree come in
 * as props while the filters are read from the router, so both have to describe the same route.
 */
import { observer } from 'mobx-react-lite';
import { useMemo, useSyncExternalStore } from 'react';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import type { ShopNavItem, ShopTree } from '../../../shared/records/shopTree';
import { withoutPage } from '../../../shared/util/values';
import { useServices } from '../../../shell/services';
import { mergePlacements, toPlacementTile } from '../../content/placements/placementLists';
import { toList } from '../../filters/filterOptions';
import { LoyaltyOptInPlacement } from '../../loyalty/LoyaltyWidgets';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';
import { CellContainer } from '../../product/layout/CellContainer';
import { CellService } from '../../product/layout/cellService';
import { ContinueShopping, EmptyMessage, OtherModesMessage, otherModes } from './EmptyMessage';
import { ListPager } from './ListPager';
import { getNeighbors } from './menuPosition';
import { useAnalyticScope } from './useAnalyticScope';
import type { ShopList } from './useShopList';
import './ShopCells.css';
import { texts } from './texts';

const CLICK = 'catalog products pagination';

interface ShopCellsProps {
  list: ShopList;
  tree: ShopTree;
  breadcrumbs: Breadcrumb[];
  /** Analytics location of products in the weekly ad. */
  analyticsFlyerLocation?: string;
  /** Analytics route of image placements. */
  route: string;
}

/**
 * Defined outside the component to keep its identity: React would unsubscribe and subscribe again
 * on each render if it got a new function.
 */
function subscribeToResize(changed: () => void) {
  window.addEventListener('resize', changed);
  return () => window.removeEventListener('resize', changed);
}

/** Renders one page of a list as cells, with links to its other pages and to adjacent lists. */
export const ShopCells = observer(function ShopCells(props: ShopCellsProps) {
  const { list, tree, breadcrumbs, analyticsFlyerLocation, route } = props;
  const { config, get, mobileService, placementsService, router } = useServices();
  const cellService = get(CellService);
  const { current, params } = router.globals;
  const { isMobile } = mobileService;
  const section: string = current.data?.section;
  // A resize event renders the grid again only if the column count has changed, because React
  // compares the old and new snapshots.
  const columns = useSyncExternalStore(subscribeToResize, () => cellService.getMaxCols());
  // The sort order depends on the number of columns, so `columns` is a dependency as well as the
  // list. Other renders reuse the merged arrays.
  const { items, placements } = useMemo(
    () => mergePlacements(list.placements, cellService.sort(list.items, columns)),
    [list, cellService, columns],
  );
  // This hook has to stay above the early return, since React needs the same hooks in the same
  // order when a list becomes empty or is filled.
  const analyticScope = useAnalyticScope();
  if (!items.length && !placements.length) return <EmptyList list={list} tree={tree} />;

  // Sticky pagination is configured per route state and is not used on phones. The same element
  // goes above the grid if sticky and below it otherwise, so it appears once.
  const isSticky = !isMobile && config.stickyPagination[current.name ?? ''];
  const pagination = <ShopPagination tree={tree} itemCount={list.item_count} />;
  return (
    <>
      {isSticky && <div className="sticky-pagination">{pagination}</div>}
      {current.name === 'main.shop.coupons' && config.loyalty.enableLoyaltyOptInPlacements && (
        <LoyaltyOptInPlacement isInfoBox />
      )}
      <CellContainer
        items={items}
        placements={placements}
        flexGrid={section === 'recipes' || section === 'savedRecipes'}
        addToCartSource={params.source ?? section}
        analyticsFlyerLocation={analyticsFlyerLocation}
        location={section}
        analyticScope={analyticScope}
        department={breadcrumbs.at(-1)}
        breadcrumbs={breadcrumbs}
        handleImagePlacementClick={(placement, position) =>
          placementsService.handleImagePlacementClick(toPlacementTile(placement, route), 'catalog', position)
        }
      />
      {!isSticky && pagination}
    </>
  );
});

/** Page navigation between links to the previous and the next list. */
const ShopPagination = observer(function ShopPagination({ tree, itemCount }: { tree: ShopTree; itemCount?: number }) {
  const { mobileService } = useServices();
  // The neighbors wrap around: for A in the menu A, B, C they are C and B. A single entry has
  // none, which leaves just the pager.
  const { prevCategory, nextCategory } = getNeighbors(tree);
  const { pageHeaderButton } = tree.current;
  // Renders nothing for a missing neighbor or one without a route state. The parameters pass
  // through `withoutPage` because a page number of this list has no meaning in the next one.
  const link = (entry: ShopNavItem | undefined, icon: object) =>
    entry?.state && (
      <ButtonLink variant="plain" size="small" to={entry.state} params={withoutPage(entry.params)} {...icon}>
        {entry.name}
      </ButtonLink>
    );
  return (
    <div className="shop-pagination">
      {link(prevCategory, { iconBefore: 'icon-chevron-left', className: 'shop-pagination-prev' })}
      <ListPager itemCount={itemCount} clickCategory={CLICK} />
      {mobileService.isMobile && pageHeaderButton && (
        <Button onClick={() => pageHeaderButton.onclick()}>{pageHeaderButton.label}</Button>
      )}
      {link(nextCategory, { iconAfter: 'icon-chevron-right', className: 'shop-pagination-next' })}
    </div>
  );
});

/** Explains why the list is empty and offers further links. */
const EmptyList = observer(function EmptyList({ list, tree }: Pick<ShopCellsProps, 'list' | 'tree'>) {
  const { router, tagsService } = useServices();
  const { current, params } = router.globals;
  // Tags are ids in the URL and need a lookup of their names, whereas brands are already given by
  // name. A parameter may occur once, repeatedly or not at all, hence `toList`.
  const filters = [...toList(params.tags).map((tag) => tagsService.getName(tag)), ...toList(params.brand_name)];
  const reason = useEmptyReason(list, tree);
  const modes = otherModes(list);

  if (current.name === 'main.shop.recipes.saved')
    return (
      <EmptyMessage>
        <p>{texts.savedRecipes.noSavedRecipes}</p>
        <ButtonLink to="main.shop.recipes">{texts.savedRecipes.browseRecipes}</ButtonLink>
      </EmptyMessage>
    );
  const isCoupons = current.name === 'main.shop.coupons';
  // Other shopping modes are offered only without filters, as the filters themselves may be why
  // nothing was found. `modes` is also empty if `item_count` isn't 0, so a page beyond the last
  // one gets the general message below.
  if (!isCoupons && modes.length > 0 && !filters.length)
    return (
      <OtherModesMessage modes={modes} term={tree.current.name}>
        <ContinueShopping />
      </OtherModesMessage>
    );
  // The message is joined from parts: a reason, then `texts.for` and the filter names, as in "No
  // products in Fresh Fruit are available for Pickup" + "for" + "Organic & Vegan". The link to
  // remove filters sets their parameters to null, and `page` too, since the unfiltered list has
  // other pages.
  return (
    <EmptyMessage>
      <p>
        {isCoupons
          ? texts.noCouponsFound
          : [reason, ...(filters.length ? [texts.for, filters.join(' & ')] : [])].join(' ')}
      </p>
      {!isCoupons && filters.length > 0 ? (
        <ButtonLink
          to={current.name ?? ''}
          params={{ tags: null, brand_name: null, brand_names: null, page: null, group_display_name: null }}
        >
          {texts.tryWithoutFilters}
        </ButtonLink>
      ) : (
        <ContinueShopping />
      )}
    </EmptyMessage>
  );
});

/**
 * Returns the first reason that applies, from the most specific case to the general text. The
 * order matters, as a dynamic collection is recognized by its state before its section is looked
 * at.
 */
function useEmptyReason({ dynamic, item_count }: ShopList, { current: { name } }: ShopTree) {
  const { auth, config, lang, router } = useServices();
  const { current } = router.globals;
  const section: string = current.data?.section;
  const { status, context } = auth.user ?? {};
  if (current.name === 'main.shop.collection' && dynamic) return texts.noItemsInDynamicCollection;
  if ((section === 'coupons' || section === 'offers') && status === 'trial') return texts.loginToViewOffers;
  // A nonzero `item_count` means that the category has products and only this page is empty, so
  // the text mustn't claim otherwise. Past this line, the section is `catalog` or `recipes` and
  // the intent is set, which both lookups below rely on.
  if ((section !== 'catalog' && section !== 'recipes') || !context?.intent || item_count) return texts.noItemsFound;
  const { title } = config.shoppingSelector[context.intent];
  return lang.templateAsString(texts.noItemsInCategory[section], { category: name, context: title });
}

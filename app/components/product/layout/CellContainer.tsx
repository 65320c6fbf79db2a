/*
 * Turns a mixed list of products, offers, recipes, wrappers and placements into grid cells.
 * `CellContainer` lays out the placements first and then hands each entry to `ItemCell`, which
 * finds out what the entry is and picks the component for it. `GridItem` supplies the list element
 * and its column span, and `PlacementCell` draws placements as clickable images. A list of recipes
 * takes a separate path with its own markup. The cells keep no state of their own here; analytics
 * locations and click handlers travel down through the props of the list.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useDeferredValue, useMemo } from 'react';
import { capitalize } from '../../../shared/filters/text';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import type { Id } from '../../../shared/records/common';
import type { Offer } from '../../../shared/records/offer';
import type { Placement, PromotedMedia } from '../../../shared/records/placement';
import type { StoreProduct } from '../../../shared/records/product';
import type { Recipe } from '../../../shared/records/recipe';
import { useServices } from '../../../shell/services';
import { RecipeCell } from '../../content/recipes/RecipeCell';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';
import { OfferCell } from '../../offers/cells/OfferCell';
import { type PromoCollection, PromoCollectionCell } from '../../offers/cells/PromoCollectionCell';
import { type LocationValue, ProductCell } from '../cell/ProductCell';
import { getDeviceMedia } from './cellService';
import { ImageCell } from './ImageCell';
import './CellContainer.css';

/** List entry: a record, or a wrapper whose `item_type` names the type of the record. */
export type CellItem =
  | StoreProduct
  | Offer
  | Recipe
  | {
      item_type: 'product' | 'store_product' | 'collection' | 'offer';
      product?: StoreProduct;
      store_product?: StoreProduct;
      collection?: PromoCollection;
      offer?: Offer;
      promoted_media?: PromotedMedia;
    }
  | (Placement & { item_type: 'none' });

interface CellContainerProps {
  items: readonly CellItem[];
  /** Shown before the items. */
  placements?: readonly Placement[];
  /** The list holds recipes. */
  flexGrid?: boolean;
  /** Location of products, for analytics. */
  addToCartSource?: string;
  /** Location of products in the weekly ad, for analytics. */
  analyticsFlyerLocation?: string;
  /** Location of offers, for analytics. */
  location?: string;
  /** Groups the analytics events of the list. */
  analyticScope?: string;
  /** The category whose products are listed. */
  department?: { label?: string; params?: Record<string, unknown> };
  /**
   * Reach the recipe cells in the `flexGrid` layout only.
   */
  breadcrumbs?: Breadcrumb[];
  /**
   * `index` is given for entries of `placements`, and left out for placements that occur among the
   * items.
   */
  handleImagePlacementClick?: (placement: Placement, index?: number) => void;
  /** Analytics name of a click on a placement, without its id. */
  placementClickName?: string;
}

type WrappedItem = Extract<CellItem, { store_product?: StoreProduct }>;

/**
 * Tests for the key and not for its value, so a recipe whose `preparation_information` is
 * undefined or null still counts as one, while a record without the key does not.
 */
export const isRecipe = (item: object): item is Recipe => 'preparation_information' in item;
const isOffer = (item: object): item is Offer =>
  'offer_type' in item && (item.offer_type === 'offer' || item.offer_type === 'coupon');
const isProduct = (item: object): item is StoreProduct => 'base_price' in item;

/** Includes the type and the placement, because a promoted product may be listed twice. */
function getKey(item: CellItem, index: number) {
  // The cast lets records and wrappers be read alike. Fields that an entry lacks come out
  // undefined and are replaced by the defaults.
  const { id, item_type = '', placement = '' } = item as Partial<StoreProduct>;
  const { store_product, product, offer } = item as WrappedItem;
  // An entry's own id wins over the id of the wrapped record. The wrapper `{ item_type: 'offer',
  // offer: { id: 5 } }` gives "offer 5 " with an empty placement. The index is the last resort,
  // and such a key changes when the entry moves, so React then remounts the cell.
  return `${item_type} ${id ?? (store_product ?? product ?? offer)?.id ?? index} ${placement}`;
}

/** About as many items as fit on the screen. */
const INITIAL_COUNT = 12;

/** Grid of cells, which may span several columns. */
export const CellContainer = observer(function CellContainer(props: CellContainerProps) {
  const { items, placements = [], flexGrid, analyticScope, breadcrumbs, department } = props;
  const { config, mobileService } = useServices();
  // The remaining items are rendered with low priority, so that the page stays responsive.
  const visibleItems = useDeferredValue(items, items.slice(0, INITIAL_COUNT));
  // The object stays the same for as long as `department` is the same object. Callers should
  // therefore memoize `department`, or every render passes a new `category` to all item cells.
  const category = useMemo(
    () => ({ id: department?.params?.category_id as Id | undefined, display_name: department?.label }),
    [department],
  );

  // This layout ignores `placements` and drops entries that are not recipes, so `index` counts
  // recipes and not positions in `items`. The return has to stay below the hooks, which React must
  // call in the same order on every render.
  if (flexGrid)
    return (
      <ul className="recipe-cells" data-analytic-scope={analyticScope}>
        {visibleItems.filter(isRecipe).map((recipe, index) => (
          <li key={recipe.id}>
            <RecipeCell {...{ recipe, index, breadcrumbs }} openDetailsInModal={mobileService.isMobile} />
          </li>
        ))}
      </ul>
    );

  // Limits the placements to one page. Two passes over this array put pictures before promoted
  // products: product A, picture B, product C are shown as B, A, C. The index passed to the click
  // handler is still the position in this array, so B reports 1 although it is shown first.
  const leadingPlacements = placements.slice(0, config.productsPerPage);
  return (
    <div className="cells-frame">
      <ol className="cells" data-analytic-scope={analyticScope}>
        {leadingPlacements.map(
          (placement, index) =>
            placement.item_type !== 'product' && (
              <GridItem key={`picture ${placement.id}`} media={placement.promoted_media} isPlacement>
                <PlacementCell
                  placement={placement}
                  onClick={() => props.handleImagePlacementClick?.(placement, index)}
                  clickName={props.placementClickName ?? 'catalog placement ID'}
                />
              </GridItem>
            ),
        )}
        {leadingPlacements.map(
          ({ id, item_type, product, promoted_media: media }) =>
            item_type === 'product' &&
            product && (
              <GridItem key={`promoted ${id}`} media={media} isPlacement>
                <ProductCell
                  product={product}
                  promotedMedia={media}
                  location={props.addToCartSource}
                  productDetailsModalLink
                  promotedProduct
                />
              </GridItem>
            ),
        )}
        {visibleItems.map((item, index) => (
          <ItemCell key={getKey(item, index)} item={item} index={index} list={props} category={category} />
        ))}
      </ol>
    </div>
  );
});

interface ItemCellProps {
  item: CellItem;
  index: number;
  list: CellContainerProps;
  category: LocationValue;
}

/** Renders an entry according to its type. */
const ItemCell = observer(function ItemCell({ item, index, list, category }: ItemCellProps) {
  const { isMobile } = useServices().mobileService;
  const media = 'promoted_media' in item ? item.promoted_media : undefined;
  const wrap = (cell: ReactNode) => <GridItem media={media}>{cell}</GridItem>;
  const cell = { index, promotedMedia: media, productDetailsModalLink: true };
  // Bare records may have no `item_type`. They match none of the wrapper cases and are recognized
  // by their fields further down.
  const kind = 'item_type' in item ? item.item_type : undefined;

  // These entries are placements themselves and have no wrapped record. Without a `clickName`,
  // `PlacementCell` adds no analytics props to them.
  if (kind === 'none') {
    const placement = item as Placement;
    return wrap(<PlacementCell placement={placement} onClick={() => list.handleImagePlacementClick?.(placement)} />);
  }
  // Each case below checks the type and the record together. A wrapper whose record is missing
  // therefore falls through to the field checks instead of passing undefined to a cell.
  const { product, store_product, collection, offer } = item as WrappedItem;
  if (kind === 'product' && product)
    return wrap(<ProductCell {...cell} product={product} location={capitalize(list.analyticsFlyerLocation)} />);
  if (kind === 'store_product' && store_product)
    return wrap(<ProductCell {...cell} product={store_product} location={list.addToCartSource} />);
  if (kind === 'collection' && collection)
    return wrap(<PromoCollectionCell promoCollection={collection} promotedMedia={media} />);
  if (kind === 'offer' && offer)
    return wrap(<OfferCell offer={offer} promotedMedia={media} location={list.location} />);
  // Recipes skip `wrap`, because their width depends on the device and not on promoted media: two
  // columns on a phone, one elsewhere.
  if (isRecipe(item))
    return (
      <GridItem isWide={isMobile}>
        <RecipeCell recipe={item} index={index} openDetailsInModal={isMobile} />
      </GridItem>
    );
  if (isOffer(item)) return wrap(<OfferCell offer={item} promotedMedia={media} location={list.location} />);
  // An unrecognized entry renders nothing, not even an empty list element that would take up a
  // column.
  if (!isProduct(item)) return null;
  // Only products listed without a wrapper receive the category as `locationValue`.
  return wrap(<ProductCell {...cell} product={item} location={list.addToCartSource} locationValue={category} />);
});

interface GridItemProps {
  media?: PromotedMedia;
  /** The cell belongs to `placements`. */
  isPlacement?: boolean;
  isWide?: boolean;
  children: ReactNode;
}

/** Spans the columns that the promoted media requests, up to the number of columns of the grid. */
const GridItem = observer(function GridItem({ media, isPlacement, isWide, children }: GridItemProps) {
  const { mobileService } = useServices();
  const { isMobile } = mobileService;
  // A phone prefers the mobile span and falls back to the desktop span if the mobile one is
  // missing or zero. This value only selects a class name; the inline style uses `span` below.
  const requestedSpan = (isMobile && media?.mobile?.span) || media?.desktop?.span;
  // A placement gets `mobile-span-1` unless the device is a phone and the media has a mobile span.
  // Values that are undefined or false are filtered out before joining.
  const classes = [
    requestedSpan && `span-${requestedSpan}`,
    isPlacement && `mobile-span-${(isMobile && media?.mobile?.span) || 1}`,
    isWide && 'span-2',
  ];
  // `getDeviceMedia` rejects desktop media wider than two columns on a phone. With a desktop span
  // of 3 and no mobile version, `span` is 1 there and no inline style is set. On a desktop it is
  // 3, which the CSS `min` reduces to 2 in a grid of two columns.
  const span = isWide ? 2 : (getDeviceMedia(media, mobileService)?.span ?? 1);
  return (
    <li
      className={classes.filter(Boolean).join(' ') || undefined}
      style={span > 1 ? { gridColumnEnd: `span min(${span}, var(--columns))` } : undefined}
    >
      {children}
    </li>
  );
});

interface PlacementCellProps {
  placement: Placement;
  onClick: () => void;
  /** Analytics name of a click, without the id of the placement. */
  clickName?: string;
}

/**
 * `onClick` is set after the analytics props are spread, so it takes precedence over a property of
 * the same name among them.
 */
function PlacementCell({ placement, onClick, clickName }: PlacementCellProps) {
  const analytics = useAnalyticsProps();
  const { name, promoted_media } = placement;
  return (
    <ImageCell
      promotedMedia={promoted_media}
      useImageTag
      aria-label={promoted_media?.desktop?.alt_text || name}
      {...(clickName && analytics.click(`${clickName} ${placement.id}`, 'click'))}
      onClick={onClick}
    />
  );
}

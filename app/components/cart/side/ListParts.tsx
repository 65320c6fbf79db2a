/*
 * Collects the parts that surround the item rows of the side cart: the list menu, the estimate,
 * the sections per store and the membership offer. They share no state with each other; they read
 * the cart from the services, and `review` supplies sorted data and handles the offer click. The
 * store sections reuse `ItemGroups` for their rows, one heading level lower.
 */
import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { Markup } from '../../../shared/markup/Markup';
import { later } from '../../../shell/later';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../core/cartReview';
import { splitCartByType } from '../core/cartSections';
import { getListSortOptions, type ListSort } from '../core/listSorts';
import { groupOf, ItemGroups } from './ItemGroups';
import { SideCartSubMenu } from './SideCartSubMenu';
import { SideCartSortModalService } from './sideCartSortModalService';
import { texts } from './texts';

interface ListActionsProps {
  review: CartReview;
  sort: ListSort;
  onSort: (sort: ListSort) => void;
}

/** What can be done with the whole list for the store. */
export const ListActions = observer(function ListActions({ review, sort, onSort }: ListActionsProps) {
  const { cartService, get, offline } = useServices();
  const sideCartSortModalService = get(SideCartSortModalService);
  const sortOptions = getListSortOptions();
  // The promise settles when the modal is done. A choice is passed to the parent, which owns
  // `sort`; a rejection is ignored, so the list keeps its order and no unhandled rejection is
  // raised.
  const askForSort = () =>
    sideCartSortModalService.open({ sortOptions, sort }).then(
      (chosen) => onSort(chosen.sort),
      () => {},
    );
  // The label is looked up by value and is undefined if `sort` is not among the options. The
  // checked count is forced to 0 while offline.
  return (
    <SideCartSubMenu
      sortList={askForSort}
      currentSortType={sortOptions.find(({ value }) => value === sort)?.name}
      emptyList={() => void cartService.clear()}
      deleteCheckedItems={() => void cartService.deleteCheckedItems()}
      uncheckAllItems={() => void cartService.uncheckAllItems()}
      checkedItemsCount={offline.isOffline ? 0 : cartService.getCheckedItemsCount()}
      sortedCategories={review.orderedGroups[sort]}
      sortedProducts={review.sortedProductsBy[sort]}
    />
  );
});

/** On phones the total of the list for the store stands at the bottom of the page. */
export const EstimatedTotal = observer(function EstimatedTotal() {
  const { cartService } = useServices();
  // Undefined hides the points row, but 0 is a value and shows as `+ 0`.
  const points = cartService.getPointsGained();
  const { estPoints, estTotal } = texts;
  return (
    <dl className="side-cart-estimate">
      <dt>{estTotal}</dt>
      <dd>{formatCurrency(cartService.cart?.product_total ?? 0)}</dd>
      {points !== undefined && (
        <>
          <dt>{estPoints}</dt>
          <dd>+ {points}</dd>
        </>
      )}
    </dl>
  );
});

/** A cart of several stores: the goods of each under its name, with its own total and minimum. */
export const StoreSections = observer(function StoreSections({ review }: { review: CartReview }) {
  const services = useServices();
  const { cartService, config, utilService } = services;
  // The result is keyed by cart type, and that key also identifies the section for React. An entry
  // may come without a banner.
  const sections = splitCartByType(services, cartService.cart, config.multipleBanners.banners);
  // Without a banner, or when the lookup finds no logo for its slug, the header falls back to the
  // default logo; the name falls back to the client name separately. The amount is the section's
  // own `product_total`, not that of the whole cart.
  return Object.entries(sections).map(([type, { banner, cartMinMsg, categorizedItems, product_total }]) => (
    <section key={type} className="side-cart-store">
      <header>
        <img
          src={
            (banner && utilService.getLogoFromBannerSlug(banner.bannerSlug)) ??
            utilService.loadAssetImage('images/header-logo.svg')
          }
          alt=""
          height="32"
        />
        <h3>{banner?.name ?? texts.clientName}</h3>
        <strong>{formatCurrency(product_total)}</strong>
        {cartMinMsg && (
          <p>
            <Markup html={cartMinMsg} />
          </p>
        )}
      </header>
      <ItemGroups
        groups={Object.entries(categorizedItems).map(([name, items]) => groupOf(name, items))}
        review={review}
        heading="h4"
      />
    </section>
  ));
});

/**
 * The offer's code sits behind a dynamic import, which keeps it out of this module's static
 * dependencies.
 */
const SideCartOffer = later(() =>
  import('../../membership/placements/SideCartOffer').then((code) => code.SideCartOffer),
);

/** Offers the membership. */
export const MembershipBanner = observer(function MembershipBanner({ review }: { review: CartReview }) {
  const { express } = useServices();
  // While the placement is off, the component returns `false`, which React renders as nothing, and
  // the offer is not mounted.
  const isShown = express.shouldShowDynamicPlacement('sidecart');
  return isShown && <SideCartOffer onClicked={() => review.handleExpressPlacementClick()} />;
});

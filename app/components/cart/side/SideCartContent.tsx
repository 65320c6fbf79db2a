/*
 * Puts together the scrolling content of the side cart and the area with the checkout button below
 * it. One review object from `useCartReview` supplies the grouped products and is handed to most
 * sections, so they work on the same state. The intent of the auth context decides between an
 * in-store list, with its list actions and custom items, and a cart for an order. The sort order
 * belongs to the parent, because the header's menu changes it too.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ButtonLink } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { LoadingDots } from '../../../shared/kit/Loading';
import { LiveRegion } from '../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../shell/services';
import { LoyaltyPlacement } from '../../loyalty/LoyaltyWidgets';
import { LoyaltyService } from '../../loyalty/loyaltyService';
import { useCartReview } from '../core/cartReview';
import { type ListSort, titleOfGroup } from '../core/listSorts';
import { CustomItems } from './CustomItems';
import { createItemGroup, ItemGroups } from './ItemGroups';
import { ListActions } from './ListActions';
import { PlanLine } from './PlanLine';
import { SideCartBottomButtons } from './SideCartBottomButtons';
import { MembershipBanner, SideCartOffers, SideCartRewards } from './SideCartOffers';
import { StoreSections } from './StoreSections';
import { getMinCartAlertMessage, goToCheckout } from './sideCartCheckout';
import './SideCartContent.css';
import { texts } from './texts';

interface SideCartContentProps {
  sort: ListSort;
  onSort: (sort: ListSort) => void;
}

/** Content of the side cart, with the button to the checkout. */
export const SideCartContent = observer(function SideCartContent({ sort, onSort }: SideCartContentProps) {
  const services = useServices();
  const { auth, cartService, config, get, lang, mobileService, rateApp, rootScope } = services;
  const review = useCartReview();
  const isList = auth.getContext().intent === 'instore';
  const { isMobile } = mobileService;
  const { cart } = cartService;
  // Closing is only announced here as an event; whoever listens to `sideCart` does the work.
  const close = () => rootScope.broadcast('sideCart', 'close');

  const minItems = config.mobileAppRate.listItemsReviewed;
  // A minimum of -1 turns the request off. With a minimum of 5, a list of 4 items doesn't ask and
  // a list of 5 does.
  const asksForRating = isList && minItems !== -1 && cartService.getItems().length >= minItems;
  // `useState` keeps the answer of the first render. A list that grows from 4 to 5 items while it
  // is open therefore doesn't interrupt the customer; the request comes the next time the content
  // is mounted.
  const [asksAtStart] = useState(asksForRating);
  useEffect(() => {
    if (asksAtStart) void rateApp.promptAppReview();
  }, [asksAtStart, rateApp]);

  // `orderedGroups` gives the sequence of the group names and `sortedProductsBy` the products
  // under each name. Both are read with the same `sort`, so the names match.
  const groups = review.orderedGroups[sort].map((name) =>
    createItemGroup(titleOfGroup(name, sort, lang), review.sortedProductsBy[sort][name]),
  );
  // Custom items whose quantity is 0 don't count, so a list with nothing else is shown as empty.
  const hasCustomItems = cartService.getCustomItems().some(({ quantity }) => quantity > 0);
  // Also true before the cart has loaded, which is why the empty message below additionally
  // requires `cart`; until then the loading dots appear. An empty cart hides the bottom buttons,
  // whereas an in-store list keeps them.
  const isEmpty = !hasCustomItems && !groups.some(({ items }) => items.length);
  return (
    <>
      <LiveRegion>{review.notice}</LiveRegion>
      <div className="side-cart-content">
        {!cart && <LoadingDots />}
        {isEmpty && cart && <EmptyCart isList={isList} onClose={close} />}
        {isList && (
          <>
            <ListActions review={review} sort={sort} onSort={onSort} />
            <CustomItems review={review} />
          </>
        )}
        {config.useMultiContextCart ? (
          <StoreSections review={review} />
        ) : (
          <ItemGroups groups={groups} review={review} />
        )}
        <PlanLine review={review} />
        <SideCartOffers isList={isList} />
        <SideCartRewards review={review} />
      </div>
      {(isList || !isEmpty) && (
        <SideCartBottomButtons
          inStoreIntent={isList}
          showOrderOnlineButton={cartService.canOrderOnline()}
          cartMinimumAlert={getMinCartAlertMessage(services)}
          closeSideCart={close}
          handleCheckoutClick={() => goToCheckout(services)}
        >
          <MembershipBanner review={review} />
          {config.loyalty.enableLoyaltyOptIn.sideCart && get(LoyaltyService).showLoyaltyPlacement() && (
            <LoyaltyPlacement savings={cart?.potential_loyalty_savings} />
          )}
        </SideCartBottomButtons>
      )}
      {isList && isMobile && <EstimatedTotal />}
    </>
  );
});

/**
 * Offers a way back to the shop, on mobile straight to the categories. The link closes the side
 * cart as well, since navigating alone isn't relied on for that.
 */
const EmptyCart = observer(function EmptyCart({ isList, onClose }: { isList: boolean; onClose: () => void }) {
  const { mobileService } = useServices();
  const { click } = useAnalyticsProps();
  const { continueShopping, noItemsInCart, noProductsInList } = texts;
  return (
    <div className="side-cart-empty">
      <span className={isList ? 'icon-list' : 'icon-cart'} aria-hidden="true" />
      <p>{isList ? noProductsInList : noItemsInCart}</p>
      <ButtonLink
        to={mobileService.isMobile ? 'main.shop.categories' : 'main.shop'}
        {...click('cart continue shopping link', 'click')}
        onClick={onClose}
      >
        {continueShopping}
      </ButtonLink>
    </div>
  );
});

/** Total of the in-store list, fixed to the bottom of the page on phones. */
const EstimatedTotal = observer(function EstimatedTotal() {
  const { cartService } = useServices();
  // `undefined` means there is nothing to show and hides the row, while 0 points still appear as
  // "+ 0".
  const points = cartService.getPointsGained();
  const { estPoints, estTotal } = texts;
  return (
    <dl className="side-cart-estimate">
      <dt>{estTotal}</dt>
      <dd>{formatCurrency(cartService.shownTotal)}</dd>
      {points !== undefined && (
        <>
          <dt>{estPoints}</dt>
          <dd>+ {points}</dd>
        </>
      )}
    </dl>
  );
});

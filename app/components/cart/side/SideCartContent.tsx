import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useAnalyticsProps } from '../../../analytics/service/useAnalyticsProps';
import { ButtonLink } from '../../../shared/kit/Button';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { LoyaltyPlacement } from '../../loyalty/LoyaltyWidgets';
import { type CartReview, useCartReview } from '../core/cartReview';
import type { ListSort } from '../core/sideCartSortModalService';
import { CustomItems } from './CustomItems';
import { EstimatedTotal, ListActions, MembershipBanner, StoreSections } from './ListParts';
import { SideCartBottomButtons } from './SideCartBottomButtons';
import { SideCartItem } from './SideCartItem';
import { SideCartOffers, SideCartRewards } from './SideCartOffers';
import { getMinCartAlertMessage, goToCheckout } from './sideCartCheckout';

export interface SideCartContentProps {
  sort: ListSort;
  onSort: (sort: ListSort) => void;
}

/** What is in the cart, and the way to the checkout. */
export const SideCartContent = observer(function SideCartContent({ sort, onSort }: SideCartContentProps) {
  const services = useServices();
  const { auth, cartService, config, loyaltyService, mobileService, rateApp, rootScope } = services;
  const review = useCartReview();
  const isList = auth.getContext().intent === 'instore';
  const { isMobile } = mobileService;
  const { cart } = cartService;
  const close = () => rootScope.broadcast('sideCart', 'close');

  const reviewed = config.mobileAppRate.listItemsReviewed;
  const asksForRating = isList && reviewed !== -1 && cartService.getItems().length >= reviewed;
  const [asksAtStart] = useState(asksForRating);
  useEffect(() => {
    if (asksAtStart) void rateApp.promptAppReview();
  }, [asksAtStart, rateApp]);

  const groups = review.orderedGroups[sort].map((name) => ({
    name,
    items: (review.sortedProductsBy[sort][name] ?? []).filter(isListed),
  }));
  const isEmpty = !groups.some(({ items }) => items.length) && !cartService.countCustomItems();
  return (
    <>
      <div className="side-cart-content">
        {isEmpty && cart && <EmptyCart isList={isList} onClose={close} />}
        {isList && (
          <>
            <ListActions review={review} sort={sort} onSort={onSort} />
            <CustomItems />
          </>
        )}
        {config.useMultiContextCart ? <StoreSections review={review} /> : <Groups {...{ groups, review, sort }} />}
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
          {loyaltyService.showLoyaltyPlacement() && config.loyalty.enableLoyaltyOptIn.sideCart && (
            <LoyaltyPlacement savings={cart?.potential_loyalty_savings} location="Side Cart" />
          )}
        </SideCartBottomButtons>
      )}
      {isList && isMobile && <EstimatedTotal />}
    </>
  );
});

const isListed = ({ quantity, store_product }: CartItem) =>
  quantity > 0 && store_product?.product_type !== 'subscription';

function EmptyCart({ isList, onClose }: { isList: boolean; onClose: () => void }) {
  const { lang, mobileService } = useServices();
  const { click } = useAnalyticsProps();
  const { continueShopping, noItemsInCart, noProductsInList } = lang.values;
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
}

interface Group {
  name: string;
  items: CartItem[];
}

const FIRST_ROWS = 8;
const MORE_ROWS = 12;

/** How many rows are drawn: what is in sight at once, the others a few at a time, so that nothing waits for them. */
function useRowsDrawn(total: number) {
  const [count, setCount] = useState(FIRST_ROWS);
  useEffect(() => {
    if (count >= total) return;
    const timer = setTimeout(() => setCount(count + MORE_ROWS));
    return () => clearTimeout(timer);
  }, [count, total]);
  return count;
}

interface GroupsProps {
  groups: Group[];
  review: CartReview;
  sort?: ListSort;
}

const Groups = observer(function Groups({ groups, review, sort }: GroupsProps) {
  const { cartService, lang } = useServices();
  const withOffer = new Set(cartService.getCartItemIdsFromOffers(cartService.cart?.offer_progress ?? undefined));
  let left = useRowsDrawn(groups.reduce((sum, { items }) => sum + items.length, 0));
  return groups.map(({ name, items }) => {
    const drawn = items.slice(0, Math.max(left, 0));
    left -= items.length;
    return (
      drawn.length > 0 && (
        <section key={name} className="side-cart-group">
          <h3>
            {sort === 'aisle' ? lang.templateAsString(lang.values.aisleLabel, { aisleText: name }) : name}
            <span>{lang.values.total}</span>
          </h3>
          <ul>
            {drawn.map((item, index) => (
              <SideCartItem
                key={review.generateUniqueItemId(item)}
                item={item}
                index={index}
                hasOffer={withOffer.has(String(item.id))}
                review={review}
              />
            ))}
          </ul>
        </section>
      )
    );
  });
});

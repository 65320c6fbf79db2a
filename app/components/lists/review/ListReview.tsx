/*
 * Lays out the in-store list for phones and larger screens, online and offline. `useCartReview`
 * supplies the groups and the actions on items, and the chosen sort selects which grouping is
 * shown. The same `review` object goes to the tools, the custom items and the product lines, so
 * they work on one state. Offline, the heading, the shopping link and the fulfillment list are
 * left out.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ContinueShoppingLink } from '../../../shared/display/ContinueShoppingLink';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { useIncrementalGroups } from '../../../shared/hooks/useIncrementalGroups';
import { LoadingDots } from '../../../shared/kit/Loading';
import { LiveRegion } from '../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../shell/services';
import { useCartReview } from '../../cart/core/cartReview';
import { type ListSort, titleOfGroup } from '../../cart/core/listSorts';
import { createItemGroup } from '../../cart/side/ItemGroups';
import { ListActions } from '../../cart/side/ListActions';
import { FulfillmentList } from '../../checkout/review/FulfillmentList';
import { AddCustomSheet } from './AddCustomSheet';
import { CustomLines } from './CustomLines';
import './ListReview.css';
import { ReviewLine } from './ReviewLine';
import { ReviewTools } from './ReviewTools';
import { PhoneTotal, ReviewOffers, ReviewTotals } from './ReviewTotals';
import { texts } from './texts';

/** The in-store list; offline its cached copy. */
export const ListReview = observer(function ListReview({ isOffline = false }: { isOffline?: boolean }) {
  const { cartService, config, lang, mobileService, userListStoreService } = useServices();
  const { click } = useAnalyticsProps();
  const review = useCartReview();
  // The setting is just the starting value, and an empty or missing one means "category". Later
  // changes come from `ReviewTools` or `ListActions`, which share this setter.
  const [sort, setSort] = useState<ListSort>((config.defaultShoppingListSort as ListSort) || 'category');
  const { isMobile } = mobileService;
  // With the cart review page enabled, `FulfillmentList` replaces both kinds of totals. It isn't
  // shown offline, so an offline list then has neither.
  const hasCartReview = config.newCheckoutFlow.cartReviewPage.enabled;
  // Names and products must be read with the same sort, because the names are the keys of the
  // products.
  const groups = review.orderedGroups[sort].map((name) => createItemGroup(name, review.sortedProductsBy[sort][name]));
  // Custom items with a quantity of 0 don't count, so a list with nothing else shows the empty
  // message. The check uses the full groups, not the result of `useIncrementalGroups`.
  const hasItems =
    groups.some(({ items }) => items.length) || cartService.getCustomItems().some(({ quantity }) => quantity > 0);
  // Lines look up their id as a string, because a Set treats 7 and "7" as different values.
  const withOffer = new Set(cartService.getCartItemIdsFromOffers(cartService.fields?.offer_progress ?? undefined));
  const renderedGroups = useIncrementalGroups(groups);

  // Offline, the current list can be the cart.
  const isInStoreList = cartService.currentListStore === userListStoreService;

  // React needs the same hooks in each render, so this return has to stay below them. Offline the
  // page renders even without a cart instead of showing the loading dots.
  if (!cartService.cart && !isOffline) return <LoadingDots />;
  return (
    <div className="list-review" data-offline={isOffline || undefined}>
      <LiveRegion>{review.notice}</LiveRegion>
      {!isOffline && (
        <h1 className={!isMobile && (hasItems || hasCartReview) ? undefined : 'visually-hidden'}>{texts.reviewList}</h1>
      )}
      {!isMobile && <ReviewTools review={review} hasItems={hasItems} onSort={setSort} />}
      {!hasItems && <EmptyList isOffline={isOffline} />}
      {hasItems && (
        <>
          <ListActions review={review} sort={sort} onSort={setSort} />
          <div className="review-heads" aria-hidden="true">
            <span>{texts.product}</span>
            <span>{texts.price}</span>
            <span>{texts.quantity}</span>
            <span>{texts.total}</span>
          </div>
          <CustomLines review={review} isOffline={isOffline} />
          {renderedGroups.map(({ name, items }) => (
            <section key={name}>
              <h2>{titleOfGroup(name, sort, lang)}</h2>
              <ul>
                {items.map((item) => (
                  <ReviewLine
                    key={review.generateUniqueItemId(item)}
                    {...{ item, review, isOffline }}
                    hasOffer={withOffer.has(String(item.id))}
                  />
                ))}
              </ul>
            </section>
          ))}
          <ReviewOffers isOffline={isOffline} />
        </>
      )}
      {isMobile ? (
        <div className="review-bar">
          {hasItems && !hasCartReview && <PhoneTotal />}
          {isInStoreList && (
            <AddCustomSheet isOffline={isOffline} {...click('instore list review add custom item button', 'click')} />
          )}
        </div>
      ) : (
        hasItems && !hasCartReview && <ReviewTotals />
      )}
      {hasItems && hasCartReview && !isOffline && <FulfillmentList review={review} />}
    </div>
  );
});

/**
 * Offline just the message remains, without the link to continue shopping.
 */
const EmptyList = observer(function EmptyList({ isOffline }: { isOffline: boolean }) {
  const { click } = useAnalyticsProps();
  return (
    <div className="review-empty">
      <p>{texts.noProductsInList}</p>
      {!isOffline && (
        <ContinueShoppingLink {...click('list continue shopping button', 'click')}>
          {texts.continueShopping}
        </ContinueShoppingLink>
      )}
    </div>
  );
});

/*
 * Lays out the cart page from one `CartReview`, which the header, the lines, the totals and the
 * notes editor share. Two choices shape the page: old or new checkout, and phone or desktop. The
 * view for notes and substitutions isn't a page of its own: a flag on `cartService` opens it, and
 * several parts hide or change while it is shown. The loading state comes before the message for
 * an empty cart, so that the message doesn't appear too early.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useCloseOnBack } from '../../../shared/hooks/closing';
import { useHeadingFocus } from '../../../shared/hooks/focus';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ButtonLink } from '../../../shared/kit/Button';
import { LoadingDots } from '../../../shared/kit/Loading';
import { LiveRegion, VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../shell/services';
import { type CartReview, useCartReview } from '../../cart/core/cartReview';
import { MembershipBanner } from '../../cart/side/SideCartOffers';
import { SideCartSubMenu } from '../../cart/side/SideCartSubMenu';
import '../../lists/review/ListReview.css';
import { CheckoutVisit } from '../core/checkoutVisit';
import { CartFooter } from './CartFooter';
import { CartHeader } from './CartHeader';
import '../core/checkoutBottom.css';
import './CartPage.css';
import { ProgressIndicator } from '../core/ProgressIndicator';
import { CartTable } from './CartTable';
import { CartTotalsTile } from './CartTotalsTile';
import { CartUpsell } from './CartUpsell';
import { FulfillmentList } from './FulfillmentList';
import { LoyaltyInvitation } from './LoyaltyInvitation';
import { NotesEditor } from './NotesEditor';
import { texts } from './texts';

/**
 * `CartFooter` belongs to the old layout. The new one has `FulfillmentList` beside the lines, and
 * `CartTotalsTile` below them on phones.
 */
export const CartPage = observer(function CartPage() {
  const { cartService, get, mobileService } = useServices();
  const review = useCartReview();
  const { isNewCheckout, showNotesSubs } = review;
  const { isMobile } = mobileService;
  // Also decides whether the message for an empty cart, the columns and the upsell appear.
  const hasItems = review.hasCartItems();
  // Active only on phones while the notes view is open. Going back then closes that view and
  // otherwise works as usual.
  useCloseOnBack(isMobile && showNotesSubs, () => {
    cartService.isSubstitutionNotesOpen = false;
    // Going back counts as cancelling, so the edited notes are dropped. The view closes without
    // waiting for this.
    void review.discardNotes();
  });
  useHeadingFocus(showNotesSubs);
  // Closes the notes view, so that the next visit starts with the cart.
  useEffect(
    () => () => {
      // Runs in the cleanup, not when the page opens, so a flag that was set before the visit
      // still takes effect. The flag lives in the service and would otherwise outlast the page.
      cartService.isSubstitutionNotesOpen = false;
    },
    [cartService],
  );
  // An empty cart that is still syncing counts as loading, because items may yet arrive. With
  // items, a sync leaves the lines in place and shows no dots, so they don't flicker on each
  // change.
  const isLoading = !cartService.cart || (cartService.syncing && !hasItems);
  return (
    <div className="list-review cart-review" data-new={isNewCheckout || undefined}>
      <LiveRegion>{review.notice}</LiveRegion>
      {!isMobile && (
        <>
          {!showNotesSubs && (
            <ProgressIndicator segments={get(CheckoutVisit).progressSegments} currentSegment="checkout-cart" />
          )}
          <CartHeader review={review} hasItems={hasItems} />
        </>
      )}
      {isMobile && showNotesSubs && <NotesEditor review={review} />}
      {isMobile && !showNotesSubs && (
        <VisuallyHidden>
          <h1>{texts.reviewCart}</h1>
        </VisuallyHidden>
      )}
      {isLoading && <LoadingDots />}
      {!isLoading && !hasItems && <EmptyCart />}
      {hasItems && (
        <div className="cart-review-columns">
          <div className="cart-review-lines">
            <CartActions review={review} />
            <CartTable review={review} />
            {isNewCheckout ? isMobile && <CartTotalsTile review={review} /> : <CartFooter review={review} />}
          </div>
          {isNewCheckout && <FulfillmentList review={review} />}
        </div>
      )}
      {isMobile && <MembershipBanner review={review} />}
      {hasItems && !showNotesSubs && !review.inEComLightMode && <CartUpsell />}
      {isMobile && <LoyaltyInvitation />}
    </div>
  );
});

/**
 * Shown only after loading has finished. The link leads to the categories on phones and to the
 * shop page on desktops.
 */
const EmptyCart = observer(function EmptyCart() {
  const { mobileService } = useServices();
  const { click } = useAnalyticsProps();
  return (
    <div className="review-empty">
      <p>{texts.noItemsInCart}</p>
      <ButtonLink
        to={mobileService.isMobile ? 'main.shop.categories' : 'main.shop'}
        {...click('cart continue shopping link', 'click')}
      >
        {texts.continueShopping}
      </ButtonLink>
    </div>
  );
});

/** Phones only: menu with actions for the whole cart. */
const CartActions = observer(function CartActions({ review }: { review: CartReview }) {
  // The menu is shared with the side cart. It gets a sort function that does nothing, so choosing
  // an order there has no effect on this page.
  const { cartService } = useServices();
  return (
    <SideCartSubMenu
      sortList={() => {}}
      sortedCategories={review.orderedCategories}
      sortedProducts={review.categorizedProducts}
      showNotesSubstitutions={review.showNotesSubs}
      onShowNotesSubstitutionsChange={(isShown) => {
        // Writes the same flag that the back handler and the cleanup of the page reset.
        cartService.isSubstitutionNotesOpen = isShown;
      }}
      emptyList={() => void cartService.clear()}
      deleteCheckedItems={() => void cartService.deleteCheckedItems()}
      uncheckAllItems={() => void cartService.uncheckAllItems()}
      checkedItemsCount={cartService.getCheckedItemsCount()}
    />
  );
});

/*
 * Closes the list of cart lines with the discount, the items total and the way to the next step.
 * The order note is left out on phones, and the promo code form depends on the configuration. A
 * saved note goes to the `CartReview` that the page passes in, while the totals and the form take
 * no props from here.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { ItemsTotal, OfferDiscount } from '../../lists/review/ReviewTotals';
import { getContinueLabel } from '../core/getContinueLabel';
import { MinimumNotice } from '../money/MinimumNotice';
import { ContinueButton } from './ContinueButton';
import { OrderNote } from './OrderNote';
import { PromoForm } from './PromoForm';
import { texts } from './texts';

/** Old layout: order note, totals and continue button. */
export const CartFooter = observer(function CartFooter({ review }: { review: CartReview }) {
  const services = useServices();
  const { config, mobileService } = services;
  const { isMobile } = mobileService;
  // While notes and substitutions are edited, the whole footer disappears, including the continue
  // button, so the shopper has to leave that view first. The hook above has to stay before this
  // return.
  if (review.showNotesSubs) return null;
  return (
    <footer className="review-totals">
      {!isMobile && (
        <div className="cart-review-note">
          <OrderNote
            label={texts.addOrderNote}
            hideLabel
            hasButton
            placeholder={texts.addOrderNote}
            onSave={(note) => void review.modifyNote(note)}
          />
        </div>
      )}
      <dl>
        <OfferDiscount label={`${texts.totalOfferDiscount}:`} />
        <ItemsTotal label={`${texts.subtotal}:`} />
      </dl>
      {config.enablePromoCodes.checkout && <PromoForm />}
      <div className="checkout-bottom">
        {/* Only the last page rejects a cart below the minimum. */}
        <MinimumNotice />
        <ContinueButton
          analyticsValue="cart bottom continue button"
          label={getContinueLabel(services)}
          ignoresMinimum
        />
      </div>
    </footer>
  );
});

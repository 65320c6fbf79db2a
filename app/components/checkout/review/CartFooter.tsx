import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { toCents } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { ItemsTotal } from '../../lists/review/ReviewTotals';
import { getContinueLabel } from '../core/getContinueLabel';
import { toDiscount } from '../money/orderTotalsLine';
import { ContinueButton } from './ContinueButton';
import { OrderNote } from './OrderNote';
import { PromoForm } from './PromoForm';
import { texts } from './texts';

/** Old layout: order note, totals and continue button. */
export const CartFooter = observer(function CartFooter({ review }: { review: CartReview }) {
  const services = useServices();
  const { config, mobileService } = services;
  const { isMobile } = mobileService;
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
      <Totals />
      {config.enablePromoCodes.checkout && <PromoForm />}
      <div className={isMobile ? 'checkout-bottom' : undefined}>
        <ContinueButton
          analyticsValue="cart bottom continue button"
          label={getContinueLabel(services)}
          ignoresMinimum
        />
      </div>
    </footer>
  );
});

const Totals = observer(function Totals() {
  const { cartService, config } = useServices();
  const { offer_total = '0' } = cartService.fields ?? {};
  return (
    <dl>
      {(toCents(offer_total) > 0 || config.showZeroDiscount) && (
        <>
          <dt>{texts.totalOfferDiscount}:</dt>
          <dd>{formatCurrency(toDiscount(offer_total))}</dd>
        </>
      )}
      <ItemsTotal label={`${texts.subtotal}:`} />
    </dl>
  );
});

import { observer } from 'mobx-react-lite';
import { ShoppingLink } from '../../../shared/display/ShoppingLink';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { toCents } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { CartLoyaltyBalance } from '../../loyalty/LoyaltyWidgets';
import { PromoCodeService } from '../promoCodes/promoCodeService';
import { ContinueButton } from './ContinueButton';
import { OrderNote } from './OrderNote';
import { PromoForm } from './PromoForm';
import { Rewards } from './Rewards';
import { texts } from './texts';

/** In the classic look: the note for the order, what the cart comes to, and the way on. */
export const CartFooter = observer(function CartFooter({ review }: { review: CartReview }) {
  const { cartService, config, mobileService } = useServices();
  const { isMobile } = mobileService;
  const total = formatCurrency(cartService.getCartTotalForCurrentType() ?? 0);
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
          label={isMobile ? `${total} - ${texts.continue}` : texts.continue}
          ignoresMinimum
        />
      </div>
    </footer>
  );
});

const hasPoints = ({ hasLoyaltyPoints, showPointsGained }: ReturnType<typeof useServices>['config']) =>
  hasLoyaltyPoints && showPointsGained;

const Totals = observer(function Totals() {
  const { cartService, config } = useServices();
  const { offer_total = '0', points } = cartService.fields ?? {};
  return (
    <dl>
      {(toCents(offer_total) > 0 || config.showZeroDiscount) && (
        <>
          <dt>{texts.totalOfferDiscount}:</dt>
          <dd>{formatCurrency(offer_total)}</dd>
        </>
      )}
      {hasPoints(config) && (
        <>
          <dt>{texts.pointsGained}</dt>
          <dd>{points?.awarded ?? 0}</dd>
        </>
      )}
      <dt>
        {texts.subtotal}: <small>{texts.excludesTaxesAndFees}</small>
      </dt>
      <dd>{formatCurrency(cartService.getCartTotalForCurrentType() ?? 0)}</dd>
    </dl>
  );
});

/** In the newer look, on phones: codes, rewards, and what the cart comes to. */
export const CartTotalsTile = observer(function CartTotalsTile({ review }: { review: CartReview }) {
  const { cartService, config, get } = useServices();
  const { offer_total, points, promo_codes = [], promo_codes_total } = cartService.fields ?? {};
  const isShown = (amount?: string) => toCents(amount) > 0 || config.showZeroDiscount;
  const openPromoCodeModal = () => void get(PromoCodeService).open({ newVersion: true });
  if (review.showNotesSubs) return null;
  return (
    <>
      {config.enablePromoCodes.checkout && (
        <p className="mobile-promo-codes">
          {promo_codes.map((code) => (
            <span key={code}>{code}</span>
          ))}
          <Button variant="link" className="mobile-promo-codes__link" onClick={openPromoCodeModal}>
            {texts.addPromoCode}
          </Button>
        </p>
      )}
      <Rewards review={review} />
      <div className="review-totals">
        <dl>
          {isShown(promo_codes_total) && (
            <>
              <dt>{texts.promoCodeApplied}</dt>
              <dd>{formatCurrency(0 - Number(promo_codes_total ?? 0))}</dd>
            </>
          )}
          {isShown(offer_total) && (
            <>
              <dt>{texts.totalOfferDiscount}</dt>
              <dd>{formatCurrency(0 - Number(offer_total ?? 0))}</dd>
            </>
          )}
          {hasPoints(config) && (
            <>
              <dt>{texts.pointsGained}</dt>
              <dd>{points?.awarded ?? 0}</dd>
            </>
          )}
          <dt>
            {texts.subtotal} <small>{texts.excludesTaxesAndFees}</small>
          </dt>
          <dd>{formatCurrency(cartService.getCartTotalForCurrentType() ?? 0)}</dd>
        </dl>
        <ShoppingLink variant="outline">{texts.continueShopping}</ShoppingLink>
      </div>
      <CartLoyaltyBalance />
    </>
  );
});

import { observer } from 'mobx-react-lite';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { toCents } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { ItemsTotal } from '../../lists/review/ReviewTotals';
import { CartLoyaltyBalance } from '../../loyalty/LoyaltyWidgets';
import { toDiscount } from '../money/orderTotalsLine';
import { PromoCodeService } from '../promoCodes/promoCodeService';
import { Rewards } from './Rewards';
import { texts } from './texts';

/** New layout on phones: promo codes, rewards and totals. */
export const CartTotalsTile = observer(function CartTotalsTile({ review }: { review: CartReview }) {
  const { cartService, config, get } = useServices();
  const { offer_total, promo_codes = [], promo_codes_total } = cartService.fields ?? {};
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
          {isShown(offer_total) && (
            <>
              <dt>{texts.totalOfferDiscount}</dt>
              <dd>{formatCurrency(toDiscount(offer_total))}</dd>
            </>
          )}
          {isShown(promo_codes_total) && (
            <>
              <dt className="review-part">{texts.promoCodeApplied}</dt>
              <dd className="review-part">{formatCurrency(toDiscount(promo_codes_total))}</dd>
            </>
          )}
          <ItemsTotal />
        </dl>
        <ButtonLink variant="outline" to={config.continueShoppingRedirect.desktop}>
          {texts.continueShopping}
        </ButtonLink>
      </div>
      <CartLoyaltyBalance />
    </>
  );
});

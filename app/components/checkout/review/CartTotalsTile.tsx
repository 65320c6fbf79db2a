/*
 * Combines what the shopper has entered or earned with the resulting amounts. The codes themselves
 * and the discount line both come from `cartService.fields`, so they change together when the cart
 * is updated, while the reward tiles come from `review`. Everything is read while rendering inside
 * `observer`, so no local state has to be kept in step.
 */
import { observer } from 'mobx-react-lite';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { ItemsTotal, OfferDiscount } from '../../lists/review/ReviewTotals';
import { CartLoyaltyBalance } from '../../loyalty/LoyaltyWidgets';
import { createPromoCodesLine, isZero } from '../money/orderTotalsLine';
import { Rewards } from './Rewards';
import { texts } from './texts';

/** New layout on phones: promo codes, rewards and totals. */
export const CartTotalsTile = observer(function CartTotalsTile({ review }: { review: CartReview }) {
  const { cartService, config, promoCodeService } = useServices();
  // Both fallbacks cover a cart that isn't loaded yet: the list of codes is then empty and the
  // discount line is built from an empty object.
  const { promo_codes = [] } = cartService.fields ?? {};
  const promoCodes = createPromoCodesLine(cartService.fields ?? {});
  const openPromoCodeModal = () => void promoCodeService.open({ newVersion: true });
  // This has to stay below `useServices()`, because hooks must run in the same order on each
  // render.
  if (review.showNotesSubs) return null;
  // A discount line of zero is left out unless `showZeroDiscount` is set. The codes above it
  // depend on `enablePromoCodes.checkout` instead, so either part can appear without the other.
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
          <OfferDiscount />
          {(!isZero(promoCodes) || config.showZeroDiscount) && (
            <>
              <dt className="review-part">{promoCodes.label}</dt>
              <dd className="review-part">{formatCurrency(promoCodes.value)}</dd>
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

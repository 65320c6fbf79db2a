/*
 * Shows the terms for the current shopping mode once the amount to authorize can be stated. The
 * wording is chosen first, then the card notice is filled in and inserted into it.
 */
import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { getCardAuthorization } from '../../payment/giftCards/giftCards';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

/** Terms and conditions, with the amount that the card is authorized for. */
export const Terms = observer(function Terms() {
  const { auth, cartService, config, get, lang, reservationService } = useServices();
  const mode = auth.getCurrentShoppingMode();
  // Rewards reduce the amount, so it is only known after the validation.
  const isAmountKnown = !config.rewards.visible.length || get(CheckoutService).isCartValidated;
  // Carts below the minimum cannot be ordered yet, so they get no terms either.
  if (!mode || !config.showTermsAndConditions[mode] || !isAmountKnown || cartService.isCartBelowMin()) return null;
  const isDeferred = reservationService.reservation?.full_auth_will_defer;
  // A text for the shopping mode wins over both general ones, even if the authorization is
  // deferred.
  const terms =
    texts.termsAndConditionsByIntent[mode] ||
    (isDeferred ? texts.termsAndConditionsMessageDeferredAuth : texts.termsAndConditionsMessage);
  const { gift_cards, payment_type: type } = get(CartPaymentStore).payment ?? {};
  const authorizedAmount = getCardAuthorization(
    cartService.getAuthorizationAmount(),
    gift_cards,
    cartService.getCartFinalTotal(),
  );
  // The amount is in cents: 12345 is formatted as 123.45 dollars.
  const customAuthAmount = formatCurrency(authorizedAmount / 100);
  const isCard = type === 'auth_capture' || type === 'external_auth';
  const notice = isDeferred ? texts.cardNoticeDeferredAuth : texts.cardNotice;
  // Empty for other payment types and for an amount of 0, so the terms then contain no card
  // notice.
  const cardNotice = isCard && authorizedAmount ? lang.templateAsString(notice, { customAuthAmount }) : '';
  return (
    <div className="checkout-terms">
      <Markup html={lang.template(terms, { cardNotice, customAuthAmount })} />
    </div>
  );
});

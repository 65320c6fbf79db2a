/*
 * Combines the order button, tip, cart lines and totals into one card for both the wide and the
 * phone layout. What it shows depends on whether the cart is validated: before that there is an
 * estimate from the product total, afterwards the final total with gift cards and membership
 * offers. A changed tip or promo code is reported through `onChange`, and the owner has to start
 * the validation that brings the final total back.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { Card } from '../../../shared/kit/Card';
import { formatCurrency } from '../../../shared/kit/currency';
import type { Decimal } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import { CartLoyaltyBalance } from '../../loyalty/LoyaltyWidgets';
import { Membership } from '../../membership/express/membership';
import { TlExpressCheckout } from '../../membership/placements/TlExpressCheckout';
import { SubscriptionSelect } from '../../membership/subscriptions/SubscriptionSelect';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { CheckoutService } from '../core/checkoutService';
import type { CheckoutStepName } from '../core/steps';
import { getCartSummaryLines } from './cartTotalsLines';
import { GiftCardTotal } from './GiftCardTotal';
import { MinimumNotice } from './MinimumNotice';
import { OrderTotals } from './OrderTotals';
import { PLACE_ORDER_ID, PlaceOrderButton, type PlaceOrderButtonProps } from './PlaceOrderButton';
import { TipPickerModal } from './TipPickerModal';
import './CartSummary.css';
import { MissingStepHint } from './MissingStepHint';
import { texts } from './texts';

/**
 * `id` is left out because the component sets it itself: only the condensed layout gives its
 * button `PLACE_ORDER_ID`, so that two summaries on a page don't share an id.
 */
interface CartSummaryProps extends Omit<PlaceOrderButtonProps, 'id'> {
  /** "pickup" or "delivery" */
  fulfillmentType: string;
  currentEditStep: CheckoutStepName | null;
  /** The layout for phones. */
  condensed?: boolean;
  /** Called after a change of the tip or promo codes. The cart has to be validated again. */
  onChange: () => void;
}

/** Order summary with the "Place Order" button. */
export const CartSummary = observer(function CartSummary(props: CartSummaryProps) {
  const { condensed, currentEditStep, fulfillmentType, isPlaceOrderEnabled, onChange } = props;
  const services = useServices();
  const { cartService, config, express, get, promoCodeService } = services;
  const checkout = get(CheckoutService);
  const { cart } = cartService;
  const totals = cartService.getCartTotals();
  const isBelowMin = cartService.isCartBelowMin();
  const { cartCheckout, enabled, isPurchasingEnabled } = config.subscriptions;
  // Read once on mount. A later change of the placement configuration has no effect until the
  // component mounts again.
  const [hasMembership] = useState(() => express.isPlacementConfigEnabled('checkout'));
  // Runs after mounting, and again only if `config` or `get` is replaced. Rendering doesn't wait
  // for the refresh.
  useEffect(() => {
    if (config.tlExpress.enabled) void get(Membership).refresh();
  }, [config, get]);

  const openPromoCodeModal = () =>
    void promoCodeService.open({
      newVersion: Boolean(condensed),
      disableOfferModal: true,
      // `onChange` must come after the sync, since it leads to a validation that should see the
      // cart with the new codes. It isn't called if the sync fails.
      onClose: () => void cartService.sync().then(onChange),
    });

  // The hint explains missing steps and the notice explains a cart below the minimum. The button
  // is disabled in both cases, so either text may stand alone. `id` follows the spread so that it
  // wins over anything in `props`.
  const placeOrder = (
    <div className="cart-summary-order">
      <MinimumNotice />
      <PlaceOrderButton {...props} id={condensed ? PLACE_ORDER_ID : undefined} />
      {!isPlaceOrderEnabled && <MissingStepHint step={currentEditStep} fulfillmentType={fulfillmentType} />}
    </div>
  );
  // False, and so rendered as nothing, below the minimum or with tipping turned off.
  const tip = !isBelowMin && cartService.isTippingEnabled() && (
    <section className="cart-summary-tip" data-highlighted={config.highlightTipBox || undefined}>
      <h3>{texts.tip}</h3>
      <TipPickerModal label={texts.change} fulfillmentType={fulfillmentType} onTipApplied={onChange} />
      <strong>{formatCurrency(cart?.tip_total ?? 0)}</strong>
      <p>{fulfillmentType === 'pickup' ? texts.tipPickup : texts.tipGoesToDriver}</p>
    </section>
  );

  // On phones the tip comes first, even before validation, and the button last. Otherwise the
  // button is at the top and the tip waits for a validated cart.
  return (
    <Card className="cart-summary" data-condensed={condensed || undefined}>
      {condensed ? tip : placeOrder}
      <h2>{cartService.getCartSummaryTitleText()}</h2>
      <OrderTotals lineItems={getCartSummaryLines(services, fulfillmentType, checkout.isCartValidated)} />
      {checkout.isCartValidated && !isBelowMin && (
        <>
          {hasMembership && <TlExpressCheckout cartTotal={totals[config.cartTotalKey as 'total'] as Decimal} />}
          {enabled && cartCheckout.enabled && isPurchasingEnabled && <SubscriptionSelect />}
          {!condensed && tip}
          <Total label={texts.total} amount={cartService.getCartFinalTotal()} />
          <GiftCardTotal cards={get(CartPaymentStore).payment?.gift_cards} total={cartService.getCartFinalTotal()} />
        </>
      )}
      {!checkout.isCartValidated && (
        <>
          <Total label={texts.estTotal} amount={totals.product_total} />
          <p className="cart-summary-note">{texts.excludesTaxesAndFees}</p>
        </>
      )}
      {config.enablePromoCodes.checkout && (
        <p className="cart-summary-codes">
          {Boolean(cart?.offer_progress?.length) && cart?.promo_codes?.map((code) => <span key={code}>{code}</span>)}
          <Button variant="link" onClick={openPromoCodeModal}>
            {texts.addPromoCode}
          </Button>
        </p>
      )}
      <CartLoyaltyBalance />
      {condensed && placeOrder}
    </Card>
  );
});

/**
 * The default covers an undefined total, which then reads as a zero amount.
 */
const Total = ({ label, amount = '0' }: { label: string; amount?: Decimal }) => (
  <p className="cart-summary-total">
    <strong>{label}</strong>
    <strong>{formatCurrency(amount)}</strong>
  </p>
);

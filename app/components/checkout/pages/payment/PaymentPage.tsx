/*
 * Renders the payment step from the state and actions that `usePaymentPage` returns, and keeps
 * almost no state itself. Choosing a type mounts the matching gateway area, which is connected to
 * the page through `page.host`. Changes to the tip or the pickup fee call `page.validateCart`, and
 * the totals show fees only while `page.cartIsValidated` holds. The same validation state decides
 * whether the two order buttons appear busy.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { platformImage } from '../../../../shared/images/assets';
import { Button } from '../../../../shared/kit/Button';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { BillingInformationForm } from '../../../payment/billing/BillingInformationForm';
import { getPaymentTypeLabel } from '../../../payment/core/paymentTypes';
import { GatewayArea } from '../../../payment/gateways/GatewayArea';
import { CheckoutVisit } from '../../core/checkoutVisit';
import { ProgressIndicator } from '../../core/ProgressIndicator';
import { CartTotals } from '../../money/CartTotals';
import { getCartAmounts } from '../../money/cartTotalsLines';
import { TipPicker } from '../../money/TipPicker';
import { GiftCardFields } from './GiftCardFields';
import './PaymentPage.css';
import { PickupFee } from './PickupFee';
import { texts } from './texts';
import { usePaymentPage } from './usePaymentPage';

/** Payment page of the old checkout: payment type, totals and the "Place Order" button. */
export const PaymentPage = observer(function PaymentPage() {
  const services = useServices();
  const { cartService, config, get, mobileService } = services;
  const { click } = useAnalyticsProps();
  const page = usePaymentPage();
  const { type, types, fulfillmentType } = page;
  // Fixed while the page is open, to avoid layout shifts.
  const [canTip] = useState(() => cartService.isTippingEnabled());
  // Only the value from the first render counts: a later change of the setting has no effect until
  // the page is mounted again.
  const [hasGiftCards] = useState(config.showGiftCards);
  // An unvalidated cart doesn't disable the buttons by itself. While validation runs they are
  // shown as loading; if it ends without success, `isTotalPending` is false again and a click
  // reaches `page.placeOrder`, which has to deal with the missing total.
  const isDisabled = page.isPaymentMissing || page.isBlocked;
  // The shopper has to see the fees before ordering.
  const isTotalPending = !page.cartIsValidated && Boolean(cartService.isValidatingCart);
  // Renders one of the two order buttons; the click itself is handled by `page.placeOrder`. Both
  // share the same busy and disabled state, but each needs its own id, since ids must be unique in
  // the document. The `waiting` class marks only a checkout in progress, not a pending total.
  const placeOrder = (id: string, position: 'top' | 'bottom') => (
    <Button
      id={id}
      className={page.waitingForCheckout ? 'waiting' : undefined}
      size="large"
      loading={page.waitingForCheckout || isTotalPending}
      disabled={isDisabled}
      {...click(`checkout payment ${position} submit button`, 'click')}
      onClick={page.placeOrder}
    >
      {texts.checkoutSubmit}
    </Button>
  );

  // The billing form gets a fixed `false` and an empty handler for "same as delivery", so that
  // choice has no effect here. The footer explains a missing payment in two ways: without a type
  // it asks for one, and with a type it asks for the remaining details.
  return (
    <div className="payment-page">
      <ProgressIndicator segments={get(CheckoutVisit).progressSegments} currentSegment="checkout-payment" />
      <header>
        <h1>{texts.pay}</h1>
        {placeOrder('payment-place-order-top', 'top')}
      </header>
      {canTip && (
        <section>
          <h2>{texts.tip}</h2>
          <TipPicker
            tipIsValidCallback={({ isValid }) => page.setTipValid(isValid)}
            onTipApplied={() => void page.validateCart()}
          />
        </section>
      )}
      {!config.disablePickFees && <PickupFee onChange={page.validateCart} />}
      {hasGiftCards && <GiftCardFields />}
      <section>
        <h2 id="payment-method">{texts.paymentMethod}</h2>
        <Markup html={texts.paymentWarning} />
        <fieldset className="payment-page-types" aria-labelledby="payment-method">
          {types.map((option) => (
            <Button
              key={option}
              id={`payment-type-${option}`}
              variant="outline"
              aria-pressed={option === type}
              {...click(`checkout payment ${option} button`, 'click')}
              onClick={() => page.choose(option)}
            >
              <img src={platformImage(`payment-${option}.svg`)} alt={`${option} payment type`} />
              {getPaymentTypeLabel(services, option, fulfillmentType)}
            </Button>
          ))}
        </fieldset>
        {type && <GatewayArea type={type} {...page.host} />}
      </section>
      {page.requiresBillingAddress && (
        <BillingInformationForm
          title={texts.billingAddress}
          billingAddress={page.billingAddress}
          onChange={page.setBillingAddress}
          sameAsDeliveryAddress={false}
          onSameAsDeliveryChange={() => {}}
          condensed={mobileService.isMobile}
        />
      )}
      <CartTotals cartTotals={getCartAmounts(services)} showFees={page.cartIsValidated} />
      <footer>
        {page.isPaymentMissing && <p>{type ? texts.fillRequiredInfoErrorMessage : texts.pleaseSelectPaymentMethod}</p>}
        {placeOrder('payment-place-order-below', 'bottom')}
      </footer>
    </div>
  );
});

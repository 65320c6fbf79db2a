/*
 * Lets the shopper select a card in the Stripe form and immediately requests the membership with
 * it. `subscribe` runs the request under the loading bar, then either tells the parent, which
 * decides what comes next, or shows the error through the error modal service and leaves the form
 * in place.
 */
import { observer } from 'mobx-react-lite';
import { getErrorText } from '../../../shared/forms/errorText';
import type { Id } from '../../../shared/records/common';
import type { PaymentInstrument } from '../../../shared/records/payment';
import { useServices } from '../../../shell/services';
import { StripePaymentForm } from '../../payment/gateways/stripe/StripePaymentForm';
import { useLocalPayment } from '../../payment/gateways/useLocalPayment';
import { Membership } from '../express/membership';
import { texts } from './texts';

interface TlExpressFormProps {
  /** By default, the server chooses the plan. */
  planIdToSubscribeTo?: number;
  /** Order that the membership starts with. */
  orderId?: Id;
  onSubscriptionSuccess: () => void;
  onCancelFormClick: () => void;
}

/** Card selection. Selecting a card starts the membership. */
export const TlExpressForm = observer(function TlExpressForm({
  planIdToSubscribeTo,
  orderId,
  ...on
}: TlExpressFormProps) {
  const { errorModalService, get, rootScope } = useServices();
  const membership = get(Membership);
  const localPayment = useLocalPayment();

  async function subscribe({ ext_id = '', ext_payer_id = '' }: PaymentInstrument) {
    // Adds `order_id` just when an order was given: order 7001 yields `{ order_id: 7001 }`, no
    // order yields no such key.
    const order = orderId ? { order_id: orderId } : {};
    const request = { ext_id, ext_payer_id, subscription_plan_id: planIdToSubscribeTo, ...order };
    // Both handlers go into one `then`, so the error message covers the failed request and not an
    // exception from `onSubscriptionSuccess`.
    await rootScope
      .withLoadingBar(membership.subscribe(request))
      .then(on.onSubscriptionSuccess, (failure) => errorModalService.showMessage(getErrorText(failure)));
  }

  return (
    <StripePaymentForm
      {...localPayment}
      hideTitle
      useTlTheme={!membership.settings.enableRetailerTheme}
      paymentContext="express"
      addCardLabel={texts.addNewCard}
      enableFormBackground
      enableCancelFormButton
      requestUserPaymentOnFirstFetch
      onCancelFormClick={on.onCancelFormClick}
      onCreditCardSelect={({ creditCard }) => void subscribe(creditCard)}
    />
  );
});

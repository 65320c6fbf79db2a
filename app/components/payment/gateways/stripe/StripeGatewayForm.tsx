/*
 * Adapts the Stripe form to the interface of the gateways: it derives the card type from the
 * payment and turns a selection into `doSave`.
 */
import { observer } from 'mobx-react-lite';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { StripePaymentForm } from './StripePaymentForm';
import { texts } from './texts';

/** Form in the checkout and for replacing the card of an order. */
export const StripeGatewayForm = observer(function StripeGatewayForm(host: GatewayFormHost) {
  const { doSave, payment } = host;
  // Without a payment, or with another type, `auth_capture` applies. The result is also the `key`,
  // so a change of type mounts a new form with fresh state.
  const authType = payment?.payment_type === 'external_auth' ? payment.payment_type : 'auth_capture';
  return (
    <StripePaymentForm
      key={authType}
      {...host}
      authType={authType}
      addCardLabel={doSave && texts.addNewCard}
      enableCreditCardSelectAfterAdd={Boolean(doSave)}
      onCreditCardSelect={doSave && (({ isAutomatic }) => doSave(isAutomatic))}
    />
  );
});

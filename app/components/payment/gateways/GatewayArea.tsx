/*
 * Looks up the form registered for a payment type and renders it with the host's callbacks, or
 * nothing if there is none. The type is the form's key, so another type starts with fresh state.
 */
import { observer } from 'mobx-react-lite';
import type { PaymentType } from '../../../shared/records/payment';
import { useServices } from '../../../shell/services';
import { type GatewayFormHost, PaymentGateway } from '../core/paymentGateway';

/** Form of the selected payment type. */
export const GatewayArea = observer(function GatewayArea({ type, ...host }: GatewayFormHost & { type: PaymentType }) {
  const gateways = useServices().get(PaymentGateway);
  const Form = gateways.getForm(type);
  if (!Form) return null;
  return (
    <div className={`payment-gateway ${gateways.get(type)?.newCheckoutCssClass ?? ''}`}>
      <Form key={type} {...host} />
    </div>
  );
});

import { later } from '../../../../shell/later';
import type { PaymentGatewayRegistration } from '../../core/paymentGateway';
import { BraintreePayment } from './braintreePayment';

export const braintreeGateway: PaymentGatewayRegistration = {
  name: 'Braintree',
  key: 'auth_capture',
  service: BraintreePayment,
  Form: later(() => import('./BraintreeForm').then((code) => code.BraintreeForm)),
  givesCardWithOrder: true,
  newCheckoutCssClass: 'provider-braintree_styling',
};

/*
 * Registers Braintree under the `auth_capture` key: the service is imported together with this
 * module, the form's code only when `lazyComponent` calls for it.
 */
import { LoadingFallback, lazyComponent } from '../../../../shell/lazyLoading';
import type { PaymentGatewayRegistration } from '../../core/paymentGateway';
import { BraintreePayment } from './braintreePayment';

export const braintreeGateway: PaymentGatewayRegistration = {
  key: 'auth_capture',
  service: BraintreePayment,
  Form: lazyComponent(() => import('./BraintreeForm').then((code) => code.BraintreeForm), LoadingFallback),
  providesCardWithOrder: true,
  newCheckoutCssClass: 'provider-braintree_styling',
};

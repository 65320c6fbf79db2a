/*
 * Registers the gateway under `auth_capture`. The form is loaded on demand, while the service is
 * imported directly and so is available without the form.
 */
import { LoadingFallback, lazyComponent } from '../../../../shell/lazyLoading';
import type { PaymentGatewayRegistration } from '../../core/paymentGateway';
import { VantivPayment } from './vantivPayment';

export const vantivGateway: PaymentGatewayRegistration = {
  key: 'auth_capture',
  service: VantivPayment,
  Form: lazyComponent(() => import('./VantivForm').then((code) => code.VantivForm), LoadingFallback),
  supportsRecaptcha: true,
  newCheckoutCssClass: 'provider-generic_styling',
};

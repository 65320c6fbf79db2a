/*
 * Registers First Data's hosted-field service and form under the key `auth_capture`. The form
 * comes through a dynamic import, whereas the service is imported directly with the registration.
 */
import { LoadingFallback, lazyComponent } from '../../../../shell/lazyLoading';
import type { PaymentGatewayRegistration } from '../../core/paymentGateway';
import { FirstDataV2Payment } from './firstDataV2Payment';

export const firstDataV2Gateway: PaymentGatewayRegistration = {
  key: 'auth_capture',
  service: FirstDataV2Payment,
  Form: lazyComponent(() => import('./FirstDataV2Form').then((code) => code.FirstDataV2Form), LoadingFallback),
  newCheckoutCssClass: 'provider-generic_styling',
};

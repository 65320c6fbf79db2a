/*
 * Registers Stripe for the payment types `auth_capture` and `external_auth`. Both entries are
 * copies of one base object and differ only in their key, so they share the service and the lazy
 * form.
 */
import { LoadingFallback, lazyComponent } from '../../../../shell/lazyLoading';
import type { PaymentGatewayRegistration } from '../../core/paymentGateway';
import { StripePayment } from './stripePayment';

const gateway: Omit<PaymentGatewayRegistration, 'key'> = {
  service: StripePayment,
  Form: lazyComponent(() => import('./StripeGatewayForm').then((code) => code.StripeGatewayForm), LoadingFallback),
  newCheckoutCssClass: 'provider-generic_styling',
  hideSaveButton: true,
  hideGiftCardLink: true,
};

export const stripeGateways: readonly PaymentGatewayRegistration[] = [
  { ...gateway, key: 'auth_capture' },
  { ...gateway, key: 'external_auth' },
];

/*
 * Registers card payments under the `auth_capture` key, with a service that adds nothing to
 * `CardPayment` and a form whose code waits for a dynamic import.
 */
import { LoadingFallback, lazyComponent } from '../../../../shell/lazyLoading';
import type { PaymentGatewayRegistration } from '../../core/paymentGateway';
import { CardPayment } from '../cardPayment';

export class AuthorizeNetPayment extends CardPayment {}

export const authorizeNetGateway: PaymentGatewayRegistration = {
  key: 'auth_capture',
  service: AuthorizeNetPayment,
  Form: lazyComponent(() => import('./AuthorizeNetForm').then((code) => code.AuthorizeNetForm), LoadingFallback),
  newCheckoutCssClass: 'provider-generic_styling',
};

/*
 * Registers the gateway with its form, whose code is split off by the dynamic import.
 * FirstDataPayment adds no members; as a separate class it identifies this gateway's service.
 */
import { LoadingFallback, lazyComponent } from '../../../../shell/lazyLoading';
import type { PaymentGatewayRegistration } from '../../core/paymentGateway';
import { CardPayment } from '../cardPayment';

export class FirstDataPayment extends CardPayment {}

export const firstDataGateway: PaymentGatewayRegistration = {
  key: 'auth_capture',
  service: FirstDataPayment,
  Form: lazyComponent(() => import('./FirstDataForm').then((code) => code.FirstDataForm), LoadingFallback),
  newCheckoutCssClass: 'provider-generic_styling',
};

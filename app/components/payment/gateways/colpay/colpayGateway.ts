/*
 * Registers Colpay under the `auth_capture` key with a dynamically imported form. `hideSaveButton`
 * fits that form, where selecting a card already calls `doSave`.
 */
import { LoadingFallback, lazyComponent } from '../../../../shell/lazyLoading';
import type { PaymentGatewayRegistration } from '../../core/paymentGateway';
import { ColpayPayment } from './colpayPayment';

export const colpayGateway: PaymentGatewayRegistration = {
  key: 'auth_capture',
  service: ColpayPayment,
  Form: lazyComponent(() => import('./ColpayForm').then((code) => code.ColpayForm), LoadingFallback),
  newCheckoutCssClass: 'provider-generic_styling',
  hideSaveButton: true,
};

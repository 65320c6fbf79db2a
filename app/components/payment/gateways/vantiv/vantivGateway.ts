import { later } from '../../../../shell/later';
import type { PaymentGatewayRegistration } from '../../core/paymentGateway';
import { VantivPayment } from './vantivPayment';

export const vantivGateway: PaymentGatewayRegistration = {
  name: 'Vantiv',
  key: 'auth_capture',
  service: VantivPayment,
  Form: later(() => import('./VantivForm').then((code) => code.VantivForm)),
  knowsBotCheck: true,
  newCheckoutCssClass: 'provider-generic_styling',
};

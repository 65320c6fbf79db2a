import { LoadingFallback, lazyComponent } from '../../../shell/lazyLoading';
import { DefaultPayments } from '../core/defaultPayments';
import type { PaymentGatewayRegistration } from '../core/paymentGateway';
import { HouseAccountPayment } from './houseAccountPayment';
import { PayPalNotice } from './PayPalNotice';
import { PayPalPayment } from './payPalPayment';

/** Payment types without a card provider. */
export const builtInGateways: readonly PaymentGatewayRegistration[] = [
  { key: 'cash', service: DefaultPayments, noSettingsRequired: true },
  { key: 'credit', service: DefaultPayments, noSettingsRequired: true },
  { key: 'debit', service: DefaultPayments, noSettingsRequired: true },
  {
    key: 'paypal',
    service: PayPalPayment,
    Form: PayPalNotice,
    noSettingsRequired: true,
    newCheckoutCssClass: 'provider-generic_styling',
  },
  {
    key: 'house_account',
    service: HouseAccountPayment,
    Form: lazyComponent(() => import('./HouseAccountForm').then((code) => code.HouseAccountForm), LoadingFallback),
    newCheckoutCssClass: 'provider-generic_styling',
  },
];

import { lazyComponent } from '../../../shell/lazyLoading';
import { DefaultPayments } from '../core/defaultPayments';
import type { PaymentGatewayRegistration } from '../core/paymentGateway';
import { HouseAccountPayment } from './houseAccountPayment';
import { PayPalNotice } from './PayPalNotice';
import { PayPalPayment } from './payPalPayment';

/** Payment types without a card provider. */
export const builtInGateways: readonly PaymentGatewayRegistration[] = [
  { name: 'Cash', key: 'cash', service: DefaultPayments, noSettingsRequired: true },
  { name: 'Credit Card', key: 'credit', service: DefaultPayments, noSettingsRequired: true },
  { name: 'Debit', key: 'debit', service: DefaultPayments, noSettingsRequired: true },
  {
    name: 'PayPal',
    key: 'paypal',
    service: PayPalPayment,
    Form: PayPalNotice,
    noSettingsRequired: true,
    newCheckoutCssClass: 'provider-generic_styling',
  },
  {
    name: 'House Account',
    key: 'house_account',
    service: HouseAccountPayment,
    Form: lazyComponent(() => import('./HouseAccountForm').then((code) => code.HouseAccountForm)),
    newCheckoutCssClass: 'provider-generic_styling',
  },
];

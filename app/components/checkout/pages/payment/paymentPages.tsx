/*
 * Declares the router state of the payment page. Its `resolve` makes the router wait for
 * `fetchPayment`, so the page doesn't render before the payment record is there. Keys from
 * `paymentEntry` win over the ones above them, because it is spread last.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import type { Services } from '../../../../shell/services';
import { checkoutPage } from '../../core/checkoutVisit';
import { paymentEntry } from '../../core/pageEntries';
import { PaymentPage } from './PaymentPage';
import { texts } from './texts';
import { fetchPayment } from './usePaymentPage';

/** State of the payment page in the old checkout. */
const paymentPages = (services: Services): ReactStateDeclaration[] => [
  {
    name: 'main.checkout.payment',
    data: { requireRegistered: true, requireTLAccountLink: true, title: texts.pay },
    ...checkoutPage(PaymentPage),
    resolve: { payment: () => fetchPayment(services) },
    ...paymentEntry(services),
  },
];

export default paymentPages;

import type { ReactStateDeclaration } from '@uirouter/react';
import type { CartPayment } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import { checkoutPage } from '../../checkout/core/checkoutVisit';
import { paymentEntry } from '../../checkout/core/entering';
import { CartPaymentStore } from '../core/cartPayment';
import { texts } from './texts';

/** Without its record the page is of use all the same. */
function PaymentPage(_props: { payment: CartPayment | undefined }) {
  return null;
}

/** How an order is paid, on the older pages. */
const paymentPages = (services: Services): ReactStateDeclaration[] => [
  {
    name: 'main.checkout.payment',
    data: { requireRegistered: true, requireTLAccountLink: true, title: texts.pay },
    ...checkoutPage(PaymentPage, {
      payment: () =>
        services
          .get(CartPaymentStore)
          .fetch()
          .catch(() => undefined),
    }),
    ...paymentEntry(services),
  },
];

export default paymentPages;

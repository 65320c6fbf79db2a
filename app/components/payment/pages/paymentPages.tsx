import type { ReactStateDeclaration } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { checkoutPage } from '../../checkout/core/checkoutVisit';
import { paymentEntry } from '../../checkout/core/entering';
import { CartPaymentStore } from '../core/cartPayment';
import { PaymentPage } from './PaymentPage';
import { texts } from './texts';

/** Without the server's record the page is of use all the same. */
async function fetchPayment({ cartService, get }: Services) {
  const store = get(CartPaymentStore);
  const cartId = cartService.getCartId();
  await store.fetch().catch(() => store.startEmpty(cartId ?? ''));
}

/** How an order is paid, on the older pages. */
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

/*
 * Builds two router states by spreading the results of shared page and entry helpers over a name
 * and data. The confirmation state resolves its order first, preferring the one held by
 * `OrderSubmission` over a request.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { sameId } from '../../../shared/records/common';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { checkoutPage } from '../core/checkoutVisit';
import { checkoutPageEntry, confirmationEntry } from '../core/pageEntries';
import { OrderSubmission } from '../placing/orderSubmission';
import { CheckoutPage } from './CheckoutPage';
import { ConfirmationPage } from './ConfirmationPage';
import { texts } from './texts';

/** States of the checkout page and the confirmation page. */
const orderPages = (services: Services): ReactStateDeclaration[] => [
  {
    name: 'main.checkout.checkoutPage',
    data: { requireRegistered: true, title: texts.checkout },
    ...pageView(CheckoutPage, { initialStep: (transition) => transition.params().initialStep }, 'fixed-content@'),
    ...checkoutPageEntry(services),
  },
  {
    name: 'main.checkout.confirmation',
    data: { requireRegistered: true, requireTLAccountLink: true, title: texts.orderComplete },
    ...checkoutPage(ConfirmationPage, {
      order: async (transition) => {
        const { orderId } = transition.params();
        const submission = services.get(OrderSubmission);
        // Taken before the field is cleared below, so this visit can still return the held order.
        const { placedOrder } = submission;
        // On a later visit the order may have changed: fetch it then.
        submission.placedOrder = undefined;
        // The id check keeps a held order from appearing under another order's URL: with 7001 held
        // and 7002 requested, 7002 is fetched. With nothing held, the order is fetched too.
        return placedOrder && sameId(placedOrder.id, orderId) ? placedOrder : services.get(Orders).fetch(orderId);
      },
    }),
    ...confirmationEntry(services),
  },
];

export default orderPages;

/*
 * Declares the state that shows the card form after an order. It requires a registered shopper,
 * hands `redirectByMembership` the order confirmation as the page for members, and fetches the
 * order named by the transition's `orderId` to pass it to `PostCheckoutPage` as `order`.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { redirectByMembership } from '../guards';
import { PostCheckoutPage } from './PostCheckoutPage';
import { texts } from './texts';

export default (services: Services): ReactStateDeclaration[] => [
  {
    name: 'main.checkout.tlExpressOrderConfirmation',
    data: { requireRegistered: true, title: texts.tlExpress.postCheckoutPage.title },
    redirectTo: redirectByMembership(services, { memberPage: 'main.checkout.confirmation' }),
    ...pageView(
      PostCheckoutPage,
      { order: (transition) => services.get(Orders).fetch(transition.params().orderId) },
      'fixed-content@',
    ),
  },
];

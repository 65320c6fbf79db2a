import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { lazyPages, loadOnce, type PageGroup } from '../../shell/lazyLoading';
import { idParam, pageView } from '../../shell/page';
import type { Services } from '../../shell/services';

/**
 * States of the checkout, grouped by lazy-loaded chunk. The old and the new checkout have separate pages;
 * `newCheckoutFlow` selects them by `cartReviewPage`, `upsellPage` and `checkoutPage`. URLs of the new ones start with
 * "/v2". With the hosted checkout (`oneCart`) every URL redirects there.
 */
const pageGroups = ({ configConstants }: Services): PageGroup[] => [
  [
    [
      { name: 'main.checkout.cart', url: '/cart' },
      { name: 'main.checkout.cartV2', url: '/v2/cart' },
    ],
    () => import('./review/reviewPages'),
  ],
  [
    [
      { name: 'main.checkout.manualUpsell', url: '/get-more' },
      { name: 'main.checkout.customUpsell', url: `/v2/${configConstants.newCheckoutFlow.upsellPage.routeName}` },
    ],
    () => import('./upsell/upsellPages'),
  ],
  [
    [
      { name: 'main.checkout.checkoutPage', url: '/v2/review', params: { initialStep: null } },
      { name: 'main.checkout.confirmation', url: `/confirmation/${idParam('orderId')}` },
    ],
    () => import('./pages/orderPages'),
  ],
  [
    [
      { name: 'main.checkout.reservation', url: '/reservation' },
      { name: 'main.checkout.reservation.address', url: '/address' },
      { name: 'main.checkout.reservation.confirmation', url: '/confirmation' },
    ],
    () => import('./pages/reservationPages'),
  ],
  [[{ name: 'main.checkout.payment', url: '/payment' }], () => import('./pages/payment/paymentPages')],
  [
    [{ name: 'main.checkout.paypal', url: '/paypal?paymentId&PayerID&token' }],
    () => import('./placing/payPal/payPalPages'),
  ],
  [
    [{ name: 'main.checkout.tlExpressOrderConfirmation', url: `/order/${idParam('orderId')}/subscription` }],
    () => import('../membership/postCheckout/postCheckoutPages'),
  ],
];

/** Shared by all checkout pages: loaded with the first of them. */
const loadVisit = loadOnce(() => import('./core/checkoutVisit'));
type Visit = InstanceType<Awaited<ReturnType<typeof loadVisit>>['CheckoutVisit']>;

const getVisit = (transition: Transition, path = 'to'): Visit => transition.injector(undefined, path).get('visit');

export function checkoutPages(services: Services): ReactStateDeclaration[] {
  const checkout: ReactStateDeclaration = {
    name: 'main.checkout',
    url: '/checkout',
    // `dynamic`: a change of the cart type doesn't reload the page.
    params: { cart_type: { value: null, dynamic: true } },
    data: { fetch: loadVisit },
    redirectTo: () => (services.config.oneCart.enabled ? undefined : 'main.checkout.cart'),
    onEnter: (transition) => getVisit(transition).enter(transition),
    onExit: (transition) => getVisit(transition, 'from').leave(),
    onRetain: (transition) => getVisit(transition).setTitle(transition),
    ...pageView(({ visit: { Frame } }: { visit: Visit }) => <Frame />, {
      visit: async () => {
        const { CheckoutVisit } = await loadVisit();
        return services.get(CheckoutVisit).open();
      },
    }),
  };
  return [checkout, ...pageGroups(services).flatMap((group) => lazyPages(services, group))];
}

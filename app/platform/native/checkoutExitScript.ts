import type { UIRouterReact } from '@uirouter/react';
import { EventType } from '../comm/eventType';

const CHECKOUT_STATES = [
  'main.checkout.cart',
  'main.checkout.cartV2',
  'main.checkout.manualUpsell',
  'main.checkout.reservation',
  'main.checkout.reservation.address',
  'main.checkout.reservation.confirmation',
  'main.checkout.payment',
  'main.checkout.confirmation',
  'main.checkout.customUpsell',
  'main.checkout.checkoutPage',
];

/** Placeholder for the order id in the path of the confirmation page. */
const ANY_ORDER = '0';

/**
 * Returns a script for the web shop's page in the in-app browser. It reloads the page when the shopper leaves the
 * checkout, because the app gets events only for page loads, not for navigations within the page.
 */
export function checkoutExitScript({ stateRegistry, stateService }: UIRouterReact) {
  const paths = CHECKOUT_STATES.filter((name) => stateRegistry.get(name)).map((name) =>
    stateService.href(name, { orderId: ANY_ORDER }, { inherit: false })?.replace(/^#|\?.*/g, ''),
  );
  return `setTimeout(function () {
    window.inAppBrowser = true;
    if (!window.KovraComm || window.watchesCheckout) return;
    window.watchesCheckout = true;
    new KovraComm().listen(${JSON.stringify(EventType.LOCATIONCHANGE)}, function (event) {
      var path = new URL(event.data.payload.new_url).pathname.replace(/(confirmation\\/)[^/]+$/, '$1${ANY_ORDER}');
      if (!${JSON.stringify(paths)}.includes(path)) location.reload();
    });
  }, 250)`;
}

import type { UIRouterReact } from '@uirouter/react';
import { EventType } from '../comm/eventType';

/** The pages of the web shop on which a shopper checks out. */
const STATES = [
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

/** Stands for the number of any order, which its confirmation has in its address. */
const ANY = '0';

/** Runs in the web shop's page: loads it anew once the shopper leaves the checkout, which the app hears of. */
export function watchCheckout({ stateRegistry, stateService }: UIRouterReact) {
  const paths = STATES.filter((name) => stateRegistry.get(name)).map((name) =>
    stateService.href(name, { orderId: ANY }, { inherit: false })?.replace(/^#|\?.*/g, ''),
  );
  return `setTimeout(function () {
    window.inAppBrowser = true;
    if (!window.KovraComm || window.watchesCheckout) return;
    window.watchesCheckout = true;
    new KovraComm().listen(${JSON.stringify(EventType.LOCATIONCHANGE)}, function (event) {
      var path = new URL(event.data.payload.new_url).pathname.replace(/(confirmation\\/)[^/]+$/, '$1${ANY}');
      if (!${JSON.stringify(paths)}.includes(path)) location.reload();
    });
  }, 250)`;
}

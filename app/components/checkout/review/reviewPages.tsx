import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { withFallback } from '../../../shared/util/withFallback';
import type { Services } from '../../../shell/services';
import { checkoutPage } from '../core/checkoutVisit';
import { trackCheckout } from '../core/trackCheckout';
import { CartPage } from './CartPage';
import { texts } from './texts';

const CART_STATE = 'main.checkout.cart';
const CART_V2_STATE = 'main.checkout.cartV2';

/** Whoever comes back to his cart from a later page finds what other devices have put there, or that it is ordered. */
async function refreshCartOnReturn({ cartService }: Services, transition: Transition) {
  // The checkout itself begins with a look at it.
  if (transition.entering().some(({ name }) => name === 'main.checkout')) return;
  const cart = cartService.fetch(true).catch(() => {});
  // Goods show meanwhile as they were; nobody reads that there are none before it is certain.
  if (!cartService.getItems().length) await withFallback<unknown>(cart, undefined);
}

/** The cart, looked over once more. It has an address for each of its two looks. */
const reviewPages = (services: Services): ReactStateDeclaration[] =>
  [CART_STATE, CART_V2_STATE].map((name) => ({
    name,
    data: { title: texts.reviewCart },
    redirectTo() {
      const { newCheckoutFlow, oneCart } = services.config;
      const shown = newCheckoutFlow.cartReviewPage.enabled ? CART_V2_STATE : CART_STATE;
      return oneCart.enabled || name === shown ? undefined : shown;
    },
    ...checkoutPage(CartPage),
    onEnter: (transition) => {
      // Whoever was led here from its other address comes from there.
      const asked = transition.redirectedFrom()?.to().name;
      const before = asked === (name === CART_V2_STATE ? CART_STATE : CART_V2_STATE) ? asked : transition.from().name;
      setTimeout(
        () =>
          trackCheckout(services, (checkout) => {
            if (before && before !== CART_V2_STATE) checkout.cartView();
            checkout.exitCheckoutFlow();
          }),
        10,
      );
      return refreshCartOnReturn(services, transition);
    },
  }));

export default reviewPages;

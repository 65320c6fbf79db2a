import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { trackCheckout } from '../../../analytics/flows/trackCheckout';
import { withFallback } from '../../../shared/util/withFallback';
import type { Services } from '../../../shell/services';
import { checkoutPage } from '../core/checkoutVisit';
import { CartPage } from './CartPage';
import { texts } from './texts';

const CART_STATE = 'main.checkout.cart';
const CART_V2_STATE = 'main.checkout.cartV2';

/**
 * Re-fetches the cart when the shopper returns from a later page, because another device may have changed or ordered
 * it.
 */
async function refreshCartOnReturn({ cartService }: Services, transition: Transition) {
  // Entering the checkout fetches the cart anyway.
  if (transition.entering().some(({ name }) => name === 'main.checkout')) return;
  const cart = cartService.fetch(true).catch(() => {});
  // Shows the cached items while the request is pending. An empty cart is only shown after the response.
  if (!cartService.getItems().length) await withFallback<unknown>(cart, undefined);
}

/** States of the cart page, one for each layout. */
const reviewPages = (services: Services): ReactStateDeclaration[] =>
  [CART_STATE, CART_V2_STATE].map((name) => ({
    name,
    data: { title: texts.reviewCart },
    redirectTo() {
      const { newCheckoutFlow, oneCart } = services.config;
      const activeState = newCheckoutFlow.cartReviewPage.enabled ? CART_V2_STATE : CART_STATE;
      return oneCart.enabled || name === activeState ? undefined : activeState;
    },
    ...checkoutPage(CartPage),
    onEnter: (transition) => {
      // After a redirect from the state of the other layout, that state counts as the previous page.
      const redirectedFrom = transition.redirectedFrom()?.to().name;
      const previous =
        redirectedFrom === (name === CART_V2_STATE ? CART_STATE : CART_V2_STATE)
          ? redirectedFrom
          : transition.from().name;
      setTimeout(
        () =>
          trackCheckout(services, (checkout) => {
            if (previous && previous !== CART_V2_STATE) checkout.cartView();
            checkout.exitCheckoutFlow();
          }),
        10,
      );
      return refreshCartOnReturn(services, transition);
    },
  }));

export default reviewPages;

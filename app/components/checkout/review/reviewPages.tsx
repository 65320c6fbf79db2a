import type { ReactStateDeclaration } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { checkoutPage } from '../core/checkoutVisit';
import { tell } from '../core/tell';
import { CartPage } from './CartPage';
import { texts } from './texts';

const OLD = 'main.checkout.cart';
const NEW = 'main.checkout.cartV2';

/** The cart, looked over once more. It has an address for each of its two looks. */
const reviewPages = (services: Services): ReactStateDeclaration[] =>
  [OLD, NEW].map((name) => ({
    name,
    data: { title: texts.reviewCart },
    redirectTo() {
      const { newCheckoutFlow, oneCart } = services.config;
      const shown = newCheckoutFlow.cartReviewPage.enabled ? NEW : OLD;
      return oneCart.enabled || name === shown ? undefined : shown;
    },
    ...checkoutPage(CartPage),
    onEnter: (transition) => {
      // Whoever was led here from its other address comes from there.
      const asked = transition.redirectedFrom()?.to().name;
      const before = asked === (name === NEW ? OLD : NEW) ? asked : transition.from().name;
      setTimeout(
        () =>
          tell(services, (checkout) => {
            if (before && before !== NEW) checkout.cartView();
            checkout.exitCheckoutFlow();
          }),
        10,
      );
    },
  }));

export default reviewPages;

import type { Profile } from './profile';

/** The storefront's own checkout instead of the hosted one. */
export const inAppCheckout: Profile = {
  config: {
    oneCart: { enabled: false },
    newCheckoutFlow: { cartReviewPage: { enabled: true }, checkoutPage: { enabled: true } },
  },
};

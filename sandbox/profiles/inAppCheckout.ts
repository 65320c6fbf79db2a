import type { Profile } from './profile';

/** Shoppers check out on the storefront's own pages. */
export const inAppCheckout: Profile = {
  config: {
    oneCart: { enabled: false },
    newCheckoutFlow: { cartReviewPage: { enabled: true }, checkoutPage: { enabled: true } },
  },
};

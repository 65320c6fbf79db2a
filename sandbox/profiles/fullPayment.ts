import { inAppCheckout } from './inAppCheckout';
import type { Profile } from './profile';

/** The shop's own checkout with gift cards and billing address. The card of a placed order can be changed. */
export const fullPayment: Profile = {
  config: {
    ...inAppCheckout.config,
    showGiftCards: true,
    enableBillingInformation: true,
    editCreditCardAfterOrdering: true,
    orderHistoryView: { showOrderTracker: false },
    shouldValidateHouseAccount: true,
  },
};

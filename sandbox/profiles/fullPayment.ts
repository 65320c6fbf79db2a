import { inAppCheckout } from './inAppCheckout';
import type { Profile } from './profile';

/** Shoppers pay with gift cards too, say where the bill goes, and can give a placed order another card. */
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

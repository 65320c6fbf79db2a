import type { Profile } from './profile';

/** Orders have buttons in place of the tracker, can be tipped and rated, and are listed by year. */
export const plainOrders: Profile = {
  config: {
    oneCart: { enabled: false },
    orderHistoryView: { showOrderTracker: false, disableTipAndRating: false },
    editCreditCardAfterOrdering: true,
  },
};

import type { Profile } from './profile';

/** Order pages with buttons instead of the order tracker, with tips and ratings. */
export const plainOrders: Profile = {
  config: {
    oneCart: { enabled: false },
    orderHistoryView: { showOrderTracker: false, disableTipAndRating: false },
    editCreditCardAfterOrdering: true,
  },
};

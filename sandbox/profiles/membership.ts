import { inAppCheckout } from './inAppCheckout';
import type { Profile } from './profile';

const everywhere = { delivery: { enabled: true }, pickup: { enabled: true }, instore: { enabled: true } };

/** The maker's paid membership and the retailer's subscriptions are on sale, and offered wherever they can be. */
export const membership: Profile = {
  config: (outsideUrl) => ({
    ...inAppCheckout.config,
    tlExpress: {
      enabled: true,
      showExpressAccountLink: true,
      showExpressRedeemByGiftcard: true,
      showExpressRenewByGiftcard: true,
      promotionTermsUrl: `${outsideUrl}/trellisco/promotion-terms`,
      termsAndConditions: { url: `${outsideUrl}/trellisco/express-terms` },
      placements: {
        checkout: everywhere,
        popover: everywhere,
        postCheckout: everywhere,
        profile: everywhere,
        sidecart: everywhere,
        signin: { enabled: true },
        stickyHeader: everywhere,
        timeslot: everywhere,
        userDropdown: everywhere,
      },
    },
    hasSubscriptions: true,
    subscriptions: { enabled: true },
  }),
};

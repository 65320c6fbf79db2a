/*
 * Combines the in-app checkout settings with a membership block whose placements are switched on
 * for the fulfillment types. The config is a function because the links to the terms need the base
 * URL.
 */
import { inAppCheckout } from './inAppCheckout';
import type { Profile } from './profile';

/**
 * One object serves eight placements, so an edit here changes them all. The sign-in placement has
 * a plain enabled flag instead.
 */
const everywhere = { delivery: { enabled: true }, pickup: { enabled: true }, instore: { enabled: true } };

/** The Trellisco membership is for sale and advertised in all placements. */
export const membership: Profile = {
  config: (outsideUrl) => ({
    ...inAppCheckout.config,
    tlExpress: {
      enabled: true,
      showExpressAccountLink: true,
      ad: { successMessage: 'Your next deliveries of $35 or more are on us.' },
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
  }),
};

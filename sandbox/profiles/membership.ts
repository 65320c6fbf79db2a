import type { Profile } from './profile';

/** The maker's paid membership and the retailer's subscriptions are on sale. */
export const membership: Profile = {
  config: {
    tlExpress: { enabled: true, showExpressAccountLink: true },
    hasSubscriptions: true,
    subscriptions: { enabled: true },
  },
};

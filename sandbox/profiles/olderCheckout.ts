import type { Profile } from './profile';

/** The storefront's own checkout in the older version, with one page per step. */
export const olderCheckout: Profile = { config: { oneCart: { enabled: false } } };

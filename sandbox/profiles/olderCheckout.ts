import type { Profile } from './profile';

/** Shoppers check out on the storefront's own pages, one after the other. */
export const olderCheckout: Profile = { config: { oneCart: { enabled: false } } };

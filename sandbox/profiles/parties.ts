import type { Profile } from './profile';

/** All outside parties of the web shop that are told what shoppers do. */
export const parties: Profile = {
  config: { googleAnalyticsID: 'UA-0-1', hotjarId: 1, criteoId: 'sandbox' },
};

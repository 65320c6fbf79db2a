import type { Profile } from './profile';

/** All external analytics services. */
export const thirdParties: Profile = {
  config: { googleAnalyticsID: 'UA-0-1', hotjarId: 1, criteoId: 'sandbox' },
};

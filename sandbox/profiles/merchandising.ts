import type { Profile } from './profile';

/**
 * Optional features of the home page: products to buy again, collections by URL parameter, and the newer mobile layout.
 */
export const merchandising: Profile = {
  config: {
    buyItAgain: { enabled: true },
    allowPassingCollectionIDAsQueryParams: { homepage: true, merchandisingLandingPage: true },
    enableImprovedMobileHomeLayout: true,
  },
};

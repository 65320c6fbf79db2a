import type { Profile } from './profile';

/** What the home page can show besides: products to buy again, collections by address, the phone's newer layout. */
export const merchandising: Profile = {
  config: {
    buyItAgain: { enabled: true },
    allowPassingCollectionIDAsQueryParams: { homepage: true, merchandisingLandingPage: true },
    enableImprovedMobileHomeLayout: true,
  },
};

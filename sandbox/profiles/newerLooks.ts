import { banners } from './banners';
import type { Profile } from './profile';

/** All newer designs that can replace the current ones. The stores belong to two banners. */
export const newerLooks: Profile = {
  config: {
    ...banners.config,
    react: {
      enableAddToCart: true,
      enableFooter: true,
      enableHeader: true,
      enableHeaderBanner: true,
      enableHomePage: true,
      enableMobileHeader: true,
      enableNewItemTile: true,
      enablePlatformHeader: true,
    },
  },
};

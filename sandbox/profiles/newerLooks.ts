import { banners } from './banners';
import type { Profile } from './profile';

/** Every look that can take the place of the present one. The stores belong to two brands. */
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

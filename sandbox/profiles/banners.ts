import type { Profile } from './profile';

const logoImageUrl = 'images/header-logo';

/** The stores belong to two banners; where both deliver, the shopper picks one. */
export const banners: Profile = {
  config: {
    multipleBanners: {
      enabled: true,
      allStores: 'All Stores',
      banners: [
        { bannerSlug: 'dunmore', name: 'Dunmore', logoImageUrl },
        { bannerSlug: 'express', name: 'Dunmore Express', logoImageUrl },
      ],
    },
  },
};

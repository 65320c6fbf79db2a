import type { Profile } from './profile';

const logoImageUrl = 'images/header-logo';

/** The stores belong to two banners (brands). If both deliver to an address, the shopper selects one. */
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

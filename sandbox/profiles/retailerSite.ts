import type { Profile } from './profile';

/**
 * The shop is embedded in the retailer's web site, with its header, footer and menus. Images are loaded through a
 * transformation service.
 */
export const retailerSite: Profile = {
  config: (outsideUrl) => ({
    outsideHosts: { images: outsideUrl },
    dotComModule: {
      enable: true,
      enableHeaderFooterSync: true,
      enableSearch: true,
      showSideMenu: true,
      url: outsideUrl,
      headerSyncUrl: {
        desktop: `${outsideUrl}/fragments/`,
        mobileWeb: `${outsideUrl}/fragments/`,
        mobileApp: `${outsideUrl}/fragments/`,
      },
      footerSyncUrl: `${outsideUrl}/fragments/`,
    },
  }),
};

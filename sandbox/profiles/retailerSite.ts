import type { Profile } from './profile';

/** The shop stands in the retailer's web site, with its header, footer and menus; pictures are transformed on their way. */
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

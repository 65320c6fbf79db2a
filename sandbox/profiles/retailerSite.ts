import type { Profile } from './index';

/** The shop stands in the retailer's web site: its header, footer and menus come from there. */
export const retailerSite: Profile = {
  config: (outsideUrl) => ({
    dotComModule: {
      enable: true,
      enableHeaderFooterSync: true,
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

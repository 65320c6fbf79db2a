/** The retailer's web site, which may give the header, the footer and content to search. */
export const firstWebSiteConfig = {
  dotComModule: {
    enable: false,
    enableHeaderFooterSync: false,
    enableSearch: false,
    enableSearchNativeMobile: false,
    enableSlidingHeaderLogoRedirect: false,
    showSideMenu: false,
    useCustomMobileSearchBar: true,
    url: '',
    headerSyncUrl: { desktop: '', mobileApp: '', mobileWeb: '', sidenav: '', scripts: [] as string[] },
    footerSyncUrl: '',
    weeklyAdPath: '',
    mobileNav: {
      loginButton: { ctaDescription: '', ctaTitle: '', showCta: false, showIcons: true },
      logoutButton: { sticky: true },
      secureWordpressMenus: ['kovra-secure-sample-menu'],
      showContextSelector: true,
      showLogo: true,
      showSearchNav: false,
      showSocialIcons: true,
      wordpressMenuItems: [
        { api: 'kovra-sample-menu', title: 'Sample Menu', showNative: true, showWeb: true },
        { api: 'kovra-secure-sample-menu', title: 'Secure Sample Menu', showNative: true, showWeb: true },
      ] as { api: string; title: string; showNative?: boolean; showWeb?: boolean; appendProfileAfter?: boolean }[],
    },
  },
};

/** Headers, menus, the footer, and the phone's quick links and first steps. */
export const navigationConfig = {
  disabledMobileHomeLinks: {},
  mobileSidenav: { features: { headerImage: true, socialLinks: true }, links: [] },
  mobileOnboarding: {
    callToActionText: 'START ORDERING',
    /** Slides with a later date show again to those who have closed earlier ones. */
    effectiveDate: '2019-01-01',
    slides: [
      {
        title: 'CHOOSE PICKUP OR DELIVERY',
        description: 'Collect your groceries at your store or have them brought to your door.',
        photo: 'images/onboarding/choose.jpg',
      },
      {
        title: 'ORDER EASILY ONLINE',
        description: 'Find all that your store has, and your favorites first.',
        photo: 'images/onboarding/order.jpg',
      },
      {
        title: 'ENJOY PERSONAL SHOPPING',
        description: 'Your shopper picks every item with care, just as you like it.',
        photo: 'images/onboarding/personal.jpg',
      },
      {
        title: 'SAVE TIME AND MONEY',
        description: 'Get the same great deals without the trip to the store.',
        photo: 'images/onboarding/save.jpg',
      },
    ],
  },
  mobileAppPromotionBannerImageUrl: { android: '', ios: '' },
  hideFlyerButtonIcon: false,
  enableAlphaSortOfAllDepsInCategoryNavBar: false,
  enableFreeDeliveryHeaderBanner: false,
  enableMobileSidenavLogoClick: true,
  enablePageHeaderBackground: { desktop: false, mobile: false },
  searchTabTag: { enabled: false, label: 'NEW', tab: 'Recipes' },
  sideNavProfileMenuShowProfileLabel: true,
};

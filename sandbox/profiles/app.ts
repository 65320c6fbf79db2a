import type { Profile } from './profile';

/** The phone app, with its scanner, the question for a rating, pages of the retailer over it, and its offer to browsers. */
export const app: Profile = {
  isPhoneApp: true,
  config: (outsideUrl) => ({
    enableBarcodeScanner: true,
    mobileAppRate: { callOnReOrderFromHistory: true },
    mobileWhitelistedDomains: [new URL(outsideUrl).host],
    mobileOpenExternalWithSystem: false,
    appStoreLinks: { android: `${outsideUrl}/pages/app`, ios: `${outsideUrl}/pages/app` },
    mobileAppPromotionBannerImageUrl: {
      android: `${outsideUrl}/pictures/app.svg`,
      ios: `${outsideUrl}/pictures/app.svg`,
    },
  }),
};

import type { Profile } from './profile';

/**
 * The phone app, with barcode scanner, rating prompt, in-app pages of the retailer, and a banner that promotes it in
 * browsers.
 */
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

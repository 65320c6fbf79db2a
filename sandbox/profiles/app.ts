import type { Profile } from './profile';

/** The phone app, with its scanner with pages of the retailer that open over it, and the offer of it to browsers. */
export const app: Profile = {
  isPhoneApp: true,
  config: (outsideUrl) => ({
    enableBarcodeScanner: true,
    mobileWhitelistedDomains: [new URL(outsideUrl).host],
    mobileOpenExternalWithSystem: false,
    appStoreLinks: { android: `${outsideUrl}/pages/app`, ios: `${outsideUrl}/pages/app` },
    mobileAppPromotionBannerImageUrl: {
      android: `${outsideUrl}/pictures/app.svg`,
      ios: `${outsideUrl}/pictures/app.svg`,
    },
  }),
};

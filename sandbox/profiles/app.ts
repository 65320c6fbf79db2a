import type { Profile } from './profile';

/** The phone app, with its scanner and with pages of the retailer that open over it. */
export const app: Profile = {
  isPhoneApp: true,
  config: (outsideUrl) => ({
    enableBarcodeScanner: true,
    mobileWhitelistedDomains: [new URL(outsideUrl).host],
    mobileOpenExternalWithSystem: false,
  }),
};

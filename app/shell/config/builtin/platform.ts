/** The build, the application's shell, access to the server, and the phone app. */
export const platformConfig = {
  /** Payment and identity modules of this build; no later layer can change them. */
  optionalComponents: ['Stripe'],
  apiTimeFormat: 'HH:mm:ss',
  displayReadableDateFormat: 'dddd MMMM D, YYYY',
  currencySymbol: '$',

  mobileWhitelistedDomains: [] as string[],
  mobileSystemBrowserDomains: [] as string[],
  mobileOpenExternalWithSystem: true,
  appStoreLinks: { android: '', ios: '' },
  enableMobileSidenavClickPropagation: false,
  mobileAppResolveProtocolRelativeUrls: { enabled: false },
  mobileAppUpdateNudge: {},
  forceMobileAppOSUpdateOverlay: {},
  contentSecurityPolicyMetaTag: { desktop: null as string | null, mobile: null as string | null },

  checkVersionTimeout: 30000,
  cartSyncDelay: 1000,
  devServerPort: 3000,
  noCache: true,
  prerenderEnabled: true,
  enableIEWarning: true,
  integrations: {},
  forceStore: {},
};

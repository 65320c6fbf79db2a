import type { StateTarget } from './types';

/** Build, shell, server access, and the phone app. */
export const platformConfig = {
  version: 'dev',
  /** Build time in milliseconds; a string if it comes from the environment record. */
  timestamp: BUILD_TIME as number | string,
  $enterpriseConfigVersion: '1.118.41',
  client: 'dnm',
  env: {
    shortCode: 'dnm',
    debug: 'false',
    useHttp: 'false',
    devServerApiPath: '/api/v2',
    devServerPort: '',
    devServerApiHost: '',
    useLocalAPI: 'false',
    webUrl: '',
    mobileApiPath: '',
    apiPath: '/api/v2',
    mode: 'prod',
    useLocalConfigs: 'false',
    platform: 'core',
    variant: 'master',
  } as Environment,

  html5Mode: true,
  errorPages: { buttonHref: '', buttonSref: ['main.home'] as [state: string, params?: object], buttonText: 'Go Home' },
  skipModalPaths: ['/change-password', '/social-sign-on', '/link-tlaccount', '/register'],
  /** External URLs by state name. They open in a new tab. */
  externalStates: {} as Record<string, string>,
  internalRedirects: {} as Record<string, StateTarget>,
  disableSideCart: false,
  react: {
    enableAddToCart: false,
    enableFooter: false,
    enableHeader: false,
    enableHeaderBanner: false,
    enableHomePage: false,
    enableMobileHeader: false,
    enableNewItemTile: false,
    enablePlatformHeader: false,
    enableProfilePage: true,
  },
  mobileWeb: { phone: true, tablet: true },
  home: 'Home',

  authUseCookies: false,
  includeRequestSource: false,
  auth: {
    serviceName: 'dunmoreIdpService',
    serviceParams: { logoutUrl: '', url: '' } as { logoutUrl: string; url: string; redirectTrialUser?: boolean },
  },
  externalOAuth2: {
    enabled: false,
    serviceParams: {
      clientId: '',
      logoutRequestParams: { postLogoutRedirectUriKey: '', postLogoutRedirectUriValue: '' },
      logoutUrl: '',
    },
  },
  returnToHomeOnLogout: true,
  apiDateFormat: 'YYYY-MM-DDTHH:mm:ss',
  mobileAppRate: {
    androidPackageName: '',
    appleAppId: '',
    callOnCheckout: true,
    callOnReOrderFromHistory: false,
    callRateDialogImmediately: false,
    couponsClipped: -1,
    customLocale: {
      appRatePromptTitle: 'Do you like using %@',
      cancelButtonLabel: 'No, Thanks',
      feedbackPromptTitle: 'Mind giving us some feedback?',
      laterButtonLabel: 'Remind Me Later',
      message: 'It won’t take more than a minute and helps to promote our app. Thanks for your support!',
      noButtonLabel: 'Not really',
      rateButtonLabel: 'Rate It Now',
      title: 'Would you mind rating %@?',
      yesButtonLabel: 'Yes!',
    },
    displayAppName: 'Dunmore',
    enabled: true,
    inAppReview: true,
    itemsAddedtoCart: -1,
    listItemsReviewed: -1,
    promptAgainForEachNewVersion: true,
    remindAgain: 3,
    simpleMode: true,
    usesUntilPrompt: 1,
  },
  urbanAirshipEnabled: true,
  enableBarcodeScanner: false,

  /** Payment and identity modules of this build. Later layers can't change them. */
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
  /** Minimum system versions. Older phones are redirected to the web shop. */
  forceMobileAppOSUpdateOverlay: {} as { iOS?: { beforeVersion?: number | string } },
  /** Short link domain of the attribution service, handled by its plug-in. */
  attributionLinkDomain: '',
  contentSecurityPolicyMetaTag: { desktop: null as string | null, mobile: null as string | null },

  checkVersionTimeout: 30000,
  cartSyncDelay: 1000,
  devServerPort: 3000,
  noCache: true,
  prerenderEnabled: true,
  enableIEWarning: true,
  integrations: {} as { facebookMobileSDK?: { enabled: boolean; currency: string } },
  forceStore: {},
};

/** Environment of the build. Flags are strings: "true" is on. */
interface Environment {
  shortCode: string;
  debug: string;
  useHttp: string;
  devServerApiPath: string;
  devServerPort: string;
  devServerApiHost: string;
  useLocalAPI: string;
  /** Origin of the web shop, without trailing slash. */
  webUrl: string;
  /** API URL for the phone app. */
  mobileApiPath: string;
  apiPath: string;
  mode: string;
  useLocalConfigs: string;
  platform: string;
  variant: string;
  version?: string;
  timestamp?: string;
  tag?: string;
  /** Header value for servers that are not public; never sent in production. */
  developmentAccess?: string;
}

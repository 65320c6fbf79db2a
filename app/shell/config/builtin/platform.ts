import type { StateTarget } from './types';

/** Build, shell, server access, and the phone app. */
export const platformConfig = {
  version: 'dev',
  /** Build time in milliseconds; a string if it comes from the environment record. */
  timestamp: BUILD_TIME as number | string,
  $enterpriseConfigVersion: '1.118.41',
  env: {
    shortCode: 'dnm',
    debug: 'false',
    webUrl: '',
    mobileApiPath: '',
    apiPath: '/api/v2',
    mode: 'prod',
    useLocalConfigs: 'false',
    platform: 'core',
    variant: 'master',
    // Not read:
    useHttp: 'false',
    devServerApiPath: '/api/v2',
    devServerPort: '',
    devServerApiHost: '',
    useLocalAPI: 'false',
  } as Environment,

  /** URLs with paths instead of hashes. The phone app always uses hashes. */
  html5Mode: true,
  errorPages: { buttonHref: '', buttonSref: ['main.home'] as [state: string, params?: object], buttonText: 'Go Home' },
  /** Paths on which no onboarding or selector opens by itself. */
  skipModalPaths: ['/change-password', '/social-sign-on', '/link-tlaccount', '/register'],
  /** External URLs by state name. They open in a new tab. */
  externalStates: {} as Record<string, string>,
  /** Redirects to other states, by state name. */
  internalRedirects: {} as Record<string, StateTarget>,
  disableSideCart: false,
  /** Newer versions of header, footer, home page, product tile and cart button. */
  react: {
    enableAddToCart: false,
    enableFooter: false,
    enableHeader: false,
    enableHeaderBanner: false,
    enableHomePage: false,
    enableMobileHeader: false,
    enableNewItemTile: false,
    // Not read:
    enablePlatformHeader: false,
    enableProfilePage: true,
  },
  /** Devices that get the phone layout in a browser. */
  mobileWeb: { phone: true, tablet: true },

  /** Identifies the session by a cookie instead of a token. Not in the phone app. */
  authUseCookies: false,
  includeRequestSource: false,
  /** Login at the retailer's identity provider. `externalOAuth2` takes precedence. */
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
  /** Rating prompt of the phone app. -1 switches a trigger off. */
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
  /** Push messages. */
  urbanAirshipEnabled: true,
  enableBarcodeScanner: false,

  /** Payment and identity modules of this build. Later layers can't change them. */
  optionalComponents: ['Stripe'],
  currencySymbol: '$',

  /** Hosts of the retailer's web sites: they open in the phone app and share its session. */
  mobileWhitelistedDomains: [] as string[],
  /** Hosts that open in the phone's browser. */
  mobileSystemBrowserDomains: [] as string[],
  /** Opens all other hosts in the phone's browser, too. */
  mobileOpenExternalWithSystem: true,
  appStoreLinks: { android: '', ios: '' },
  enableMobileSidenavClickPropagation: false,
  /** Minimum system versions. Older phones are redirected to the web shop. */
  forceMobileAppOSUpdateOverlay: {} as { iOS?: { beforeVersion?: number | string } },
  /** Short link domain of the attribution service, handled by its plug-in. */
  attributionLinkDomain: '',
  integrations: {} as { facebookMobileSDK?: { enabled: boolean; currency: string } },

  // No code reads the following settings: changing them has no effect.
  client: 'dnm',
  home: 'Home',
  apiTimeFormat: 'HH:mm:ss',
  displayReadableDateFormat: 'dddd MMMM D, YYYY',
  mobileAppResolveProtocolRelativeUrls: { enabled: false },
  mobileAppUpdateNudge: {},
  contentSecurityPolicyMetaTag: { desktop: null as string | null, mobile: null as string | null },
  checkVersionTimeout: 30000,
  cartSyncDelay: 1000,
  devServerPort: 3000,
  noCache: true,
  prerenderEnabled: true,
  enableIEWarning: true,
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

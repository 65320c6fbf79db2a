/** Services of others. An empty key or host switches its service off. */
export const outsideConfig = {
  enableErrorRequestID: true,
  analytics: [] as string[],
  qualitricsScript: { enabled: false, id: null as string | null },
  /** Origins without a slash at their end. */
  outsideHosts: {
    /** Geocoding, map styles and pictures of maps. */
    maps: '',
    /** The script that completes addresses. */
    places: '',
    /** The maker's address suggestions, in the United States and in Canada. */
    locations: '',
    locationsCanada: '',
    tagManager: '',
    eventCollection: '',
    webAnalytics: '',
    recording: '',
    retargeting: '',
    survey: '',
    /** Takes what the monitoring of real sessions records. */
    monitoring: '',
    /** Transforms pictures on their way. */
    images: '',
    /** Card gateways and the tokenizer of EBT cards. */
    stripe: '',
    ebtTokenizer: '',
    authorizeNet: '',
    vantiv: '',
    braintree: '',
    firstDataV2: '',
    /** Sites whose films play inside the shop: the first has short links too, the second a player of its own. */
    videos: '',
    shortVideos: '',
    otherVideos: '',
    otherVideosPlayer: '',
  },

  sentryClientDSN: '',
  datadog: { rumApplicationId: '', rumClientToken: '' },
  segmentID: '',
  googleTagManagerID: '',
  googleTagManagerIDNativeMobile: '',
  googleTagManagerIDAndroid: '',
  googleTagManagerIDiOS: '',
  googleAnalyticsID: '',
  googleAnalyticsEnableAppTracking: false,
  hotjarId: null as number | null,
  criteoId: '',
  appsFlyerSDK: { devKey: '', appleAppId: '', enabled: false },
  sendAnalyticsOnStage: true,
  oneTrustSDK: {
    categories: {},
    defaultCategory: '',
    enabled: false,
    errorMessage: 'The cookie settings tool is currently unavailable. Please try again later.',
    scriptId: '',
  },
};

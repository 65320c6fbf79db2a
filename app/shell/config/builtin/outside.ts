/** External services. An empty key or host switches the service off. */
export const outsideConfig = {
  enableErrorRequestID: true,
  qualitricsScript: { enabled: false, id: null as string | null },
  /** Origins without trailing slash. */
  outsideHosts: {
    /** Geocoding, map styles and static maps. */
    maps: '',
    /** Address autocomplete script. */
    places: '',
    /** Trellisco's address suggestions, in the United States and in Canada. */
    locations: '',
    locationsCanada: '',
    tagManager: '',
    eventCollection: '',
    webAnalytics: '',
    recording: '',
    retargeting: '',
    survey: '',
    /** Receives real user monitoring data. */
    monitoring: '',
    /** Image transformation proxy. */
    images: '',
    /** Card gateways and the EBT card tokenizer. */
    stripe: '',
    ebtTokenizer: '',
    authorizeNet: '',
    vantiv: '',
    braintree: '',
    firstDataV2: '',
    /** Video sites that are embedded: the first also has short links, the second has a separate player host. */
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
  googleAnalyticsID: '',
  hotjarId: null as number | null,
  criteoId: '',
  appsFlyerSDK: { devKey: '', appleAppId: '', enabled: false },
  sendAnalyticsOnStage: true,

  // No code reads the following settings: changing them has no effect.
  analytics: [] as string[],
  googleTagManagerIDAndroid: '',
  googleTagManagerIDiOS: '',
  googleAnalyticsEnableAppTracking: false,
  oneTrustSDK: {
    categories: {},
    defaultCategory: '',
    enabled: false,
    errorMessage: 'The cookie settings tool is currently unavailable. Please try again later.',
    scriptId: '',
  },
};

/** Services of others. An empty key or host switches its service off. */
export const outsideConfig = {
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
  appsFlyerSDK: { devKey: '', enabled: false },
  sendAnalyticsOnStage: true,
  oneTrustSDK: {
    categories: {},
    defaultCategory: '',
    enabled: false,
    errorMessage: 'The cookie settings tool is currently unavailable. Please try again later.',
    scriptId: '',
  },
};

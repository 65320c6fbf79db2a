/*
 * Maps one base URL onto the hosts, scripts and keys of the external services. Paths are appended
 * with their own slash, so the URL must not end in one. The Sentry address is derived by inserting
 * a user part after the first "://" and appending "/1"; without a scheme in the URL, the user part
 * would be missing.
 */
import type { ConfigLayer } from '../../app/shell/config/config';
import { videoHosts } from '../outside/videoHosts';

/**
 * Shared by the reCAPTCHA, Places, Mapbox, Segment, Stripe and First Data settings, so changing it
 * changes them together.
 */
const KEY = 'sandbox';

/** Settings that redirect all external services to the sandbox. */
export const outsideServices = (url: string): ConfigLayer => ({
  outsideHosts: {
    maps: url,
    places: url,
    locations: url,
    locationsCanada: url,
    tagManager: url,
    eventCollection: url,
    webAnalytics: url,
    recording: url,
    retargeting: url,
    survey: url,
    monitoring: url,
    stripe: url,
    ebtTokenizer: url,
    authorizeNet: url,
    vantiv: url,
    braintree: url,
    firstDataV2: url,
    ...videoHosts(url),
  },
  auth: {
    serviceParams: { url: `${url}/retailer/sign-in?source=shopweb`, logoutUrl: `${url}/retailer/sign-out` },
  },
  chatIntegration: {
    scriptSrc: `${url}/scripts/chat.js`,
    parameters: { 'data-endpoint': `${url}/chat`, 'data-env': 'prod' },
  },
  userReviews: { fingerprintSrc: `${url}/scripts/fingerprint.js` },
  elevaate: { tag: `${url}/scripts/promotions.js` },
  googleRecaptcha: {
    siteKey: KEY,
    url: `${url}/scripts/botCheck.js?onload=recaptchaOnLoad&render=explicit`,
  },
  googlePlacesAPIKey: KEY,
  mapboxglAccessToken: KEY,
  googleTagManagerID: 'GTM-SANDBOX',
  segmentID: KEY,
  sentryClientDSN: `${url.replace('://', `://${'0'.repeat(32)}@`)}/1`,
  datadog: { rumApplicationId: '00000000-0000-4000-8000-000000000000', rumClientToken: `pub${'0'.repeat(32)}` },
  stripe: { apiKey: KEY },
  firstData: { apiKey: KEY, jsSecurityKey: KEY, taToken: KEY, url },
});

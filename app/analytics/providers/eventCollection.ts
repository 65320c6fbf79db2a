/*
 * Sends identities, page or screen views and named events to an event collection service, through
 * `window.analytics` in the browser or a plug-in in the phone app. Both variants expect the
 * `segmentData` and `userInfo` that `AnalyticsProviders` prepares, and skip events without
 * `segmentData`. They share the code for identifying a shopper.
 */
import type { Services } from '../../shell/services';
import type { EventData } from '../dispatcher/analyticsEvent';
import type { AnalyticsProvider } from './providerMethods';

export interface EventCollectionPlugin {
  identify(id: string, traits: object): unknown;
  screen(name: string | undefined, properties: object): unknown;
  track(name: string, properties: object): unknown;
}

/**
 * Only an absolute URL has a path here: '/cart' can't be parsed without a base, so it is sent as
 * `url` with an undefined `path`.
 */
const getPageFields = (url?: string) => ({ path: url && URL.canParse(url) ? new URL(url).pathname : undefined, url });

const createIdentify =
  ({ anonymousIdService }: Services, send: (id: string, traits: object) => unknown) =>
  async ({ identifiableID }: EventData) => {
    // The anonymous id is requested only if there is a shopper to identify.
    if (identifiableID) send(identifiableID, { trial_id: await anonymousIdService.getId() });
  };

/** Event collection in the browser. */
export const createEventCollection = (services: Services): AnalyticsProvider => ({
  identify: createIdentify(services, (id, traits) => window.analytics?.identify(id, traits)),
  async logPageView({ segmentData, userInfo }) {
    if (!segmentData) return;
    const { page, title, preprocessedData } = segmentData;
    const shopper = await userInfo;
    // Looked up after the wait, so a library that loaded in the meantime is used. Shopper fields
    // come last and win over others of the same name.
    window.analytics?.page(page, { title, ...getPageFields(page), ...preprocessedData, ...shopper });
  },
  async logEvent({ segmentName, segmentData, userInfo }) {
    // Stricter than the native variant, which sends the whole `segmentData` if there are no
    // `segmentArgs`.
    if (!segmentName || !segmentData?.segmentArgs) return;
    const { page, segmentArgs: data, preprocessedData } = segmentData;
    const shopper = await userInfo;
    window.analytics?.track(segmentName, { ...getPageFields(page), data, ...preprocessedData, ...shopper });
  },
});

/** Event collection through the phone app's native plug-in. */
export const createNativeEventCollection = (services: Services, plugin: EventCollectionPlugin): AnalyticsProvider => ({
  identify: createIdentify(services, (id, traits) => plugin.identify(id, traits)),
  async logEvent({ segmentName, segmentData, userInfo }) {
    if (!segmentName || !segmentData) return;
    const data = segmentData.segmentArgs ?? segmentData;
    plugin.track(segmentName, { ...getPageFields(segmentData.page), data, ...(await userInfo) });
  },
  // Needs no `segmentName`, because the screen is named by the data itself.
  async logScreen({ segmentData, userInfo }) {
    if (segmentData) plugin.screen(segmentData.name, { ...segmentData.preprocessedData, ...(await userInfo) });
  },
});

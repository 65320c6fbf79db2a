import { loadScript } from '../../shared/util/loadScript';
import type { Services } from '../../shell/services';
import type { ProviderConfig, QueuedEvent } from '../dispatcher/analyticsDispatcher';
import type { EventData } from '../dispatcher/analyticsEvent';
import { getHost } from '../dispatcher/commandQueues';
import { type AttributionPlugin, createAttributionProvider } from './attribution';
import { type EventCollectionPlugin, createEventCollection, createNativeEventCollection } from './eventCollection';
import { type MobileAnalyticsPlugin, createMobileAnalytics } from './mobileAnalytics';
import { type AnalyticsProvider, getMethodName } from './providerMethods';
import { tagManager } from './tagManager';
import { getEnrichedUserData, getPlatformExperienceMetadata, getUserInfoAnalytics } from './userInfo';
import { webAnalytics } from './webAnalytics';

/** Sets up an outside party, and asks for its library if it has one on the page. One that doesn't come is never missed. */
function createProvider(services: Services, entry: ProviderConfig): AnalyticsProvider {
  const { name, id } = entry;
  const plugin = entry.instance?.();
  const load = (path: string) => void loadScript(`${getHost(services.config, entry)}${path}`, {}, 0).catch(() => {});
  const key = encodeURIComponent(String(id));
  switch (name) {
    case 'googleTagManager':
      window.dataLayer?.push({ 'gtm.start': Date.now(), event: 'gtm.js' });
      load(`/gtm.js?id=${key}`);
      return tagManager;
    case 'googleAnalytics':
      window.ga?.('create', id, 'auto');
      window.ga?.('require', 'ec');
      load('/analytics.js');
      return webAnalytics;
    case 'segment':
      if (plugin) return createNativeEventCollection(services, plugin as EventCollectionPlugin);
      load(`/analytics.js/v1/${key}/analytics.min.js`);
      return createEventCollection(services);
    case 'hotjar':
      // It sees where shoppers point, but nothing of what they read and type.
      document.body.dataset.hjSuppress = '';
      Object.assign(window, { _hjSettings: { hjid: id, hjsv: 6 } });
      load(`/c/hotjar-${key}.js?sv=6`);
      return {};
    case 'appsFlyerMobile':
      return plugin ? createAttributionProvider(plugin as AttributionPlugin) : {};
    case 'firebaseMobile':
      return plugin ? createMobileAnalytics(plugin as MobileAnalyticsPlugin) : {};
  }
}

/** The outside parties of this build. */
export class AnalyticsProviders {
  private readonly all: AnalyticsProvider[] = [];

  constructor(private readonly services: Services) {}

  add(entries: readonly ProviderConfig[]) {
    this.all.push(...entries.map((entry) => createProvider(this.services, entry)));
  }

  send(happening: QueuedEvent) {
    const method = getMethodName(happening);
    if (!method) return;
    const data = this.getPreprocessedAnalyticsData(happening);
    for (const backEnd of this.all) void callSafely(() => backEnd[method]?.(data));
  }

  private getPreprocessedAnalyticsData(happening: QueuedEvent): EventData {
    const { data = {} } = happening;
    const { segmentData } = data;
    const preprocessedData = { ...getEnrichedUserData(happening), ...getPlatformExperienceMetadata(this.services) };
    return {
      ...data,
      preprocessedData,
      ...(segmentData && {
        segmentData: { ...segmentData, preprocessedData },
        userInfo: getUserInfoAnalytics(this.services, happening),
      }),
    };
  }
}

async function callSafely(tell: () => unknown) {
  try {
    await tell();
  } catch {
    // A broken party is its own affair.
  }
}

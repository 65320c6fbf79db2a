/*
 * Turns the configured providers into objects with optional methods and passes each event on to
 * them. `add` creates the providers, which queues their start commands and requests their scripts.
 * `send` finds the method name for the event, adds the fields that providers share, and calls that
 * method on each provider that has it. Only providers added before an event receive it.
 */
import { loadScript } from '../../shared/util/loadScript';
import type { Services } from '../../shell/services';
import type { ProviderConfig, QueuedEvent } from '../dispatcher/analyticsDispatcher';
import type { EventData } from '../dispatcher/analyticsEvent';
import { getHost } from '../dispatcher/commandQueues';
import { type AttributionPlugin, createAttributionProvider } from './attribution';
import { createEventCollection, createNativeEventCollection, type EventCollectionPlugin } from './eventCollection';
import { createMobileAnalytics, type MobileAnalyticsPlugin } from './mobileAnalytics';
import { type AnalyticsProvider, getMethodName } from './providerMethods';
import { tagManager } from './tagManager';
import { getPlatformFields, getRetailerIds, getUserInfo } from './userInfo';
import { webAnalytics } from './webAnalytics';

/** Creates the provider and loads its library, if it has one. If loading fails, the events are dropped silently. */
function createProvider(services: Services, entry: ProviderConfig): AnalyticsProvider {
  const { name, id } = entry;
  // Only entries for a native plug-in of the phone app need an instance. Without one, 'segment'
  // uses the browser library, and the mobile providers do nothing.
  const plugin = entry.instance?.();
  const load = (path: string) => void loadScript(`${getHost(services.config, entry)}${path}`, 0).catch(() => {});
  // Encoded for use in script URLs. The libraries themselves get the id unchanged.
  const key = encodeURIComponent(String(id));
  switch (name) {
    case 'googleTagManager':
      window.dataLayer?.push({ 'gtm.start': Date.now(), event: 'gtm.js' });
      load(`/gtm.js?id=${key}`);
      return tagManager;
    case 'googleAnalytics':
      window.ga?.('create', id, 'auto');
      // The 'ec:' commands that `webAnalytics` sends depend on this plug-in, so it is required
      // before any event.
      window.ga?.('require', 'ec');
      load('/analytics.js');
      return webAnalytics;
    case 'segment':
      if (plugin) return createNativeEventCollection(services, plugin as EventCollectionPlugin);
      load(`/analytics.js/v1/${key}/analytics.min.js`);
      return createEventCollection(services);
    case 'hotjar':
      // Records pointer movements, but no texts or input.
      document.body.dataset.hjSuppress = '';
      // The script reads these settings when it starts, so they are set before it is requested.
      Object.assign(window, { _hjSettings: { hjid: id, hjsv: 6 } });
      load(`/c/hotjar-${key}.js?sv=6`);
      return {};
    case 'appsFlyerMobile':
      return plugin ? createAttributionProvider(plugin as AttributionPlugin) : {};
    case 'firebaseMobile':
      return plugin ? createMobileAnalytics(plugin as MobileAnalyticsPlugin) : {};
  }
}

/** Analytics providers that the configuration enables. */
export class AnalyticsProviders {
  private readonly all: AnalyticsProvider[] = [];

  constructor(private readonly services: Services) {}

  add(entries: readonly ProviderConfig[]) {
    this.all.push(...entries.map((entry) => createProvider(this.services, entry)));
  }

  send(event: QueuedEvent) {
    // Without a method name, the event is dropped, for example an 'impression' without a subject.
    const method = getMethodName(event);
    if (!method) return;
    const data = this.addCommonFields(event);
    // Nothing waits for the result, so a slow provider doesn't hold up the next one.
    for (const provider of this.all) void callSafely(() => provider[method]?.(data));
  }

  /**
   * Builds new objects and leaves the event unchanged. The user info is looked up only for events
   * with `segmentData` and is passed on without waiting, so providers must await it.
   */
  private addCommonFields(event: QueuedEvent): EventData {
    const { data = {} } = event;
    const { segmentData } = data;
    const preprocessedData = { ...getRetailerIds(event), ...getPlatformFields(this.services) };
    return {
      ...data,
      preprocessedData,
      ...(segmentData && {
        segmentData: { ...segmentData, preprocessedData },
        userInfo: getUserInfo(this.services, event),
      }),
    };
  }
}

async function callSafely(send: () => unknown) {
  // The `await` is needed to catch rejected promises as well as thrown errors. Without it, a
  // rejection would reach the listener of `ErrorReporting`.
  try {
    await send();
  } catch {
    // A failing provider must not affect the shop or the other providers.
  }
}

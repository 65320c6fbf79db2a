/*
 * Opens the outside parties and passes happenings on to them. open turns entries into BackEnd
 * objects and keeps them; tell finds the method name for a happening, builds one data object and
 * offers it to the parties kept so far. Nothing is queued here, so a happening told before open
 * reaches nobody.
 */
import { loadScript } from '../../shared/util/loadScript';
import type { Services } from '../../shell/services';
import type { BackEndEntry, Happening } from '../dispatcher/analyticsDispatcher';
import type { EventData } from '../dispatcher/analyticsEvent';
import { hostOf } from '../dispatcher/waitingLists';
import { type AttributionPlugin, attribution } from './attribution';
import { type EventCollectionPlugin, eventCollection, eventCollectionInApp } from './eventCollection';
import { type MobileAnalyticsPlugin, mobileAnalytics } from './mobileAnalytics';
import { type BackEnd, methodOf } from './routes';
import { tagManager } from './tagManager';
import { getEnrichedUserData, getPlatformExperienceMetadata, getUserInfoAnalytics } from './userInfo';
import { webAnalytics } from './webAnalytics';

/** Sets up an outside party, and asks for its library if it has one on the page. One that doesn't come is never missed. */
function openBackEnd(services: Services, entry: BackEndEntry): BackEnd {
  const { name, id } = entry;
  const plugin = entry.instance?.();
  const load = (path: string) => void loadScript(`${hostOf(services.config, entry)}${path}`, {}, 0).catch(() => {});
  // The id becomes part of a path or a query, so "a/b" has to go out as "a%2Fb".
  const key = encodeURIComponent(String(id));
  switch (name) {
    case 'googleTagManager':
      window.dataLayer?.push({ 'gtm.start': Date.now(), event: 'gtm.js' });
      load(`/gtm.js?id=${key}`);
      return tagManager;
    case 'googleAnalytics':
      window.ga?.('create', id, 'auto');
      // This acts on the tracker that the create command makes, so it has to come second.
      window.ga?.('require', 'ec');
      load('/analytics.js');
      return webAnalytics;
    case 'segment':
      if (plugin) return eventCollectionInApp(services, plugin as EventCollectionPlugin);
      load(`/analytics.js/v1/${key}/analytics.min.js`);
      return eventCollection(services);
    case 'hotjar':
      // It sees where shoppers point, but nothing of what they read and type.
      document.body.dataset.hjSuppress = '';
      // The settings have to be on window before the script runs, because it reads them from
      // there.
      Object.assign(window, { _hjSettings: { hjid: id, hjsv: 6 } });
      load(`/c/hotjar-${key}.js?sv=6`);
      return {};
    case 'appsFlyerMobile':
      // Without its plug-in the party becomes an empty object, which tell passes over like any
      // party that lacks the method.
      return plugin ? attribution(plugin as AttributionPlugin) : {};
    case 'firebaseMobile':
      return plugin ? mobileAnalytics(plugin as MobileAnalyticsPlugin) : {};
  }
}

/** The outside parties of this build. */
export class BackEnds {
  private readonly all: BackEnd[] = [];

  constructor(private readonly services: Services) {}

  open(entries: readonly BackEndEntry[]) {
    this.all.push(...entries.map((entry) => openBackEnd(this.services, entry)));
  }

  tell(happening: Happening) {
    const method = methodOf(happening);
    if (!method) return;
    const data = this.getPreprocessedAnalyticsData(happening);
    // The runs aren't awaited, so a slow party doesn't hold up the next. They share one data
    // object: a change made by one would be seen by the others.
    for (const backEnd of this.all) void run(() => backEnd[method]?.(data));
  }

  /**
   * Builds a new object and leaves the happening's own data as it was. With segmentData,
   * preprocessedData is put in there as well as at the top, and userInfo is added.
   */
  private getPreprocessedAnalyticsData(happening: Happening): EventData {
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

async function run(tell: () => unknown) {
  try {
    // The await brings rejected promises into the catch, too; without it only direct throws would
    // end there.
    await tell();
  } catch {
    // A broken party is its own affair.
  }
}

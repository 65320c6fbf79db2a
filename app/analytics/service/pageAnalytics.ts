import { shell } from '../../platform/device/shell';
import { withFallback } from '../../shared/util/withFallback';
import { redactUrl } from '../../shell/urls';
import type { ClientConfig } from '../../shell/config/config';
import type { Services } from '../../shell/services';
import { ThirdPartyLoading } from '../thirdPartyLoading';
import type { AnalyticsEvent, EventData, EventFields } from '../dispatcher/analyticsEvent';
import type { Marketing } from '../marketing/marketing';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    /** The page may not come back: what waits to be told is told now. */
    leaving: [];
  }
}

/** Milliseconds that a page view waits for the title of a page that may have none, and for one that is about to be drawn. */
const MAX_TITLE_DELAY = 1000;
const RENDER_DELAY = 100;

const delay = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** The parties that hear of the shop, the pages that shoppers see, and events of any name. */
export class PageAnalytics {
  private marketing: Promise<Marketing> | undefined;
  /** The page of the phone app that was told last. */
  private lastPage = '';

  constructor(protected readonly services: Services) {}

  start() {
    const { appEventBus, get, rootScope } = this.services;
    appEventBus.on('log-segment-event', ({ name, segmentArgs }) => this.logSegmentEvent(name, segmentArgs));
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggedIn') return;
      void this.identify();
      // Who signs in on the way to the checkout is about to leave.
      get(ThirdPartyLoading).allow();
    });
  }

  /** Brings in the outside parties that have a key. */
  initProviders() {
    const { analyticsDispatcher, config, get, mobileService } = this.services;
    const isApp = mobileService.isMobileApp();
    const { appleAppId, devKey, enabled } = config.appsFlyerSDK;
    const hasAttribution = isApp && enabled && appleAppId && devKey;
    analyticsDispatcher.init([
      { name: 'googleAnalytics', id: config.googleAnalyticsID },
      { name: 'googleTagManager', id: isApp ? config.googleTagManagerIDNativeMobile : config.googleTagManagerID },
      { name: 'hotjar', id: config.hotjarId },
      { name: 'segment', id: config.segmentID },
      { name: 'appsFlyerMobile', id: hasAttribution || null, instance: () => shell.plugins?.appsFlyer },
    ]);
    window.addEventListener('pagehide', () => this.flush());
    document.addEventListener('visibilitychange', () => {
      if (document.visibilityState === 'hidden') this.flush();
    });
    if (hasAttribution)
      import('../providers/startAttribution').then((code) => code.startAttribution(this.services)).catch(() => {});
    if (hasMarketing(config)) {
      this.marketing = get(ThirdPartyLoading)
        .allowed.then(() => import('../marketing/marketing'))
        .then((code) => new code.Marketing(this.services));
      this.marketing.catch(() => {});
    }
  }

  /** The shopper is about to leave: what waits goes out first, also to parties that were to come later. */
  flush() {
    const { analyticsDispatcher, get, rootScope } = this.services;
    get(ThirdPartyLoading).allow();
    rootScope.broadcast('leaving');
    analyticsDispatcher.flush();
  }

  logPageView(address: string, title: string, referrer?: string) {
    const page = redactUrl(address);
    if (this.services.mobileService.isMobileApp()) {
      const bare = page.replace(/\/$/, '');
      if (bare === this.lastPage) return;
      this.lastPage = bare;
    }
    const from = referrer && redactUrl(referrer);
    this.log('pageview', undefined, { page, title, segmentData: { page, title, referrer: from } });
  }

  /** A change of address that the router made: event, new address, old address. */
  async onLocationChangeSync(_event: unknown, newAddress: string, oldAddress: string) {
    const { mobileService, rootScope } = this.services;
    const page = mobileService.toPublicWebUrl(newAddress);
    const before = mobileService.toPublicWebUrl(oldAddress);
    await withFallback(rootScope.titlePromise.promise, undefined, MAX_TITLE_DELAY);
    // The page before takes its title along; the next one names itself as it is drawn.
    await delay(RENDER_DELAY);
    this.logPageView(page, rootScope.title, page === before ? document.referrer : before);
  }

  logEvent(category: string, action: string, label?: unknown, value?: unknown) {
    this.log('event', undefined, { category, action, label, value });
  }

  logSegmentEvent(segmentName: string, fields: EventFields = {}) {
    const { config, mobileService } = this.services;
    const page = redactUrl(mobileService.toPublicWebUrl(window.location.href));
    const versions = { kovraAppVersion: config.version, kovraMobileAppVersion: mobileService.appVersion ?? '' };
    this.log('event', undefined, { segmentName, segmentData: { page, segmentArgs: { ...fields, ...versions } } });
  }

  async identify() {
    const { analyticsDispatcher, anonymousIdService, auth, config } = this.services;
    const anonymousID = await anonymousIdService.getId();
    const identifiableID = `${config.env.shortCode}_${auth.user?.id}`;
    if (anonymousID) analyticsDispatcher.segment?.identify({ identifiableID, anonymousID });
  }

  protected callMarketing(tell: (marketing: Marketing) => unknown) {
    this.marketing?.then(tell).catch(() => {});
  }

  protected log(event: AnalyticsEvent['event'], subject?: string, data?: EventData) {
    this.services.analyticsDispatcher.log({ event, subject, data });
  }
}

const hasMarketing = ({ criteoId, elevaate, integrations }: ClientConfig) =>
  Boolean(criteoId || (elevaate.enabled && elevaate.tag) || integrations.facebookMobileSDK?.enabled);

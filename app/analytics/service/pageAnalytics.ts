import { LOGIN_CONTEXTS, type LoginContext } from '../../components/account/login/loginContexts';
import { shell } from '../../platform/device/shell';
import { wait } from '../../shared/util/wait';
import { withFallback } from '../../shared/util/withFallback';
import type { ClientConfig } from '../../shell/config/config';
import type { Services } from '../../shell/services';
import { redactUrl } from '../../shell/urls';
import type { AnalyticsEvent, EventData, EventFields } from '../dispatcher/analyticsEvent';
import type { Marketing } from '../marketing/marketing';
import { ThirdPartyLoading } from '../thirdPartyLoading';

declare module '../../shell/rootScope' {
  interface Broadcasts {
    /** The page may unload: pending events have to be sent now. */
    leaving: [];
  }
}

/** Logins that continue on the hosted pages. */
const REDIRECTING_LOGINS: readonly (LoginContext | undefined)[] = [
  LOGIN_CONTEXTS.REDIRECT_ONECART_CHECKOUT,
  LOGIN_CONTEXTS.REDIRECT_ONECART_ORDER_STATUS,
];

/** Milliseconds that a page view waits for a title, and for the next page to render. */
const MAX_TITLE_DELAY = 1000;
const RENDER_DELAY = 100;

/** Page views, named events, and the setup of the analytics providers. */
export class PageAnalytics {
  private marketing: Promise<Marketing> | undefined;
  /** Last logged page, used in the phone app only. */
  private lastPage = '';

  constructor(protected readonly services: Services) {}

  start() {
    const { get, registrationService, rootScope } = this.services;
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggedIn') return;
      void this.identify();
      // The page unloads soon.
      if (REDIRECTING_LOGINS.includes(registrationService.loginContext)) get(ThirdPartyLoading).allow();
    });
  }

  /** Sets up the providers that have a key. */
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

  /** Sends all queued events now, because the page may unload. Also loads providers that are still delayed. */
  flush() {
    const { analyticsDispatcher, get, rootScope } = this.services;
    get(ThirdPartyLoading).allow();
    rootScope.broadcast('leaving');
    analyticsDispatcher.flush();
  }

  logPageView(url: string, title: string, referrer?: string) {
    const page = redactUrl(url);
    if (this.services.mobileService.isMobileApp()) {
      const normalizedPage = page.replace(/\/$/, '');
      if (normalizedPage === this.lastPage) return;
      this.lastPage = normalizedPage;
    }
    const from = referrer && redactUrl(referrer);
    this.log('pageview', undefined, { page, title, segmentData: { page, title, referrer: from } });
  }

  /** Handles a URL change by the router. */
  async logLocationChange(newUrl: string, oldUrl: string) {
    const { mobileService, rootScope } = this.services;
    const page = mobileService.toPublicWebUrl(newUrl);
    const previousPage = mobileService.toPublicWebUrl(oldUrl);
    await withFallback(rootScope.titlePromise.promise, undefined, MAX_TITLE_DELAY);
    // The previous page resets its title on exit. The next one sets its own when it renders.
    await wait(RENDER_DELAY);
    this.logPageView(page, rootScope.title, page === previousPage ? document.referrer : previousPage);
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

  protected callMarketing(call: (marketing: Marketing) => unknown) {
    this.marketing?.then(call).catch(() => {});
  }

  protected log(event: AnalyticsEvent['event'], subject?: string, data?: EventData) {
    this.services.analyticsDispatcher.log({ event, subject, data });
  }
}

const hasMarketing = ({ criteoId, elevaate, integrations }: ClientConfig) =>
  Boolean(criteoId || (elevaate.enabled && elevaate.tag) || integrations.facebookMobileSDK?.enabled);

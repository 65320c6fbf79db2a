import type { Services } from '../../shell/services';
import { AfterProducts } from '../afterProducts';
import { type AnalyticsEvent, type BackEnd, type EventData, methodOf } from './analyticsEvent';
import { getEnrichedUserData, getPlatformExperienceMetadata, getUserInfoAnalytics } from './userInfo';
import { VisitToken } from './visitToken';
import { hostOf, openWaitingList } from './waitingLists';

/** An outside party with the key of the retailer's account there; in the phone app with its plug-in. */
export interface BackEndEntry {
  name: 'googleTagManager' | 'googleAnalytics' | 'segment' | 'hotjar' | 'appsFlyerMobile' | 'firebaseMobile';
  id?: string | number | null;
  instance?: object;
}

/** Milliseconds that what follows a press has to itself, and how long the page is kept busy at a time. */
const PAUSE = 100;
const TURN = 8;

/**
 * Tells outside parties what happens in the shop. Each event is taken down as it happens and passed on a little later,
 * when the parties are there and the page has nothing better to do. Nobody waits for them or hears of their failures.
 */
export class AnalyticsDispatcher {
  readonly expiryToken: VisitToken;
  private entries: readonly BackEndEntry[] = [];
  private backEnds: readonly BackEnd[] | undefined;
  private waiting: [method: keyof BackEnd, data: EventData][] = [];
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly services: Services) {
    this.expiryToken = new VisitToken(services);
  }

  /** Parties without a key are told nothing. One that is there already isn't set up again. */
  init(entries: readonly BackEndEntry[]) {
    const known = this.entries.map(({ name }) => name);
    const canHear = (entry: BackEndEntry) => entry.id && (entry.instance || hostOf(this.services.config, entry));
    const added = entries.filter((entry) => canHear(entry) && !known.includes(entry.name));
    if (!added.length || !this.shouldTrackAnalytics()) return this;
    this.entries = [...this.entries, ...added];
    added.forEach(openWaitingList);
    this.services
      .get(AfterProducts)
      .time.then(() => import('../backEnds/backEnds'))
      .then(({ openBackEnds }) => {
        this.backEnds = [...(this.backEnds ?? []), ...openBackEnds(this.services, added)];
        this.passOn();
      })
      .catch(() => {
        this.entries = [];
        this.waiting = [];
      });
    return this;
  }

  log(event: AnalyticsEvent) {
    const method = methodOf(event);
    if (method) this.take(method, event.data);
  }

  /** Where events are collected by shopper, if they are. */
  get segment() {
    const isThere = this.entries.some(({ name }) => name === 'segment');
    return isThere ? { identify: (shopper: EventData) => this.take('identify', shopper) } : undefined;
  }

  shouldTrackAnalytics() {
    const { env, sendAnalyticsOnStage } = this.services.config;
    return env.mode === 'prod' || sendAnalyticsOnStage === true;
  }

  getPreprocessedAnalyticsData(data?: EventData): EventData | undefined {
    if (!data) return undefined;
    const preprocessedData = {
      ...getEnrichedUserData(this.services),
      ...getPlatformExperienceMetadata(this.services),
    };
    const { segmentData } = data;
    return { ...data, preprocessedData, ...(segmentData && { segmentData: { ...segmentData, preprocessedData } }) };
  }

  /** Without a limit everything that waits goes out now, as when the page is left. */
  passOn(limit = Number.POSITIVE_INFINITY) {
    clearTimeout(this.timer);
    this.timer = undefined;
    const { backEnds } = this;
    if (!backEnds) return;
    const end = performance.now() + limit;
    while (this.waiting.length && performance.now() < end) {
      const [method, data] = this.waiting.shift() as (typeof this.waiting)[0];
      for (const backEnd of backEnds) void tell(backEnd, method, data);
    }
    if (this.waiting.length) this.passOnSoon();
  }

  private take(method: keyof BackEnd, data?: EventData) {
    if (!this.entries.length || !this.shouldTrackAnalytics()) return;
    const prepared = this.getPreprocessedAnalyticsData(data) ?? {};
    if (data?.segmentData && this.segment) prepared.userInfo = getUserInfoAnalytics(this.services);
    this.waiting.push([method, prepared]);
    this.passOnSoon();
  }

  private passOnSoon() {
    if (this.backEnds) this.timer ??= setTimeout(() => this.passOn(TURN), PAUSE);
  }
}

async function tell(backEnd: BackEnd, method: keyof BackEnd, data: EventData) {
  try {
    await backEnd[method]?.(data);
  } catch {
    // A broken party is its own affair.
  }
}

import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { AfterProducts } from '../afterProducts';
import type { BackEnds } from '../backEnds/backEnds';
import type { AnalyticsEvent, EventData } from './analyticsEvent';
import { hostOf, openWaitingList } from './waitingLists';

/** An outside party with the key of the retailer's account there. */
export interface BackEndEntry {
  name: 'googleTagManager' | 'googleAnalytics' | 'segment' | 'hotjar' | 'appsFlyerMobile' | 'firebaseMobile';
  id?: string | number | null;
  /** Its plug-in, which the phone app puts on the page a little after the start. */
  instance?: () => object | undefined;
}

/** An event with the shopper as he is when it happens. */
export interface Happening extends AnalyticsEvent {
  user?: User;
  sessionId: unknown;
}

/** Milliseconds that what follows a press has to itself; how long the page is kept busy at a time, and left alone between. */
const PAUSE = 500;
const TURN = 8;
const BREAK = 30;

/**
 * Tells outside parties what happens in the shop. Each event is taken down as it happens and passed on a little later,
 * when the parties are there and the page has nothing better to do. Nobody waits for them or hears of their failures.
 */
export class AnalyticsDispatcher {
  private entries: readonly BackEndEntry[] = [];
  private backEnds: BackEnds | undefined;
  private waiting: Happening[] = [];
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly services: Services) {}

  /** Parties without a key are told nothing. One that is there already isn't set up again. */
  init(entries: readonly BackEndEntry[]) {
    const { config, get } = this.services;
    const known = this.entries.map(({ name }) => name);
    const canHear = (entry: BackEndEntry) => entry.id && (entry.instance || hostOf(config, entry));
    const added = entries.filter((entry) => canHear(entry) && !known.includes(entry.name));
    if (!added.length || !this.shouldTrackAnalytics()) return this;
    this.entries = [...this.entries, ...added];
    added.forEach(openWaitingList);
    void this.open(get(AfterProducts).time, added);
    return this;
  }

  log(event: AnalyticsEvent) {
    if (!this.entries.length || !this.shouldTrackAnalytics()) return;
    const { auth } = this.services;
    this.waiting.push({ ...event, user: auth.user, sessionId: auth.getSessionId() });
    this.passOnSoon();
  }

  /** Where events are collected by shopper, if they are. */
  get segment() {
    const isThere = this.entries.some(({ name }) => name === 'segment');
    return isThere ? { identify: (data: EventData) => this.log({ event: 'identify', data }) } : undefined;
  }

  shouldTrackAnalytics() {
    const { env, sendAnalyticsOnStage } = this.services.config;
    return env.mode === 'prod' || sendAnalyticsOnStage === true;
  }

  /** Without a limit everything that waits goes out now, as when the page is left. */
  passOn(limit = Number.POSITIVE_INFINITY) {
    clearTimeout(this.timer);
    this.timer = undefined;
    if (!this.backEnds) return;
    const end = performance.now() + limit;
    while (this.waiting.length && performance.now() < end) this.backEnds.tell(this.waiting.shift() as Happening);
    this.passOnSoon(BREAK);
  }

  private passOnSoon(pause = PAUSE) {
    if (this.backEnds && this.waiting.length) this.timer ??= setTimeout(() => this.passOn(TURN), pause);
  }

  private async open(time: Promise<void>, added: readonly BackEndEntry[]) {
    await time;
    try {
      const { BackEnds } = await import('../backEnds/backEnds');
      this.backEnds = this.services.get(BackEnds);
      this.backEnds.open(added);
      this.passOn(TURN);
    } catch {
      this.entries = [];
      this.waiting = [];
    }
  }
}

import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { ThirdPartyLoading } from '../thirdPartyLoading';
import type { AnalyticsProviders } from '../providers/analyticsProviders';
import type { AnalyticsEvent, EventData } from './analyticsEvent';
import { getHost, createCommandQueue } from './commandQueues';

/** An outside party with the key of the retailer's account there. */
export interface ProviderConfig {
  name: 'googleTagManager' | 'googleAnalytics' | 'segment' | 'hotjar' | 'appsFlyerMobile' | 'firebaseMobile';
  id?: string | number | null;
  /** Its plug-in, which the phone app puts on the page a little after the start. */
  instance?: () => object | undefined;
}

/** An event with the shopper as he is when it happens. */
export interface QueuedEvent extends AnalyticsEvent {
  user?: User;
  sessionId: unknown;
}

/** Milliseconds that what follows a press has to itself; how long the page is kept busy at a time, and left alone between. */
const FLUSH_DELAY = 500;
const MAX_BATCH_TIME = 8;
const BATCH_PAUSE = 30;

/**
 * Tells outside parties what happens in the shop. Each event is taken down as it happens and passed on a little later,
 * when the parties are there and the page has nothing better to do. Nobody waits for them or hears of their failures.
 */
export class AnalyticsDispatcher {
  private entries: readonly ProviderConfig[] = [];
  private providers: AnalyticsProviders | undefined;
  private queue: QueuedEvent[] = [];
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly services: Services) {}

  /** Parties without a key are told nothing. One that is there already isn't set up again. */
  init(entries: readonly ProviderConfig[]) {
    const { config, get } = this.services;
    const known = this.entries.map(({ name }) => name);
    const isConfigured = (entry: ProviderConfig) => entry.id && (entry.instance || getHost(config, entry));
    const added = entries.filter((entry) => isConfigured(entry) && !known.includes(entry.name));
    if (!added.length || !this.shouldTrackAnalytics()) return this;
    this.entries = [...this.entries, ...added];
    added.forEach(createCommandQueue);
    void this.addProviders(get(ThirdPartyLoading).allowed, added);
    return this;
  }

  log(event: AnalyticsEvent) {
    if (!this.entries.length || !this.shouldTrackAnalytics()) return;
    const { auth } = this.services;
    this.queue.push({ ...event, user: auth.user, sessionId: auth.getSessionId() });
    this.scheduleFlush();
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
  flush(limit = Number.POSITIVE_INFINITY) {
    clearTimeout(this.timer);
    this.timer = undefined;
    if (!this.providers) return;
    const end = performance.now() + limit;
    while (this.queue.length && performance.now() < end) this.providers.send(this.queue.shift() as QueuedEvent);
    this.scheduleFlush(BATCH_PAUSE);
  }

  private scheduleFlush(pause = FLUSH_DELAY) {
    if (this.providers && this.queue.length) this.timer ??= setTimeout(() => this.flush(MAX_BATCH_TIME), pause);
  }

  private async addProviders(time: Promise<void>, added: readonly ProviderConfig[]) {
    await time;
    try {
      const { AnalyticsProviders } = await import('../providers/analyticsProviders');
      this.providers = this.services.get(AnalyticsProviders);
      this.providers.add(added);
      this.flush(MAX_BATCH_TIME);
    } catch {
      this.entries = [];
      this.queue = [];
    }
  }
}

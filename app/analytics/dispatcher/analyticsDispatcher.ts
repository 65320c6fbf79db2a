import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import type { AnalyticsProviders } from '../providers/analyticsProviders';
import { ThirdPartyLoading } from '../thirdPartyLoading';
import type { AnalyticsEvent, EventData } from './analyticsEvent';
import { createCommandQueue, getHost } from './commandQueues';

/** `id` is the key of the retailer's account. A provider without a key is not used. */
export interface ProviderConfig {
  name: 'googleTagManager' | 'googleAnalytics' | 'segment' | 'hotjar' | 'appsFlyerMobile' | 'firebaseMobile';
  id?: string | number | null;
  /** Native plug-in. The phone app adds it shortly after the start. */
  instance?: () => object | undefined;
}

/** `user` is the user at the time of the event. */
export interface QueuedEvent extends AnalyticsEvent {
  user?: User;
  sessionId: unknown;
}

/** Milliseconds before the first batch, per batch, and between batches. Keeps the page responsive after a click. */
const FLUSH_DELAY = 500;
const MAX_BATCH_TIME = 8;
const BATCH_PAUSE = 30;

/**
 * Queues events and sends them to the analytics providers in batches, once the providers are loaded. Errors are
 * ignored.
 */
export class AnalyticsDispatcher {
  private entries: readonly ProviderConfig[] = [];
  private providers: AnalyticsProviders | undefined;
  private queue: QueuedEvent[] = [];
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly services: Services) {}

  /** Adds providers that are configured and not yet known. */
  init(entries: readonly ProviderConfig[]) {
    const { config, get } = this.services;
    const knownNames = this.entries.map(({ name }) => name);
    const isConfigured = (entry: ProviderConfig) => entry.id && (entry.instance || getHost(config, entry));
    const added = entries.filter((entry) => isConfigured(entry) && !knownNames.includes(entry.name));
    if (!added.length || !this.shouldTrackAnalytics()) return this;
    this.entries = [...this.entries, ...added];
    added.forEach(createCommandQueue);
    void this.addProviders(get(ThirdPartyLoading).allowed, added);
    return this;
  }

  log(event: AnalyticsEvent) {
    if (!this.entries.length || !this.shouldTrackAnalytics()) return;
    const { auth } = this.services;
    this.queue.push({ ...event, user: auth.user, sessionId: auth.sessionId });
    this.scheduleFlush();
  }

  /** `undefined` without the provider "segment". */
  get segment() {
    const isEnabled = this.entries.some(({ name }) => name === 'segment');
    return isEnabled ? { identify: (data: EventData) => this.log({ event: 'identify', data }) } : undefined;
  }

  shouldTrackAnalytics() {
    const { env, sendAnalyticsOnStage } = this.services.config;
    return env.mode === 'prod' || sendAnalyticsOnStage === true;
  }

  /** Sends queued events for at most `limit` milliseconds, or all of them, for example on `pagehide`. */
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

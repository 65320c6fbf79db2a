import { createUuid } from '../../shared/util/createUuid';
import type { Services } from '../../shell/services';

const KEY = 'KOVRA_ANALYTICS_SESSION_KEY';
const MAX_IDLE_TIME = 1_800_000;

interface Visit {
  token: string;
  /** Time of the last event. */
  timestamp: number;
}

const isCurrent = (visit?: Visit | null): visit is Visit =>
  Boolean(visit && Date.now() - visit.timestamp < MAX_IDLE_TIME);

/** Id shared by all events of one visit. A visit ends after 30 minutes without an event. */
export class VisitToken {
  private visit: Visit | undefined;
  private pendingVisit: Promise<Visit> | undefined;

  constructor(private readonly services: Services) {}

  /** Doesn't read the storage during a visit: on `pagehide` there is no time for it. */
  async getToken() {
    if (isCurrent(this.visit)) return this.extendVisit(this.visit.token);
    this.pendingVisit ??= this.loadOrCreateVisit().finally(() => {
      this.pendingVisit = undefined;
    });
    return this.extendVisit((await this.pendingVisit).token);
  }

  private extendVisit(token: string) {
    this.visit = { token, timestamp: Date.now() };
    void this.services.storage.setItem(KEY, this.visit);
    return token;
  }

  /** Another tab or the previous page may have started the visit. */
  private async loadOrCreateVisit(): Promise<Visit> {
    const stored = await this.services.storage.getItem<Visit>(KEY);
    return isCurrent(stored) ? stored : { token: createUuid(), timestamp: Date.now() };
  }
}

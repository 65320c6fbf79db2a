import { createUuid } from '../../shared/util/createUuid';
import type { Services } from '../../shell/services';

const KEY = 'KOVRA_ANALYTICS_SESSION_KEY';
const MAX_IDLE_TIME = 1_800_000;

interface Visit {
  token: string;
  /** When the token was last handed out. */
  timestamp: number;
}

const isCurrent = (visit?: Visit | null): visit is Visit =>
  Boolean(visit && Date.now() - visit.timestamp < MAX_IDLE_TIME);

/** Ties together what is told of one visit. It ends when nothing has been told for half an hour. */
export class VisitToken {
  private visit: Visit | undefined;
  private pendingVisit: Promise<Visit> | undefined;

  constructor(private readonly services: Services) {}

  /** Known at once while a visit runs: what is told as the page is left has no time to look it up. */
  async getToken() {
    if (isCurrent(this.visit)) return this.setToken(this.visit.token);
    this.pendingVisit ??= this.loadOrCreateVisit().finally(() => {
      this.pendingVisit = undefined;
    });
    return this.setToken((await this.pendingVisit).token);
  }

  async setToken(token: string) {
    this.visit = { token, timestamp: Date.now() };
    void this.services.storage.setItem(KEY, this.visit);
    return token;
  }

  async clear() {
    this.visit = undefined;
    await this.services.storage.removeItem(KEY);
  }

  /** Another tab, or the page before this one, may have begun the visit. */
  private async loadOrCreateVisit(): Promise<Visit> {
    const stored = await this.services.storage.getItem<Visit>(KEY);
    return isCurrent(stored) ? stored : { token: createUuid(), timestamp: Date.now() };
  }
}

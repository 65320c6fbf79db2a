import { makeAutoObservable } from 'mobx';

/** Changes that the server has not confirmed, oldest first. */
export class ChangeQueue<Change> {
  all: readonly Change[] = [];
  /** Number of changes in the pending update. */
  private inFlight = 0;
  /** Number of changes that were sent at least once. The server may have applied them. */
  private attempted = 0;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Changes that the pending update doesn't contain. */
  get queued() {
    return this.all.slice(this.inFlight);
  }

  /** True if the change was sent, but not confirmed. */
  isUnconfirmed(change: Change) {
    return this.all.indexOf(change) < this.attempted;
  }

  /** True after a lost update, until the next one. */
  get hasUnconfirmed() {
    return this.attempted > this.inFlight;
  }

  add(...changes: Change[]) {
    this.all = [...this.all, ...changes];
  }

  onUpdateStart() {
    this.inFlight = this.attempted = this.all.length;
  }

  onUpdateSuccess() {
    this.attempted = Math.max(0, this.attempted - this.inFlight);
    this.all = this.queued;
    this.inFlight = 0;
  }

  /** The changes stay in the queue for the next update. */
  onUpdateFailure(isInvalid: boolean) {
    this.inFlight = 0;
    if (isInvalid) this.attempted = 0;
  }

  /** For a request whose response is not read, for example on `pagehide`. */
  markAllUnconfirmed() {
    this.attempted = this.all.length;
  }

  filter(isKept: (change: Change) => boolean) {
    const countKept = (count: number) => this.all.slice(0, count).filter(isKept).length;
    [this.inFlight, this.attempted] = [countKept(this.inFlight), countKept(this.attempted)];
    this.all = this.all.filter(isKept);
  }
}

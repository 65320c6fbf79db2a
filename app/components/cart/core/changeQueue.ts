import { makeAutoObservable } from 'mobx';

/** Changes that the server has not taken yet, in the order made. */
export class ChangeQueue<Change> {
  all: readonly Change[] = [];
  /** How many of them an update carries that is on its way. */
  private sent = 0;
  /** How many of them have ever been sent: the server may have taken these. */
  private tried = 0;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Made since the last update started. */
  get queued() {
    return this.all.slice(this.sent);
  }

  /** Whether the server has taken this one, nobody has heard. */
  isUnsure(change: Change) {
    return this.all.indexOf(change) < this.tried;
  }

  /** An update got lost, or its answer. */
  get hasLost() {
    return this.tried > this.sent;
  }

  add(...changes: Change[]) {
    this.all = [...this.all, ...changes];
  }

  updateStarts() {
    this.sent = this.tried = this.all.length;
  }

  updateSucceeds() {
    this.tried = Math.max(0, this.tried - this.sent);
    this.all = this.queued;
    this.sent = 0;
  }

  /** They go with the next one. */
  updateFails(isRefused: boolean) {
    this.sent = 0;
    if (isRefused) this.tried = 0;
  }

  /** All are sent where no answer comes back. */
  goesUnheard() {
    this.tried = this.all.length;
  }

  keep(isKept: (change: Change) => boolean) {
    const keptOf = (count: number) => this.all.slice(0, count).filter(isKept).length;
    [this.sent, this.tried] = [keptOf(this.sent), keptOf(this.tried)];
    this.all = this.all.filter(isKept);
  }
}

import { makeAutoObservable } from 'mobx';

/** Changes that the server has not taken yet, in the order made. */
export class ChangeQueue<Change> {
  all: readonly Change[] = [];
  /** How many of them an update carries that is on its way. */
  private sent = 0;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Made since the last update started. */
  get queued() {
    return this.all.slice(this.sent);
  }

  add(...changes: Change[]) {
    this.all = [...this.all, ...changes];
  }

  updateStarts() {
    this.sent = this.all.length;
  }

  updateSucceeds() {
    this.all = this.queued;
    this.sent = 0;
  }

  /** They go with the next one. */
  updateFails() {
    this.sent = 0;
  }

  keep(isKept: (change: Change) => boolean) {
    this.sent = this.all.slice(0, this.sent).filter(isKept).length;
    this.all = this.all.filter(isKept);
  }
}

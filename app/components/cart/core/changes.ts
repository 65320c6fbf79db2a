import { makeAutoObservable } from 'mobx';

/** Changes that the server has not taken yet, in the order made. */
export class Changes<Change> {
  /** Made since the last update started. */
  queued: readonly Change[] = [];
  /** Carried by the update that is on its way. */
  pending: readonly Change[] = [];

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  get all(): readonly Change[] {
    return [...this.pending, ...this.queued];
  }

  add(...changes: Change[]) {
    this.queued = [...this.queued, ...changes];
  }

  /** Made before all others. */
  restore(changes: readonly Change[]) {
    this.queued = [...changes, ...this.queued];
  }

  updateStarts() {
    this.pending = this.queued;
    this.queued = [];
  }

  updateSucceeds() {
    this.pending = [];
  }

  updateFails() {
    this.queued = this.all;
    this.pending = [];
  }

  keep(isKept: (change: Change) => boolean) {
    this.pending = this.pending.filter(isKept);
    this.queued = this.queued.filter(isKept);
  }
}

import { makeAutoObservable } from 'mobx';

/** Whether the shop has gone over to its pages for a lost connection. This build has none. */
export class Offline {
  isOffline = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }
}

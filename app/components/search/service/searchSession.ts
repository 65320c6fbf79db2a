import { makeAutoObservable } from 'mobx';
import { createUuid } from '../../../shared/util/createUuid';

/** Id that connects the requests and analytics events of a search. Not stored. */
export class SearchSession {
  snrid: string = createUuid();
  /** True after the id was used or a search was started. */
  isStarted = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  startNewSession(id: string = createUuid()) {
    this.snrid = id;
    this.isStarted = true;
    return this.snrid;
  }
}

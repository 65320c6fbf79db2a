import { makeAutoObservable } from 'mobx';
import { createUuid } from '../../../shared/util/createUuid';

/** One id ties the requests and events of a search together. It lives as long as the page. */
export class SearchSession {
  snrid: string = createUuid();
  /** Somebody has asked for the id, or begun a search. */
  isStarted = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  get session() {
    return this.snrid;
  }

  startNewSession(id: string = createUuid()) {
    this.snrid = id;
    this.isStarted = true;
    return this.snrid;
  }
}

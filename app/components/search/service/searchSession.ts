import { makeAutoObservable } from 'mobx';

/** The browser's own function for this is missing where a page counts as insecure, as in some phone apps. */
const newId = () =>
  'xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx'.replace(/x/g, () =>
    (Number(crypto.getRandomValues(new Uint8Array(1))) & 15).toString(16),
  );

/** One id ties the requests and events of a search together. It lives as long as the page. */
export class SearchSession {
  snrid: string = newId();
  /** Somebody has asked for the id, or begun a search. */
  isStarted = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  get session() {
    return this.snrid;
  }

  startNewSession(id: string = newId()) {
    this.snrid = id;
    this.isStarted = true;
    return this.snrid;
  }
}

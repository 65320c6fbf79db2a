/*
 * Passes the storefront's messages to its own `KovraComm`. On `reloadState` it clears the sticky
 * messages of all instances in the page, so that later listeners don't get answers from before the
 * reload.
 */
import type { Services } from '../../shell/services';
import { KovraComm, type KovraCommListener, type KovraCommMessage } from './kovraComm';

/** The storefront's instance of the message bus. */
export class KovraCommService {
  readonly comm = new KovraComm();

  constructor({ rootScope }: Services) {
    rootScope.on('reloadState', () => this.clearGlobalCachedListeners());
  }

  send(message: KovraCommMessage) {
    this.comm.send(message);
  }

  listen(eventType: string, callback: KovraCommListener) {
    this.comm.listen(eventType, callback);
  }

  clearGlobalCachedListeners() {
    this.comm.clearGlobalCachedListeners();
  }
}

import { deferred } from '../shell/rootScope';
import type { Services } from '../shell/services';

/** Milliseconds after the first page, and after the start, when no products show. */
const PAGE_LIMIT = 3000;
const START_LIMIT = 15_000;

/** What outside parties need is fetched once the first products stand: it doesn't hold them up. */
export class AfterProducts {
  private readonly waiting = deferred();
  readonly time = this.waiting.promise;
  /** The first products stand, or there is no time left to wait for them. */
  readonly come = this.waiting.resolve;

  constructor({ rootScope }: Services) {
    rootScope.on('firstStateChangeSuccess', () => void setTimeout(this.come, PAGE_LIMIT));
    setTimeout(this.come, START_LIMIT);
  }
}

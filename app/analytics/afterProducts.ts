import { deferred } from '../shell/rootScope';
import type { Services } from '../shell/services';

/** Milliseconds after the first page, and after the start, when no products show. */
const PAGE_LIMIT = 3000;
const START_LIMIT = 15_000;

/** What outside parties need is fetched once the first products stand: it doesn't hold them up. */
export class AfterProducts {
  private readonly products = deferred();
  readonly time = this.products.promise;
  readonly productsShow = this.products.resolve;

  constructor({ rootScope }: Services) {
    rootScope.on('firstStateChangeSuccess', () => void setTimeout(this.productsShow, PAGE_LIMIT));
    setTimeout(this.productsShow, START_LIMIT);
  }
}

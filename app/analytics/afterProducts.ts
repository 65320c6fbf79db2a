import { removeQueryParams, redactUrl } from '../shell/urls';
import { deferred } from '../shell/rootScope';
import type { Services } from '../shell/services';

/** Milliseconds after the first page, and after the start, when no products show. */
const PAGE_LIMIT = 3000;
const START_LIMIT = 15_000;

/** What outside parties need is fetched once the first products stand: it doesn't hold them up. */
export class AfterProducts {
  private readonly waiting = deferred();
  readonly time: Promise<void>;
  /** The first products stand, or there is no time left to wait for them. */
  readonly come = this.waiting.resolve;

  constructor(services: Services) {
    const { rootScope } = services;
    this.time = this.waiting.promise.then(() => untilAddressIsPlain(services));
    rootScope.on('firstStateChangeSuccess', () => void setTimeout(this.come, PAGE_LIMIT));
    setTimeout(this.come, START_LIMIT);
  }
}

/** Libraries read the page's address by themselves. A link to set a new password holds what lets others do so. */
async function untilAddressIsPlain({ router }: Services) {
  const isPlain = () => redactUrl(window.location.href) === removeQueryParams(window.location.href, []);
  if (isPlain()) return;
  await new Promise<void>((resolve) => {
    const stop = router.transitionService.onSuccess({}, () => {
      if (!isPlain()) return;
      stop();
      resolve();
    });
  });
}

import { removeQueryParams, redactUrl } from '../shell/urls';
import { deferred } from '../shell/rootScope';
import type { Services } from '../shell/services';

/** Milliseconds after the first page, and after the start, when no products show. */
const MAX_DELAY_AFTER_FIRST_PAGE = 3000;
const MAX_DELAY = 15_000;

/** What outside parties need is fetched once the first products stand: it doesn't hold them up. */
export class ThirdPartyLoading {
  private readonly gate = deferred();
  readonly allowed: Promise<void>;
  /** The first products stand, or there is no time left to wait for them. */
  readonly allow = this.gate.resolve;

  constructor(services: Services) {
    const { rootScope } = services;
    this.allowed = this.gate.promise.then(() => waitForUrlWithoutSecrets(services));
    rootScope.on('firstStateChangeSuccess', () => void setTimeout(this.allow, MAX_DELAY_AFTER_FIRST_PAGE));
    setTimeout(this.allow, MAX_DELAY);
  }
}

/** Libraries read the page's address by themselves. A link to set a new password holds what lets others do so. */
async function waitForUrlWithoutSecrets({ router }: Services) {
  const hasNoSecrets = () => redactUrl(window.location.href) === removeQueryParams(window.location.href, []);
  if (hasNoSecrets()) return;
  await new Promise<void>((resolve) => {
    const stop = router.transitionService.onSuccess({}, () => {
      if (!hasNoSecrets()) return;
      stop();
      resolve();
    });
  });
}

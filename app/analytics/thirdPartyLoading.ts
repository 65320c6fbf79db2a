import { deferred } from '../shared/util/deferred';
import type { Services } from '../shell/services';
import { redactUrl, removeQueryParams } from '../shell/urls';

/** Milliseconds after the first page and after the start. Used if the page shows no products. */
const MAX_DELAY_AFTER_FIRST_PAGE = 3000;
const MAX_DELAY = 15_000;

/** Delays third-party code until the first products are shown. */
export class ThirdPartyLoading {
  private readonly gate = deferred();
  /** Resolves once third-party code may be loaded. */
  readonly allowed: Promise<void>;
  /** Must be called once the first products are shown, or earlier if the page may unload soon. */
  readonly allow = this.gate.resolve;

  constructor(services: Services) {
    const { rootScope } = services;
    this.allowed = this.gate.promise.then(() => waitForUrlWithoutSecrets(services));
    rootScope.on('firstStateChangeSuccess', () => void setTimeout(this.allow, MAX_DELAY_AFTER_FIRST_PAGE));
    setTimeout(this.allow, MAX_DELAY);
  }
}

/** Third-party libraries read `location.href`, which may contain a password reset token. */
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

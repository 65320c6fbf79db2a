import type { RawParams, TransitionOptions } from '@uirouter/react';
import type { Services } from '../../shell/services';

export interface RedirectTarget {
  /** A URL of the retailer's web site. */
  href?: string;
  state?: string;
  params?: RawParams;
}

const KEY = 'redirectUrl';

/** Stores the requested page before a login and redirects to it afterwards. */
export class RedirectService {
  /** The page that requires the login. Set it before opening the login: the router has not entered the page yet. */
  requested: RedirectTarget | undefined;

  constructor(private readonly services: Services) {}

  /** Stores `requested`, else the URL, else the current page. */
  saveRedirectUrl(url?: string) {
    const { legacyStorage, router } = this.services;
    const { current, params } = router.globals;
    const href: string | undefined = params.redirect || url;
    if (this.requested) legacyStorage.setItem(KEY, this.requested);
    else if (!href) legacyStorage.setItem(KEY, { state: current.name, params: { ...params } });
    else if (this.isSafe(href)) legacyStorage.setItem(KEY, { href });
    this.requested = undefined;
  }

  loadRedirectUrl(fallback?: RedirectTarget, options?: TransitionOptions) {
    const { legacyStorage } = this.services;
    const target = legacyStorage.getItem<RedirectTarget>(KEY);
    legacyStorage.removeItem(KEY);
    return this.goToRedirectUrl(target, fallback, options);
  }

  /** Resolves to `false` without a target. */
  async goToRedirectUrl(
    target: RedirectTarget | null | undefined,
    fallback?: RedirectTarget,
    options?: TransitionOptions,
  ): Promise<unknown> {
    const { mobileService, router, utilService } = this.services;
    if (target?.href && this.isSafe(target.href)) {
      if (mobileService.isMobileApp() && mobileService.isLocalAppUrl(new URL(target.href)))
        utilService.openExtLink(target.href);
      else window.location.assign(target.href);
      return undefined;
    }
    const next = target?.state ? target : fallback;
    if (!next?.state) return false;
    return router.stateService.go(next.state, next.params, { reload: true, ...options });
  }

  clear() {
    this.services.legacyStorage.removeItem(KEY);
  }

  /** True if the stored redirect leads to this state or one of its children. */
  redirectsTo(name: string) {
    const { state } = this.services.legacyStorage.getItem<RedirectTarget>(KEY) ?? {};
    return state === name || Boolean(state?.startsWith(`${name}.`));
  }

  hasValidRedirectUrl() {
    const { href } = this.services.legacyStorage.getItem<RedirectTarget>(KEY) ?? {};
    return Boolean(href && this.isSafe(href));
  }

  /** Prevents open redirects: allows only the retailer's web site. */
  private isSafe(href: string) {
    const { config, errorReporting } = this.services;
    const { enable, url } = config.dotComModule;
    try {
      const { protocol, hostname } = new URL(href);
      return protocol === 'https:' && enable && Boolean(url) && hostname === new URL(url).hostname;
    } catch (error) {
      errorReporting.captureException(error);
      return false;
    }
  }
}

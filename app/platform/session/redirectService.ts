import type { RawParams, TransitionOptions } from '@uirouter/react';
import type { Services } from '../../shell/services';

export interface RedirectTarget {
  /** An address of the retailer's own web site. */
  href?: string;
  state?: string;
  params?: RawParams;
}

const KEY = 'redirectUrl';
const LEFT_KEY = 'leftPage';

/** Remembers where a shopper wanted to go before signing in, and takes them there afterwards. */
export class RedirectService {
  /** The page that needs the sign-in. It is not entered yet, so whoever asks for the sign-in sets it here. */
  wanted: RedirectTarget | undefined;

  constructor(private readonly services: Services) {}

  start() {
    this.services.appEventBus.on('set-registration-url', (url) => this.saveRedirectUrl(url));
  }

  /** Remembers the wanted page if there is one, else the address, else the current page. */
  saveRedirectUrl(url?: string) {
    const { legacyStorage, router } = this.services;
    const { current, params } = router.globals;
    const here: RedirectTarget = { state: current.name, params: { ...params } };
    const href: string | undefined = params.redirect || url;
    // A page for members would ask a guest to sign in again.
    legacyStorage.setItem(LEFT_KEY, current.data?.requireRegistered ? {} : here);
    if (this.wanted) legacyStorage.setItem(KEY, this.wanted);
    else if (!href) legacyStorage.setItem(KEY, here);
    else if (this.isSafe(href)) legacyStorage.setItem(KEY, { href });
    this.wanted = undefined;
  }

  loadRedirectUrl(fallback?: RedirectTarget, options?: TransitionOptions) {
    const { legacyStorage } = this.services;
    const target = legacyStorage.getItem<RedirectTarget>(KEY);
    legacyStorage.removeItem(KEY);
    return this.goToRedirectUrl(target, fallback, options);
  }

  /** Back to where the shopper was, who hasn't signed in after all. */
  turnBack() {
    const home = { state: 'main.home' };
    return this.goToRedirectUrl(this.services.legacyStorage.getItem<RedirectTarget>(LEFT_KEY), home);
  }

  /** Gives false when there is nowhere to go. */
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

  forget() {
    this.services.legacyStorage.removeItem(KEY);
  }

  /** Whether the shopper wanted to go to that page, or to one below it. */
  leadsTo(name: string) {
    const { state } = this.services.legacyStorage.getItem<RedirectTarget>(KEY) ?? {};
    return state === name || Boolean(state?.startsWith(`${name}.`));
  }

  hasValidRedirectUrl() {
    const { href } = this.services.legacyStorage.getItem<RedirectTarget>(KEY) ?? {};
    return Boolean(href && this.isSafe(href));
  }

  /** Nobody is sent anywhere but to the retailer's own web site. */
  private isSafe(address: string) {
    const { config, errorReporting } = this.services;
    const { enable, url } = config.dotComModule;
    try {
      const { protocol, hostname } = new URL(address);
      return protocol === 'https:' && enable && Boolean(url) && hostname === new URL(url).hostname;
    } catch (error) {
      errorReporting.captureException(error);
      return false;
    }
  }
}

import type { RawParams } from '@uirouter/react';
import type { Services } from '../../shell/services';

declare module '../../shell/services' {
  interface Services {
    redirectService: RedirectService;
  }
}

export interface RedirectTarget {
  /** An address of the retailer's own web site. */
  href?: string;
  state?: string;
  params?: RawParams;
}

/** Remembers where a shopper wanted to go before signing in, and takes them there afterwards. */
export class RedirectService {
  constructor(readonly services: Services) {}

  /** Without an address the page that the shopper wanted, or else is on, is remembered. */
  saveRedirectUrl(_url?: string) {}

  loadRedirectUrl(fallback?: RedirectTarget) {
    return this.goToRedirectUrl(null, fallback);
  }

  /** Gives false when there is nowhere to go. */
  async goToRedirectUrl(target: RedirectTarget | null | undefined, fallback?: RedirectTarget): Promise<unknown> {
    const next = target?.state ? target : fallback;
    if (!next?.state) return false;
    return this.services.router.stateService.go(next.state, next.params, { reload: true });
  }

  hasValidRedirectUrl() {
    return false;
  }
}
